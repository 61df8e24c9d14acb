/*
 * Holds the fixed set of modifiers and reads and writes the player's best difficulty with each.
 * The instances are static fields, and All must stay below them, because static fields are
 * initialised from top to bottom and All would otherwise collect nulls. Records live in the shared
 * cloud settings under text keys made by the MakeKey overloads: one overall, one per map and one
 * per governor. Getters go through Best, which supplies the value for a missing record.
 */
namespace vantor.game;

/// <summary>A modifier that changes the rules of a game. Also has the player's records with it.</summary>
public class Cheat(int ordinal, string ident, string title, string description) : DynBitSet.IOrdinal
{
    public static readonly Cheat Money = new(
        0,
        "money",
        "Golden Handshake",
        "A $1,000 starting bonus. The possibilities are endless..."
    );
    public static readonly Cheat Super_soldier = new(
        1,
        "super_soldier",
        "Iron Men",
        "Deploy extremely powerful super soldiers onto the battlefield."
    );
    public static readonly Cheat Reputation = new(
        2,
        "reputation",
        "Fake News",
        "Reputation never decreases, no matter what you get up to."
    );
    public static readonly Cheat No_corr_or_inflat = new(
        3,
        "no_corr_or_inflat",
        "Car Wash",
        "Corruption and Inflation don't exist in this model world."
    );
    public static readonly Cheat Airstrike = new(
        4,
        "airstrike",
        "Shock & Awe",
        "Manually target infinite airstrikes. Use with caution."
    );
    public static readonly Cheat Reshuffle = new(
        5,
        "reshuffle",
        "Messy Desk",
        "Administrative chaos shuffles all Initiatives. Different every game."
    );
    public static readonly Cheat Insurgent = new(
        6,
        "insurgent",
        "Home by Christmas",
        "Insurgents are stronger and attack sooner. Challenging."
    );

    /// <summary>In the order in which screens list them.</summary>
    public static readonly Cheat[] All =
    [
        Money,
        Super_soldier,
        Reputation,
        No_corr_or_inflat,
        Airstrike,
        Insurgent,
        Reshuffle,
    ];

    /// <summary>The modifier's bit in the launch data.</summary>
    public readonly int ordinal = ordinal;
    public readonly string ident = ident;
    /// <summary>
    /// Translated once, when the instance is created, so a later change of language does not reach
    /// it.
    /// </summary>
    public readonly string title = Locale.CheatName(title);
    public readonly string description = Locale.CheatDescription(description);

    public int highestCompletedDifficulty
    {
        get => Best(MakeKey(this));
        // Overwrites the stored value without comparing, so a caller that wants to keep the best
        // must check first.
        set => Records.SetInt(MakeKey(this), value);
    }

    static CloudSettings Records => App.sharedSettings.cloud;

    /// <summary>
    /// Searches because the position in All is not the ordinal: All[5] is Insurgent, whose ordinal
    /// is 6. An unknown ordinal, such as 7, gives null.
    /// </summary>
    public static Cheat? FindByOrdinal(int ordinal) => Array.Find(All, cheat => cheat.ordinal == ordinal);

    /// <summary>
    /// The ident is part of the saved key, as in "c_money_diff", so renaming one would orphan its
    /// records.
    /// </summary>
    public static string MakeKey(Cheat cheat) => $"c_{cheat.ident}_diff";

    /// <summary>
    /// The double underscore keeps map keys apart from governor keys: for an ident "x" they are
    /// "c_money__x_diff" and "c_money_p_x_diff".
    /// </summary>
    public static string MakeKey(Cheat cheat, Launcher map) => $"c_{cheat.ident}__{map.ident}_diff";

    public static string MakeKey(Cheat cheat, Partner partner) => $"c_{cheat.ident}_p_{partner.ident}_diff";

    public int GetHighestForLevel(Launcher map) => Best(MakeKey(this, map));

    public void SetHighestForLevel(Launcher map, int difficulty) => Records.SetInt(MakeKey(this, map), difficulty);

    public int GetHighestForPartner(Partner partner) => Best(MakeKey(this, partner));

    public void SetHighestForPartner(Partner partner, int difficulty) =>
        Records.SetInt(MakeKey(this, partner), difficulty);

    public int GetOrdinal() => ordinal;

    public override string ToString() => ident;

    static int Best(string key) => Records.GetInt(key, Difficulty.NeverWonGame);
}
