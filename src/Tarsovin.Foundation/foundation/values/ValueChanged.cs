namespace com.vantorstudios.foundation;

/// <summary>Remembers the last value seen and tells whether a new one differs from it.</summary>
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

/// <summary>Unlike the other detectors, its first answer is always yes.</summary>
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

/// <summary>Ignores tiny moves, but they add up: drift is measured from the last change.</summary>
public class Vec3Changed(Vector3 initialValue = default) : ValueChanged<Vector3>(initialValue)
{
    const float SmallestMove = 1e-5f;

    public override bool Changed(Vector3 value) =>
        StoreIf(Vector3.DistanceSquared(value, lastValue) >= SmallestMove * SmallestMove, value);
}
