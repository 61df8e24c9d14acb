/*
 * Each overload supplies only the formula that mixes two values of its type, and the shared Step
 * does the rest: it advances the progress, mixes the two ends by the eased result and stores that
 * as the current value. Call it once per frame, because a call moves the progress by dt.
 */
namespace vantor.engine;

/// <summary>
/// Advances interpolators of different types. The methods return true if the current value was recomputed.
/// </summary>
public static class InterpolatorExtensions
{
    public static bool Interpolate(this Interpolator<float> lerp, float dt) => lerp.Step(dt, Maths.LerpUnclamped);

    public static bool Interpolate(this Interpolator<Vector2> lerp, float dt) =>
        lerp.Step(dt, static (from, to, e) => from + (to - from) * e);

    public static bool Interpolate(this Interpolator<Vector3> lerp, float dt) =>
        lerp.Step(dt, static (from, to, e) => from + (to - from) * e);

    public static bool Interpolate(this Interpolator<Color> lerp, float dt) =>
        lerp.Step(dt, static (from, to, e) => from + (to - from) * e);

    public static bool Interpolate(this Interpolator<SkiaSharp.SKColor> lerp, float dt) =>
        lerp.Step(
            dt,
            static (from, to, e) =>
                new(
                    Mix(from.Red, to.Red, e),
                    Mix(from.Green, to.Green, e),
                    Mix(from.Blue, to.Blue, e),
                    Mix(from.Alpha, to.Alpha, e)
                )
        );

    /// <summary>
    /// The cast drops the fraction, so halfway from 0 to 255 gives 127, not 128.
    /// </summary>
    static byte Mix(byte from, byte to, float e) => (byte)Maths.LerpUnclamped(from, to, e);

    static bool Step<T>(this Interpolator<T> lerp, float dt, Func<T, T, float, T> mix)
    {
        if (!lerp.ShouldInterpolate())
            return false;
        lerp.current = mix(lerp.from, lerp.to, lerp.IntegrateTime(dt));
        // Cleared after the new value is stored, so changing an end of a resting interpolator
        // causes one recomputation.
        lerp.isDirty = false;
        return true;
    }
}
