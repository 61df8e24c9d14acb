/*
 * Draws the pictures that initiative tiles use as backgrounds, and the glow around the selected
 * one. When the class is initialised, each entry of the palette is combined with three states, and
 * Face creates a picture for each pair. On then gives all of these pictures to one image as named
 * states, and the tile later switches between them by name. Faces and glow share DrawHexagon, with
 * the same radius, so the glow fits a tile when it is shown one and a half times as wide.
 */
using SkiaSharp;
using Style = com.vantorstudios.foundation.HexBackground.Type;

namespace vantor.ui;

/// <summary>
/// The hexagons of initiatives: dark with a coloured rim before they are bought, and then completely coloured.
/// </summary>
public static class HexFaces
{
    /// <summary>
    /// In units of the picture. A regular hexagon with corners at the left and right is √3/2 as
    /// high as it is wide: 240 gives about 207.8, hence the height of 208.
    /// </summary>
    const int Width = 240;
    const int Height = 208;
    const float Rim = 6;

    /// <summary>
    /// Static fields are initialised in the order in which they are written. The palette reads this
    /// colour and the faces read the palette, so the three must stay in this order.
    /// </summary>
    static readonly Color Sky = Color.Lerp(Theme.Coalition, Theme.Cream, 0.25f);

    /// <summary>
    /// The colours of the upper and lower half for each style. The initiatives of a governor have a second rim inside
    /// the first.
    /// </summary>
    static readonly (Style style, Color upper, Color lower, bool isGovernors)[] palette =
    [
        (Style.StandardHex, Theme.Gold, Theme.Gold, false),
        (Style.BlueHex, Sky, Sky, false),
        (Style.HalfHex, Theme.Gold, Sky, false),
        (Style.governor_hex, Theme.Gold, Theme.Gold, true),
        (Style.governor_hex_blue, Sky, Sky, true),
        (Style.governor_hex_blue_half, Theme.Gold, Sky, true),
        Plain(Style.Red, "#EE6A7E"),
        Plain(Style.BrownHex, "#C49A6C"),
        Plain(Style.GreyHex, "#B8B4AC"),
        (Style.HazardHex, Color.Hex("#F2DC4A"), Theme.Warning, false),
        Plain(Style.OrangeHex, "#FF9D57"),
        Plain(Style.PinkHex, "#F29CC3"),
        Plain(Style.PurpleHex, "#B99AE8"),
        Plain(Style.YellowHex, "#F2DC4A"),
        Plain(Style.UltramarineHex, "#8A9CF5"),
    ];

    /// <summary>
    /// The 15 styles give 45 pictures, which all tiles share. The names come from GetHexState, as
    /// in HexTile.GetState; if the two differed, a tile would ask for a state that was never added.
    /// </summary>
    static readonly (string state, Picture face)[] faces =
    [
        .. from colors in palette
        from state in (string[])["bought", "available", "unavailable"]
        select (
            DovrexUtils.GetHexState(colors.style, state),
            Face(colors.upper, colors.lower, colors.isGovernors, state)
        ),
    ];

    /// <summary>The glow around the selected tile. The hexagon in it is two thirds as wide as the picture.</summary>
    public static readonly Picture Selection = Picture.Drawn(Width * 3 / 2, Width * 3 / 2, DrawSelection);

    /// <summary>Adds three states for every style of hexagon: bought, available and unavailable.</summary>
    public static StateSprite On(Image image) =>
        faces.Aggregate(new StateSprite(image), (sprite, entry) => sprite.State(entry.state, entry.face));

