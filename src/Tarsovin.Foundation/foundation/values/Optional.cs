namespace com.vantorstudios.foundation;

/// <summary>A reference that may be null.</summary>
public readonly struct Optional<T>(T? value)
    where T : class
{
    public readonly T? value = value;

    public static implicit operator Optional<T>(T? value) => new(value);

    public bool HasValue() => value != null;

    public bool TryGet([NotNullWhen(true)] out T? value)
    {
        value = this.value;
        return value != null;
    }
}
