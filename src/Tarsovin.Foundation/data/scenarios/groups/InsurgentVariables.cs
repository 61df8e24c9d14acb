/*
 * Holds one scenario's settings for the insurgents: when they start, how they fight, flee and
 * recruit, and what their camps are worth. It is a plain record, and the inherited
 * ScenarioVariables methods load, save, initialise and sanitise it. No field has an initialiser,
 * so a new object holds only 0 and false, which for multipliers such as rebel_strength_mod is far
 * from the initial 1 in the attribute. AssignInitialValues or Load must therefore run before the
 * values are used.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// A scenario's settings for the insurgency. They are copied to the fields of the same name in
/// <c>WorldSimulation</c>.
/// </summary>
public class InsurgentVariables : ScenarioVariables
{
    public const string filename = "insurgent.json";

    /// <summary>
    /// A countdown in turns, not a strength: 115 gives the player that many turns before the
    /// Insurgency begins, and a lower value makes the scenario harder.
    /// </summary>
    [SecondarySection("Insurgency")]
    [Integer("Insurgency Start", 115, suggestedMin: 0, suggestedMax: 200)]
    [Description("Turns until the Insurgency begins.")]
    public int invasion_shock;

    [Boolean("Urban Warzone", false)]
    [Description("Suffer ongoing loss to reputation when insurgents control cities or towns.")]
    public bool rebel_city_control_penalty;

    [Boolean("Information Decay", false)]
    [Description("Lose intel around Insurgent-controlled Zones and local intel decays faster.")]
    public bool lose_intel_rebel_adjacent;

    [Boolean("Radio Silence", false)]
    [Description("Insurgent activity is hidden.")]
    public bool rebel_hidden;

    /// <summary>
    /// The initial 1 is also the bottom of the suggested range, so the suggested values can only
    /// make Insurgents stronger.
    /// </summary>
    [SecondarySection("Insurgent Combat")]
    [Float("Strength", 1, suggestedMin: 1, suggestedMax: 1.8f)]
    [Description("Modifies Insurgent Combat Strength.")]
    public float rebel_strength_mod;

    [Float("Capability", 1, suggestedMin: 0.7f, suggestedMax: 1.7f)]
    [Description("Increases the threat from the Insurgency.")]
    public float starting_rebel_mod;

    /// <summary>
    /// The shortest gap between attacks, so the title reads the wrong way round: raising 11 to 20
    /// makes attacks rarer.
    /// </summary>
    [Integer("Attack Frequency", 11, suggestedMin: 10, suggestedMax: 20)]
    [Description("Minimum turns between Insurgent attacks.")]
    [Advanced]
    public int attack_mission_cooldown;

    /// <summary>
    /// Despite the name, it does not end the game. It makes Insurgents attack more often and from
    /// further away.
    /// </summary>
    [Boolean("Aggressive AI", false)]
    [Description("Insurgents attack more frequently and from longer distances. <i>Always enabled in Mega Brutal.</i>")]
    [Advanced]
    public bool kill_player;

    [Float("Attack Priority", 1, suggestedMin: 0.5f, suggestedMax: 3)]
    [Description("Increases importance of attack priorities to Insurgents.")]
    public float rebel_attack_target_intelligence_mod;

    [Boolean("Soft Targets", false)]
    [Description("Insurgents launch targeted attacks on priority structures when in neighbouring zones.")]
    public bool rebels_target_hq_and_vip;

    /// <summary>
    /// A trade and not a pure increase in difficulty, because regular attacks become rarer when it
    /// is on. It works together with rebel_raid_max_steps, which sets the reach of these attacks.
    /// </summary>
    [Boolean("Long-Range Attacks", false)]
    [Description("Allows Insurgents to attack from further away than normal. <i>Reduces rate of regular attacks.</i>")]
    [Advanced]
    public bool rebel_raid;

    /// <summary>
    /// Matters only for long-range attacks. It keeps its value of 2 while rebel_raid is false, so
    /// it cannot be used to tell whether they are enabled.
    /// </summary>
    [Integer("Long-Range Attack Distance", 2, suggestedMin: 1, suggestedMax: 4)]
    [Description("Number of zones Insurgents can move across during a long-range attack.")]
    [Advanced]
    public int rebel_raid_max_steps;

    [Boolean("River Fording", false)]
    [Description("Insurgents able to attack across rivers.")]
    public bool rebels_can_attack_across_water;

    /// <summary>
    /// Zero turns support off. Even the top of the suggested range is only 0.15, so small steps
    /// matter here.
    /// </summary>
    [Float("Combat Support", 0, suggestedMin: 0, suggestedMax: 0.15f)]
    [Description(
        "The strength of support Insurgents provide to other Insurgents in combat. <i>0 = system disabled.</i>"
    )]
    public float rebel_zone_support_amount;

    [Boolean("Overwhelming Force", false)]
    [Description("Insurgents can kill national soldiers, requiring more to be trained.")]
    public bool rebel_lethal;

    /// <summary>
    /// Zero does not prevent fleeing but counts as 1, so 0 and 1 behave alike. The switch that
    /// stops retreats is no_rebel_flee.
    /// </summary>
    [Integer("Fleeing", 1, suggestedMin: 1, suggestedMax: 3)]
    [Description("How many Zones Insurgents can retreat into. <i>0 = default of 1 Zone.</i>")]
    public int max_flee_destinations;

    /// <summary>
    /// A chance between 0 and 1: at 0.2, roughly one attempt in five goes wrong, and at 1 each one
    /// does.
    /// </summary>
    [Float("Fleeing Casualties", 0.2f, suggestedMin: 0.01f, suggestedMax: 1)]
    [Description("Increases the chance that Insurgents will take casualties when fleeing.")]
    public float chance_of_flee_failure;

    [Float("Fleeing From Airstrikes", 0, suggestedMin: 0, suggestedMax: 3)]
    [Description("Increase the number of Insurgents that flee a Zone after an Airstrike. <i>0 = system disabled.</i>")]
    public float max_rebels_flee_airstrike;

    /// <summary>
    /// Concerns retreat only. Attacks across rivers have their own switch,
    /// rebels_can_attack_across_water, and either can be on without the other.
    /// </summary>
    [Boolean("Swimming Lessons", false)]
    [Description("Insurgents able to retreat across rivers.")]
    public bool rebels_flee_across_water;

    /// <summary>
    /// Does two things at once, raising strength and ending retreat. The settings for fleeing
    /// destinations and casualties then have no retreat to act on.
    /// </summary>
    [Boolean("Fanatical Fighters", false)]
    [Description("Insurgents have significantly increased strength and will not retreat.")]
    public bool no_rebel_flee;

    /// <summary>
    /// Applies to the first entry into a Zone without Intel, so a value of 2 costs the player two
    /// extra Insurgents per such Zone, not per visit.
    /// </summary>
    [Integer("Ambushes", 0, suggestedMin: 0, suggestedMax: 3)]
    [Description(
        "How many Insurgents appear when Soldiers go into no-Intel Zones for the first time. <i>0 = system disabled.</i>"
    )]
    public int enter_no_intel_rebel_spawn;

    /// <summary>
    /// Tied to the first time that a Zone becomes Stable, so losing and regaining the same Zone is
    /// not meant to trigger it again.
    /// </summary>
    [Integer("Stable Zone Ambushes", 0, suggestedMin: 0, suggestedMax: 3)]
    [Description("Number of Insurgents that appear in Zones when initially Stabilised. <i>0 = system disabled.</i>")]
    public int stabilise_rebel_spawn_num;

    [Boolean("Combat Recruitment", false)]
    [Description("Insurgents increase in number when soldiers retreat from combat.")]
    public bool penalise_soldier_retreat;

    /// <summary>
    /// Rewards Insurgents for taking zones, while penalise_soldier_retreat rewards them for
    /// soldiers who withdraw. With both on, one lost fight can count twice.
    /// </summary>
    [Boolean("Local Recruitment", false)]
    [Description("Insurgents increase in numbers as they gain control of zones.")]
    public bool rebel_bonus_on_cap;

    [Integer("Recruitment Drive", 0, suggestedMin: 0, suggestedMax: 3)]
    [Description(
        "How many Insurgents appear when significant concerns are unmet for an extended period of time. <i>0 = system disabled.</i>"
    )]
    public int rebel_unmet_concern_spawn;

    /// <summary>Despite its title, not a limit: how much longer soldiers need to clear a cave.</summary>
    [Integer("Cave Capacity", 5, suggestedMin: 1, suggestedMax: 5)]
    [Description("How many Insurgents a Cave can contain.")]
    [Advanced]
    public int cave_limit;

    /// <summary>
    /// Depends on a cave being present in the zone and is separate from cave_limit, which affects
    /// how long clearing takes.
    /// </summary>
    [Boolean("Cave Fortifications", false)]
    [Description("Insurgent strength increases in zones with a cave.")]
    public bool caves_give_rebel_strength;

    [SecondarySection("Insurgent Camps")]
    [Integer("Funds From Destruction", 0, suggestedMin: 0, suggestedMax: 5)]
    [Description("Funds received when Insurgent Camps are destroyed. <i>0 = system disabled.</i>")]
    public int camp_destruction_dollar_bonus;

    /// <summary>
    /// The initial 1 is the top of the suggested range, so the suggested values only reduce the
    /// damage: at 0.5, a camp takes about twice as many Airstrikes.
    /// </summary>
    [Float("Airstrike Damage", 1, suggestedMin: 0.1f, suggestedMax: 1)]
    [Description("Increases damage Airstrikes deal to Insurgent Camps.")]
    public float rebel_base_airstrike_damage;

    [Integer("Reputation Gain From Destruction", 0, suggestedMin: 0, suggestedMax: 5)]
    [Description("Reputation received when Insurgent Camps are destroyed. <i>0 = system disabled.</i>")]
    public int camp_destruction_rep_bonus;

    /// <summary>
    /// Tells the inherited Load and Save which file in the scenario's folder belongs to this group,
    /// so the name must differ from those of the other groups.
    /// </summary>
    public override string GetFilename() => filename;
}
