using System.Globalization;

namespace com.vantorstudios.foundation;

/// <summary>
/// Converts colours to and from text such as "RGBA(1, 0.5, 0, 1)", "#ff8000" or the name of a web colour.
/// </summary>
public static class ColorText
{
    static readonly string[] ChannelPrefixes = ["RGBA(", "rgba(", "RGB(", "rgb("];

    /// <summary>The web colours, by their names in lower case.</summary>
    public static readonly IReadOnlyDictionary<string, Color> Named = WebColors();

    public static string Format(Color color) =>
        string.Create(CultureInfo.InvariantCulture, $"RGBA({color.R}, {color.G}, {color.B}, {color.A})");

    /// <summary>If it fails, the colour is transparent black.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        var parsed = text switch
        {
            null or "" => null,
            ['#', .. var digits] => FromHex(digits),
            _ => FromChannels(text) ?? FromName(text),
        };
        color = parsed ?? new Color(0, 0, 0, 0);
        return parsed != null;
    }

    // Channels are not clamped to the range from 0 to 1.
    static Color? FromChannels(string text)
    {
        int close = text.IndexOf(')');
        if (close < 0 || !ChannelPrefixes.Any(prefix => text.StartsWith(prefix, StringComparison.Ordinal)))
            return null;
        var channels = text[(text.LastIndexOf('(', close) + 1)..close].Split(',').Select(ParseChannel).ToArray();
        return channels is [{ } r, { } g, { } b, .. var rest]
            ? new Color(r, g, b, rest is [] ? 1 : rest[0] ?? 0)
            : null;
    }

    static float? ParseChannel(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var channel) ? channel : null;

    static Color? FromName(string name) => Named.TryGetValue(name.ToLowerInvariant(), out var color) ? color : null;

    // Sheets know the names "gray", "grey" and "lightgrey", but neither "lightgray" nor "rebeccapurple".
    static Dictionary<string, Color> WebColors()
    {
        var named = Enum.GetValues<System.Drawing.KnownColor>()
            .Select(System.Drawing.Color.FromKnownColor)
            .Where(known => known is { IsSystemColor: false, A: 255 })
            .ToDictionary(known => known.Name.ToLowerInvariant(), known => Color.Rgb(known.R, known.G, known.B));
        (named["grey"], named["lightgrey"]) = (named["gray"], named["lightgray"]);
        named.Remove("lightgray");
        named.Remove("rebeccapurple");
        return named;
    }

    static Color? FromHex(string digits)
    {
        if (!digits.All(char.IsAsciiHexDigit))
            return null;
        return digits.Length switch
        {
            // A single byte sets all four channels, including alpha.
            2 => FromHex(string.Concat(Enumerable.Repeat(digits, 4))),
            3 or 4 => FromHex(string.Concat(digits.Select(digit => new string(digit, 2)))),
            6 or 8 => FromBytes(Convert.FromHexString(digits)),
            _ => null,
        };
    }

    static Color FromBytes(byte[] bytes) =>
        new(bytes[0] / 255f, bytes[1] / 255f, bytes[2] / 255f, bytes.Length > 3 ? bytes[3] / 255f : 1);
}
