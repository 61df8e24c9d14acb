namespace com.vantorstudios.foundation;

/// <summary>
/// The outcome of something that may fail without throwing. Any text, even an empty one, is a failure.
/// </summary>
public abstract class AbstractError
{
    protected readonly string? error;

    protected AbstractError() { }

    protected AbstractError(string? error) => this.error = error;

    protected AbstractError(AbstractError other) => error = other.error;

    protected AbstractError(Exception e) => error = e.ToString();

    public bool HasError() => error != null;

    /// <summary>The text as it was stored; null on success.</summary>
    public string? GetLocalisedError() => error;
}

/// <summary>An outcome without a value. Success is always <see cref="none"/>, which callers may compare with.</summary>
public class Error : AbstractError
{
    public static readonly Error none = new();

    protected Error() { }

    public Error(string? error)
        : base(error) { }

    public Error(AbstractError other)
        : base(other) { }

    public Error(Exception e)
        : base(e) { }
}

/// <summary>Either a value or the text of a failure.</summary>
public class Error<T> : AbstractError
{
    public static readonly Error<T> promotionError = new(error: "error promoting");

    readonly T value = default!;

    public Error(string error)
        : base(error) { }

    public Error(Exception e)
        : base(e) { }

    public Error(T value) => this.value = value;

    Error(Error e)
        : base(e) { }

    public static implicit operator Error<T>(T value) => new(value: value);

    /// <summary>
    /// Passes a failure on. A success has no value to give, and becomes <see cref="promotionError"/>.
    /// </summary>
    public static Error<T> Promote(Error e) => e.HasError() ? new Error<T>(e) : promotionError;

    public bool HasValue() => !HasError();

    /// <summary>Unchecked: after a failure this is the default.</summary>
    public T GetValue() => value;

    public bool TryGet([MaybeNullWhen(false)] out T value)
    {
        value = this.value;
        return HasValue();
    }

    public Error Demote() => HasError() ? new Error(this) : Error.none;
}
