namespace vantor.game;

public enum PerkType
{
    NONE,
    REBEL,
    PLAYER_MINOR,
    PLAYER_MAJOR,
    MAP_MINOR,
    MAP_MAJOR,
}

/// <summary>
/// A tactic of either side or a feature of the map. All perks that have an effect are rows of the perk sheet. The
/// perks that a scenario defines itself are only displayed.
/// </summary>
public partial class Perk : IExcelCreatable, ISimulationSetup, DynBitSet.IOrdinal
{
    /// <summary>
    /// In challenges and co-op games, the factor for the odds of a perk that has the same tag as a chosen one.
    /// </summary>
    public const float tagAccumulationValue = 2;

    // Idents of perks with special code
    public const int NoExhaustion = 92;
    public const int FreeRoads = 101;
    public const int CasualCampaignHelp = 104;
    public const int ExtraLife = 142;
    public const int LeftOutOfAllRebelPerks = 149; // AllRebelPerks is an official scenario.
    public const int CancelsRebelTactic = 151;

    /// <summary>Identifies the perk in saves and in sets of perks. Negative for perks of a custom scenario.</summary>
    [FromSpreadsheet]
    public int ident;

    [FromSpreadsheet]
    public string title = "";

    [FromSpreadsheet]
    public string description = "";

    /// <summary>The weight in random choices.</summary>
    [FromSpreadsheet]
    public float odds;

    [FromSpreadsheet]
    public string[] tag = [];

    [FromSpreadsheet]
    public PerkType perktype;

    /// <summary>At most one perk of each family is offered at a time.</summary>
    [FromSpreadsheet]
    public string family = "";

    /// <summary>The idents of perks that exclude this one in a campaign.</summary>
    [FromSpreadsheet]
    public string[] perk_block = [];

    /// <summary>In challenges and co-op games, perks that have a group in common exclude each other.</summary>
    [FromSpreadsheet]
    public string[] perk_block_challenge = [];

    [FromSpreadsheet]
    public int[] difficulty_block = [];

    [FromSpreadsheet]
    public bool disable;

    [FromSpreadsheet]
    public bool disable_in_challenge;

    [FromSpreadsheet]
    public string tech_icon = "";

    [FromSpreadsheet]
    public string tech_overlay = "";

    [FromSpreadsheet]
    public string tech_corner = "";

    [FromSpreadsheet]
    public string[] force_enable_initiative = [];

    [FromSpreadsheet]
    public string[] force_disable_initiative = [];

    [FromSpreadsheet]
    public string[] challenge_tag_requirements = [];

    [FromSpreadsheet]
    public TechVariables.AbilityType enable_aa;

    /// <summary>Adds one trainee for each entry.</summary>
    [FromSpreadsheet]
    public Partisan[] soldiers = [];

    /// <summary>
    /// The attachments of each new trainee. If there are no trainees, the player can assign these to soldiers.
    /// </summary>
    [FromSpreadsheet]
    public TechVariables.AttachmentType[] give_attachments = [];

    /// <summary>Names of fields of <see cref="WorldSimulation"/>, as in bool_disable and both lists of keys.</summary>
    [FromSpreadsheet]
    public string[] bool_enable = [];

    [FromSpreadsheet]
    public string[] bool_disable = [];

    [FromSpreadsheet]
    public string[] increment_key = [];

    [FromSpreadsheet]
    public float[] increment_value = [];

    [FromSpreadsheet]
    public string[] multiply_key = [];

    [FromSpreadsheet]
    public float[] multiply_value = [];

    /// <summary>The categories of initiatives that become expensive.</summary>
    [FromSpreadsheet]
    public TechVariables.Category[] tech_category = [];

    [FromSpreadsheet]
    public TechVariables.ZoneActionPriorityType priority_type;

    /// <summary>Initiatives that the game starts with, for free.</summary>
    [FromSpreadsheet]
    public string[] pre_evolve = [];

    [FromSpreadsheet]
    public int stars;

    /// <summary>How much a feature of the map affects the reputation that is lost through lack of stability.</summary>
    [FromSpreadsheet]
    public float difficulty_mod;

    [FromSpreadsheet]
    public bool coop_blocked;

    /// <summary>Advisers that exclude this perk in a challenge.</summary>
    public List<Staff> staff_conflict_idents = [];

    // The layers of the icon. Created on first use.
    public Picture? perkIcon;
    public Picture? perkOverlay;
    public Picture? perkCorner;

    public bool isCustom { get; set; }

    /// <summary>Whether the perk can only be gained through an initiative.</summary>
    public bool ComesWithInitiative => perktype == PerkType.NONE && !isCustom;

    public bool IsMajor() => perktype is PerkType.PLAYER_MAJOR or PerkType.MAP_MAJOR;

    public int GetOrdinal() => ident;

    public void PostCSVLoad(CSVContainer csv, int row)
    {
        int[] ordinals = [];
        if (csv.HasColumn(nameof(staff_conflict_idents)))
            csv.TryParse(row, nameof(staff_conflict_idents), ref ordinals);
        staff_conflict_idents = [.. ordinals.Select(Staff.FindByOrdinal).OfType<Staff>()];
    }
}
