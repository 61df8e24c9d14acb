/*
 * Holds what a scenario sets for a single zone: its control, population, intel, fighters and
 * structures. It has no file name, so Save or Load on a zone itself returns an error, and it has
 * to be stored within another object. That owner has to pass on AssignInitialValues and
 * SanitiseValues, as OverviewVariables does for its perks, since the base methods work on the
 * object they are called on. The structure flags are independent, and nothing in this class rules
 * out a combination.
 */
namespace com.vantorstudios.foundation;

/// <summary>The initial state of one zone.</summary>
[Serializable]
public class ZoneVariables : ScenarioVariables
{
    [String("Zone Name", "", max: 20)]
    [Description("Give this zone a custom name.")]
    public string real_zone_name = "";

    [Dropdown("Initial Control", typeof(ZoneControl), "#FFFFFF")]
    [Description("Who has control of the Zone at the start of the game.")]
    public ZoneControl.Type zone_control;

    /// <summary>
    /// The initial 100 is also the lowest value allowed, and far below the suggested 2000. A new
    /// object holds 0, which is under the limit, until AssignInitialValues has run.
    /// </summary>
    [SecondarySection("Population")]
    [Integer("Number of People", 100, min: 100, max: 20_000_000, suggestedMin: 2000, suggestedMax: 80000)]
    [Description("Number of people in this Zone.")]
    public int initial_population;

    /// <summary>Affects nothing, like the next one: both are computed anew before they are used.</summary>
    [Float("Local Support level", 0, min: -1000, max: 1000, suggestedMin: 0, suggestedMax: 20)]
    [Description("Changes Neutral population into Supporters in this Zone.")]
    public float gov_perception;

    [Float("Local Hostility Support Level", 0, min: -1000, max: 1000, suggestedMin: 0, suggestedMax: 20)]
    [Description("Changes Neutral population into Hostiles in this Zone.")]
    public float hostile_perception;

    /// <summary>
    /// A fraction, despite the label: 1 stands for the whole population. The highest suggested
    /// value, 0.0024, is 0.24%, or 192 people in a zone of 80,000.
    /// </summary>
    [Float("Population: % of Supporters", 0, min: 0, max: 1, suggestedMin: 0, suggestedMax: 0.0024f)]
    [Description("Percentage of the Zone population that are Supporters.")]
    public float gov_support_perc;

    /// <summary>
    /// Not a fraction like gov_support_perc: the suggested range goes up to 3, and no maximum is
    /// declared.
    /// </summary>
    [Float("Hostile Supporters Modifier", 0, suggestedMin: 0, suggestedMax: 3)]
    [Description("Increases how much of the Zone population is Hostile.")]
    public float taliban_bias;

    [Boolean("Full Intel", false)]
    [Description("Zone begins game with Full Intel.")]
    public bool full_intel;

    [SecondarySection("Combat")]
    [Float("Attack Priority", 0, suggestedMin: 0, suggestedMax: 0.5f)]
    [Description("Increase the attack priority of this zone for Insurgents.")]
    public float attack_priority_mod;

    /// <summary>
    /// The label, not the name, tells what the field holds. The JSON is filled from the object's
    /// fields, so a new name would stop existing scenarios from setting it.
    /// </summary>
    [Integer("Insurgent Fighters", 0, suggestedMin: 0, suggestedMax: 8)]
    [Description("Number of Insurgent Fighters in this Zone.")]
    public int r2rr;

    /// <summary>
    /// CustomLoader marks a flag that is not simply copied to a field of the same name. A new
    /// structure flag with this attribute therefore has an effect only once the loading code
    /// handles it.
    /// </summary>
    [SecondarySection("Government Structures")]
    [Boolean("Garrison", false)]
    [Description("Provides combat support to nearby Soldiers. <i>Can be destroyed by Insurgents.</i>")]
    [CustomLoader]
    public bool start_with_garrison;

    /// <summary>
    /// Has no CustomLoader, unlike the garrison and the blockade beside it. Among the structures
    /// only this flag and has_rebel_base go without it, so check how a flag is loaded before adding
    /// or removing the attribute.
    /// </summary>
    [Boolean("Embassy", false)]
    [Description("Game will be lost if destroyed by Insurgents. <i>Blocks HQ placement in this zone.</i>")]
    public bool has_vip;

    [Boolean("Blockade", false)]
    [Description("Prevents Insurgents from fleeing this Zone. <i>Can be destroyed by Insurgents.</i>")]
    [CustomLoader]
    public bool has_blockade;

    [SecondarySection("Insurgent Structures")]
    [Boolean("Insurgent Camp", false)]
    [Description("Allows Insurgents to spawn nearby. <i>Can be destroyed by Soldiers or Airstrikes.</i>")]
    public bool has_rebel_base;

    [Boolean("Minefield", false)]
    [Description(
        "Dramatically increases travel time of Soldiers moving through this Zone. <i>Can be destroyed by Soldiers.</i>"
    )]
    [CustomLoader]
    public bool has_minefield;

