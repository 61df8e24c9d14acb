using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// Draws the shapes, texts and pictures of a widget. Positions are in the widget's own space, with y up. The widget's
/// opacity is applied to every colour.
/// </summary>
public sealed partial class Painter
{
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    /// <summary>How far a widget's shadow may extend past its rectangle, in canvas units.</summary>
    const float MaxOverhang = 32;

    // Erases what has been drawn: nothing at y = 0, and more and more towards y = 1.
    readonly SKPaint fade = new()
    {
        BlendMode = SKBlendMode.DstIn,
        Shader = SKShader.CreateLinearGradient(
            new(0, 0),
            new(0, 1),
            [SKColors.White, SKColors.Transparent],
            SKShaderTileMode.Clamp
        ),
    };

    SKCanvas? surface;
    DrawRecording? recording;
    DrawRecording? idleRecording;
    Matrix3x2 toScreen;

    // Whether toScreen has been passed on to the surface or, while recording, to the recording.
    bool matrixIsSet;
    int latestFrame;

    /// <summary>The widget's own ink or the one that it inherits.</summary>
    public Ink Ink { get; private set; } = Ink.Default;
    public float Opacity { get; private set; } = 1;

    /// <summary>
    /// Seconds since the last frame, for animations that run only while visible; 0 when the same frame is painted
    /// again.
    /// </summary>
    public float Delta { get; private set; }

    /// <summary>The canvas in the widget's space, but with y down. It does not apply <see cref="Opacity"/>.</summary>
    SKCanvas Skia
    {
        get
        {
            var canvas = Surface;
            if (!matrixIsSet)
            {
                var m = toScreen;
                canvas.SetMatrix(new SKMatrix(m.M11, -m.M21, m.M31, -m.M12, m.M22, Display.Height - m.M32, 0, 0, 1));
                matrixIsSet = true;
            }
            return canvas;
        }
    }

    SKCanvas Surface => surface ?? throw new InvalidOperationException("A painter works only while a widget paints.");
    bool IsUpright => toScreen is { M12: 0, M21: 0, M11: not 0, M22: not 0 };

    internal void PaintAll(SKCanvas target, List<Canvas> canvases)
    {
        surface = target;
        int saved = target.Save();
        PaintAll(canvases);
        target.RestoreToCount(saved);
        surface = null;
    }

    /// <summary>Records what <see cref="PaintAll(SKCanvas, List{Canvas})"/> would draw, without drawing it.</summary>
    /// <param name="idleRecording">Receives the widgets that are <see cref="Widget.IsIdleAnimation"/>.</param>
    internal void Record(DrawRecording recording, DrawRecording idleRecording, List<Canvas> canvases)
    {
        (this.recording, this.idleRecording) = (recording, idleRecording);
        PaintAll(canvases);
        this.recording = this.idleRecording = null;
    }

