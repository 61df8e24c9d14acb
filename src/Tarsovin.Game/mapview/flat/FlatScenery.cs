using SkiaSharp;

namespace vantor.game;

/// <summary>Pictures of the buildings on the flat map, seen from above.</summary>
static class FlatScenery
{
    const int TownSide = 128;

    /// <summary>
    /// The size, in map units, of the picture of a dam whose ends are <see cref="Structures.ModelLength"/> apart.
    /// </summary>
    public static readonly Vector2 DamSize = new(124, 68);

    static readonly Color Concrete = Color.Hex("#D6D1C4");
    static readonly Color[] Roofs = [Color.Hex("#C9603F"), Color.Hex("#F7F1E3"), Color.Hex("#3F93B5")];

    /// <summary>Indexed by three times the damage plus the stage.</summary>
    public static readonly Picture[] Towns = [.. Enumerable.Range(0, 9).Select(level => Town(level % 3, level / 3))];

    /// <summary>Indexed by the number of open rows of stalls.</summary>
    public static readonly Picture[] Markets = [.. Enumerable.Range(0, Market.Rows + 1).Select(Stalls)];

    /// <summary>Painted from the desktop map's models: working, being built, failing and destroyed.</summary>
    public static readonly Picture[] Dams =
    [
        .. (Resources.Load<Model>("models/map/dam")?.Parts ?? []).Select(part => Dam(part.Mesh)),
    ];

    /// <summary>In this order: of planks, of stone and of steel.</summary>
    public static readonly Picture[] Bridges =
    [
        Bridge(deck: Color.Hex("#B08A58"), sides: Color.Hex("#7A5A3A"), joints: 9),
        Bridge(deck: Color.Hex("#CDBF9F"), sides: Concrete, joints: 3),
        Bridge(deck: Color.Hex("#F7F1E3"), sides: Color.Hex("#3F93B5"), joints: 0),
    ];

    /// <summary>The darkness around the edge of the world.</summary>
    public static readonly Picture Dusk = Picture.Drawn(
        4,
        4,
        canvas => canvas.Clear(Color.Hex(BakedMap.DeskColour).ToSkia())
    );

    /// <summary>Paints a model as seen from straight above. Its origin is in the middle of the canvas.</summary>
    /// <param name="area">The part of the world, in the model's units, that the canvas shows.</param>
    public static void PaintFromAbove(SKCanvas canvas, Mesh model, Vector2 canvasSize, Vector2 area)
    {
        canvas.Scale(canvasSize.X / area.X, -canvasSize.Y / area.Y);
        canvas.Translate(area.X / 2, -area.Y / 2);
        using var paint = new SKPaint();
        foreach (
            var face in model.Triangles.Chunk(3).OrderByDescending(face => face.Sum(corner => model.Vertices[corner].Z))
        )
        {
            using var outline = new SKPathBuilder();
            outline.AddPoly([
                .. face.Select(corner => new SKPoint(model.Vertices[corner].X, model.Vertices[corner].Y)),
            ]);
            using var path = outline.Detach();
            paint.Color = model.Colors[face[0]].ToSkia();
            canvas.DrawPath(path, paint);
        }
    }

    // New buildings are added in a spiral around the crossroads, and war damage burns some of them down.
    static Picture Town(int stage, int damage) =>
        Picture.Drawn(
            TownSide,
            TownSide,
            canvas =>
            {
                static Vector2 Plot(int number) =>
                    new Vector2(TownSide / 2)
                    + new Vector2(13 * MathF.Sqrt(number + 1), 0).Rotated(Maths.GoldenAngle * number);

                for (int number = 0; number < 7 * stage; number++)
                {
                    var at = Plot(number);
                    Slab(canvas, SKRect.Create(at.X - 7, at.Y - 5, 14, 10), Roofs[number % Roofs.Length]);
                }
                for (int fire = 0; fire < 3 * damage; fire++)
                    canvas.Glow(Plot(2 * fire).X, Plot(2 * fire).Y, 18, Theme.Desk);
            }
        );

    static Picture Stalls(int rows)
    {
        const int Side = 90;
        const float Scale = Side / (2 * Market.Reach);
        return Picture.Drawn(
            Side,
            Side,
            canvas =>
            {
                foreach (var (offset, awning) in Enumerable.Range(0, rows).SelectMany(Market.Stalls))
                {
                    var stall = Rect.Around(new Vector2(Side / 2) + Scale * offset, Scale * Market.StallSize);
                    Slab(canvas, SKRect.Create(stall.X, stall.Y, stall.Width, stall.Height), awning);
                }
            }
        );
    }

    static Picture Dam(Mesh model)
    {
        const int Detail = 4;
        return Picture.Drawn(
            Detail * (int)DamSize.X,
            Detail * (int)DamSize.Y,
            canvas =>
            {
                using var shadow = new SKPaint
                {
                    ImageFilter = SKImageFilter.CreateDropShadow(5, 7, 4, 4, Theme.Desk.WithAlpha(0.6f).ToSkia()),
                };
                canvas.SaveLayer(shadow);
                PaintFromAbove(canvas, model, DamSize * Detail, DamSize);
                canvas.Restore();
            }
        );
    }

    static Picture Bridge(Color deck, Color sides, int joints) =>
        Picture.Drawn(
            120,
            40,
            canvas =>
            {
                float bay = 116f / (joints + 1);
                for (int i = 0; i <= joints; i++)
                    Slab(canvas, SKRect.Create(2 + i * bay, 6, bay, 28), deck);
                Slab(canvas, new(2, 2, 118, 8), sides);
                Slab(canvas, new(2, 32, 118, 38), sides);
            }
        );

    static void Slab(SKCanvas canvas, SKRect area, Color color)
    {
        using var edge = Shapes.Box(SKRect.Inflate(area, 1.5f, 1.5f), 2);
        using var top = Shapes.Box(area, 1);
        canvas.Fill(edge, Theme.Brown.WithAlpha(0.7f));
        canvas.Fill(top, color);
    }
}
