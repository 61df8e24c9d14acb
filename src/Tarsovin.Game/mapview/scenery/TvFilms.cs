/*
 * Turns a resource path into a clip whose frames are drawn by code. Find picks the painter, and
 * for a story binds its colours and subject into the callback. Each frame is computed from the
 * time alone, with no state kept between frames. Paint works from back to front: sky, three
 * ridges, subject, ticker.
 */
using SkiaSharp;

namespace vantor.game;

/// <summary>
/// The television's films: a slow pan over a landscape of silhouettes, with the subject of the story in front.
/// </summary>
static class TvFilms
{
    public const string Folder = "PC/videos/TV/";

    const float StorySeconds = 7;
    static readonly SKRect Screen = new(0, 0, VideoClip.Size.X, VideoClip.Size.Y);

    // Ruggedness is the height of the ridges in pixels, and Drift the subject's speed in pixels per second.
    record Story(string Sky, string Horizon, string Land, float Ruggedness, MaterialIconKind Subject, float Drift = 0);

    static readonly Dictionary<string, Story> Stories = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Rebel_TV_female_Reporter"] = new("#5B93C4", "#F0DDB0", "#7A6247", 20, MaterialIconKind.AccountTieWoman),
        ["Rebel_TV_male_Anchor"] = new("#16294A", "#2F5E94", "#0F1B30", 0, MaterialIconKind.AccountTie),
        ["Airstrike"] = new("#3A4866", "#E08A4C", "#33261F", 26, MaterialIconKind.Airplane, Drift: 34),
        ["City"] = new("#6FA4CF", "#F2E3C0", "#6B6258", 6, MaterialIconKind.CityVariant),
        ["Desert"] = new("#7FB3D5", "#FBE6B4", "#B9894A", 9, MaterialIconKind.WeatherSunny),
        ["Drone"] = new("#4C6A70", "#B8CFC8", "#2B3A38", 18, MaterialIconKind.Quadcopter, Drift: 12),
        ["Fort"] = new("#668FB8", "#EBD8AE", "#6E5A3E", 14, MaterialIconKind.ChessRook),
        ["Mountains"] = new("#4F86BE", "#E4ECF2", "#4C5566", 42, MaterialIconKind.Bird, Drift: 16),
        ["Rebel_Fighting"] = new("#4A2430", "#D8703F", "#26171A", 30, MaterialIconKind.Fire),
        ["River"] = new("#69AEDB", "#E8F2D6", "#4C7F48", 12, MaterialIconKind.Waves, Drift: 5),
        ["Soldier_Fighting"] = new("#42506A", "#D9B27A", "#2E3024", 22, MaterialIconKind.ShieldAccount),
    };

    /// <summary>
    /// Returns null for a path outside the folder or a name without a story, and draws nothing
    /// itself.
    /// </summary>
    public static VideoClip? Find(string path)
    {
        if (!path.StartsWith(Folder, StringComparison.OrdinalIgnoreCase))
            return null;
        string name = path[Folder.Length..];
        return name == "Transition" ? new(name, 1, PaintTransition)
            : Stories.TryGetValue(name, out var story)
                ? new(name, StorySeconds, (canvas, time) => Paint(canvas, story, time))
            : null;
    }

    static void PaintTransition(SKCanvas canvas, float time)
    {
        canvas.Clear(Color.Hex("#16294A").ToSkia());
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 14,
        };
        for (int ring = 0; ring < 4; ring++)
        {
            // At time 0 the rings stand at 0, 0.25, 0.5 and 0.75. At time 1 each has reached the
            // next one's start and the outermost has faded out, so the clip can repeat without a
            // jump.
            float spread = (ring + time) / 4;
            paint.Color = Color.Hex("#E8B64C").WithAlpha(1 - spread).ToSkia();
            canvas.DrawCircle(Screen.MidX, Screen.MidY, spread * Screen.MidX * 1.2f, paint);
        }
    }

    static void Paint(SKCanvas canvas, Story story, float time)
    {
        var (horizon, land) = (Color.Hex(story.Horizon), Color.Hex(story.Land));
        using var paint = new SKPaint { IsAntialias = true };
        // The gradient ends at y = 120, and clamping keeps the horizon colour below that.
        using (
            var sky = SKShader.CreateLinearGradient(
                new(0, 0),
                new(0, 120),
                [Color.Hex(story.Sky).ToSkia(), horizon.ToSkia()],
                SKShaderTileMode.Clamp
            )
        )
        {
            paint.Shader = sky;
            canvas.DrawPaint(paint);
            // The same paint draws the ridges next, and a shader left on it would replace their
            // colours.
            paint.Shader = null;
        }

        for (int ridge = 1; ridge <= 3; ridge++)
        {
            paint.Color = Color.Lerp(horizon, land, ridge / 3f).ToSkia();
            for (int x = 0; x < Screen.Width; x += 2)
            {
                // Nearer ridges scroll faster, at 3, 6 and 9 pixels per second, which gives depth.
                // The last term shifts the phase so that their outlines differ.
                float along = (x + time * 3 * ridge) / 60 + ridge * 5;
                float rise = story.Ruggedness * (MathF.Abs(MathF.Sin(along)) + 0.4f * MathF.Sin(along * 2.7f));
                // Columns are 2.5 wide but 2 apart, so the overlap hides seams.
                canvas.DrawRect(x, 90 + ridge * 18 - rise, 2.5f, Screen.Height, paint);
            }
        }

        // The subject is centred halfway through: with a drift of 34 it goes from 119 pixels left
        // of the middle to 119 right.
        float middle = Screen.MidX + story.Drift * (time - StorySeconds / 2);
        Theme.Glyph(story.Subject).Draw(canvas, SKRect.Create(middle - 45, 50 + MathF.Sin(time * 2), 90, 90));
        PaintTicker(canvas, paint, time);
    }

    /// <summary>
    /// Expects a filling paint without a shader.
    /// </summary>
    static void PaintTicker(SKCanvas canvas, SKPaint paint, float time)
    {
        paint.Color = Color.Hex("#DB2A4B").ToSkia();
        canvas.DrawRect(0, 150, Screen.Width, 20, paint);
        paint.Color = SKColors.White;
        // Words are 14 to 30 wide and 36 apart, so gaps remain. In 7 seconds they move 210 pixels
        // left.
        for (int word = 0; word < 16; word++)
            canvas.DrawRoundRect(word * 36 - time * 30, 157, 14 + word * 7 % 17, 6, 3, 3, paint);
    }
}
