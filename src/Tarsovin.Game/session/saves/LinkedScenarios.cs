namespace vantor.game;

/// <summary>
/// The scenario folders outside the player's own that they agreed to open through a link. A save may come from anyone
/// and so holds no path: it names such a folder by an alias, which only the player's settings can resolve.
/// </summary>
public static class LinkedScenarios
{
    static List<string> Folders => App.sharedSettings.linkedScenarioFolders;
    static string OwnRoot => Path.GetFullPath(ScenarioSaver.GetScenarioSaveRoot());

    /// <summary>Answers the path to load the scenario by.</summary>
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

    /// <summary>The linked folder that a save names, or else the one of that name among the player's own.</summary>
    public static string FolderNamed(string name) =>
        Folders.Find(folder => AliasOf(folder) == name) ?? Path.Combine(OwnRoot, name);

    static string AliasOf(string folder) => $"linked-{StableHash.Of(folder):x8}";
}