    /// <summary>
    /// Spreads as many corners as the span can hold evenly around the centre, starting at the
    /// right. With six corners, a radius of 114 and the centre (120, 104), the first is (234, 104)
    /// and the second about (177, 202.7), so the top and bottom are flat sides.
    /// </summary>
    public static void FindCorners(Vector2 centre, float radius, Span<Vector2> corners)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners.Length);
            corners[i] = centre + radius * new Vector2(cos, sin);
        }
    }

    static (Style, Color, Color, bool) Plain(Style style, string hex) => (style, Color.Hex(hex), Color.Hex(hex), false);

    static Picture Face(Color upper, Color lower, bool isGovernors, string state)
    {
        return Picture.Drawn(Width, Height, Draw);

        // An unavailable body ignores the style's colour, so that only its rim still hints at the
        // style.
        Color Body(Color color) =>
            state switch
            {
                "bought" => color,
                "available" => Color.Lerp(Theme.Raised, color, 0.14f),
                _ => Color.Lerp(Theme.Dark, Theme.Raised, 0.6f),
            };

        Color Edge(Color color) =>
            state switch
            {
                "bought" => Color.Lerp(color, Theme.Cream, 0.55f),
                "available" => color,
                _ => Color.Lerp(Theme.Track, color, 0.15f),
            };

        void Draw(SKCanvas canvas)
        {
            var centre = new Vector2(Width, Height) / 2;
            using var body = Halves(
                Color.Lerp(Body(upper), Theme.Cream, 0.08f),
                Body(upper),
                Body(lower),
                Color.Lerp(Body(lower), Theme.Desk, 0.18f)
            );
            // Each colour is given twice, so that a half of the rim has no gradient, unlike the
            // body.
            using var edge = Halves(Edge(upper), Edge(upper), Edge(lower), Edge(lower));
            using var corners = SKPathEffect.CreateCorner(12);
            using var fill = new SKPaint
            {
                Shader = body,
                PathEffect = corners,
                IsAntialias = true,
            };
            using var pen = new SKPaint
            {
                Shader = edge,
                PathEffect = corners,
                IsAntialias = true,
                IsStroke = true,
                StrokeWidth = Rim,
            };
            DrawHexagon(canvas, centre, Width / 2f - Rim, fill);
            // Drawn after the fill, because half of the line lies over it. The radius is 120 - 6 =
            // 114 and the line reaches 3 further, to 117, so the picture's border does not cut it
            // off.
            DrawHexagon(canvas, centre, Width / 2f - Rim, pen);
            // The second rim is half as thick and has a radius of 120 - 18 = 102.
            pen.StrokeWidth = Rim / 2;
            if (isGovernors)
                DrawHexagon(canvas, centre, Width / 2f - 3 * Rim, pen);
        }
    }

    /// <summary>
    /// Needs exactly four colours, one for each stop. The two stops at 0.5 make a sharp change at
    /// half the height, where the upper half's colours end and the lower half's begin.
    /// </summary>
    static SKShader Halves(params Color[] topToBottom) =>
        SKShader.CreateLinearGradient(
            new(0, 0),
            new(0, Height),
            Array.ConvertAll(topToBottom, color => color.ToSkia()),
            [0, 0.5f, 0.5f, 1],
            SKShaderTileMode.Clamp
        );

    static void DrawSelection(SKCanvas canvas)
    {
        var centre = new Vector2(Width * 0.75f);
        using var corners = SKPathEffect.CreateCorner(12);
        // An outer blur paints nothing inside the hexagon, so the tile under the glow stays
        // visible. From the radius of 114 to the picture's border at 180, there are 66 units for
        // the blur to fade out.
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Outer, 16);
        using var glow = new SKPaint
        {
            Color = Theme.Cream.WithAlpha(0.8f).ToSkia(),
            MaskFilter = blur,
            IsAntialias = true,
        };
        using var pen = new SKPaint
        {
            Color = Theme.Cream.ToSkia(),
            PathEffect = corners,
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 1.5f * Rim,
        };
        DrawHexagon(canvas, centre, Width / 2f - Rim, glow);
        DrawHexagon(canvas, centre, Width / 2f - Rim, pen);
    }

    static void DrawHexagon(SKCanvas canvas, Vector2 centre, float radius, SKPaint paint)
    {
        var corners = new Vector2[HexTile.Sides];
        FindCorners(centre, radius, corners);
        using var outline = new SKPathBuilder();
        // The outline is closed, so that the rim has its last side and the corner effect can round
        // the first corner too.
        outline.AddPoly(Array.ConvertAll(corners, corner => new SKPoint(corner.X, corner.Y)), true);
        using var path = outline.Detach();
        canvas.DrawPath(path, paint);
    }
}
