namespace vantor.menu;

/// <summary>What kind of game is being played. It goes into the log, which is our crash report.</summary>
public static class CrashMetadata
{
    public static readonly OrderedDictionary<string, string> Entries = [];

    public static void Clear() => Entries.Clear();

    public static void Describe(LaunchData launch)
    {
        Entries["game_mode"] = launch.GetGameMode().ToString();
        Entries["level_ident"] = launch.meta.ident;
        Entries["governor_ident"] = launch.partner?.ident ?? "";
        Entries["official_scenario"] = launch.scenario?.meta.officialScenario.ToString() ?? "";
        Log.Info("{0}", string.Join(", ", Entries.Select(entry => $"{entry.Key}={entry.Value}")));
    }
}
