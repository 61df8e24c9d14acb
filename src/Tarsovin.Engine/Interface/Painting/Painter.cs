using SkiaSharp;

namespace Tarsovin.Engine;

/// <summary>
/// What a widget draws with. Places are in the widget's own space, y up; its opacity is already taken care of.
/// </summary>
public sealed partial class Painter
{
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    SKCanvas? surface;
    Transcript? transcript;
    Transcript? idling;
    Matrix3x2 toScreen;
    bool matrixIsSet;
    int latestFrame;

    /// <summary>The colours of the surface that the widget is on.</summary>
    public Ink Ink { get; private set; } = Ink.Default;
    public float Opacity { get; private set; } = 1;

    /// <summary>
    /// The frame's length in seconds, for what moves only when it is seen; 0 when the same frame is gone through again.
    /// </summary>
    public float Delta { get; private set; }

    /// <summary>In the widget's space, but with y down, and it knows no opacity.</summary>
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

    /// <summary>Goes through all that painting does, and draws nothing.</summary>
    internal void Describe(Transcript transcript, Transcript idling, List<Canvas> canvases)
    {
        (this.transcript, this.idling) = (transcript, idling);
        PaintAll(canvases);
        this.transcript = this.idling = null;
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

    void PaintBranch(Node node, Matrix3x2 parentToScreen, float opacity, Ink ink, Rect window)
    {
        var matrix = Widget.FlatTransform(node) * parentToScreen;
        if (node is not Widget widget)
        {
            PaintChildren(node, matrix, opacity, ink, window);
            return;
        }
        opacity *= widget.ShownOpacity;
        if (!(opacity > 0.002f) || matrix.GetDeterminant() == 0)
            return;
        ink = widget.ShownInk ?? ink;
        var outerTranscript = transcript;
        if (widget.Idles)
            transcript = idling;
        var bounds = Widget.Enclose(widget.Rect, matrix);
        bool isSeen = !widget.KeepsInside || bounds.Inflated(32 * Interface.Scale).Overlaps(window);

        Aim(matrix, opacity, ink);
        if (isSeen)
            Call(widget, over: false);
        if (!widget.Masks)
            PaintChildren(node, matrix, opacity, ink, window);
        else if (bounds.Overlaps(window))
        {
            int saved = Clip(widget.Rect, widget.MaskRadius);
            var inside = Rect.FromCorners(Vector2.Max(bounds.Min, window.Min), Vector2.Min(bounds.Max, window.Max));
            PaintChildren(node, matrix, opacity, ink, inside);
            Unclip(saved);
        }
        Aim(matrix, opacity, ink);
        if (isSeen)
            Call(widget, over: true);
        transcript = outerTranscript;
    }

    void PaintChildren(Node node, Matrix3x2 matrix, float opacity, Ink ink, Rect window)
    {
        for (int i = 0; i < node.Children.Count; i++)
            if (node.Children[i] is { Active: true } child and not Canvas)
                PaintBranch(child, matrix, opacity, ink, window);
    }

    void Aim(Matrix3x2 matrix, float opacity, Ink ink)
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
    /// Confines drawing to a rectangle until <see cref="Unclip"/> is given the number that this answers.
    /// </summary>
    public int Clip(Rect rect, float radius = 0)
    {
        if (Describes(rect, radius))
            return 0;
        int saved = Skia.Save();
        if (radius > 0)
            ClipRounded(Flip(Snap(rect)), new(Fitted(radius, rect)));
        else
            Skia.ClipRect(Flip(Snap(rect)), antialias: !IsUpright);
        return saved;
    }

    void ClipRounded(SKRect area, Vector2 corner)
    {
        if (IsUpright)
        {
            // In whole pixels of the screen. When Skia scales a rectangle, its corners come out a hair's breadth apart, and
            // it makes other programs for those, which takes a while and up to a megabyte each.
            area = SKRectI.Round(Surface.TotalMatrix.MapRect(area));
            corner *= Vector2.Abs(new(toScreen.M11, toScreen.M22));
            Surface.ResetMatrix();
            matrixIsSet = false;
        }
        rounded.SetRect(area, corner.X, corner.Y);
        Surface.ClipRoundRect(rounded, antialias: true);
    }

    /// <summary>Keeps drawing out of some rectangles until <see cref="Unclip"/>.</summary>
    public int ClipOut(ReadOnlySpan<Rect> holes, float radius)
    {
        int saved = Describes(holes.Length) ? 0 : Skia.Save();
        foreach (var hole in holes)
        {
            if (Describes(hole, radius))
                continue;
            rounded.SetRect(Flip(hole), radius, radius);
            Skia.ClipRoundRect(rounded, SKClipOperation.Difference);
        }
        return saved;
    }

    public void Unclip(int saved)
    {
        // Whatever was inside the clip has left its own matrix, which is no part of this.
        if (transcript != null)
        {
            transcript.Write(saved);
            return;
        }
        Surface.RestoreToCount(saved);
        matrixIsSet = false;
    }

    /// <summary>
    /// Every stroke asks this first, with all that decides how it looks. While the frame is only being described, that
    /// is taken down, and there is nothing to draw.
    /// </summary>
    bool Describes(params ReadOnlySpan<Trait> stroke)
    {
        if (transcript == null)
            return false;
        if (!matrixIsSet)
            transcript.Write(toScreen).Write(Opacity);
        matrixIsSet = true;
        transcript.Write(stroke);
        return true;
    }

    bool Describes(ReadOnlySpan<Vector2> points, params ReadOnlySpan<Trait> stroke)
    {
        if (!Describes(stroke))
            return false;
        transcript?.Write(points.Length).Write(points);
        return true;
    }

    bool Describes(Picture picture, params ReadOnlySpan<Trait> stroke)
    {
        if (!Describes(stroke))
            return false;
        transcript?.Write(picture);
        return true;
    }

    static SKPoint Flip(Vector2 point) => new(point.X, -point.Y);

    static SKRect Flip(Rect rect) => new(rect.X, -rect.YMax, rect.XMax, -rect.Y);

    static float Fitted(float radius, Rect rect) => MathF.Min(radius, MathF.Min(rect.Width, rect.Height) / 2);

    /// <summary>Moves a point to the nearest corner of a pixel, which keeps edges and hairlines crisp.</summary>
    Vector2 Snap(Vector2 point)
    {
        if (!IsUpright)
            return point;
        var scale = new Vector2(toScreen.M11, toScreen.M22);
        return (Vector2.Round(point * scale + toScreen.Translation) - toScreen.Translation) / scale;
    }

    Rect Snap(Rect rect)
    {
        if (!IsUpright)
            return rect;
        var min = Snap(rect.Min);
        return new(
            min,
            Vector2.Max(Snap(rect.Max) - min, new(1 / MathF.Abs(toScreen.M11), 1 / MathF.Abs(toScreen.M22)))
        );
    }

    /// <summary>A number, a place, an area or a colour.</summary>
    readonly record struct Trait(float A, float B = 0, float C = 0, float D = 0)
    {
        public static implicit operator Trait(float number) => new(number);

        public static implicit operator Trait(int number) => new(BitConverter.Int32BitsToSingle(number));

        public static implicit operator Trait(SKColor color) => new(BitConverter.UInt32BitsToSingle((uint)color));

        public static implicit operator Trait(Vector2 place) => new(place.X, place.Y);

        public static implicit operator Trait(Vector4 edges) => new(edges.X, edges.Y, edges.Z, edges.W);

        public static implicit operator Trait(Rect area) => new(area.X, area.Y, area.Width, area.Height);
    }
}
