namespace Tarsovin.Engine;

public partial class Widget
{
    public Arrangement Arrangement
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The room between children.</summary>
    public float Gap
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The number of cells in each row of a grid.</summary>
    public int Columns
    {
        get;
        set => Change(ref field, Math.Max(1, value));
    } = 1;

    /// <summary>
    /// Where the children, or a label's text, go. Unless this is set, children without a fixed size are stretched,
    /// except along a row or a column.
    /// </summary>
    public Align AlignX
    {
        get;
        set => Change(ref field, value);
    }
    public Align AlignY
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary><see cref="AlignX"/> and <see cref="AlignY"/> together, as one of the nine points.</summary>
    public Anchor Alignment
    {
        // Anchor's first nine values are three rows of three points.
        get => (Anchor)(AlignY.Fraction(0.5f) * 6 + AlignX.Fraction(0) * 2);
        set => (AlignX, AlignY) = ((Align)((int)value % 3 + 1), (Align)(Math.Min((int)value / 3, 2) + 1));
    }

    float Gaps => Gap * Math.Max(0, InFlow.Count - 1);
    float OuterWidth => PreferredWidth + Margin.Horizontal;

    /// <summary>The width of what is inside the padding.</summary>
    protected virtual float ContentWidth()
    {
        if (Arrangement is Arrangement.Row or Arrangement.Flow)
            return LengthOfLine(horizontal: true, 0);
        float widest = 0f;
        foreach (var child in InFlow)
            widest = MathF.Max(widest, child.OuterWidth);
        return Arrangement == Arrangement.Grid ? widest * Columns + Gap * (Columns - 1) : widest;
    }

    /// <summary>The height of what is inside the padding, given the width there.</summary>
    protected virtual float ContentHeight(float width)
    {
        if (Arrangement == Arrangement.Column)
            return LengthOfLine(horizontal: false, width);
        if (Arrangement is Arrangement.Grid or Arrangement.Flow)
            return ArrangeInLines(new(0, 0, width, 0), measureOnly: true);
        var widths = Arrangement == Arrangement.Row ? ShareOut(horizontal: true, width, 0) : null;
        float tallest = 0f;
        for (int i = 0; i < InFlow.Count; i++)
            tallest = MathF.Max(tallest, OuterHeight(InFlow[i], widths?[i] ?? width));
        return tallest;
    }

    /// <summary>Places the children, except anchored ones, in the area inside the padding.</summary>
    protected virtual void Arrange(Rect area)
    {
        if (InFlow.Count == 0)
            return;
        if (Arrangement is Arrangement.Row or Arrangement.Column)
            ArrangeInLine(area, Arrangement == Arrangement.Row);
        else if (Arrangement is Arrangement.Grid or Arrangement.Flow)
            ArrangeInLines(area, measureOnly: false);
        else
            foreach (var child in InFlow)
                PlaceInCell(child, area);
    }

    void ArrangeInLine(Rect area, bool horizontal)
    {
        float room = horizontal ? area.Width : area.Height;
        var lengths = ShareOut(horizontal, room, area.Width);
        float at = (room - Gaps - lengths.Sum()) * (horizontal ? AlignX : AlignY).Fraction(0);
        for (int i = 0; i < lengths.Length; i++)
        {
            PlaceInCell(
                InFlow[i],
                horizontal
                    ? new(area.X + at, area.Y, lengths[i], area.Height)
                    : new(area.X, area.Y + area.Height - at - lengths[i], area.Width, lengths[i])
            );
            at += lengths[i] + Gap;
        }
    }

    /// <summary>Fills a grid or a flow from the top, and returns the height used.</summary>
    float ArrangeInLines(Rect area, bool measureOnly)
    {
        bool isGrid = Arrangement == Arrangement.Grid;
        float cell = (area.Width - Gap * (Columns - 1)) / Columns;
        float WidthOf(int i) => isGrid ? cell : MathF.Min(InFlow[i].OuterWidth, area.Width);

        float used = 0f;
        for (int first = 0, next = 0; first < InFlow.Count; first = next)
        {
            var (width, height) = (-Gap, 0f);
            do
            {
                width += Gap + WidthOf(next);
                height = MathF.Max(height, OuterHeight(InFlow[next], WidthOf(next)));
            } while (
                ++next < InFlow.Count
                && (isGrid ? next - first < Columns : width + Gap + WidthOf(next) <= area.Width + 0.01f)
            );

            used += height + (first > 0 ? Gap : 0);
            float x = area.X + (area.Width - width) * AlignX.Fraction(0);
            for (int i = first; i < next && !measureOnly; i++)
            {
                PlaceInCell(InFlow[i], new(x, area.Y + area.Height - used, WidthOf(i), height));
                x += WidthOf(i) + Gap;
            }
        }
        return used;
    }

