namespace vantor.game;

/// <summary>The scenarios that are part of the game.</summary>
public static class OfficialScenarios
{
    /// <summary>Their resource folders, such as "officialscenarios/RedRoute".</summary>
    public static IReadOnlyList<string> Folders => R.officialscenarios.folder_array_representation;

    /// <summary>Reads a scenario's metadata; null if the folder has none.</summary>
    public static MetaVariables? ReadMeta(string folder)
    {
        if (Resources.Text(Scenario.GetOfficialScenarioMetaFilepath(folder)) is not { Length: > 0 } json)
            return null;
        var meta = new MetaVariables(folder);
        Json.FromJsonOverwrite(json, meta);
        return meta;
    }
}
