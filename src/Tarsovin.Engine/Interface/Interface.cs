using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>All active canvases, with their input handling, layout and painting.</summary>
public static class Interface
{
    /// <summary>The canvas size in a window of this shape, except in the touch front end.</summary>
    public static readonly Vector2 ReferenceSize = new(1920, 1080);

    /// <summary>The smallest canvas size that a screen must fit, whatever the window's shape.</summary>
    public static readonly Vector2 MinSize = new(1820, 1020);

    /// <summary>The smallest canvas size of the touch front end: a phone's in landscape.</summary>
    public static readonly Vector2 HandheldSize = new(1920, 880);

    /// <summary>
    /// The smallest width and height of the area that reacts to a finger, in canvas units. On a phone it is 44 points.
    /// If a control is smaller, a touch just beside it counts too.
    /// </summary>
    public const float MinTouchSize = 101;

    /// <summary>The smallest font size on a touch screen, in canvas units. On a phone it is 12 points.</summary>
    public const float MinTextSize = 28;

    public const float DefaultDragThreshold = 10;
    const float IgnoredTapSeconds = 0.3f;

    /// <summary>
    /// An anchored widget shrinks, if it can, to fit between the edges of the screen with this margin on each side.
    /// </summary>
    internal const float ScreenMargin = 16;

    internal static readonly List<Canvas> Canvases = [];
    static readonly Painter Painter = new();
    static PointerRouter router = new();
    static Canvas? overlay;
    static (Vector2, float?, bool)? scaledFor;

    /// <summary>
    /// Whether the interface is for a touch screen. If so, it is scaled for a phone, and a touch just beside a control
    /// counts for the control.
    /// </summary>
    public static bool IsForFingers { get; set; }

    /// <summary>
    /// How the interface scales if the window has another shape than the reference size: 0 follows the width, 1 the
    /// height. If null, the whole reference size fits into the window. Not used on a touch screen.
    /// </summary>
    public static float? WidthOrHeight { get; set; }

    /// <summary>Screen pixels for each canvas unit.</summary>
    public static float Scale
    {
        get
        {
            var wanted = (Display.Size, WidthOrHeight, IsForFingers);
            if (scaledFor != wanted)
                (scaledFor, field) = (wanted, MathF.Max(0.01f, ScaleFor(Display.Size)));
            return field;
        }
    }

    /// <summary>The screen's size in canvas units.</summary>
    public static Vector2 Size => Display.Size / Scale;

    /// <summary>How far a press must move, in screen pixels, to become a drag.</summary>
    public static float DragThreshold { get; set; } = DefaultDragThreshold;

    /// <summary>The font size of tooltips.</summary>
    public static Func<float> TooltipFontSize { get; set; } = () => 20;

    /// <summary>
    /// How many widgets have been laid out so far. For tests, which check that nothing is laid out needlessly.
    /// </summary>
    public static long LayoutCount { get; internal set; }

    /// <summary>The text field that has the keyboard.</summary>
    public static TextField? Focused { get; internal set; }

    /// <summary>
    /// Whether a text field or an open drop-down list had the keyboard in this frame. Shortcuts must be ignored then.
    /// </summary>
    public static bool TakesKeys { get; private set; }

    /// <summary>Whether the mouse is over a widget that receives pointer events.</summary>
    public static bool IsPointerOver => WidgetUnder() != null;

    /// <summary>The canvas in front of all others, for tooltips, open lists and things being dragged.</summary>
    public static Canvas Overlay
    {
        get
        {
            if (overlay is { } existing && existing.Exists())
                return existing;
            overlay = new Canvas { Name = "Overlay", SortOrder = int.MaxValue };
            return Scenes.KeepAlive(overlay);
        }
    }

    internal static Rect Area => new(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);
    internal static Matrix3x2 CanvasToScreenMatrix => new(Scale, 0, 0, Scale, Display.Width / 2f, Display.Height / 2f);

    /// <summary>Converts screen pixels to canvas units, whose origin is the screen's middle.</summary>
    public static Vector2 ToCanvas(Vector2 pixel) => (pixel - Display.Size / 2) / Scale;

