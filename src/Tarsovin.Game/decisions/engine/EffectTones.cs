using System.Text.RegularExpressions;

namespace vantor.game;

/// <summary>Recognises good and bad effects in an option's texts by the first words of each row.</summary>
static partial class EffectTones
{
    /// <summary>For each row of an English text: true if the effect is good, false if bad, null if neither.</summary>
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
