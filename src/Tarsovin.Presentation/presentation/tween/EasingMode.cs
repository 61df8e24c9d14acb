/*
 * Maps progress t, normally 0 to 1, to an eased value with one formula per mode. Apply does not
 * clamp t, and a mode without a formula logs an error and is treated as linear.
 */
namespace vantor.engine;

public enum EasingMode
{
    Linear,
    EaseIn2,
    EaseIn3,
    EaseIn4,
    EaseIn5,
    /// <summary>
    /// Overshoots 1 and swings around it before settling, so users must accept values above 1.
    /// </summary>
    EaseOutElastic,
    EaseOutBounce,
    Wave,
}

static class Easing
{
    public static float Apply(EasingMode mode, float t) =>
        mode switch
        {
            EasingMode.Linear => t,
            EasingMode.EaseIn2 => t * t,
            EasingMode.EaseIn3 => t * t * t,
            EasingMode.EaseIn4 => t * t * t * t,
            EasingMode.EaseIn5 => t * t * t * t * t,
            EasingMode.EaseOutElastic => 1 + MathF.Pow(2, -10 * t) * MathF.Sin((t - 0.075f) * MathF.Tau / 0.3f),
            EasingMode.EaseOutBounce => Bounce(t),
            EasingMode.Wave => Utils.Wave(0.75f, 1, 1, t),
            _ => Unknown(mode, t),
        };

    static float Bounce(float t) =>
        t switch
        {
            < 1 / 2.75f => Hop(t, 0),
            < 2 / 2.75f => Hop(t - 1.5f / 2.75f, 0.75f),
            < 2.5f / 2.75f => Hop(t - 2.25f / 2.75f, 0.9375f),
            _ => Hop(t - 2.625f / 2.75f, 0.984375f),
        };

    /// <summary>
    /// Since 7.5625 is 2.75 squared, 0.5 / 2.75 away from an apex of 0.75 gives 0.25 + 0.75 = 1,
    /// where neighbouring hops meet.
    /// </summary>
    static float Hop(float fromApex, float apex) => 7.5625f * fromApex * fromApex + apex;

    static float Unknown(EasingMode mode, float t)
    {
        Log.Error("Interpolation easing mode '{0}' is not implemented.", mode);
        return t;
    }
}
