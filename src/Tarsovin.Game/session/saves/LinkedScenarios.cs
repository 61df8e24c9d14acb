namespace vantor.game;

/// <summary>
/// The scenario folders that the player has agreed to open through a dovrex:// link, except the player's own scenarios.
/// A save must not contain paths, because it may come from somebody else. It contains an alias for such a folder, which
/// only the player's settings can resolve.
/// </summary>
public static class LinkedScenarios
{
    static List<string> Folders => App.sharedSettings.linkedScenarioFolders;
    static string OwnRoot => Path.GetFullPath(ScenarioSaver.GetScenarioSaveRoot());

    /// <summary>Stores the folder, and returns the path from which to load the scenario.</summary>
    public static string Remember(string path)
    {
        if (!Directory.Exists(path))
            return path;
        string folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(path));
        if (folder != Path.Combine(OwnRoot, Path.GetFileName(folder)) && !Folders.Contains(folder))
        {
            Folders.Add(folder);
            App.sharedSettings.Save();
        }
        return folder;
    }

    public static string NameInSaves(Scenario scenario) =>
        Folders.Contains(scenario.path) ? AliasOf(scenario.path) : scenario.meta.uniqueDir;

    /// <summary>
    /// Returns the linked folder with this alias, or else the folder with this name among the player's own scenarios.
    /// </summary>
    public static string FolderNamed(string name) =>
        Folders.Find(folder => AliasOf(folder) == name) ?? Path.Combine(OwnRoot, name);

    static string AliasOf(string folder) => $"linked-{StableHash.Of(folder):x8}";
}
