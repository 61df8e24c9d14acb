/*
 * Holds the part of a scenario that is stored as region.json: how many zones, structures and
 * depots the region starts with, and how intel changes. The base class assigns the initial values,
 * overwrites them from the JSON and sanitises them; this class adds only the fields and the file
 * name. Since the values are copied by field name, renaming a field here requires the same change
 * in WorldSimulation.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// A scenario's settings for the region's initial state, and for intel. They are copied to the fields of the same name
/// in <c>WorldSimulation</c>.
/// </summary>
public class RegionVariables : ScenarioVariables
{
    public const string filename = "region.json";

    /// <summary>
    /// The flag is negative: the initial false keeps the region's own features.
    /// </summary>
    [SecondarySection("Starting Variables")]
    [Boolean("Disable Region Features", false)]
    [Description("Disable any default special Region features. <i>eg.. Caves, Dam, Poppy Fields.</i>")]
    public bool disable_map_features;

    [Integer("Government Control", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Number of Stable Zones at the start of the game.")]
    public int initial_gov_zones;

    /// <summary>
    /// Stored separately from start_with_full_intel, and nothing here adjusts one to the other. Its
    /// initial 6 stays in place even when the whole region starts with intel.
    /// </summary>
    [Integer("Zones With Intel", 6, suggestedMin: 0, suggestedMax: 7)]
    [Description("Number of Zones at the start of the game with Full Intel.")]
    public int starting_intel_zones;

    [Integer("Insurgent Control", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Number of Zones controlled by Insurgents at the start of the game.")]
    public int initial_rebel_zones;

    [Boolean("Regional Survey", false)]
    [Description("Start with full intel.")]
    public bool start_with_full_intel;

    [SecondarySection("Structures & Depots")]
    [Boolean("Random HQ Placement", false)]
    [Description("HQ placed automatically at the start of the game.")]
    public bool random_hq_placement;

    /// <summary>
    /// A float, unlike the other counts in this class, so a fraction such as 1.5 can be stored.
    /// </summary>
    [Float("Insurgent Camps", 1, suggestedMin: 1, suggestedMax: 2)]
    [Description(
        "Number of Insurgent Camps in the Region. <i>Allows Insurgents to spawn nearby. Can be destroyed by Soldiers or Airstrikes.</i>"
    )]
    [Advanced]
    public float max_num_rebel_base;

    [Integer("Caves", 0, suggestedMin: 0, suggestedMax: 10)]
    [Description("Number of Caves in the Region. <i>Insurgents will occupy Caves, before fleeing from a Zone.</i>")]
    public int num_caves_start;

    /// <summary>
    /// Ignored if the number of ordinary caves is 0. A map can add some to <see cref="num_caves_start"/>.
    /// </summary>
    [Integer("Catacombs", 0, suggestedMin: 0, suggestedMax: 3)]
    [Description("Number of Urban Zones with Caves in the Region.")]
    public int num_caves_start_urban;

    /// <summary>
    /// Has a limit of 30 besides the suggested 4, so code that places garrisons should expect more
    /// than the suggested number.
    /// </summary>
    [Integer("Garrisons", 0, max: 30, suggestedMin: 0, suggestedMax: 4)]
    [Description(
        "Number of Garrisons in the Region. <i>Provides combat support to nearby Soldiers. Can be destroyed by Insurgents.</i>"
    )]
    public int num_forts_start;

    /// <summary>
    /// A count for the whole region, whereas has_vip in ZoneVariables marks one particular zone.
    /// Neither class deducts one from the other.
    /// </summary>
    [Integer("Embassies", 0, max: 10, suggestedMin: 0, suggestedMax: 1)]
    [Description(
        "Number of Embassies in the Region. <i>Game will be lost if destroyed by Insurgents. Blocks HQ placement in this zone.</i>"
    )]
    public int num_vips_start;

    [Integer("Tank Depots", 0, suggestedMin: 0, suggestedMax: 2)]
    [Description("Number of Tank Depots in the Region. <i>Grants a Tank Attachment when captured by a Soldier.</i>")]
    public int num_tank_depos;

    [Integer("Specialist Depots", 0, suggestedMin: 0, suggestedMax: 2)]
    [Description("Number of Specialist Depots in the Region.")]
    public int num_specialist_depos;

    [SecondarySection("Intel")]
    [Float("Rate", 1, suggestedMin: 0.5f, suggestedMax: 1.5f)]
    [Description("Change the speed of Intel.")]
    public float intel_change_mod;

    /// <summary>
    /// The suggested range starts at the initial 1, so within it decay can only get faster, while
    /// intel_change_mod can go either way.
    /// </summary>
    [Float("Intel Decay", 1, suggestedMin: 1, suggestedMax: 5)]
    [Description("Increase the rate that Intel decreases in Zones.")]
    public float intel_decay_mod;

    public override string GetFilename() => filename;
}
