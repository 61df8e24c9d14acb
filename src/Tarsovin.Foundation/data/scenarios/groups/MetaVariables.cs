using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>The title, description and dates of a scenario, and which of its other groups are used.</summary>
public partial class MetaVariables : ScenarioVariables
{
    public const string filename = "meta.json";

    public OfficialScenario officialScenario;

    /// <summary>Affects nothing: menus always offer all official scenarios.</summary>
    public Unlockable unlockable;

    [String("Scenario Name", "Untitled Scenario", max: 25)]
    [Description("The public title of your Scenario. Appears in the Scenario Browser.")]
    public string title = "";

    [LongString("Scenario Description", "", max: 999)]
    [Description("Provide a summary of your Scenario.")]
    public string description = "";

    /// <summary>The path of a built-in picture, or the name of a file in the images folder.</summary>
    [ImageUpload(
        "Scenario Icon",
        ["resources/events"],
        "events/unflag",
        size: 200,
        overwriteFileName: Scenario.PreviewFileName
    )]
    [Description("Select or upload an image to represent your scenario.")]
    public string preview = "";

    [Dropdown("Editor Mode", typeof(VariableLevelDataSource))]
    [Description("Controls the amount and complexity of variables available to edit.")]
    public VariableLevel variableLevel;

    [Dropdown("Category", typeof(ScenarioCategory))]
    [Description("Choose a suitable category to help other players find your Scenario.")]
    public ScenarioCategory.Type category;

    [Dropdown("Scenario Language", typeof(sources.Language))]
    [Description("Choose the language your Scenario is available in.")]
    public sources.Language.Type scenario_language;

    public string version = "";

    /// <summary>
    /// Zero if never saved. A saved game stores this value, to detect that its scenario was changed later.
    /// </summary>
    public long ticksLastSaved;
    public long ticksCreated = Time.UtcNow.Ticks;

    public bool hasCivilianLab;
    public bool hasMilitaryLab;
    public bool hasInsurgentLab;
    public bool hasZoneLab;
    public bool hasInitiativeLab;
    public bool hasRegionLab;
    public ScenarioVisibility.Type scenarioVisibility;

    /// <summary>
    /// The scenario's folder: a name inside the loader's root, a full path, or a folder in the resources.
    /// </summary>
    public readonly string uniqueDir = "";

    public MetaVariables() { }

    public MetaVariables(string uniqueDir) => this.uniqueDir = uniqueDir;

    public MetaVariables(MetaVariables original, string uniqueDir)
    {
        Utils.CopyFields(original, this);
        this.uniqueDir = uniqueDir;
    }

    public override string GetFilename() => filename;

    public override Task<Error> Load(string scenarioRoot) =>
        new(() =>
        {
            var result = Run(base.Load(scenarioRoot));
            // Ignore what the file says: only scenarios in the game's resources are official.
            officialScenario = OfficialScenario.None;
            return result;
        });
}
