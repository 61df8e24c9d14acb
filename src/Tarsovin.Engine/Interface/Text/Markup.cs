/*
 * Splits a text into spans of one style, which ShapedText passes to its layout one by one. Parse
 * looks for tags and remembers where the pending text starts, while OpenTags holds the style that
 * the tags so far add up to. Each kind of tag has its own counter or stack, so tags may overlap,
 * and one left open lasts to the end of the text.
 */
using System.Globalization;

namespace Tarsovin.Engine;

/// <summary>A part of a text in one style. If size or colour is null, it is the label's own.</summary>
public readonly record struct MarkupSpan(string Text, bool Bold, bool Italic, float? Size, Color? Color);

/// <summary>Parses the tags b, i, color and size. Anything else in angle brackets is plain text.</summary>
public static class Markup
{
    static readonly Dictionary<string, string> NamedColors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = "#000000",
        ["blue"] = "#0000FF",
        ["brown"] = "#A52A2A",
        ["cyan"] = "#00FFFF",
        ["gray"] = "#808080",
        ["green"] = "#00FF00",
        ["grey"] = "#808080",
        ["lightblue"] = "#ADD8E6",
        ["lime"] = "#00FF00",
        ["magenta"] = "#FF00FF",
        ["orange"] = "#FFA500",
        ["purple"] = "#800080",
        ["red"] = "#FF0000",
        ["silver"] = "#C0C0C0",
        ["teal"] = "#008080",
        ["white"] = "#FFFFFF",
        ["yellow"] = "#FFFF00",
    };

    public static List<MarkupSpan> Parse(string text)
    {
        var spans = new List<MarkupSpan>();
        var open = new OpenTags();
        int start = 0;
        for (int at = text.IndexOf('<'); at >= 0; at = text.IndexOf('<', at + 1))
        {
            int end = text.IndexOf('>', at);
            if (end < 0)
                break;
            // Take the span before Apply changes the style, because this text precedes the tag.
            var before = open.Span(text[start..at]);
            // A rejected tag stays in the pending text, and the search resumes just after its "<".
            // So "a < b <b>c" gives "a < b " in regular and "c" in bold.
            if (!open.Apply(text[(at + 1)..end]))
                continue;
            if (at > start)
                spans.Add(before);
            start = end + 1;
        }
        if (start < text.Length)
            spans.Add(open.Span(text[start..]));
        return spans;
    }

    /// <summary>
    /// A value that is not a known name goes to the hex parser unchanged.
    /// </summary>
    static Color? ReadColor(string value) =>
        Color.TryParseHex(NamedColors.GetValueOrDefault(value, value), out var color) ? color : null;

    /// <summary>
    /// The range also rejects NaN and infinity, which TryParse accepts.
    /// </summary>
    static float? ReadSize(string value) =>
        float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var size) && size is > 0 and <= 500
            ? size
            : null;

    sealed class OpenTags
    {
        readonly Stack<Color> colors = [];
        readonly Stack<float> sizes = [];
        /// <summary>
        /// These are depths, so the inner "&lt;/b&gt;" of two nested pairs leaves the text bold.
        /// </summary>
        int bold;
        int italic;

        public MarkupSpan Span(string text) =>
            new(
                text,
                bold > 0,
                italic > 0,
                sizes.Count > 0 ? sizes.Peek() : null,
                colors.Count > 0 ? colors.Peek() : null
            );

        public bool Apply(string tag)
        {
            var parts = tag.Split('=', 2);
            string? value = parts.Length > 1 ? parts[1].Trim('"', '\'', ' ') : null;
            switch (parts[0].ToLowerInvariant(), value)
            {
                case ("b", null):
                    bold++;
                    return true;
                case ("/b", null):
                    // Below zero, a stray "</b>" would cancel the next "<b>".
                    bold = Math.Max(0, bold - 1);
                    return true;
                case ("i", null):
                    italic++;
                    return true;
                case ("/i", null):
                    italic = Math.Max(0, italic - 1);
                    return true;
                // If the value cannot be read, the tag falls through to the default and is shown
                // as text.
                case ("color", not null) when ReadColor(value) is { } color:
                    colors.Push(color);
                    return true;
                case ("/color", null):
                    colors.TryPop(out _);
                    return true;
                case ("size", not null) when ReadSize(value) is { } size:
                    sizes.Push(size);
                    return true;
                case ("/size", null):
                    sizes.TryPop(out _);
                    return true;
                default:
                    return false;
            }
        }
    }
}
