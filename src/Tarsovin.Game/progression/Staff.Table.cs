/*
 * Declares the advisers as shared instances, then groups them into six categories of five, with a
 * name and a background colour for each. Categories, Kinds and Colors are parallel arrays: an
 * index found in the first is valid in the others, so a category that is added, moved or removed
 * must change in all three. Static fields are initialised from top to bottom, so the advisers must
 * stay above Categories, which would otherwise hold nulls. Ordinals identify advisers in cloud
 * records and in a campaign's saved sets, so they must be unique, and a changed one would hand its
 * records to another adviser.
 */
namespace vantor.game;

public partial class Staff
{
    /// <summary>
    /// The unlockable decides whether Progress counts the adviser as unlocked. The name and
    /// description go through Locale once, when the class is initialised, and the fields hold the
    /// results; the image path is stored as written.
    /// </summary>
    public static readonly Staff Journalist = new(
        0,
        Unlockable.Journalist,
        "Journalist",
        "Gather Intel on zones faster.",
        "staff/staff_journalist"
    );
    public static readonly Staff Doctor = new(
        1,
        Unlockable.Doctor,
        "Doctor",
        "Win over Hostile Populations more easily.",
        "staff/staff_doctor"
    );
    /// <summary>
    /// Farmer, Village Elder and Town Planner promise the same bonus for Rural, Remote and Urban
    /// zones. They share a category, so a game can have only one of the three.
    /// </summary>
    public static readonly Staff Farmer = new(
        2,
        Unlockable.Farmer,
        "Farmer",
        "Gain bonus Support Level in Rural zones.",
        "staff/staff_farmer"
    );
    public static readonly Staff VillageElder = new(
        3,
        Unlockable.VillageElder,
        "Village Elder",
        "Gain bonus Support Level in Remote zones.",
        "staff/staff_villageelder"
    );
    public static readonly Staff TownPlanner = new(
        4,
        Unlockable.TownPlanner,
        "Town Planner",
        "Gain bonus Support Level in Urban zones.",
        "staff/staff_townplanner"
    );
    /// <summary>
    /// Opens the second category: FindCategory returns 1, so GetColor returns Colors[1], and the
    /// matching entry of Kinds is "Insurgents".
    /// </summary>
    public static readonly Staff ReligiousLeader = new(
        5,
        Unlockable.ReligiousLeader,
        "Religious Leader",
        "Significantly boosts decrease in Insurgent capability when stabilising zones.",
        "staff/staff_religousleader"
    );
    public static readonly Staff MilitiaChief = new(
        6,
        Unlockable.MilitiaChief,
        "Militia Chief",
        "Reduce initial Insurgent capability. Slightly increase Corruption.",
        "staff/staff_militiachief"
    );
    public static readonly Staff PoliceChief = new(
        7,
        Unlockable.PoliceChief,
        "Police Chief",
        "Initiatives which improve zone security are more effective.",
        "staff/staff_policechief"
    );
    public static readonly Staff TribalElder = new(
        8,
        Unlockable.TribalElder,
        "Tribal Elder",
        "Delay the start of the insurgency.",
        "staff/staff_tribalelder"
    );
    public static readonly Staff Negotiator = new(
        9,
        Unlockable.Negotiator,
        "Negotiator",
        "Increase peace negotiation speed.",
        "staff/staff_negotiator"
    );
    /// <summary>
    /// Has the lowest ordinal of its category, but Categories lists it third. All therefore yields
    /// 11, 12, 10, 13, 14 here, so a position in All must not be used as an ordinal.
    /// </summary>
    public static readonly Staff TrainedMonkey = new(
        10,
        Unlockable.TrainedMonkey,
        "Trained Monkey",
        "Randomly respond to decisions when they run out of time.",
        "staff/staff_trainedmonkey"
    );
    /// <summary>
    /// Listed first among the wild cards although its ordinal is not the lowest, so it is the one
    /// that wins a tie in MostUsedStaffPerCategory.
    /// </summary>
    public static readonly Staff ArmchairArchitect = new(
        11,
        Unlockable.ArmchairArchitect,
        "Armchair Architect",
        "Randomly build HQ. Start the game with more money.",
        "staff/staff_armchairarchitect"
    );
    /// <summary>
    /// The $20 here is only text for the player. If the rule's threshold changes, this description
    /// must change with it.
    /// </summary>
    public static readonly Staff ImpulsiveShopper = new(
        12,
        Unlockable.ImpulsiveShopper,
        "Impulsive Shopper",
        "Spend money on random Initiatives if you have more than $20.",
        "staff/staff_impulsiveshopper"
    );
    public static readonly Staff Tourist = new(
        13,
        Unlockable.Tourist,
        "Tourist",
        "Start the game with Intel on more zones.",
        "staff/staff_tourist"
    );
    public static readonly Staff Celebrity = new(
        14,
        Unlockable.Celebrity,
        "Celebrity",
        "Start the game with higher Support Level.",
        "staff/staff_celebrity"
    );
    public static readonly Staff TaxCollector = new(
        15,
        Unlockable.TaxCollector,
        "Tax Collector",
        "Gain more income from Stable zones.",
        "staff/staff_taxcollector"
    );
    /// <summary>
    /// Listed after Private Donor, so All yields 15, 17, 16 at the start of this category.
    /// </summary>
    public static readonly Staff WealthyExile = new(
        16,
        Unlockable.WealthyExile,
        "Wealthy Exile",
        "Low Reputation doesn't reduce your money as much.",
        "staff/staff_wealthyexile"
    );
    /// <summary>
    /// Armchair Architect also promises more starting money, but belongs to another category, so
    /// one game can have both.
    /// </summary>
    public static readonly Staff PrivateDonor = new(
        17,
        Unlockable.PrivateDonor,
        "Private Donor",
        "Start the game with more money.",
        "staff/staff_privatedonor"
    );
    public static readonly Staff Realist = new(
        18,
        Unlockable.Realist,
        "Realist",
        "Delay Reputation loss due to lack of Stability.",
        "staff/staff_realist"
    );
    public static readonly Staff InvestigativeReporter = new(
        19,
        Unlockable.InvestigativeReporter,
        "Investigative Reporter",
        "Increase effectiveness of Corruption reduction efforts.",
        "staff/staff_investigativereporter"
    );
    /// <summary>
    /// Instructor and Drill Sergeant both change the training of National soldiers. As they share a
    /// category, the player has to choose between them.
    /// </summary>
    public static readonly Staff Instructor = new(
        20,
        Unlockable.Instructor,
        "Instructor",
        "Train National soldiers without Coalition soldiers.",
        "staff/staff_instructor"
    );
    public static readonly Staff DrillSergeant = new(
        21,
        Unlockable.DrillSergeant,
        "Drill Sergeant",
        "Speed up training of National soldiers.",
        "staff/staff_drillsergeant"
    );
    public static readonly Staff ArmsDealer = new(
        22,
        Unlockable.ArmsDealer,
        "Arms Dealer",
        "Increase combat strength of National soldiers.",
        "staff/staff_armsdealer"
    );
    public static readonly Staff Chef = new(
        23,
        Unlockable.Chef,
        "Chef",
        "Improve morale of Coalition soldiers when not in combat. Allows for longer deployments.",
        "staff/staff_chef"
    );
    public static readonly Staff Observer = new(
        24,
        Unlockable.Observer,
        "Observer",
        "Coalition Soldiers significantly more effective at preventing collateral damage from Airstrikes.",
        "staff/staff_observer"
    );
    /// <summary>
    /// Opens the last category, index 5, which uses the last entries of Kinds and Colors.
    /// </summary>
    public static readonly Staff LogisticsExpert = new(
        25,
        Unlockable.LogisticsExpert,
        "Logistics Expert",
        "Increase travel speed of Soldiers through secure, stable zones.",
        "staff/staff_logisticsexpert"
    );
    public static readonly Staff Engineer = new(
        26,
        Unlockable.Engineer,
        "Engineer",
        "Build Garrisons quicker.",
        "staff/staff_engineer"
    );
    public static readonly Staff Pilot = new(
        27,
        Unlockable.Pilot,
        "Pilot",
        "Increase frequency of Airstrikes.",
        "staff/staff_pilot"
    );
    /// <summary>
    /// Realist also softens a loss of Reputation, but from another cause and in another category,
    /// so the two can be hired together.
    /// </summary>
    public static readonly Staff Censor = new(
        28,
        Unlockable.Censor,
        "Censor",
        "Reduce Reputation loss when insurgents capture zones.",
        "staff/staff_censor"
    );
    /// <summary>
    /// The ordinals run from 0 to 29 without a gap, so 30 is the next free one. A new adviser must
    /// also be added to Categories, or All, FindByOrdinal and Count will miss it.
    /// </summary>
    public static readonly Staff Tactician = new(
        29,
        Unlockable.Tactician,
        "Tactician",
        "Increase chance of rebels taking casualties when fleeing.",
        "staff/staff_tactician"
    );

