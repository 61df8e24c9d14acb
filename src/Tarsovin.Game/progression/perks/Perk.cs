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

/// <summary>A tactic of either side, or a feature of the map: one row of the perk sheet.</summary>
public partial class Perk : IExcelCreatable, ISimulationSetup, DynBitSet.IOrdinal
{
    /// <summary>What sharing a tag with a chosen perk multiplies the odds by, in a challenge.</summary>
    public const float tagAccumulationValue = 2;

    // Idents that code gives a meaning to
    public const int DeficitFunding = 32;
    public const int NoExhaustion = 92;
    public const int FreeRoads = 101;
    public const int CasualCampaignHelp = 104;
    public const int ExtraLife = 142;
    public const int LeftOutOfAllRebelPerks = 149;
    public const int CancelsRebelTactic = 151;

    /// <summary>Its key in saves and in every set of perks. Perks of a custom scenario are negative.</summary>
    [FromSpreadsheet]
    public int ident;

    [FromSpreadsheet]
    public string title = "";

    [FromSpreadsheet]
    public string description = "";

    /// <summary>Its weight in random choices.</summary>
    [FromSpreadsheet]
    public float odds;

    [FromSpreadsheet]
    public string[] tag = [];

    [FromSpreadsheet]
    public PerkType perktype;

    /// <summary>Of the perks of one family, one at most is offered.</summary>
    [FromSpreadsheet]
    public string family = "";

    /// <summary>The idents of perks that rule this one out in a campaign.</summary>
    [FromSpreadsheet]
    public string[] perk_block = [];

    /// <summary>Groups whose members rule each other out in a challenge.</summary>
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

    /// <summary>One trainee for each entry.</summary>
    [FromSpreadsheet]
    public Partisan[] soldiers = [];

    /// <summary>Carried by the trainees if there are any; otherwise they go to the pool.</summary>
    [FromSpreadsheet]
    public TechVariables.AttachmentType[] give_attachments = [];

    /// <summary>These and the keys below name fields of <see cref="WorldSimulation"/>.</summary>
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

    /// <summary>Kinds of initiative that become expensive.</summary>
    [FromSpreadsheet]
    public TechVariables.Category[] tech_category = [];

    [FromSpreadsheet]
    public TechVariables.ZoneActionPriorityType priority_type;

    /// <summary>Initiatives that are there from the start, free.</summary>
    [FromSpreadsheet]
    public string[] pre_evolve = [];

    [FromSpreadsheet]
    public int stars;

    /// <summary>Its weight in the reputation lost to a lack of stability.</summary>
    [FromSpreadsheet]
    public float difficulty_mod;

    [FromSpreadsheet]
    public bool coop_blocked;

    /// <summary>Advisers that rule this perk out in a challenge.</summary>
    public List<Staff> staff_conflict_idents = [];

    // The icon's layers, once they have been made
    public Picture? perkIcon;
    public Picture? perkOverlay;
    public Picture? perkCorner;

    public bool isCustom { get; set; }

    /// <summary>Only an initiative brings it, in the course of a game.</summary>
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