    [Boolean("Insurgent Stronghold", false)]
    [Description(
        "Increases local Insurgent strength. <i>Prevents Insurgents from fleeing this Zone. Can be destroyed by Soldiers.</i>"
    )]
    [CustomLoader]
    public bool has_stronghold;

    [Boolean("Ambush", false)]
    [Description("Spawns a small number of Insurgent fighters when Soldiers enter this Zone.")]
    [CustomLoader]
    public bool has_ambush;

    /// <summary>
    /// A flag of its own and not a size for has_ambush, so both can be true in one zone. Code that
    /// reads them has to allow for that.
    /// </summary>
    [Boolean("Large Ambush", false)]
    [Description("Spawns a large number of Insurgent fighters when Soldiers enter this Zone.")]
    [CustomLoader]
    public bool has_large_ambush;

    [Boolean("Opium Lab", false)]
    [Description("Increases Insurgent Capability over time. <i>Can be destroyed by Soldiers.</i>")]
    [CustomLoader]
    public bool has_opium_farm;

    [Boolean("Arms Cache", false)]
    [Description("Increases regional Insurgent combat strength. <i>Can be destroyed by Soldiers.</i>")]
    [CustomLoader]
    public bool has_arms_factory;

    [Boolean("Training Complex", false)]
    [Description("Regularly Spawns Insurgents over time. <i>Can be destroyed by Soldiers.</i>")]
    [CustomLoader]
    public bool has_training_camp;

    [Boolean("Fanatical Outpost", false)]
    [Description(
        "Prevents Insurgents from fleeing in this Zone. <i>Automatically destroyed when defeating Insurgents.</i>"
    )]
    [CustomLoader]
    public bool has_fanatical_outpost;

    /// <summary>
    /// Holds peace back, whereas has_control_point can bring it about. A scenario can use both,
    /// even in the same zone.
    /// </summary>
    [Boolean("Rogue Outpost", false)]
    [Description("Peace decisions will not appear until this structure is destroyed by Soldiers.")]
    [CustomLoader]
    public bool has_rogue_outpost;

    [Boolean("Smuggling Post", false)]
    [Description("Corruption Risk will increase until this structure is destroyed by Soldiers.")]
    [CustomLoader]
    public bool has_smuggling_post;

    [Boolean("Tunnel", false)]
    [Description("Insurgents can travel through Tunnels.")]
    [CustomLoader]
    public bool has_tunnel;

    /// <summary>
    /// Puts a cave in this particular zone, while num_caves_start in RegionVariables gives a number
    /// for the region.
    /// </summary>
    [Boolean("Cave", false)]
    [Description("Insurgents will occupy Caves, before fleeing from a Zone.")]
    [CustomLoader]
    public bool start_with_cave;

    /// <summary>
    /// The condition spans all zones that have this flag, so setting it in one more zone makes
    /// automatic peace harder to reach: with three such zones, all three must have full intel and
    /// be free of insurgent control.
    /// </summary>
    [SecondarySection("Neutral Structures")]
    [Boolean("Control Point", false)]
    [Description(
        "Peace is automatically achieved when all Zones containing these structures are not Insurgent controlled and have Full Intel."
    )]
    [CustomLoader]
    public bool has_control_point;

    /// <summary>
    /// What the derrick does depends on the state of the zone, so zone_control and full_intel
    /// decide its effect at the start: a neutral zone without full intel brings in no funds yet.
    /// </summary>
    [Boolean("Oil Derrick", false)]
    [Description(
        "Generates funds for the Operation in Neutral Zones with full Intel. Increases Insurgent Capability in Insurgent controlled zones."
    )]
    [CustomLoader]
    public bool has_oil_derrick;

    /// <summary>
    /// The ban on remote zones in the description is the usual rule; tanks_ignore_terrain in
    /// MilitaryVariables lifts it for the whole scenario.
    /// </summary>
    [SecondarySection("Depots")]
    [Boolean("Tank Depot", false)]
    [Description(
        "Grants a Tank Attachment when captured by a Soldier. <i>Tanks are powerful combat units that can't enter Remote Zones, support other Soldiers or gather Intel. They raise local Hostility.</i>"
    )]
    [CustomLoader]
    public bool has_tank_depot;

    /// <summary>
    /// The three specialist depots are separate flags, so one zone can offer more than one kind.
    /// The zone's own terrain plays no part in which of them may be set.
    /// </summary>
    [Boolean("Urban Specialist Depot", false)]
    [Description(
        "Grants a Urban Specialist Attachment when captured by a Soldier. <i>Increases effectiveness in Urban Zones.</i>"
    )]
    [CustomLoader]
    public bool has_urban_specialist;

    [Boolean("Rural Specialist Depot", false)]
    [Description(
        "Grants a Rural Specialist Attachment when captured by a Soldier.  <i>Increases effectiveness in Rural Zones.</i>"
    )]
    [CustomLoader]
    public bool has_rural_specialist;

    [Boolean("Remote Specialist Depot", false)]
    [Description(
        "Grants a Remote Specialist Attachment when captured by a Soldier.  <i>Increases effectiveness in Remote Zones.</i>"
    )]
    [CustomLoader]
    public bool has_remote_specialist;
}
