using System.Text;
using System.Text.RegularExpressions;

namespace vantor.engine;

/// <summary>
/// Replaces Arabic letters by the forms that they have next to other letters, and converts lines to visual order.
/// </summary>
public static class ArabicShaper
{
    const char Joiner = '\u200D';
    const char Tatweel = '\u0640';
    const char Lam = '\u0644';

    // In Unicode, the forms of a letter are consecutive: isolated, final, and if it can be joined on both sides,
    // initial and medial.
    const char FirstBasicForm = '\uFE81';
    const string BasicLetters = "آأؤإئابةتثجحخدذرزسشصضطظعغفقكلمنهوىي";

    // The ligatures of lam with each of these letters, in the same order. Each has an isolated and a final form.
    const char FirstLigature = '\uFEF5';
    const string Alefs = "آأإا";

    // These letters are joined to the previous letter, but not to the next one.
    const string OneSided = "آأؤإاةدذرزوىژۀډړږۍ";

    // Unicode has no forms for these letters of Pashto. Zero-width joiners around them make the font choose the right
    // form.
    const string WithoutForms = "ټځڅښګڼډړږۍ";

    static readonly Dictionary<char, char> IsolatedForms = ListForms();

    static readonly Regex LeftToRightRun = new(
        @"[<>{}][^<>{}]*[<>{}]|[0-9]+(?:[.,][0-9]+)*|[A-Za-z']+(?:[ .]+[A-Za-z']+)*|.",
        RegexOptions.Singleline
    );

    public static bool IsArabicScript(char c) =>
        c is (>= '\u0600' and <= '\u06FF') or (>= '\uFB50' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    /// <summary>
    /// Shapes the letters of a line, and converts it from logical to visual order. Numbers, Latin words and tags are
    /// not reversed.
    /// </summary>
    public static string Shape(string line) =>
        string.Concat(LeftToRightRun.Matches(Join(line)).Select(run => run.Value).Reverse());

    static string Join(string line)
    {
        var joined = new StringBuilder();
        for (int i = 0; i < line.Length; i++)
        {
            char letter = line[i];
            bool before = JoinsOnwards(Neighbour(line, i, -1));
            bool after = JoinsOnwards(letter) && Joins(Neighbour(line, i, 1));

            if (letter == Lam && i + 1 < line.Length && Alefs.Contains(line[i + 1]))
                joined.Append((char)(FirstLigature + 2 * Alefs.IndexOf(line[++i]) + before.ToInt()));
            else if (IsolatedForms.TryGetValue(letter, out char isolated))
                joined.Append((char)(isolated + before.ToInt() + 2 * after.ToInt()));
            else if (WithoutForms.Contains(letter))
                joined.Append(Joiner, before.ToInt()).Append(letter).Append(Joiner, after.ToInt());
            else
                joined.Append(letter);
        }
        return joined.ToString();
    }

    // Skip vowel marks, which are drawn on a letter and do not affect how letters are joined.
    static char Neighbour(string line, int at, int step)
    {
        do at += step;
        while (at >= 0 && at < line.Length && line[at] is (>= '\u064B' and <= '\u065F') or '\u0670');
        return at >= 0 && at < line.Length ? line[at] : ' ';
    }

    static bool Joins(char c) => IsolatedForms.ContainsKey(c) || WithoutForms.Contains(c) || c is Tatweel or Joiner;

    static bool JoinsOnwards(char c) => Joins(c) && !OneSided.Contains(c);

    static Dictionary<char, char> ListForms()
    {
        var forms = new Dictionary<char, char>
        {
            ['پ'] = '\uFB56',
            ['چ'] = '\uFB7A',
            ['ژ'] = '\uFB8A',
            ['ک'] = '\uFB8E',
            ['گ'] = '\uFB92',
            ['ۀ'] = '\uFBA4',
            ['ھ'] = '\uFBAA',
            ['ې'] = '\uFBE4',
            ['ی'] = '\uFBFC',
        };
        int next = FirstBasicForm;
        foreach (char letter in BasicLetters)
        {
            forms[letter] = (char)next;
            next += OneSided.Contains(letter) ? 2 : 4;
        }
        return forms;
    }
}
