namespace com.vantorstudios.foundation;

/// <summary>
/// Replaces all text except groups in braces with a marker, to show which texts are translated. Only a language with
/// the ident "annotation" would use it, and there is none yet.
/// </summary>
public class XXXLocalizer : ILocalizer
{
    const string Marker = " ANN ";

    public XXXLocalizer(Language language) { }

    public static string ReplaceFirstOccurrence(string text, string occurrence, string replacement)
    {
        int at = text.IndexOf(occurrence, StringComparison.Ordinal);
        return at < 0 ? text : text[..at] + replacement + text[(at + occurrence.Length)..];
    }

    public string Localize(string englishString)
    {
        if (!englishString.Contains('{'))
            return Marker;

        string result = englishString;
        int runStart = 0;
        bool insideBraces = false;
        for (int i = 0; i < englishString.Length; i++)
        {
            if (englishString[i] == '{')
            {
                result = Mark(result, englishString[runStart..i]);
                (runStart, insideBraces) = (i, true);
            }
            else if (englishString[i] == '}' && insideBraces)
                (runStart, insideBraces) = (i + 1, false);
        }
        return Mark(result, result[(result.LastIndexOf('}') + 1)..]);
    }

    static string Mark(string text, string run) => run == "" ? text : ReplaceFirstOccurrence(text, run, Marker);
}
