/*
 * Keeps ordered entries about the current game in a shared dictionary, and logs them as one line
 * when Describe is called.
 */
namespace vantor.menu;

/// <summary>Describes the current game in the log, to make crashes easier to reproduce.</summary>
public static class CrashMetadata
{
    public static readonly OrderedDictionary<string, string> Entries = [];

    public static void Clear() => Entries.Clear();

    public static void Describe(LaunchData launch)
    {
        // Assigning by key replaces earlier values, so repeated calls add no duplicates.
        Entries["game_mode"] = launch.GetGameMode().ToString();
        Entries["level_ident"] = launch.meta.ident;
        // Without a governor, the key stays with an empty value.
        Entries["governor_ident"] = launch.partner?.ident ?? "";
        Entries["official_scenario"] = launch.scenario?.meta.officialScenario.ToString() ?? "";
        Log.Info("{0}", string.Join(", ", Entries.Select(entry => $"{entry.Key}={entry.Value}")));
    }
}
