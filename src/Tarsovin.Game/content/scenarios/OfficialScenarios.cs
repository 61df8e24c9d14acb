namespace vantor.game;

/// <summary>The scenarios that come with the game.</summary>
public static class OfficialScenarios
{
    /// <summary>Their resource folders, such as "officialscenarios/RedRoute".</summary>
    public static IReadOnlyList<string> Folders => R.officialscenarios.folder_array_representation;
}
