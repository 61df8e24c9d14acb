/*
 * Splits a style attribute in one scan from left to right: a colon makes the token before it the
 * pending name, and a semicolon or the end of the text stores the token under that name.
 */
namespace com.vantorstudios.foundation;

public static partial class Utils
{
    /// <summary>Parses a CSS style attribute, such as "name: value; other: value".</summary>
    public static Dictionary<string, string> ParseCSS(string raw)
    {
        Dictionary<string, string> properties = [];
        string text = raw.TrimEnd(' ');
        var (name, start) = ("", 0);
        while (start < text.Length)
        {
            int end = text.IndexOfAny([':', ';'], start) is var found and >= 0 ? found : text.Length;
            string token = text[start..end].Trim(' ');
            if (end < text.Length && text[end] == ':')
                name = token;
            else
            {
                // Assigning by key lets a repeated property overwrite the earlier one, where Add
                // would throw.
                properties[name] = token;
                name = "";
            }
            start = end + 1;
        }
        return properties;
    }
}
