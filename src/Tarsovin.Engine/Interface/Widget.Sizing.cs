namespace Tarsovin.Engine;

public partial class Widget
{
    static bool isLayingOut;

    readonly List<Widget> inFlow = [];
    readonly List<Widget> anchored = [];
    bool childrenKnown;
    bool needsLayout = true;
    float? naturalWidth;
    (float Width, float Height)? naturalHeight;
    Vector2 size;

    // The position of the pivot in the parent's space, as determined by the layout.
    Vector2 laidOutAt;

    /// <summary>The fixed width; null if the content or the parent determines it.</summary>
    public float? Width
    {
        get;
        set => Change(ref field, value);
    }
    public float? Height
    {
        get;
        set => Change(ref field, value);
    }
    public float MinWidth
    {
        get;
        set => Change(ref field, value);
    }
    public float MinHeight
    {
        get;
        set => Change(ref field, value);
    }
    public float MaxWidth
    {
        get;
        set => Change(ref field, value);
    } = float.PositiveInfinity;
    public float MaxHeight
    {
        get;
        set => Change(ref field, value);
    } = float.PositiveInfinity;

    /// <summary>The weight with which it shares the free space of a row or column. At 0 it gets none of it.</summary>
    public float Grow
    {
        get;
        set => Change(ref field, value);
    }
    public Insets Padding
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Space round the widget, or between it and its anchors.</summary>
    public Insets Margin
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The position of the widget's origin, as fractions of its size from the bottom left corner.</summary>
    public Vector2 Pivot
    {
        get;
        set => Change(ref field, value);
    } = new(0.5f);

    /// <summary>Whether the widget is placed by its anchors. If so, the layout of its siblings ignores it.</summary>
    public bool IsAnchored
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>
    /// The anchors as fractions of the parent, from its bottom left corner. Along an axis on which min and max differ,
    /// the widget stretches between them.
    /// </summary>
    public Vector2 AnchorMin
    {
        get;
        set
        {
            IsAnchored = true;
            Change(ref field, value);
        }
    } = new(0.5f);

    public Vector2 AnchorMax
    {
        get;
        set
        {
            IsAnchored = true;
            Change(ref field, value);
        }
    } = new(0.5f);

    /// <summary>
    /// The current size. Reading it updates the layout if necessary, and setting it sets <see cref="Width"/> and
    /// <see cref="Height"/>.
    /// </summary>
    public Vector2 Size
    {
        get
        {
            EnsureLayout();
            return size;
        }
        set => (Width, Height) = (value.X, value.Y);
    }

    /// <summary>The widget's rectangle in its own space, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            EnsureLayout();
            return new(-Pivot.X * size.X, -Pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>The width that the widget needs.</summary>
    public float PreferredWidth => LimitWidth(Width ?? (naturalWidth ??= ContentWidth() + Padding.Horizontal));

    /// <summary>The height that the widget needs if it is <paramref name="width"/> wide.</summary>
    public float PreferredHeight(float width)
    {
        if (Height is { } height)
            return LimitHeight(height);
        if (naturalHeight is not { } known || known.Width != width)
            naturalHeight = known = (width, ContentHeight(MathF.Max(0, width - Padding.Horizontal)) + Padding.Vertical);
        return LimitHeight(known.Height);
    }

    /// <summary>Call this when something has changed that affects the layout.</summary>
    public void Invalidate()
    {
        for (var widget = this; widget != null; widget = widget.ParentWidget)
        {
            widget.needsLayout = true;
            widget.childrenKnown = false;
            widget.naturalWidth = null;
            widget.naturalHeight = null;
        }
    }

    /// <summary>Sets a field that affects the layout, and returns whether its value has changed.</summary>
    protected bool Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return false;
        stored = value;
        Invalidate();
        return true;
    }

    /// <summary>Whether the content can be laid out in less than its preferred size along an axis.</summary>
    protected virtual bool ContentCanShrink(bool horizontally)
    {
        foreach (var child in InFlow)
            if (child.CanShrink(horizontally))
                return true;
        return false;
    }

