namespace com.vantorstudios.foundation;

/// <summary>
/// A scenario in memory: its general information (the meta group), seven groups of settings, and the names of its
/// script and translation files.
/// </summary>
public partial class Scenario
{
    public readonly MetaVariables meta;
    public readonly OverviewVariables overview = new();
    public readonly MilitaryVariables military = new();
    public readonly RegionVariables region = new();
    public readonly CivilianVariables civilian = new();
    public readonly InsurgentVariables insurgent = new();
    public readonly AllZonesVariables zone = new();
    public readonly InitiativeVariables initiative = new();

    /// <summary>The scenario's folder on disk, or for an official scenario, its folder in the resources.</summary>
    public readonly string path;

    /// <summary>The store's id of the downloaded scenario that is being played; empty for others.</summary>
    public string ingamePublishId = "";
    public SCPath? events;
    public SCPath? decisions;
    public LanguageOverrides[] languages = [];

    /// <param name="root">The folder that contains the scenario's folder; empty for the player's own scenarios.</param>
    public Scenario(MetaVariables metaVariables, string? root = null)
    {
        meta = metaVariables;
        path =
            meta.officialScenario != MetaVariables.OfficialScenario.None
                ? meta.uniqueDir
                : Path.Combine(string.IsNullOrEmpty(root) ? ScenarioSaver.GetScenarioSaveRoot() : root, meta.uniqueDir);
    }

    public bool ingameIsPublished => !string.IsNullOrEmpty(ingamePublishId);

    /// <summary>Creates a scenario with the initial values that the attributes of its fields define.</summary>
    public static Scenario CreateNew(string uniqueDir, string? root = null)
    {
        var scenario = new Scenario(new MetaVariables(uniqueDir), root);
        var generator = new AttributeBundleGenerator();
        foreach (var group in scenario.GetAllVariables(includeMetaVariables: true))
            group.AssignInitialValues(generator);
        return scenario;
    }

    public ScenarioVariables[] GetAllVariables(bool includeMetaVariables)
    {
        ScenarioVariables[] groups = [overview, military, region, civilian, zone, initiative, insurgent];
        return includeMetaVariables ? [.. groups, meta] : groups;
    }

    public bool HasNeverBeenSaved() => meta.ticksLastSaved == 0;

    /// <summary>The tags that the store lists the scenario under.</summary>
    public List<string> GetTags()
    {
        string?[] tags =
        [
            meta.category != ScenarioCategory.Type.None ? new ScenarioCategory().GetOption(meta.category)?.title : null,
            new sources.Language().GetOption(meta.scenario_language)?.title,
            overview.scenario_governor_selection != Governor.Type.Any ? "Governor" : null,
            overview.scenario_map_selection != sources.Map.Type.Any ? "Region" : null,
        ];
        return [.. tags.OfType<string>()];
    }

    /// <summary>
    /// The enabled labs, for analytics: a letter for each, and a space for each disabled one. A lab is a group of rules
    /// that the scenario can change.
    /// </summary>
    public string GetLabsEnabledEncodedAsString() =>
        new([
            meta.hasCivilianLab ? 'C' : ' ',
            meta.hasMilitaryLab ? 'M' : ' ',
            meta.hasInsurgentLab ? 'T' : ' ',
            meta.hasZoneLab ? 'Z' : ' ',
            meta.hasInitiativeLab ? 'I' : ' ',
            meta.hasRegionLab ? 'R' : ' ',
        ]);
}
