namespace vantor.ui;

/// <summary>Draws each line as a ribbon with mitred joins.</summary>
public class SimpleLines : BaseLines
{
    public const float DashLength = 5;

    /// <summary>
    /// The longest mitre, in multiples of half the line's width. Beyond it the corner is too sharp, or the segments are
    /// almost parallel, and rounding errors have moved the intersection of their edges.
    /// </summary>
    const float MaxMitre = 1.5f;

    readonly List<(Line line, Vector2[] plot)> stroked = [];

    protected override void AddQuads()
    {
        stroked.Clear();
        stroked.AddRange(lines.Where(line => line.points.Count >= 2).Select(line => (line, Plot(line))));
        foreach (var (line, plot) in stroked.Where(entry => !entry.line.IsDashedAmong(lines)))
            AddRibbon(plot, line.thickness, line.Stroke);
    }

    // The mesh is not antialiased, so draw a smooth stroke over each ribbon.
    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        foreach (var (line, plot) in stroked)
            if (line.IsDashedAmong(lines))
                painter.Dashes(plot, line.Stroke, 2 * line.thickness, DashLength);
            else
                painter.Polyline(plot, line.Stroke, 2 * line.thickness + 0.5f);
    }

    void AddRibbon(Vector2[] plot, float reach, Color color)
    {
        (Vector2 right, Vector2 left)? join = null;
        for (int i = 1; i < plot.Length; i++)
        {
            var (a, b) = (plot[i - 1], plot[i]);
            var side = RightOf(a, b) * reach;
            var start = join ?? (a + side, a - side);
            join = i + 1 < plot.Length ? Mitre(a, b, plot[i + 1], reach) : null;
            var end = join ?? (b + side, b - side);
            AddQuad(color, start.right, end.left, start.left, end.right);
        }
    }

    static (Vector2, Vector2)? Mitre(Vector2 a, Vector2 b, Vector2 c, float reach)
    {
        var (before, after) = (RightOf(a, b) * reach, RightOf(b, c) * reach);
        return
            Utils.LineIntersectionPoint(a + before, b + before, b + after, c + after) is { } right
            && Utils.LineIntersectionPoint(a - before, b - before, b - after, c - after) is { } left
            && MathF.Max(Vector2.Distance(right, b), Vector2.Distance(left, b)) < MaxMitre * reach
            ? (right, left)
            : null;
    }

    static Vector2 RightOf(Vector2 from, Vector2 to) => new Vector2(to.Y - from.Y, from.X - to.X).Normalized();
}

/// <summary>Fills the area between each line and zero, with a gradient towards the bottom or the top.</summary>
public class SimpleLinesFill : BaseLines
{
    const string Direction = "_Direction";

    /// <summary>Fills each line down to the previous line instead of to zero.</summary>
    public bool stack;
    public readonly ShaderMaterial material = new("graph fill");

    /// <summary>-1 makes the fill fade downwards, and 1 upwards.</summary>
    public float GradientDirection
    {
        set => material.Set(Direction, value);
    }

    protected override void AddQuads()
    {
        for (int k = 0; k < lines.Count; k++)
        {
            if (!lines[k].fill)
                continue;
            var plot = Plot(lines[k]);
            float zero = corner1.Y + Maths.InverseLerp(lines[k].min, lines[k].max, 0) * height;
            var below = stack && k > 0 ? Plot(lines[k - 1]) : [];
            for (int i = 1; i < plot.Length; i++)
            {
                var (from, to) =
                    i < below.Length ? (below[i - 1], below[i]) : (plot[i - 1].WithY(zero), plot[i].WithY(zero));
                AddQuad(lines[k].fillColor, from, plot[i], plot[i - 1], to);
            }
        }
    }

    protected override Color Shade(Color color, Vector2 corner)
    {
        float up = Maths.InverseLerp(corner1.Y, corner2.Y, corner.Y);
        return color.WithAlpha(color.A * (0.3f - 0.3f * material.GetFloat(Direction) * (up - 0.5f)));
    }
}