    /// <summary>The widget that the mouse, or a finger, was over when this frame's input was routed.</summary>
    public static Widget? WidgetUnder(int pointerId = PointerEvent.MouseId) => router.Find(pointerId)?.Over;

    /// <summary>The mouse, or a finger, as this frame's input was routed; null for a finger that is not down.</summary>
    public static PointerEvent? PointerOf(int pointerId) => router.Find(pointerId);

    /// <summary>The frontmost widget that receives pointer events at a point of the screen.</summary>
    public static Widget? Hit(Vector2 pixel) => HitTest.Run(pixel, null);

    /// <summary>
    /// The widget that receives a pointer at this pixel. It is the frontmost one. On a touch screen, if that is no
    /// control, it is the nearest control within a fingertip's distance.
    /// </summary>
    public static Widget? Target(Vector2 pixel) => IsForFingers ? HitTest.Target(pixel) : Hit(pixel);

    /// <summary>
    /// The control that a touch on a widget operates: the widget itself or its nearest ancestor that is one.
    /// </summary>
    public static Widget? ControlOf(Widget? touched) => HitTest.ControlOf(touched);

    /// <summary>Every widget that receives pointer events at a point of the screen, front to back.</summary>
    public static List<Widget> HitAll(Vector2 pixel)
    {
        var hits = new List<Widget>();
        HitTest.Run(pixel, hits);
        return hits;
    }

    /// <summary>
    /// On a touch screen, ignores taps for a moment. Call it when the interface changes under the player's finger: a
    /// tap that follows at once was meant for what was there before. A <see cref="Scrim"/> calls it by itself.
    /// </summary>
    public static void IgnoreTapsBriefly()
    {
        if (IsForFingers)
            Input.IgnorePresses(IgnoredTapSeconds);
    }

    /// <summary>Sends this frame's pointer and keyboard input to the widgets.</summary>
    public static void Route()
    {
        router.Route();
        TakesKeys = Focused != null || Dropdown.Opened != null;
        try
        {
            Focused?.TakeKeys();
            Dropdown.Opened?.TakeKeys();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception);
        }
    }

    public static void Layout()
    {
        for (int i = 0; i < Canvases.Count; i++)
            Canvases[i].EnsureLayout();
    }

    /// <summary>Paints every canvas onto a surface of the display's size.</summary>
    public static void Paint(SKCanvas surface)
    {
        Layout();
        Painter.PaintAll(surface, Canvases);
    }

    /// <summary>
    /// Records everything that <see cref="Paint"/> would draw. Idle animations are recorded separately.
    /// </summary>
    public static void Record(DrawRecording recording, DrawRecording idleRecording)
    {
        Layout();
        Painter.Record(recording, idleRecording, Canvases);
    }

    public static void Reset()
    {
        Canvases.Clear();
        router = new();
        overlay = null;
        Focused = null;
        TakesKeys = false;
        Dropdown.Opened = null;
        DragThreshold = DefaultDragThreshold;
        WidthOrHeight = null;
    }

    internal static void AddCanvas(Canvas canvas)
    {
        Canvases.Remove(canvas);
        Canvases.Insert(Canvases.FindLastIndex(other => other.SortOrder <= canvas.SortOrder) + 1, canvas);
    }

    internal static void RemoveCanvas(Canvas canvas) => Canvases.Remove(canvas);

    static float ScaleFor(Vector2 screen)
    {
        if (IsForFingers)
            return MathF.Min(screen.X / HandheldSize.X, screen.Y / HandheldSize.Y);
        var (scale, maxScale) = (screen / ReferenceSize, screen / MinSize);
        if (WidthOrHeight is not { } heightWeight || scale.X == 0)
            return MathF.Min(scale.X, scale.Y);
        float blended = scale.X * MathF.Pow(scale.Y / scale.X, heightWeight);
        return MathF.Min(blended, MathF.Min(maxScale.X, maxScale.Y));
    }
}