    private protected void PlaceInCell(Widget child, Rect cell)
    {
        float width = WidthInCell(child, cell.Width);
        cell = child.Margin.Shrink(cell);
        float height =
            AlignY == Align.Stretch || Arrangement == Arrangement.Column
                ? child.LimitHeight(child.Height ?? cell.Height)
                : child.HeightWithin(width, cell.Height);
        if (Arrangement == Arrangement.Column && child.Grow > 0)
            height = cell.Height;
        float x = cell.X + (cell.Width - width) * AlignX.Fraction(Arrangement == Arrangement.Column ? 0 : 0.5f);
        float y = cell.Y + (cell.Height - height) * (1 - AlignY.Fraction(0.5f));
        child.Place(new(x, y, width, height));
    }

    float WidthInCell(Widget child, float cellWidth)
    {
        float room = MathF.Max(0, cellWidth - child.Margin.Horizontal);
        if (Arrangement is Arrangement.Row or Arrangement.Flow)
            return room;
        return AlignX == Align.Stretch || Arrangement == Arrangement.Grid
            ? child.LimitWidth(child.Width ?? room)
            : child.WidthWithin(room);
    }

    float OuterHeight(Widget child, float cellWidth) =>
        child.PreferredHeight(WidthInCell(child, cellWidth)) + child.Margin.Vertical;

    /// <summary>The length that a row or column needs so that no child, growing ones included, is too short.</summary>
    float LengthOfLine(bool horizontal, float columnWidth)
    {
        var (length, shares, perShare) = (Gaps, 0f, 0f);
        foreach (var child in InFlow)
        {
            float needed = horizontal ? child.OuterWidth : OuterHeight(child, columnWidth);
            shares += child.Grow;
            if (child.Grow > 0)
                perShare = MathF.Max(perShare, needed / child.Grow);
            else
                length += needed;
        }
        return length + shares * perShare;
    }

    /// <summary>The length of each child's cell, margins included, along a row or a column.</summary>
    float[] ShareOut(bool horizontal, float room, float columnWidth)
    {
        var children = InFlow;
        var lengths = new float[children.Count];
        for (int i = 0; i < lengths.Length; i++)
            lengths[i] =
                children[i].Grow > 0 ? children[i].LimitOuter(horizontal, 0)
                : horizontal ? children[i].OuterWidth
                : OuterHeight(children[i], columnWidth);

        float spare = room - Gaps - lengths.Sum();
        if (spare > 0)
            ShareFreeSpace(horizontal, lengths, spare);
        else if (spare < -0.01f)
            ShrinkToFit(horizontal, lengths, -spare);
        return lengths;
    }

    // A child that reaches its size limit keeps that size. What is left is then shared among the others again.
    void ShareFreeSpace(bool horizontal, float[] lengths, float spare)
    {
        var growers = Enumerable.Range(0, lengths.Length).Where(i => InFlow[i].Grow > 0).ToList();
        float room = spare + growers.Sum(i => lengths[i]);
        while (growers.Count > 0)
        {
            float perShare = room / growers.Sum(i => InFlow[i].Grow);
            foreach (var i in growers)
                lengths[i] = InFlow[i].LimitOuter(horizontal, InFlow[i].Grow * perShare);
            int limited = growers.FindIndex(i => MathF.Abs(lengths[i] - InFlow[i].Grow * perShare) > 0.01f);
            if (limited < 0)
                return;
            room -= lengths[growers[limited]];
            growers.RemoveAt(limited);
        }
    }

    // Shrinks the longest children first, so that a paragraph wraps before the word beside it shrinks.
    void ShrinkToFit(bool horizontal, float[] lengths, float excess)
    {
        var shrinkable = Enumerable
            .Range(0, lengths.Length)
            .Where(i => InFlow[i].Grow == 0 && InFlow[i].CanShrink(horizontal))
            .OrderBy(i => lengths[i])
            .ToList();
        float room = shrinkable.Sum(i => lengths[i]) - excess;
        int left = shrinkable.Count;
        foreach (var i in shrinkable)
        {
            lengths[i] = InFlow[i].LimitOuter(horizontal, MathF.Min(lengths[i], room / left));
            room -= lengths[i];
            left--;
        }
    }

    float LimitOuter(bool horizontal, float length) =>
        horizontal
            ? LimitWidth(length - Margin.Horizontal) + Margin.Horizontal
            : LimitHeight(length - Margin.Vertical) + Margin.Vertical;
}
