/*
 * Paints falling paper scraps, computed afresh in Paint from the time since Play and a scrap's
 * number, so no scrap keeps state; the fall loops for as long as the widget is painted.
 */
namespace vantor.ui;

/// <summary>
/// Scraps of paper in this widget's colour and in cream. <see cref="Play"/> makes them fall from its top to its bottom.
/// </summary>
public class Confetti : Graphic
{
    const int Scraps = 120;
    const float SecondsToFall = 6;

    public static readonly Color Brutal = Color.Rgb(255, 159, 0);

    float startedAt;

    public Confetti() => (Color, Active) = (Theme.Reputation, false);

    public void Play(bool alreadyFalling = false)
    {
        Active = true;
        // Starting 12 seconds back puts even the slowest scrap past its delay: 2 * 0.7 - 1 is
        // above 0.
        startedAt = Time.Real - (alreadyFalling ? 2 * SecondsToFall : 0);
    }

    protected override void Paint(Painter painter)
    {
        var rect = Rect;
        float time = Time.Real - startedAt;
        for (int i = 0; i < Scraps; i++)
        {
            float fallen = time / SecondsToFall * (0.7f + 0.6f * Scatter(i, 0.414f)) - Scatter(i, 0.755f);
            if (fallen < 0)
                continue;
            float x = rect.X + rect.Width * Scatter(i, 0.57f) + 24 * MathF.Sin(1.7f * time + i);
            // The remainder sends a scrap back to the top: a fall of 1.25 counts as 0.25.
            var at = new Vector2(x, rect.Y + rect.Height * (1 - fallen % 1));
            var half = new Vector2(5, 0).Rotated(140 * time + 47 * i);
            painter.Line(at - half, at + half, i % 3 == 0 ? Theme.Cream : Color, 6);
        }
    }

    /// <summary>
    /// Gives a repeatable fraction from 0 up to 1: i = 3 with stride 0.414 gives 1.242, so 0.242.
    /// </summary>
    static float Scatter(int i, float stride) => i * stride % 1;
}