    internal override void InvalidateLayout() => Invalidate();

    /// <summary>
    /// Updates the layout if something has changed, so that sizes can be read immediately after a change.
    /// </summary>
    internal void EnsureLayout()
    {
        if (isLayingOut)
            return;
        var root = this;
        for (Node node = this; node is { Active: true, Parent: { } parent } and not Canvas; node = parent)
            root = parent as Widget ?? root;
        if (root is Canvas ? !root.needsLayout && root.size == Interface.Size : !root.needsLayout)
            return;

        // A widget that is inactive or not on a canvas is laid out on its own, so that a template can be measured.
        var area = root.ParentWidget?.Rect ?? Interface.Area;
        isLayingOut = true;
        try
        {
            if (root is Canvas)
                root.Place(area);
            else
                root.PlaceByAnchors(area);
        }
        finally
        {
            isLayingOut = false;
        }
    }

    /// <summary>
    /// Moves the widget to a rectangle in its parent's space, and lays out its children if necessary. If the parent's
    /// content is mirrored, so is the rectangle.
    /// </summary>
    internal void Place(Rect rect)
    {
        rect = ParentWidget?.InReadingOrder(rect) ?? rect;
        var newSize = new Vector2(rect.Width, rect.Height);
        laidOutAt = new Vector2(rect.X, rect.Y) + Pivot * newSize;
        if (!needsLayout && newSize == size)
            return;
        size = newSize;
        needsLayout = false;
        Interface.LayoutCount++;
        Arrange(Padding.Shrink(Rect));
        FindChildren();
        foreach (var child in anchored)
            child.PlaceByAnchors(Rect);
    }

    private protected List<Widget> InFlow
    {
        get
        {
            FindChildren();
            return inFlow;
        }
    }

    void PlaceByAnchors(Rect parent)
    {
        var parentSize = new Vector2(parent.Width, parent.Height);
        var corner = new Vector2(parent.X, parent.Y);
        var min = corner + AnchorMin * parentSize + new Vector2(Margin.Left, Margin.Bottom);
        var span = corner + AnchorMax * parentSize - new Vector2(Margin.Right, Margin.Top) - min;
        bool stretchesX = AnchorMin.X != AnchorMax.X;
        bool stretchesY = AnchorMin.Y != AnchorMax.Y;
        float width = stretchesX
            ? LimitWidth(Width ?? span.X)
            : WidthWithin(Interface.Size.X - 2 * Interface.ScreenMargin);
        float height = stretchesY
            ? LimitHeight(Height ?? span.Y)
            : HeightWithin(width, Interface.Size.Y - 2 * Interface.ScreenMargin);
        Place(new(min.X + (span.X - width) * Pivot.X, min.Y + (span.Y - height) * Pivot.Y, width, height));
    }

    float WidthWithin(float room) =>
        CanShrink(horizontally: true) ? LimitWidth(MathF.Min(PreferredWidth, room)) : PreferredWidth;

    float HeightWithin(float width, float room) =>
        CanShrink(horizontally: false) ? LimitHeight(MathF.Min(PreferredHeight(width), room)) : PreferredHeight(width);

    bool CanShrink(bool horizontally) => (horizontally ? Width : Height) == null && ContentCanShrink(horizontally);

    float LimitWidth(float width) => MathF.Max(MinWidth, MathF.Min(width, MaxWidth));

    float LimitHeight(float height) => MathF.Max(MinHeight, MathF.Min(height, MaxHeight));

    void FindChildren()
    {
        if (childrenKnown)
            return;
        childrenKnown = true;
        inFlow.Clear();
        anchored.Clear();
        FindChildrenOf(this);
    }

    void FindChildrenOf(Node node)
    {
        for (int i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (!child.Active || child is Canvas)
                continue;
            if (child is Widget widget)
                (widget.IsAnchored ? anchored : inFlow).Add(widget);
            else
                FindChildrenOf(child);
        }
    }
}
