using System.Text.RegularExpressions;

namespace vantor.game;

/// <summary>Tells good news from bad in the lines that say what an option is sure to do.</summary>
static partial class Tidings
{
    /// <summary>For each row of an English text: true if it is good news, false if bad, null if neither.</summary>
    public static bool?[] Of(string english, object[] args)
    {
        foreach (var (i, arg) in args.Index())
            if (arg is NamedFloat effect)
                english = english.Replace($"{{{i}}}", effect.english);
        return Array.ConvertAll(english.Split('\n'), Of);
    }

    static bool? Of(string row) =>
        Good().IsMatch(row) ? true
        : Bad().IsMatch(row) ? false
        : null;

    [GeneratedRegex(
        """
            ^( Gain\ [${R]
            |  (very\ )?(slightly\ |significantly\ )?increase\ (zone\ )?Support\ Level
            |  Increase\ (National\ soldier\ strength|security\ bonus|negotiation\ speed|Insurgent\ negotiation)
            |  (very\ )?(slightly\ |significantly\ )?(decrease|reduce)\ (Corruption|Insurgent|number\ of\ local\ hostiles)
            )
            """,
        RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex Good();

    [GeneratedRegex(
        """
            ^( Lose\ | Costs\ | Bribes\ cost | Damage\ diplomatic
            |  (very\ )?(slightly\ |significantly\ |catastrophically\ )?decrease\ (zone\ |local\ )?Support\ Level
            |  (very\ )?(slightly\ |significantly\ |permanently\ )?increase\ (Corruption|Inflation|Insurgent|local\ hostility)
            |  (significantly\ )?(antagonise|boost)\ (Insurgent|Opium)
            )
            """,
        RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace
    )]
    private static partial Regex Bad();
}
