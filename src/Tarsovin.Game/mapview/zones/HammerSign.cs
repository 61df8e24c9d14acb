using SkiaSharp;

namespace vantor.game;

/// <summary>The swinging hammer that marks building work in a zone.</summary>
static class HammerSign
{
    const int Side = 40;

    static readonly Picture picture = Picture.Drawn(Side, Side, Draw);

    public static void Tint(AnimatorHelper hammer, ZoneController zone)
    {
        if (hammer.animator?.GetInChildren<SpriteNode>(includeInactive: true) is { } sign)
            sign.Color = zone.GetHammerAlpha(sign.Color);
    }

    [Template("Hammer")]
    static Node Build()
    {
        var sign = new SpriteNode("Sign", picture)
        {
            Size = new(Theme.DesktopOrTouch(34, 52)),
            Pivot = new(0.2f),
            Position = new(22, -3, 0),
        };

        // Rises slowly, and strikes in the last fifth of the time.
        void Swing(float t) => sign.Angle = -25 + 55 * (t < 0.8f ? Ease.InOut(t / 0.8f) : (1 - t) / 0.2f);
        return new Node("Hammer", sign).With(new Animator().Looping("hammer", 0.9f, Swing));
    }

    static void Draw(SKCanvas canvas)
    {
        canvas.RotateDegrees(45, Side / 2, Side / 2);
        SKRect[] parts = [SKRect.Create(17.5f, 10, 5, 27), SKRect.Create(10, 4, 20, 10)];
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 4 };
        // First the edges of both parts and then their faces, so that no edge runs across the other part.
        foreach (bool edge in (bool[])[true, false])
        {
            paint.IsStroke = edge;
            paint.Color = (edge ? Theme.Brown : Theme.Cream).ToSkia();
            foreach (var part in parts)
                canvas.DrawRoundRect(part, 2, 2, paint);
        }
    }
}
