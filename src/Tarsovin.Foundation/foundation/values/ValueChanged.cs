namespace com.vantorstudios.foundation;

/// <summary>Remembers the previous value, and detects changes.</summary>
public abstract class ValueChanged<T>(T initialValue)
{
    protected T lastValue = initialValue;

    public abstract bool Changed(T value);

    protected bool StoreIf(bool differs, T value)
    {
        if (differs)
            lastValue = value;
        return differs;
    }
}

/// <summary>Unlike the other types, it always reports a change for the first value.</summary>
public class BoolChanged(bool initialValue = false) : ValueChanged<bool>(initialValue)
{
    bool firstTime = true;

    public override bool Changed(bool value)
    {
        bool differs = firstTime || value != lastValue;
        firstTime = false;
        return StoreIf(differs, value);
    }
}

public class IntChanged(int initialValue = 0) : ValueChanged<int>(initialValue)
{
    public override bool Changed(int value) => StoreIf(value != lastValue, value);
}

public class FloatChanged(float initialValue = 0) : ValueChanged<float>(initialValue)
{
    public override bool Changed(float value) => StoreIf(value != lastValue, value);
}

/// <summary>
/// Ignores tiny changes. A slow movement is still detected, because the value is compared with the last reported one.
/// </summary>
public class Vec3Changed(Vector3 initialValue = default) : ValueChanged<Vector3>(initialValue)
{
    const float MinDistance = 1e-5f;

    public override bool Changed(Vector3 value) =>
        StoreIf(Vector3.DistanceSquared(value, lastValue) >= MinDistance * MinDistance, value);
}
