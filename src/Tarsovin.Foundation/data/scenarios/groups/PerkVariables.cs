/*
 * Holds one entry of the perks list in OverviewVariables and is saved within that group's JSON.
 * The owner calls AssignInitialValues and SanitiseValues on it; calling Save or Load on a perk
 * itself returns an error, because its GetFilename stays null.
 */
namespace com.vantorstudios.foundation;

/// <summary>A tactic or feature that the scenario's description lists. It has no effect on the game.</summary>
[Serializable]
public class PerkVariables : ScenarioVariables
{
    [Dropdown("Type", typeof(sources.Perk), "#FFFFFF")]
    [Description("This will determine the category and icon colour.")]
    public sources.Perk.Type perkType;

    [String("Name", "", max: 35)]
    [Description("Choose a name for your Tactic or Feature.")]
    public string title = "";

    [LongString("Description", "", max: 150)]
    [Description("Write a description for your Tactic or Feature.")]
    public string description = "";

    /// <summary>
    /// The path is the initial value that AssignInitialValues gives; until then a new perk holds an
    /// empty string here and in both overlay fields.
    /// </summary>
    [ImageUpload("Icon", ["resources/techicons"], "techicons/military_airstrikesNat", ImageFilters.Icons)]
    [Description("Select the main Icon for your Tactic or Feature.")]
    public string icon = "";

    [ImageUpload("Icon Overlay", ["resources/techoverlays"], "techoverlays/blank_40", ImageFilters.Overlays)]
    [Description("Select the overlay Icon for your Tactic or Feature.")]
    public string iconOverlay = "";

    [ImageUpload("Icon Corner", ["resources/techoverlays"], "techoverlays/blank_40", ImageFilters.Corners)]
    [Description("Select the corner overlay Icon for your Tactic or Feature.")]
    public string iconCorner = "";
}
