namespace Tarsovin.Engine;

/// <summary>Shapes for tweens. Each takes a progress, clamped to 0..1.</summary>
public static class Ease
{
    public static float In(float t) => MathF.Pow(Maths.Clamp01(t), 3);

    public static float Out(float t) => 1 - In(1 - t);

    public static float InOut(float t)
    {
        t = Maths.Clamp01(t);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Shoots a little past 1 and settles back.</summary>
    public static float Overshoot(float t)
    {
        var rest = Maths.Clamp01(t) - 1;
        return 1 + rest * rest * (2.7f * rest + 1.7f);
    }

    /// <summary>Rises from 0 to 1 and falls back.</summary>
    public static float Bump(float t) => MathF.Max(0, MathF.Sin(Maths.Clamp01(t) * MathF.PI));
}
