/*
 * Describes a scenario as a whole and owns its list of perks, all stored in overview.json. Loading
 * in the base class calls AssignInitialValues, overwrites the object from the JSON and then calls
 * SanitiseValues; both overrides handle the object's own fields first and then pass the same
 * generator on to each perk. GetSubVariables hands the perks to callers that need the nested
 * objects too.
 */
namespace com.vantorstudios.foundation;

/// <summary>A scenario's introduction, and the difficulty, governor and region that it prescribes.</summary>
public class OverviewVariables : ScenarioVariables
{
    public const string filename = "overview.json";

    /// <summary>
    /// Applied only when values are sanitised. Save writes the list as it is, so perks added beyond
    /// the limit reach the file and are dropped at the next load.
    /// </summary>
    const int MaxPerks = 100;

    [SecondarySection("Operation")]
    [String("Custom Operation Name", "", max: 25)]
    [Description("The default Operation Name in your Scenario.")]
    public string opname = "";

    [Dropdown("Difficulty", typeof(sources.Difficulty), "#FFFFFF")]
    [Description("Restricts play to this difficulty only.")]
    public sources.Difficulty.Type difficulty;

    [Boolean("Cheats", true)]
    [Description("Enable Cheats.")]
    public bool enable_cheats = true;

    [Boolean("Advisors", true)]
    [Description("Enable Advisors.")]
    public bool enable_advisors = true;

    [Integer("Start Year", 2002)]
    [Description("The year the game will start in.")]
    public int start_year = 2002;

    /// <summary>
    /// The attribute takes an index, so April is passed as its enum value. The field has no
    /// initialiser and holds the enum's zero value until AssignInitialValues runs.
    /// </summary>
    [Dropdown("Start Month", typeof(Month), initialIndex: (int)Month.Type.April)]
    public Month.Type start_month;

    /// <summary>
    /// The title contains the placeholder {region}, which is why formatters are allowed. The field
    /// itself starts empty and gets this text only from AssignInitialValues.
    /// </summary>
    [SecondarySection("Starting Event")]
    [String("Starting Event Title", "Welcome to {region}", max: 40, allowFormatters: true)]
    [Description("Title of the initial pop up that appears.")]
    public string first_popup_title = "";

    [LongString(
        "Starting Event Description",
        "The invasion is over and combat forces have been withdrawn. Despite initial hopes of change, the region is unstable and the population feels neglected.",
        max: 999,
        allowFormatters: true
    )]
    [Description("Description of the first pop up that appears.")]
    public string first_popup_description = "";

    [SecondarySection("Governor")]
    [Dropdown("Governor", typeof(Governor), "#FFFFFF", changeBaseIconColor: false)]
    [Description("Restricts play to this Governor only. <i>Allows access to Initiative Editor.</i>")]
    [Warning(
        "Changing the Governor will reset any changes in the Initiative Editor. Are you sure you wish to continue?"
    )]
    public Governor.Type scenario_governor_selection;

    [String("Custom Governor Name", "Civil Servant", max: 25)]
    [Description("<i>Leave blank to use default Governor name. </i>")]
    public string custom_gov_name = "";

    [ImageUpload("Custom Governor Portrait", ["resources/governors"], "governors/governor_civilservant", ".*")]
    [Description("Select or upload an image to represent your Governor.")]
    public string custom_gov_icon = "";

    [SecondarySection("Region")]
    [MapSelect("Region", typeof(sources.Map), iconColorHex = "#FFFFFF", changeBaseIconColor = false)]
    [Description("Restricts play to specified region. <i>Allows access to Zone Editor.</i>")]
    [Warning(
        "Changing the Region will reset any changes in the Initiative Editor and Zone Editor. Are you sure you wish to continue?"
    )]
    public sources.Map.Type scenario_map_selection;

    [String("Custom Region Name", "", max: 25)]
    [Description("<i>Leave blank to use default Region name.</i>")]
    public string custom_map_name = "";

    [Copy("This allows you to create Custom Tactics and Features. <i>These do not have a gameplay impact.</i>")]
    [SectionHeader("Custom Tactics & Features")]
    public List<PerkVariables> perks = [];

    public override string GetFilename() => filename;

    public override void AssignInitialValues(AttributeBundleGenerator generator)
    {
        base.AssignInitialValues(generator);
        // While a new object is being loaded the list is still empty here, as the JSON is read
        // afterwards. The loop reaches only perks that the object already has, for instance on a
        // second load.
        perks.ForEach(perk => perk.AssignInitialValues(generator));
    }

    public override void SanitiseValues(AttributeBundleGenerator generator)
    {
        base.SanitiseValues(generator);
        // Comes before the loop, so surplus perks are dropped without being sanitised: of 130
        // perks, the first 100 stay in their order.
        Truncate(perks, MaxPerks);
        perks.ForEach(perk => perk.SanitiseValues(generator));
    }

    /// <summary>
    /// Builds a new list on each call, but with the same perk objects: adding to the result leaves
    /// perks unchanged, while editing an element changes the scenario.
    /// </summary>
    public override List<object> GetSubVariables() => [.. perks];
}
