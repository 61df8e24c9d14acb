/*
 * Draws basic shapes and short texts on the Skia canvas of the widget being painted. A drawing
 * call first offers its values to TryRecord and stops if they were recorded. Otherwise it flips y,
 * since Skia's y points down, and draws through the Skia property, which sets a pending matrix
 * first. Brush and Pen refill one shared paint each, so a result must be used before the next
 * request. Shaders, outlines and shaped texts are cached and stay owned by their dictionaries.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Tarsovin.Engine;

public sealed partial class Painter
{
    const int MaxCached = 256;

    readonly SKPaint brush = new() { IsAntialias = true };
    readonly SKPaint pen = new()
    {
        IsAntialias = true,
        IsStroke = true,
        StrokeCap = SKStrokeCap.Round,
    };
    /// <summary>
    /// Separate from the brush, because a shader on a paint takes the place of its colour.
    /// </summary>
    readonly SKPaint shaded = new() { IsAntialias = true };
    readonly SKRoundRect rounded = new();
    readonly SKPathBuilder outline = new();
    /// <summary>
    /// The floats are the rounded ends in flipped y. The x position is no part of the key, because
    /// the colours change only vertically.
    /// </summary>
    readonly Dictionary<(SKColor, SKColor, float, float), SKShader> gradients = [];
    readonly Dictionary<ulong, SKPath> outlines = [];
    readonly Dictionary<TextSpec, ShapedText> texts = [];

    public void Box(Rect rect, Color color, float radius = 0)
    {
        // The negated test also rejects sizes that are NaN.
        if (color.A <= 0 || !(rect.Width > 0 && rect.Height > 0))
            return;
        if (TryRecord(rect, WithOpacity(color), radius))
            return;
        rect = Snap(rect);
        // The radius is at most half the shorter side: 8 becomes 5 in a box of 40 by 10.
        radius = Fitted(radius, rect);
        Skia.DrawRoundRect(Flip(rect), radius, radius, Brush(color));
    }

    public void Gradient(Rect rect, Color top, Color bottom, float radius = 0)
    {
        // These colours leave out Opacity, as the cached shader does. It is applied through the
        // alpha of the paint, so a fading widget keeps its shader.
        if (TryRecord(rect, top.ToSkia(), bottom.ToSkia(), radius))
            return;
        var area = Flip(Snap(rect));
        // After the flip, a box from y = 10 to 50 has Top = -50 and Bottom = -10, so the top
        // colour starts at the smaller number.
        var (start, end) = (MathF.Round(area.Top), MathF.Round(area.Bottom));
        var key = (top.ToSkia(), bottom.ToSkia(), start, end);
        if (!gradients.TryGetValue(key, out var shader))
            shader = AddToCache(
                gradients,
                key,
                SKShader.CreateLinearGradient(
                    new(0, start),
                    new(0, end),
                    [top.ToSkia(), bottom.ToSkia()],
                    SKShaderTileMode.Clamp
                )
            );
        (shaded.Shader, shaded.Color) = (shader, WithOpacity(Color.White));
        radius = Fitted(radius, rect);
        Skia.DrawRoundRect(area, radius, radius, shaded);
    }

    /// <summary>A line along the inside of a rectangle's edge.</summary>
    public void Border(Rect rect, Color color, float width, float radius = 0)
    {
        if (color.A <= 0 || width <= 0 || TryRecord(rect, WithOpacity(color), width, radius))
            return;
        // Makes the line a whole number of screen pixels wide, but at least one. At a scale of
        // 1.25, a width of 1 covers 1.25 pixels, is rounded to 1 and becomes 0.8 units.
        if (IsUpright)
            width = MathF.Max(1, MathF.Round(width * MathF.Abs(toScreen.M11))) / MathF.Abs(toScreen.M11);
        // A stroke is centred on its path, so the path moves inwards by half the width. The radius
        // shrinks equally: 8 with a width of 2 gives 7, and the outer edge keeps 8.
        radius = MathF.Max(0, Fitted(radius, rect) - width / 2);
        Skia.DrawRoundRect(Flip(Snap(rect).Inflated(-width / 2)), radius, radius, Pen(color, width));
    }

    public void Shadow(Rect rect, float radius = 0)
    {
        // Shadows erases a box that is 2 units smaller each way, which would be negative below
        // this size.
        if (rect.Width < 2 || rect.Height < 2 || TryRecord(rect, radius))
            return;
        var shade = PicturePaint(Color.White.WithAlpha(0.45f), 0);
        Shadows.Draw(Skia, Flip(rect), Fitted(radius, rect), shade);
    }

    public void Circle(Vector2 center, float radius, Color color)
    {
        if (!TryRecord(center, radius, WithOpacity(color)))
            Skia.DrawCircle(Flip(center), radius, Brush(color));
    }

    /// <summary>
    /// An arc, clockwise from <paramref name="from"/>. Both fractions are of a full turn, and 0 is the top.
    /// </summary>
    public void Ring(Vector2 center, float radius, float width, Color color, float fraction = 1, float from = 0)
    {
        if (TryRecord(center, radius, width, WithOpacity(color), fraction, from))
            return;
        // Skia measures angles clockwise from the right, hence the -90. A start of 0.25 gives 0
        // degrees, and a fraction of 0.5 then sweeps 180 degrees through the bottom. The pen's
        // round caps reach past both ends by half the width.
        if (fraction >= 1)
            Skia.DrawCircle(Flip(center), radius, Pen(color, width));
        else if (fraction > 0)
            Skia.DrawArc(SquareAround(center, radius), from * 360 - 90, fraction * 360, false, Pen(color, width));
    }

    /// <summary>A pie slice, measured as for <see cref="Ring"/>.</summary>
    public void Pie(Vector2 center, float radius, Color color, float fraction, float from = 0)
    {
        if (TryRecord(center, radius, WithOpacity(color), fraction, from))
            return;
        if (fraction >= 1)
            Circle(center, radius, color);
        else if (fraction > 0)
            Skia.DrawArc(SquareAround(center, radius), from * 360 - 90, fraction * 360, true, Brush(color));
    }

    public void Line(Vector2 from, Vector2 to, Color color, float width = 2)
    {
        if (!TryRecord(from, to, WithOpacity(color), width))
            DrawLines([from, to], color, width);
    }

    public void Polyline(ReadOnlySpan<Vector2> points, Color color, float width = 2, bool closed = false)
    {
        if (TryRecord(points, WithOpacity(color), width, closed ? 1 : 0))
            return;
        if (!closed)
        {
            DrawLines(points, color, width);
            return;
        }
        // Skia can stroke a closed path without a mask, but only if it is convex and its corners are mitred.
        var path = Trace(points);
        Skia.DrawPath(path, Pen(color, width, path.IsConvex ? SKStrokeJoin.Miter : SKStrokeJoin.Round));
    }

    /// <summary>
    /// A dashed line. The visible gaps are as long as <paramref name="dashLength"/>, and the dashes longer by their
    /// round ends.
    /// </summary>
    public void Dashes(ReadOnlySpan<Vector2> points, Color color, float width, float dashLength)
    {
        // Round ends take half the width from each side of a gap, so the width is added to it.
        // With a dash of 6 and a width of 2, the gap is 8, of which 6 stay visible.
        if (!TryRecord(points, WithOpacity(color), width, dashLength))
            DrawLines(points, color, width, dashLength, dashLength + width);
    }

    public void Polygon(ReadOnlySpan<Vector2> points, Color color)
    {
        if (!TryRecord(points, WithOpacity(color)))
            Skia.DrawPath(Trace(points), Brush(color));
    }

    /// <summary>A short text, such as a number on a chart, with its <paramref name="anchor"/> at a point.</summary>
    public void Text(
        string text,
        Vector2 at,
        Color color,
        float size = 16,
        Anchor anchor = Anchor.Center,
        bool bold = false
    )
    {
        var spec = new TextSpec(text, size, bold ? FontWeight.Bold : FontWeight.Regular);
        var point = anchor.Point();
        // Needed even while recording, because the size sets the position and the Id goes into the
        // record.
        if (!texts.TryGetValue(spec, out var shaped))
            shaped = AddToCache(texts, spec, new ShapedText(spec));
        // The top is the larger y. For a text of 40 by 16 at (100, 50), an anchor point of (0.5,
        // 0.5) gives a top left of (80, 58).
        Text(shaped, at + shaped.Size * new Vector2(-point.X, 1 - point.Y), color);
    }

    internal void Text(ShapedText text, Vector2 topLeft, Color color, Color? edge = null)
    {
        // The ink is part of the record, because it decides how colours from markup are drawn.
        if (TryRecord(text.Id, Ink.GetHashCode(), topLeft, WithOpacity(color), (edge ?? default).ToSkia()))
            return;
        var at = Flip(topLeft);
        // All edges are drawn before any fill, so that the edge of one run cannot cover the
        // letters of another.
        if (edge is { } edgeColor)
            foreach (var run in text.Runs)
                Skia.DrawText(run.Glyphs, at.X, at.Y, Pen(edgeColor.WithAlpha(edgeColor.A * color.A), 4));
        foreach (var run in text.Runs)
        {
            // A run with its own colour takes only the alpha from the caller's colour.
            var own = run.Color is { } marked ? Ink.Adapt(marked) * Color.White.WithAlpha(color.A) : color;
            Skia.DrawText(run.Glyphs, at.X, at.Y, Brush(own));
        }
    }

    /// <summary>
    /// The key must not be in the cache yet, or the old value would be replaced without being
    /// disposed. A full cache is emptied completely, so no earlier result may be kept across a
    /// call.
    /// </summary>
    static TValue AddToCache<TKey, TValue>(Dictionary<TKey, TValue> cache, TKey key, TValue value)
        where TKey : notnull
        where TValue : IDisposable
    {
        if (cache.Count >= MaxCached)
        {
            foreach (var old in cache.Values)
                old.Dispose();
            cache.Clear();
        }
        return cache[key] = value;
    }

    // Draws each segment as a rotated box with round ends, because Skia needs a mask of several megabytes to stroke an
    // open path.
    void DrawLines(
        ReadOnlySpan<Vector2> points,
        Color color,
        float width,
        float dash = float.PositiveInfinity,
        float gap = 0
    )
    {
        // The index where the current stretch begins, and how far into the dash pattern it begins.
        var (start, sinceDash) = (0, 0f);
        for (int end = 1; end < points.Length; end++)
        {
            // Merges points that go straight on, within about a quarter of a degree. The direction
            // is taken from the start of the stretch, so slight bends cannot add up unnoticed.
            if (end + 1 < points.Length && IsStraight(points[start], points[end], points[end + 1]))
                continue;
            var (from, way) = (Flip(points[start]), Flip(points[end] - points[start]));
            Skia.Save();
            Skia.Translate(from);
            Skia.RotateRadians(MathF.Atan2(way.Y, way.X));
            // Starts before the segment to continue the pattern around the corner. With a dash of
            // 6 and a gap of 8, a first segment of 10 leaves sinceDash at 10. The next loop skips
            // the dash at -10 and draws one from 4 to 10. A solid line has an infinite dash and
            // gets one box. The sum of dash and gap must be positive, or the loop would not
            // advance.
            for (float at = -sinceDash; at < way.Length; at += dash + gap)
                if (at + dash > 0)
                {
                    var (left, right) = (MathF.Max(at, 0), MathF.Min(at + dash, way.Length));
                    var line = new SKRect(left - width / 2, -width / 2, right + width / 2, width / 2);
                    Skia.DrawRoundRect(line, width / 2, width / 2, Brush(color));
                }
            Skia.Restore();
            (start, sinceDash) = (end, (sinceDash + way.Length) % (dash + gap));
        }
    }

    static bool IsStraight(Vector2 a, Vector2 b, Vector2 c) =>
        Vector2.Dot(Vector2.Normalize(b - a), Vector2.Normalize(c - b)) > 0.99999f;

    // Paths are cached by a 64-bit FNV-1a hash of their corners, since most are the same in every frame.
    SKPath Trace(ReadOnlySpan<Vector2> corners)
    {
        ulong hash = 14695981039346656037;
        foreach (var part in MemoryMarshal.AsBytes(corners))
            hash = (hash ^ part) * 1099511628211;
        if (outlines.TryGetValue(hash, out var known))
            return known;
        // Detach hands over the path and empties the builder for the next outline.
        outline.AddPoly(Array.ConvertAll(corners.ToArray(), Flip), close: true);
        return AddToCache(outlines, hash, outline.Detach());
    }

    static SKRect SquareAround(Vector2 center, float radius) => Flip(Rect.Around(center, new(2 * radius)));

    SKColor WithOpacity(Color color) => color.WithAlpha(color.A * Opacity).ToSkia();

    SKPaint Brush(Color color)
    {
        brush.Color = WithOpacity(color);
        return brush;
    }

    /// <summary>
    /// The join is set on every call, so the mitre for a convex polyline does not carry over to
    /// later strokes.
    /// </summary>
    SKPaint Pen(Color color, float width, SKStrokeJoin join = SKStrokeJoin.Round)
    {
        pen.Color = WithOpacity(color);
        pen.StrokeWidth = width;
        pen.StrokeJoin = join;
        return pen;
    }
}
