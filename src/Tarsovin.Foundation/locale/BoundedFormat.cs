using System.Text;
using System.Text.RegularExpressions;

namespace com.vantorstudios.foundation;

/// <summary>
/// Like <see cref="string.Format(string, object[])"/>, but limits the length of the result. A downloaded scenario could
/// otherwise request gigabytes of padding or digits with a short text.
/// </summary>
static partial class BoundedFormat
{
    public const int MaxAddedLength = 1 << 16;

    [GeneratedRegex(@":[A-Za-z]\d{3}")]
    private static partial Regex HugePrecision { get; }

    /// <summary>Throws if the format is invalid, or the result would be too long.</summary>
    public static string Format(string format, object?[] args)
    {
        if (args.Length == 0)
            return string.Format(format, args);
        if (HugePrecision.IsMatch(format))
            throw new FormatException("No number has that many digits.");
        return new StringBuilder(format.Length, format.Length + MaxAddedLength)
            .AppendFormat(format, Array.ConvertAll(args, WithoutNegativeZero))
            .ToString();
    }

    // A tiny negative float would be shown as -0. A decimal is shown as 0, but cannot hold very large numbers.
    static object? WithoutNegativeZero(object? arg) =>
        arg is float number && float.IsNegative(number) && number > -1e20f ? (decimal)number : arg;
}
