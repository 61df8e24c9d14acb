namespace Tarsovin.Engine;

/// <summary>A value over time, through keys in rising order. It is flat before the first and after the last.</summary>
public sealed class Curve(params (float time, float value)[] keys)
{
    /// <summary>Eases in and out of each key in place of running straight between them.</summary>
    public bool Smooth { get; init; }

    public static Curve Linear { get; } = new((0, 0), (1, 1));
    public static Curve EaseInOut { get; } = new((0, 0), (1, 1)) { Smooth = true };

    public float Evaluate(float time)
    {
        for (var i = 1; i < keys.Length; i++)
        {
            if (time > keys[i].time)
                continue;
            var t = Maths.InverseLerp(keys[i - 1].time, keys[i].time, time);
            return Maths.Lerp(keys[i - 1].value, keys[i].value, Smooth ? Ease.InOut(t) : t);
        }
        return keys.Length == 0 ? 0 : keys[^1].value;
    }
}
