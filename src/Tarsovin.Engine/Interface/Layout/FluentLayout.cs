namespace Tarsovin.Engine;

/// <summary>Chainable setters for any widget. Each returns the widget, with its own type.</summary>
public static class FluentLayout
{
    extension<T>(T widget)
        where T : Widget
    {
        /// <summary>Sets any property that has no chainable setter.</summary>
        public T Set(Action<T> change)
        {
            change(widget);
            return widget;
        }

        public T Containing(params IEnumerable<Node> children)
        {
            foreach (var child in children)
                widget.Add(child);
            return widget;
        }

        public T Size(float width, float height) => widget.Set(w => w.Size = new(width, height));

        public T Size(float side) => widget.Size(side, side);

        public T Width(float? width) => widget.Set(w => w.Width = width);

        public T Height(float? height) => widget.Set(w => w.Height = height);

        public T MinWidth(float width) => widget.Set(w => w.MinWidth = width);

        public T MinHeight(float height) => widget.Set(w => w.MinHeight = height);

        public T MaxWidth(float width) => widget.Set(w => w.MaxWidth = width);

        public T MaxHeight(float height) => widget.Set(w => w.MaxHeight = height);

        public T Grow(float weight = 1) => widget.Set(w => w.Grow = weight);

        public T Gap(float gap) => widget.Set(w => w.Gap = gap);

        public T Pad(float all) => widget.Pad(all, all);

        public T Pad(float x, float y) => widget.Pad(x, y, x, y);

        public T Pad(float left, float top, float right, float bottom) =>
            widget.Set(w => w.Padding = new(left, top, right, bottom));

        public T Margin(float all) => widget.Margin(all, all);

        public T Margin(float x, float y) => widget.Margin(x, y, x, y);

        public T Margin(float left, float top, float right, float bottom) =>
            widget.Set(w => w.Margin = new(left, top, right, bottom));

        public T AsRow() => widget.Set(w => w.Arrangement = Arrangement.Row);

        /// <summary>Keeps the order of the content in every language. See <see cref="Widget.IsLeftToRight"/>.</summary>
        public T LeftToRight() => widget.Set(w => w.IsLeftToRight = true);

        public T AsColumn() => widget.Set(w => w.Arrangement = Arrangement.Column);

        public T AsStack() => widget.Set(w => w.Arrangement = Arrangement.Stack);

        public T AlignLeft() => widget.Set(w => w.AlignX = Align.Start);

        public T AlignCenter() => widget.Set(w => w.AlignX = Align.Center);

        public T AlignRight() => widget.Set(w => w.AlignX = Align.End);

        public T AlignTop() => widget.Set(w => w.AlignY = Align.Start);

        public T AlignMiddle() => widget.Set(w => w.AlignY = Align.Center);

        public T AlignBottom() => widget.Set(w => w.AlignY = Align.End);

        /// <summary>Centres the content both ways.</summary>
        public T Centered() => widget.AlignCenter().AlignMiddle();

        /// <summary>
        /// Anchors the widget to a point or an edge of its parent, with a margin to the sides that it touches.
        /// </summary>
        public T Anchor(Anchor anchor, float margin = 0) => widget.Anchor(anchor, margin, margin);

        public T Anchor(Anchor anchor, float marginX, float marginY)
        {
            (widget.AnchorMin, widget.AnchorMax) = anchor.Span();
            widget.Pivot = anchor.Point();
            return widget.Margin(marginX, marginY);
        }

        /// <summary>Anchors by fractions of the parent, from its bottom left corner.</summary>
        public T Anchor(Vector2 min, Vector2 max) => widget.Set(w => (w.AnchorMin, w.AnchorMax) = (min, max));

        /// <summary>Covers the parent, whatever its padding and arrangement.</summary>
        public T Fill(float margin = 0) => widget.Anchor(Vector2.Zero, Vector2.One).Margin(margin);

        /// <summary>Sets Position, relative to the widget's anchor. By default that is the parent's centre.</summary>
        public T At(float x, float y) => widget.Set(w => (w.IsAnchored, w.Position) = (true, new(x, y, 0)));

        public T Pivot(float x, float y) => widget.Set(w => w.Pivot = new(x, y));

        public T Opacity(float opacity) => widget.Set(w => w.Opacity = opacity);

        public T Masked() => widget.Set(w => w.Masks = true);

        public T Ink(Ink ink) => widget.Set(w => w.Ink = ink);
    }
}
