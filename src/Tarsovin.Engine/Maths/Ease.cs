namespace Tarsovin.Engine;

/// <summary>Easing functions. Their argument is a progress, which is clamped to 0..1.</summary>
public static class Ease
{
    public static float In(float t) => MathF.Pow(Maths.Clamp01(t), 3);

    public static float Out(float t) => 1 - In(1 - t);

    public static float InOut(float t)
    {
        t = Maths.Clamp01(t);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Rises from 0 to 1 and falls back.</summary>
    public static float Bump(float t) => MathF.Max(0, MathF.Sin(Maths.Clamp01(t) * MathF.PI));
}
