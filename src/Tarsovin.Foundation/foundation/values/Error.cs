namespace com.vantorstudios.foundation;

/// <summary>
/// The result of an operation that can fail without throwing. Any error text, even an empty one, means failure.
/// </summary>
public abstract class AbstractError
{
    protected readonly string? error;

    protected AbstractError() { }

    protected AbstractError(string? error) => this.error = error;

    protected AbstractError(AbstractError other) => error = other.error;

    protected AbstractError(Exception e) => error = e.ToString();

    public bool HasError() => error != null;

    /// <summary>The error text; null on success.</summary>
    public string? GetLocalisedError() => error;
}

/// <summary>
/// A result without a value. Success is always the same instance, <see cref="none"/>, so callers can compare with it.
/// </summary>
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

/// <summary>A result with a value on success, and an error text on failure.</summary>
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
    /// Converts a failure. A success has no value to convert, so it becomes <see cref="promotionError"/>.
    /// </summary>
    public static Error<T> Promote(Error e) => e.HasError() ? new Error<T>(e) : promotionError;

    public bool HasValue() => !HasError();

    /// <summary>Returns the default after a failure. Check <see cref="HasValue"/> first.</summary>
    public T GetValue() => value;

    public bool TryGet([MaybeNullWhen(false)] out T value)
    {
        value = this.value;
        return HasValue();
    }

    public Error Demote() => HasError() ? new Error(this) : Error.none;
}
