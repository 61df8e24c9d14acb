using System.Text;
using System.Text.RegularExpressions;

namespace com.vantorstudios.foundation;

/// <summary>
/// <see cref="string.Format(string, object[])"/> for formats that a scenario may have written, where a few characters
/// can ask for gigabytes of padding or digits.
/// </summary>
static partial class BoundedFormat
{
    public const int LongestResult = 1 << 16;

    [GeneratedRegex(@":[A-Za-z]\d{3}")]
    private static partial Regex HugePrecision { get; }

    /// <summary>Throws if the format is bad, or its result would be too long.</summary>
    public static string Format(string format, object?[] args)
    {
        if (args.Length == 0)
            return string.Format(format, args);
        if (HugePrecision.IsMatch(format))
            throw new FormatException("No number has that many digits.");
        return new StringBuilder(format.Length, format.Length + LongestResult)
            .AppendFormat(format, Array.ConvertAll(args, WithoutNegativeZero))
            .ToString();
    }

    // As a float, a loss of next to nothing would read -0.
    static object? WithoutNegativeZero(object? arg) =>
        arg is float number && float.IsNegative(number) && number > -1e20f ? (decimal)number : arg;
}
