using System.Globalization;
using System.Text;

namespace Tarsovin.Hub.Protocol;

/// <summary>Cleans up names and titles, so that no two of them differ only in what players cannot see.</summary>
public static class PlainText
{
    /// <summary>
    /// Returns one line with single spaces, without invisible characters and those that change the direction of text.
    /// </summary>
    public static string Tidy(string? text)
    {
        var plain = new StringBuilder();
        foreach (var rune in (text ?? "").EnumerateRunes())
            if (Rune.IsWhiteSpace(rune))
                plain.Append(plain is { Length: > 0 } && plain[^1] != ' ' ? " " : "");
            else if (IsShown(rune))
                plain.Append(rune);
        return plain.ToString().TrimEnd();
    }

    static bool IsShown(Rune rune) =>
        Rune.GetUnicodeCategory(rune)
            is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.PrivateUse)
        && rune.Value
            // Invisible characters of other categories, and replacement characters
            is not (
                0x034F
                or (>= 0x115F and <= 0x1160)
                or (>= 0x17B4 and <= 0x17B5)
                or (>= 0x180B and <= 0x180F)
                or 0x2800
                or 0x3164
                or (>= 0xFE00 and <= 0xFE0F)
                or 0xFFA0
                or (>= 0xFFF0 and <= 0xFFFD)
                or (>= 0xE0000 and <= 0xE0FFF)
            );
}
