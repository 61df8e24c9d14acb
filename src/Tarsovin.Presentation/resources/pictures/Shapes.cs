using SkiaSharp;

namespace vantor.engine;

/// <summary>Outlines by name: those in the table "shapes", and the glyphs of the icon library.</summary>
public static class Shapes
{
    static readonly Dictionary<string, SKPath> made = [];

    static ArtTable Table => field ??= ArtTable.Load("shapes");

    /// <summary>
    /// Whether the name belongs to the table "shapes", and not to a glyph. The names in the table begin with a
    /// lower-case letter, and those of glyphs with a capital one.
    /// </summary>
    public static bool IsOurs(string name) => char.IsLower(name[0]);

    public static bool Has(string ownShape) => Table[ownShape] != null;

    /// <summary>The outline is shared, so do not change or dispose it.</summary>
    public static SKPath Of(string name)
    {
        if (!made.TryGetValue(name, out var path))
            made[name] = path = IsOurs(name) ? Build(name) : Glyph(name);
        return path;
    }

    /// <summary>
    /// Parses a part of a shape, such as "disc 0 0 5". Words before the index <paramref name="first"/> are ignored.
    /// </summary>
    public static SKPath Piece(ArtLine line, int first = 0)
    {
        float At(int index) => line.Number(first + index);
        return line.Words[first] switch
        {
            "fill" => Parse(line.TextFrom(first + 1)),
            "line" => Stroke(Parse(line.TextFrom(first + 2)), At(1)),
            "disc" => Oval(At(1), At(2), At(3), At(3)),
            "oval" => Oval(At(1), At(2), At(3), At(4)),
            "box" => Box(SKRect.Create(At(1), At(2), At(3), At(4)), line.Number("round", 0)),
            "use" => Of(line.Words[first + 1]).Moved(SKMatrix.CreateScaleTranslation(At(4), At(4), At(2), At(3))),
            var unknown => throw new FormatException($"'{unknown}' is not a kind of piece."),
        };
    }

    public static SKPath Box(SKRect area, float corner = 0)
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(area, corner, corner);
        return builder.Detach();
    }

    public static SKPath Oval(float x, float y, float radiusX, float radiusY)
    {
        using var builder = new SKPathBuilder();
        builder.AddOval(new SKRect(x - radiusX, y - radiusY, x + radiusX, y + radiusY));
        return builder.Detach();
    }

    public static SKPath Polygon(IEnumerable<SKPoint> corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly([.. corners], true);
        return builder.Detach();
    }

    /// <summary>The outline of a line along the path, with this width and round ends.</summary>
    public static SKPath Stroke(SKPath path, float width)
    {
        using var pen = new SKPaint
        {
            IsStroke = true,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        return pen.GetFillPath(path, resScale: 8);
    }

    public static SKPath Moved(this SKPath path, SKMatrix matrix)
    {
        using var builder = new SKPathBuilder { FillType = path.FillType };
        builder.AddPath(path, matrix);
        return builder.Detach();
    }

    /// <summary>Scales the path to the largest size that fits into the area, and centres it.</summary>
    public static SKPath Fitted(this SKPath path, SKRect area)
    {
        var bounds = path.TightBounds;
        float scale = MathF.Min(area.Width / bounds.Width, area.Height / bounds.Height);
        var (x, y) = (area.MidX - scale * bounds.MidX, area.MidY - scale * bounds.MidY);
        return path.Moved(SKMatrix.CreateScaleTranslation(scale, scale, x, y));
    }

    static SKPath Parse(string data) =>
        SKPath.ParseSvgPathData(data) ?? throw new FormatException($"'{data}' is not path data.");

    // Closes the outlines, because those of many glyphs are open. Otherwise, a line along them would have gaps.
    static SKPath Glyph(string name) => Parse(Glyphs.OutlineOf(name).Replace("M", "ZM").TrimStart('Z') + "Z");

    static SKPath Build(string name)
    {
        var whole = new SKPath();
        foreach (var line in (Table[name] ?? throw new FormatException($"There is no shape '{name}'.")).Lines)
        {
            bool cuts = line.Words[0] == "cut";
            using var piece = Piece(line, cuts ? 1 : 0);
            using var before = whole;
            whole =
                before.Op(piece, cuts ? SKPathOp.Difference : SKPathOp.Union)
                ?? throw new FormatException($"'{line.TextFrom(0)}' cannot be joined to the shape '{name}'.");
        }
        return whole;
    }
}
