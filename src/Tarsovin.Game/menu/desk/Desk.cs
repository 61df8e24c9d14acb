/*
 * Draws a wooden desk into one static picture that every desk shares, and shows it in an image
 * that is larger than the widget. Draw paints the planks with their grain and then lays a radial
 * light over them. After that nothing is redrawn: EachFrame advances the interpolator given to the
 * constructor and turns its X value into a sideways shift of the image.
 */
using SkiaSharp;

namespace vantor.menu;

/// <summary>
/// The wooden desk behind the desktop menu's screens. It moves a little when the player leaves the home screen or
/// returns to it.
/// </summary>
public class Desk : Widget
{
    const int Overhang = 64;
    const int PictureWidth = 1920 + 2 * Overhang;
    const int PictureHeight = 1080 + 2 * Overhang;
    const int Planks = 5;
    /// <summary>
    /// The shift must stay below Overhang, or the image's edge comes into view. At backgroundRight
    /// it is (0.77 - 0.5) * 220 = 59.4, which is less than 64.
    /// </summary>
    const float Travel = 220;

    public static readonly Picture Wood = Picture.Drawn(PictureWidth, PictureHeight, Draw);

    readonly Interpolator<Vector2> offset;
    readonly Image wood;

    public Desk(Interpolator<Vector2> offset)
    {
        this.offset = offset;
        wood = Add(new Image(Wood).Cover().Fill(-Overhang));
        this.Named("Desk").Fill().CatchingPointer();
    }

    protected override void EachFrame()
    {
        // Once the interpolator has arrived it returns false, and the image keeps its last
        // position.
        if (offset.Interpolate(Time.Delta))
            wood.Position = new((offset.current.X - DoZOR.backgroundCenter.X) * Travel, 0, 0);
    }

    static void Draw(SKCanvas canvas)
    {
        for (int plank = 0; plank < Planks; plank++)
            DrawPlank(canvas, plank);
        // The light is translucent, so it has to be painted after the planks. It goes from faint
        // gold at its centre to an almost opaque desk colour at its rim.
        using var lamp = SKShader.CreateRadialGradient(
            new(1270, 425),
            1560,
            [
                Theme.Gold.WithAlpha(0.16f).ToSkia(),
                Theme.Desk.WithAlpha(0.3f).ToSkia(),
                Theme.Desk.WithAlpha(0.94f).ToSkia(),
            ],
            [0, 0.45f, 1],
            SKShaderTileMode.Clamp
        );
        using var light = new SKPaint { Shader = lamp, IsDither = true };
        canvas.DrawPaint(light);
    }

    static void DrawPlank(SKCanvas canvas, int plank)
    {
        // Without the cast, 1208 / 5 would be cut to 241 instead of 241.6, and a strip below the
        // last plank would stay bare.
        const float Breadth = (float)PictureHeight / Planks;
        var area = SKRect.Create(0, plank * Breadth, PictureWidth, Breadth);
        using var pen = new SKPaint { IsAntialias = true };
        pen.Color = Color.Lerp(Theme.Brown, Theme.Gold, 0.03f + 0.05f * PseudoRandom(plank)).ToSkia();
        canvas.Save();
        // Grain lines wander beyond their plank, so they are clipped to it.
        canvas.ClipRect(area);
        canvas.DrawRect(area, pen);

        pen.IsStroke = true;
        var knot = new Vector2(PictureWidth * PseudoRandom(plank + 40), area.Top + Breadth * PseudoRandom(plank + 50));
        // Starts and ends 30 units outside the plank, because lines from there can bend into it.
        for (float y = area.Top - 30; y < area.Bottom + 30; y += 1.5f + 4 * PseudoRandom(y))
        {
            float shade = PseudoRandom(y + 7);
            pen.Color = (shade > 0.75f ? Theme.Gold.WithAlpha(0.05f) : Color.Black.WithAlpha(0.22f * shade)).ToSkia();
            pen.StrokeWidth = 0.8f + 2 * PseudoRandom(y + 3);
            using var grain = Grain(y, plank, knot);
            canvas.DrawPath(grain, pen);
        }
        pen.Color = Color.Black.WithAlpha(0.5f).ToSkia();
        pen.StrokeWidth = 4;
        canvas.DrawLine(0, area.Top, PictureWidth, area.Top, pen);
        canvas.Restore();
    }

    // One line of the grain. It is wavy, and bends around the plank's knot.
    static SKPath Grain(float y, int plank, Vector2 knot)
    {
        using var path = new SKPathBuilder();
        var points = new SKPoint[PictureWidth / 20 + 1];
        for (int i = 0; i < points.Length; i++)
        {
            float x = i * 20f;
            float wander = 9 * MathF.Sin(x / 310 + plank * 2 + y / 90) + 2.5f * MathF.Sin(x / 83 + y / 31);
            var (along, across) = ((x - knot.X) / 190, (y - knot.Y) / 44);
            // Pushes lines away from the knot's height, less so with distance. Directly below the
            // knot, at across = 1, the shift is 46 / e, or about 17 units down.
            points[i] = new(x, y + wander + 46 * across * MathF.Exp(-along * along - across * across));
        }
        path.AddPoly(points, close: false);
        return path.Detach();
    }

    /// <summary>
    /// Gives the same value from 0 to 1 for the same seed, so the wood looks alike on each run.
    /// Callers add offsets to a seed to get different values for one plank or line.
    /// </summary>
    static float PseudoRandom(float seed) => Maths.Repeat(MathF.Sin(seed * 12.99f + 4.1f) * 437.585f, 1);
}
