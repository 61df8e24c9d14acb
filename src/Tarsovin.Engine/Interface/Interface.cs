using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>All the live canvases: the host has them routed, laid out and painted each frame.</summary>
public static class Interface
{
    public static readonly Vector2 ReferenceSize = new(1920, 1080);

    /// <summary>The room that every screen can count on, whatever the window's shape.</summary>
    public static readonly Vector2 LeastSize = new(1820, 1020);

    /// <summary>The room that every screen for fingers can count on: a phone's, held sideways.</summary>
    public static readonly Vector2 HandheldSize = new(1920, 880);

    /// <summary>What a finger needs each way, in canvas units. On a phone's screen it is 44 points.</summary>
    public const float Fingertip = 101;

    /// <summary>The least type on a screen for fingers, in canvas units. On a phone it is 12 points.</summary>
    public const float SmallestType = 28;

    public const float DefaultDragThreshold = 10;
    const float FingerRest = 0.3f;

    /// <summary>What a widget that sizes itself keeps clear of the screen's edges.</summary>
    internal const float ScreenMargin = 16;

    internal static readonly List<Canvas> Canvases = [];
    static readonly Painter Painter = new();
    static PointerRouter router = new();
    static Canvas? overlay;
    static (Vector2, float?, bool)? scaledFor;

    /// <summary>
    /// Whether the pointers are fingers. Then everything is drawn large enough for a phone, and a touch that lands just
    /// beside a control is meant for it.
    /// </summary>
    public static bool IsForFingers { get; set; }

    /// <summary>
    /// On a screen of another shape, how far the scale follows the height (1) and not the width (0). Without it the
    /// whole reference size fits.
    /// </summary>
    public static float? WidthOrHeight { get; set; }

    /// <summary>Screen pixels to a canvas unit.</summary>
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

    /// <summary>The type size of the tooltips that the mouse brings up.</summary>
    public static Func<float> HintFontSize { get; set; } = () => 20;

    /// <summary>How many times a widget has been laid out. It stands still while nothing changes.</summary>
    public static long LayoutCount { get; internal set; }

    /// <summary>The field that the keyboard writes into.</summary>
    public static TextField? Focused { get; internal set; }

    /// <summary>
    /// Whether the keys belong to a text field or an open list in this frame, so that hot keys should rest.
    /// </summary>
    public static bool TakesKeys { get; private set; }

    /// <summary>Whether the mouse is over a widget that catches it.</summary>
    public static bool IsPointerOver => Under() != null;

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

    /// <summary>From screen pixels to canvas units, whose origin is the screen's middle.</summary>
    public static Vector2 ToCanvas(Vector2 pixel) => (pixel - Display.Size / 2) / Scale;

    /// <summary>The widget that the mouse, or a finger, was over when this frame's input was routed.</summary>
    public static Widget? Under(int pointerId = PointerEvent.MouseId) => router.Find(pointerId)?.Over;

    /// <summary>The mouse, or a finger, as this frame's input was routed; null for a finger that is not down.</summary>
    public static PointerEvent? PointerOf(int pointerId) => router.Find(pointerId);

    /// <summary>The frontmost widget at a point of the screen.</summary>
    public static Widget? Hit(Vector2 pixel) => HitTest.Run(pixel, null);

    /// <summary>
    /// The widget that a pointer at this pixel is for: the frontmost or, when a finger lands on no control, the nearest
    /// control within its reach.
    /// </summary>
    public static Widget? Target(Vector2 pixel) => IsForFingers ? HitTest.Reach(pixel) : Hit(pixel);

    /// <summary>What a finger on a widget works: the nearest control at or above it.</summary>
    public static Widget? ControlOf(Widget? touched) => HitTest.TargetAt(touched);

    /// <summary>Every widget at a point of the screen that catches the pointer, front to back.</summary>
    public static List<Widget> HitAll(Vector2 pixel)
    {
        var hits = new List<Widget>();
        HitTest.Run(pixel, hits);
        return hits;
    }

    /// <summary>
    /// Something else has just come under the fingers. A tap that is already on its way was not meant for it, so for a
    /// moment taps do nothing. A <see cref="Cover"/> sees to this by itself.
    /// </summary>
    public static void RestFingers()
    {
        if (IsForFingers)
            Input.RestFromPresses(FingerRest);
    }

    /// <summary>Hands this frame's pointers and keys to the widgets.</summary>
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

    /// <summary>Writes down all that <see cref="Paint"/> would draw, and apart from it whatever only idles.</summary>
    public static void Describe(Transcript transcript, Transcript idling)
    {
        Layout();
        Painter.Describe(transcript, idling, Canvases);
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

    internal static void Enlist(Canvas canvas)
    {
        Canvases.Remove(canvas);
        Canvases.Insert(Canvases.FindLastIndex(other => other.SortOrder <= canvas.SortOrder) + 1, canvas);
    }

    internal static void Dismiss(Canvas canvas) => Canvases.Remove(canvas);

    static float ScaleFor(Vector2 screen)
    {
        if (IsForFingers)
            return MathF.Min(screen.X / HandheldSize.X, screen.Y / HandheldSize.Y);
        var (fitting, most) = (screen / ReferenceSize, screen / LeastSize);
        if (WidthOrHeight is not { } match || fitting.X == 0)
            return MathF.Min(fitting.X, fitting.Y);
        return MathF.Min(fitting.X * MathF.Pow(fitting.Y / fitting.X, match), MathF.Min(most.X, most.Y));
    }
}
