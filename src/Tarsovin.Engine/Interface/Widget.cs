namespace Tarsovin.Engine;

/// <summary>
/// A rectangle of the interface. Its parent lays it out, either together with its siblings or by its anchors. The
/// node's Position, Scale and Angle are then applied on top of that, about the <see cref="Pivot"/>. Its world space is
/// in screen pixels.
/// </summary>
public partial class Widget : Node
{
    public Widget(params IEnumerable<Node> children)
    {
        foreach (var child in children)
            Add(child);
    }

    /// <summary>The opacity of the widget and everything in it. At 0 it also ignores the pointer.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>
    /// False makes the widget and everything in it ignore the pointer, so that it reaches what is behind.
    /// </summary>
    public bool ReceivesPointer { get; set; } = true;

    /// <summary>
    /// False disables the widget and the controls in it. They still block the pointer and show tooltips.
    /// </summary>
    public bool Interactable { get; set; } = true;

    /// <summary>
    /// Whether the widget itself, and not only its children, blocks the pointer. If null, it does so if it draws a
    /// background, has a tooltip or handles pointer events.
    /// </summary>
    public bool? CatchesPointer { get; set; }

    /// <summary>Clips the children to the widget's rectangle, for drawing and for the pointer.</summary>
    public bool Masks { get; set; }

    /// <summary>The height at the bottom of a mask over which the children fade out.</summary>
    protected internal virtual float FadeAtEnd => 0;

    /// <summary>
    /// Whether the widget's only movement is idle animation, such as blinking. While nothing else moves, no game runs
    /// and there is no input, it is redrawn only six times a second.
    /// </summary>
    public bool IsIdleAnimation { get; set; }

    /// <summary>The colours of the texts, icons and controls in this widget; null inherits the parent's.</summary>
    public Ink? Ink { get; set; }

    /// <summary>
    /// An English text, which is shown translated when the mouse rests on the widget. On a touch screen, a tap shows it
    /// if there is nothing to click.
    /// </summary>
    public string? Tooltip { get; set; }

    /// <summary>
    /// Returns the tooltip in the player's language, and is called in every frame while it is shown. If set, it is used
    /// instead of <see cref="Tooltip"/>. A line with a tab is a row of a table with two columns.
    /// </summary>
    public Func<string>? LiveTooltip { get; set; }

    /// <summary>Opens the tooltip below the widget even in the lower half of the screen.</summary>
    public bool HasTooltipBelow { get; set; }

    internal bool HasTooltip => LiveTooltip != null || !string.IsNullOrEmpty(Tooltip);

    /// <summary>The nearest ancestor that is a widget.</summary>
    public Widget? ParentWidget
    {
        get
        {
            if (this is Canvas)
                return null;
            var node = Parent;
            while (node is not (null or Widget))
                node = node.Parent;
            return (Widget?)node;
        }
    }

    /// <summary>Whether <see cref="Interactable"/> is set here and in all ancestors.</summary>
    public bool IsInteractable => Interactable && ParentWidget is not { IsInteractable: false };

    /// <summary>The widget's own ink or the one that it inherits.</summary>
    public Ink InkInUse => Ink ?? ParentWidget?.InkInUse ?? Ink.Default;

    public override Matrix4x4 WorldMatrix => new(ToScreenMatrix());

    public override Vector3 WorldPosition
    {
        get => WorldMatrix.Translation;
        set
        {
            EnsureLayout();
            Position = (Parent?.ToLocal(value) ?? value) - laidOutAt.ToVector3();
        }
    }

    /// <summary>The widget's axis-aligned bounding rectangle in screen pixels.</summary>
    public Rect ScreenRect => Enclose(Rect, ToScreenMatrix());

    /// <summary>A point of the screen in the space of <see cref="Rect"/>.</summary>
    public Vector2 FromScreen(Vector2 pixel) =>
        Matrix3x2.Invert(ToScreenMatrix(), out var inverse) ? Vector2.Transform(pixel, inverse) : Vector2.Zero;

    public Vector2 ToScreen(Vector2 local) => Vector2.Transform(local, ToScreenMatrix());

    /// <summary>Sets Position so that the pivot is at a point of the screen.</summary>
    public void MoveToScreen(Vector2 pixel) => WorldPosition = pixel.ToVector3();

    /// <summary>Draws the widget, under its children, in the space of <see cref="Rect"/>.</summary>
    protected internal virtual void Paint(Painter painter) { }

    /// <summary>Draws over the widget's children.</summary>
    protected internal virtual void PaintOver(Painter painter) { }

    /// <summary>The widget's shape for hit tests, in the space of <see cref="Rect"/>.</summary>
    protected internal virtual bool Covers(Vector2 point) => Rect.Contains(point);

    /// <summary>Whether the widget draws a background, which blocks the pointer.</summary>
    internal virtual bool IsSolid => false;

    /// <summary>
    /// Whether the widget draws only within its rectangle or close to it, as with a shadow. If so, it is not painted
    /// while the rectangle is off the screen.
    /// </summary>
    internal virtual bool DrawsInsideRect => false;
    internal virtual float ShownOpacity => Opacity;
    internal virtual Ink? ShownInk => Ink;
    internal virtual float MaskRadius => 0;

    internal Matrix3x2 ToScreenMatrix()
    {
        EnsureLayout();
        var matrix = Matrix3x2.Identity;
        for (Node? node = this; node != null; node = node is Canvas ? null : node.Parent)
            matrix *= FlatTransform(node);
        return matrix;
    }

    /// <summary>The transform from a node's space to its parent's or, for a canvas, to the screen's.</summary>
    internal static Matrix3x2 FlatTransform(Node node)
    {
        if (node is Canvas)
            return Interface.CanvasToScreenMatrix;
        var matrix = Matrix3x2.CreateScale(node.Scale.X, node.Scale.Y);
        if (ReadsRightToLeft && node is Widget { FlipsWithLanguage: true } flipped)
            matrix = Matrix3x2.CreateScale(-1, 1, flipped.Rect.Center) * matrix;
        if (!node.Rotation.IsIdentity)
        {
            var turn = Matrix4x4.CreateFromQuaternion(node.Rotation);
            matrix *= new Matrix3x2(turn.M11, turn.M12, turn.M21, turn.M22, 0, 0);
        }
        matrix.Translation = node.Position.XY() + (node is Widget widget ? widget.laidOutAt : Vector2.Zero);
        return matrix;
    }

    internal static Rect Enclose(Rect rect, Matrix3x2 matrix)
    {
        var center = Vector2.Transform(rect.Center, matrix);
        float width = MathF.Abs(matrix.M11) * rect.Width + MathF.Abs(matrix.M21) * rect.Height;
        float height = MathF.Abs(matrix.M12) * rect.Width + MathF.Abs(matrix.M22) * rect.Height;
        return Rect.Around(center, new(width, height));
    }
}
