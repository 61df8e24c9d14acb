using System.Text.RegularExpressions;

namespace vantor.engine;

// Converts text to visual order. The whole text is reversed first. That puts the words of a line in the right order,
// but the last line comes first until CombineLines().
public partial class LocalizedText
{
    /// <summary>
    /// Converts a text from logical order to visual order: shapes its letters, reverses it, and breaks it into lines.
    /// </summary>
    public string FormatRightToLeft(string textRtL)
    {
        if (isEntirelyEnglish)
            return RightToLeft.FixTarsovinMorbaltFormatting(textRtL);

        string text = dontReverseRTL ? textRtL : RightToLeft.ToVisualOrder(textRtL);
        alreadyLineBrokenRTL |= mightHaveNewLines && text.Contains('\n');
        // Inside a mirrored parent, mirror the label back.
        if (WorldMatrix.M11 < 0)
            Scale = new Vector3(-1, 1, 1);

        // Keep a Latin name on one line. If it were broken, its words would be in the wrong order.
        var words = SpaceInName().Replace(text, "\u00A0").Split(' ').Map(RightToLeft.ShapeWord);
        string laidOut =
            dontReformatRTL ? string.Concat(words.Select(word => " " + word))
            : words is [var only] && !only.Contains('\n') ? only
            : CombineLines(LinesOf(words));
        return RightToLeft.FixTarsovinMorbaltFormatting(
            RightToLeft.ColourFixerRightToLeft(laidOut.Replace('\u00A0', ' '))
        );
    }

    /// <summary>
    /// Breaks the text into lines that fit into the label. A word that is wider than the label gets its own line.
    /// </summary>
    public string[] BreakIntolines(string[] words)
    {
        // If a line were too wide, the label would wrap it again, in the wrong place. So if there is markup, measure
        // all words as bold, and leave room for the spaces that ColourFixerRightToLeft() adds.
        bool hasMarkup = words.Any(word => word.Contains('<'));
        float room = Wraps
            ? Size.X - Padding.Horizontal - (hasMarkup ? AdvanceOf("  ", bold: true) : 0)
            : float.PositiveInfinity;
        var spaced = words.Map(word => word + " ");
        var breakBefore = new bool[words.Length];
        float width = 0;
        for (int i = spaced.Length - 1; i >= 0; i--)
        {
            float wordWidth = Wraps ? AdvanceOf(spaced[i], bold: hasMarkup) : 0;
            width += wordWidth;
            if (width < room || i == spaced.Length - 1)
                continue;
            breakBefore[i + 1] = true;
            width = wordWidth;
        }
        return CreateLines(spaced, breakBefore);
    }

    public static string[] CreateLines(string[] words, bool[] breakBefore)
    {
        List<string> lines = [""];
        for (int i = 0; i < words.Length; i++)
        {
            if (breakBefore[i])
                lines.Add("");
            lines[^1] += words[i];
        }
        return lines.MapToArray(line => lines.Count > 1 ? line + "\n" : line);
    }

    // BreakIntolines() ends its lines with a line feed only if there are several.
    public string[] LineBrokenMultiLine(string[] lines) =>
        [.. lines.SelectMany(line => BreakIntolines(line.Split(' '))).Select(line => line.TrimEnd('\n') + "\n")];

    public static string CombineLines(string[] lines) =>
        string.Concat(Enumerable.Reverse(lines).Select(RightToLeft.FixBrokenTags));

    [GeneratedRegex("(?<=[A-Za-z.']) (?=[A-Za-z'])")]
    private static partial Regex SpaceInName();

    string[] LinesOf(string[] words)
    {
        if (!alreadyLineBrokenRTL)
            return BreakIntolines(words);
        var lines = string.Join(' ', words).Split('\n');
        return alreadyLineBrokenRTLMultiLine ? LineBrokenMultiLine(lines) : lines.Map(line => line + "\n ");
    }

    // Measure between two bars, because a space at the end of a line has no width.
    float AdvanceOf(string word, bool bold)
    {
        string shown = RightToLeft.TagsAsSpaces(word);
        return Measure(bold && RichText ? $"|<b>{shown}</b>|" : $"|{shown}|").X - Measure("||").X;
    }
}