    /// <summary>The categories. A game can have one adviser from each.</summary>
    public static readonly Staff[][] Categories =
    [
        [Journalist, Doctor, Farmer, VillageElder, TownPlanner],
        [ReligiousLeader, MilitiaChief, PoliceChief, TribalElder, Negotiator],
        [ArmchairArchitect, ImpulsiveShopper, TrainedMonkey, Tourist, Celebrity],
        [TaxCollector, PrivateDonor, WealthyExile, Realist, InvestigativeReporter],
        [Instructor, DrillSergeant, ArmsDealer, Chef, Observer],
        [LogisticsExpert, Engineer, Pilot, Censor, Tactician],
    ];

    /// <summary>The name of each category.</summary>
    public static readonly string[] Kinds =
    [
        Locale.T("Population"),
        Locale.T("Insurgents"),
        Locale.T("Wild Cards"),
        Locale.T("Money"),
        Locale.T("Soldiers"),
        Locale.T("Logistics"),
    ];

    /// <summary>The background colour of each category.</summary>
    public static readonly Color[] Colors =
    [
        new(1, 0.8564298f, 0.740566f),
        new(1, 0.6941177f, 0.8117647f),
        new(0.9025424f, 0.75f, 1),
        new(1, 0.9534971f, 0.7058824f),
        new(0.7725491f, 0.9725491f, 0.6901961f),
        new(0.7686275f, 0.9882353f, 1),
    ];
}