    void PaintAll(List<Canvas> canvases)
    {
        Delta = latestFrame == Time.FrameCount ? 0 : Time.UnscaledDelta;
        latestFrame = Time.FrameCount;
        try
        {
            for (int i = 0; i < canvases.Count; i++)
                PaintBranch(canvases[i], Matrix3x2.Identity, 1, Ink.Default, new(Vector2.Zero, Display.Size));
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, "Painting the interface");
        }
    }

    void PaintBranch(Node node, Matrix3x2 parentToScreen, float opacity, Ink ink, Rect visible)
    {
        var matrix = Widget.FlatTransform(node) * parentToScreen;
        if (node is not Widget widget)
        {
            PaintChildren(node, matrix, opacity, ink, visible);
            return;
        }
        opacity *= widget.ShownOpacity;
        if (!(opacity > 0.002f) || matrix.GetDeterminant() == 0)
            return;
        ink = widget.ShownInk ?? ink;
        var outerRecording = recording;
        if (widget.IsIdleAnimation)
            recording = idleRecording;
        var bounds = Widget.Enclose(widget.Rect, matrix);
        bool isSeen = !widget.DrawsInsideRect || bounds.Inflated(MaxOverhang * Interface.Scale).Overlaps(visible);

        SetState(matrix, opacity, ink);
        if (isSeen)
            Call(widget, over: false);
        if (!widget.Masks)
            PaintChildren(node, matrix, opacity, ink, visible);
        else if (bounds.Overlaps(visible))
        {
            int saved = Clip(widget.Rect, widget.MaskRadius);
            bool fades = widget.FadeAtEnd > 0;
            if (fades && recording == null)
                Surface.SaveLayer();
            var inside = Rect.FromCorners(Vector2.Max(bounds.Min, visible.Min), Vector2.Min(bounds.Max, visible.Max));
            PaintChildren(node, matrix, opacity, ink, inside);
            if (fades)
            {
                SetState(matrix, opacity, ink);
                FadeOut(widget.Rect with { Height = widget.FadeAtEnd });
            }
            Unclip(saved);
        }
        SetState(matrix, opacity, ink);
        if (isSeen)
            Call(widget, over: true);
        recording = outerRecording;
    }

    void PaintChildren(Node node, Matrix3x2 matrix, float opacity, Ink ink, Rect visible)
    {
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i] is { Active: true } child and not Canvas)
                PaintBranch(child, matrix, opacity, ink, visible);
    }

    void SetState(Matrix3x2 matrix, float opacity, Ink ink)
    {
        toScreen = matrix;
        Opacity = opacity;
        Ink = ink;
        matrixIsSet = false;
    }

    void Call(Widget widget, bool over)
    {
        try
        {
            if (over)
                widget.PaintOver(this);
            else
                widget.Paint(this);
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"Painting '{widget.Path}'");
        }
    }

    /// <summary>
    /// Clips to a rectangle. The returned number is for <see cref="Unclip"/>, which ends the clipping.
    /// </summary>
    public int Clip(Rect rect, float radius = 0)
    {
        if (TryRecord(rect, radius))
            return 0;
        int saved = Skia.Save();
        if (radius > 0)
            ClipRounded(Flip(Snap(rect)), new(Fitted(radius, rect)));
        else
            Skia.ClipRect(Flip(Snap(rect)), antialias: !IsUpright);
        return saved;
    }

    /// <summary>Makes what was drawn in the current layer transparent towards the bottom of an area.</summary>
    void FadeOut(Rect area)
    {
        if (TryRecord(area))
            return;
        var faded = Flip(area);
        Skia.Translate(faded.Left, faded.Top);
        Skia.Scale(faded.Width, faded.Height);
        Skia.DrawRect(0, 0, 1, 1, fade);
        matrixIsSet = false;
    }

    void ClipRounded(SKRect area, Vector2 radii)
    {
        if (IsUpright)
        {
            // Clip in whole screen pixels. If Skia scales the rectangle itself, the corner radii differ by rounding
            // errors, and it compiles extra shader programs for that. They are slow to compile and take up to 1 MB
            // each.
            area = SKRectI.Round(Surface.TotalMatrix.MapRect(area));
            radii *= Vector2.Abs(new(toScreen.M11, toScreen.M22));
            Surface.ResetMatrix();
            matrixIsSet = false;
        }
        rounded.SetRect(area, radii.X, radii.Y);
        Surface.ClipRoundRect(rounded, antialias: true);
    }

    /// <summary>Prevents drawing in some rectangles until <see cref="Unclip"/>.</summary>
    public int ClipOut(ReadOnlySpan<Rect> holes, float radius)
    {
        int saved = TryRecord(holes.Length) ? 0 : Skia.Save();
        foreach (var hole in holes)
        {
            if (TryRecord(hole, radius))
                continue;
            rounded.SetRect(Flip(hole), radius, radius);
            Skia.ClipRoundRect(rounded, SKClipOperation.Difference);
        }
        return saved;
    }

    public void Unclip(int saved)
    {
        if (recording != null)
        {
            // Does not call TryRecord, which may add the matrix of the last widget inside the clip. If that widget
            // moves but draws nothing, the frame would count as changed.
            recording.Write(saved);
            return;
        }
        Surface.RestoreToCount(saved);
        matrixIsSet = false;
    }

    /// <summary>
    /// Every drawing method calls this first, with all values that affect the result. While the frame is only being
    /// recorded, this stores them and returns true, and the caller must not draw.
    /// </summary>
    bool TryRecord(params ReadOnlySpan<DrawParameter> parameters)
    {
        if (recording == null)
            return false;
        if (!matrixIsSet)
            recording.Write(toScreen).Write(Opacity);
        matrixIsSet = true;
        recording.Write(parameters);
        return true;
    }

    bool TryRecord(ReadOnlySpan<Vector2> points, params ReadOnlySpan<DrawParameter> parameters)
    {
        if (!TryRecord(parameters))
            return false;
        recording?.Write(points.Length).Write(points);
        return true;
    }

    bool TryRecord(Picture picture, params ReadOnlySpan<DrawParameter> parameters)
    {
        if (!TryRecord(parameters))
            return false;
        recording?.Write(picture);
        return true;
    }

    static SKPoint Flip(Vector2 point) => new(point.X, -point.Y);

    static SKRect Flip(Rect rect) => new(rect.X, -rect.YMax, rect.XMax, -rect.Y);

    static float Fitted(float radius, Rect rect) => MathF.Min(radius, MathF.Min(rect.Width, rect.Height) / 2);

    /// <summary>Moves a point to the nearest corner of a pixel, which keeps edges and thin lines sharp.</summary>
    Vector2 Snap(Vector2 point)
    {
        if (!IsUpright)
            return point;
        var scale = new Vector2(toScreen.M11, toScreen.M22);
        return (Vector2.Round(point * scale + toScreen.Translation) - toScreen.Translation) / scale;
    }

    internal Rect Snap(Rect rect)
    {
        if (!IsUpright)
            return rect;
        var min = Snap(rect.Min);
        return new(
            min,
            Vector2.Max(Snap(rect.Max) - min, new(1 / MathF.Abs(toScreen.M11), 1 / MathF.Abs(toScreen.M22)))
        );
    }

    /// <summary>A number, a colour, a place, an area or the widths of its edges.</summary>
    readonly record struct DrawParameter(float A, float B = 0, float C = 0, float D = 0)
    {
        public static implicit operator DrawParameter(float number) => new(number);

        public static implicit operator DrawParameter(int number) => new(BitConverter.Int32BitsToSingle(number));

        public static implicit operator DrawParameter(SKColor color) =>
            new(BitConverter.UInt32BitsToSingle((uint)color));

        public static implicit operator DrawParameter(Vector2 place) => new(place.X, place.Y);

        public static implicit operator DrawParameter(Vector4 edges) => new(edges.X, edges.Y, edges.Z, edges.W);

        public static implicit operator DrawParameter(Rect area) => new(area.X, area.Y, area.Width, area.Height);
    }
}
