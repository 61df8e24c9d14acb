using System.Text.RegularExpressions;

namespace vantor.engine;

/// <summary>
/// Converts text in Dari and Pashto to visual order, including numbers, Latin words and markup in it.
/// </summary>
public static class RightToLeft
{
    const string Brackets = "<>{}";

    static readonly Regex Tag = new("<[^<>]*>");

    /// <summary>Reverses a text except for its left-to-right parts, and mirrors its tags and brackets.</summary>
    public static string ToVisualOrder(string text) => SwapSpecialCharacters(RestoreRuns(Reversed(text)));

    /// <summary>Shapes the letters of a word that is already in visual order, and keeps that order.</summary>
    public static string ShapeWord(string word) =>
        word.Any(ArabicShaper.IsArabicScript) ? RestoreRuns(ArabicShaper.Shape(Reversed(word))) : word;

    /// <summary>
    /// In a reversed text, reverses numbers, Latin phrases, tags and symbols such as {zone} again. Changes the array in
    /// place.
    /// </summary>
    public static char[] ReverseUnReversables(char[] chars)
    {
        for (int start = 0; start < chars.Length; start++)
        {
            int end = EndOfRun(chars, start);
            Array.Reverse(chars, start, end - start + 1);
            start = end;
        }
        return chars;
    }

    /// <summary>Swaps opening and closing tags and brackets, which is necessary after reversing a text.</summary>
    public static string SwapSpecialCharacters(string text) =>
        Regex.Replace(
            text,
            @"</|[<()\[\]]",
            match =>
                match.Value switch
                {
                    "</" => "<",
                    "<" => "</",
                    "(" => ")",
                    ")" => "(",
                    "[" => "]",
                    _ => "[",
                }
        );

    /// <summary>Adds missing tags to a line, if a span began on another line or continues on the next one.</summary>
    public static string FixBrokenTags(string line)
    {
        if (TagAt(line, line.IndexOf('<')) is ['<', '/', .. var closed])
            line = "<" + closed + line;
        if (TagAt(line, line.LastIndexOf('<')) is ['<', not '/', ..] opened)
            line = line.Insert(line.TrimEnd('\n').Length, "</" + opened[1..]);
        return line;
    }

    /// <summary>
    /// Moves the value of a colour tag from the closing tag, where it is after reversing, to the opening tag. If there
    /// is a colour, also adds a space after every tag.
    /// </summary>
    public static string ColourFixerRightToLeft(string text)
    {
        if (!text.Contains("color"))
            return text;

        // If a span was broken into several lines, only the first one has the colour's value. Use it for the others
        // too.
        string value = "";
        text = Regex.Replace(
            text,
            "<color[^<>]*>(.*?)</color([^<>]*)>",
            span =>
            {
                value = span.Groups[2].Length > 0 ? span.Groups[2].Value : value;
                return $"<color{value}>{span.Groups[1]}</color>";
            },
            RegexOptions.Singleline
        );
        return text.Replace(">", "> ");
    }

    /// <summary>Moves a full stop from the front of these names to their end, where it was before reversing.</summary>
    public static string FixTarsovinMorbaltFormatting(string text) =>
        text.Replace(".Tarsovin", "Tarsovin.").Replace(".Morbalt", "Morbalt.");

    internal static string TagsAsSpaces(string text) => Tag.Replace(text, " ");

    internal static string Reversed(string text) => string.Concat(Enumerable.Reverse(text));

    // ReverseUnReversables() includes the array's last character in any run that reaches it. Padding avoids that:
    // otherwise, "(50)" would become "()50".
    static string RestoreRuns(string text) => new(ReverseUnReversables([.. text, '\0', '\0']), 0, text.Length);

    static string? TagAt(string line, int start) =>
        start >= 0 && line.IndexOf('>', start) is >= 0 and var end ? line[start..(end + 1)] : null;

    static bool IsLatin(char c) => char.IsAsciiLetter(c) || c == '\'';

    /// <summary>
    /// The index of the last character of the left-to-right run that starts here. If there is none, returns
    /// <paramref name="start"/>.
    /// </summary>
    static int EndOfRun(char[] chars, int start)
    {
        char first = chars[start];
        if (Brackets.Contains(first))
            return Math.Max(start, Array.FindIndex(chars, start + 1, Brackets.Contains));

        // In a reversed number, the percent sign comes first, and the plus or minus last.
        bool isNumber =
            char.IsAsciiDigit(first) || first == '%' && char.IsAsciiDigit(chars.ElementAtOrDefault(start + 1));
        if (!isNumber && !IsLatin(first))
            return start;

        int stop = Array.FindIndex(
            chars,
            start + 1,
            c => isNumber ? !(char.IsAsciiDigit(c) || c is ',' or '.') : !(IsLatin(c) || c is ' ' or '.')
        );
        if (stop < 0 || stop == chars.Length - 1)
            return chars.Length - 1;
        if (isNumber)
            return chars[stop] is '+' or '-' && !char.IsAsciiDigit(chars[stop + 1]) ? stop : stop - 1;
        return chars[stop - 1] is ' ' or '.' ? stop - 2 : stop - 1;
    }
}
