namespace Tarsovin.Engine;

/// <summary>Shows one of its children at a time as a page. A swipe or the wheel moves to another one.</summary>
public class Pager : ScrollView
{
    // The fraction of a page that a swipe must cover.
    const float MinSwipe = 0.12f;

    int page;
    float laidOutWidth;

    public Pager(params IEnumerable<Node> pages)
        : base(pages)
    {
        Arrangement = Arrangement.Row;
        ShowsBar = false;
    }

    public int PageCount => InFlow.Count;

    /// <summary>The index of the current page. Setting it scrolls there smoothly.</summary>
    public int Page
    {
        get => page;
        set
        {
            page = Math.Max(0, Math.Min(value, PageCount - 1));
            GlideTo(page * PageWidth);
        }
    }

    float PageWidth => Size.X - Padding.Horizontal + Gap;

    public override void OnScroll(PointerEvent pointer) => Page -= Math.Sign(NotchesBack(pointer));

    public override void OnEndDrag(PointerEvent pointer)
    {
        float moved = Offset / PageWidth - page;
        Page += Math.Sign(moved) * (int)MathF.Ceiling(MathF.Abs(moved) - MinSwipe);
    }

    protected internal override void LateFrame()
    {
        if (laidOutWidth != PageWidth)
            Offset = page * (laidOutWidth = PageWidth);
        base.LateFrame();
    }

    protected override float ContentWidth() => InFlow.Select(child => child.PreferredWidth).DefaultIfEmpty().Max();

    protected override float ContentHeight(float width) =>
        InFlow.Select(child => child.PreferredHeight(width)).DefaultIfEmpty().Max();

    protected override float LengthOfContent(Rect view) => PageCount * (view.Width + Gap) - Gap;

    protected override void ArrangeContent(Rect content)
    {
        for (int i = 0; i < PageCount; i++)
            PlaceInCell(InFlow[i], content with { X = content.X + i * PageWidth, Width = PageWidth - Gap });
    }
}
