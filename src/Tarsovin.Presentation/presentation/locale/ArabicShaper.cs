using System.Text;
using System.Text.RegularExpressions;

namespace vantor.engine;

/// <summary>
/// Gives each Arabic-script letter the form that its neighbours call for, and puts a line in display order.
/// </summary>
public static class ArabicShaper
{
    const char Joiner = '\u200D';
    const char Tatweel = '\u0640';
    const char Lam = '\u0644';

    // Unicode lists a letter's forms in a row: isolated, final and, if it joins on both sides, initial and medial.
    const char FirstBasicForm = '\uFE81';
    const string BasicLetters = "آأؤإئابةتثجحخدذرزسشصضطظعغفقكلمنهوىي";

    // Each of these has an isolated and a final ligature with lam, in this order.
    const char FirstLigature = '\uFEF5';
    const string Alefs = "آأإا";

    // These join the letter before them, but never the one after.
    const string OneSided = "آأؤإاةدذرزوىژۀډړږۍ";

    // Pashto's own letters have no forms in Unicode. Joiners ask the font for the right one.
    const string WithoutForms = "ټځڅښګڼډړږۍ";

    static readonly Dictionary<char, char> IsolatedForms = ListForms();

    static readonly Regex LeftToRightRun = new(
        @"[<>{}][^<>{}]*[<>{}]|[0-9]+(?:[.,][0-9]+)*|[A-Za-z']+(?:[ .]+[A-Za-z']+)*|.",
        RegexOptions.Singleline
    );

    public static bool IsArabicScript(char c) =>
        c is (>= '\u0600' and <= '\u06FF') or (>= '\uFB50' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    /// <summary>
    /// From logical order to display order. Numbers, Latin words and tags keep the order of their characters.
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

    // Vowel marks sit on a letter and do not come between it and the next.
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
