namespace com.vantorstudios.foundation;

/// <summary>
/// The keys that encrypt and sign files. An environment variable can replace each of them, but then files that were
/// made with another key no longer work.
/// </summary>
public static class DataKeys
{
    const string DefaultSettingsKey = "7c3e91a4d05b28f6e1947a0c5d3b86e2";
    const string DefaultScenarioKey = "tarsovin-scenario";

    public static byte[] SettingsKey => Convert.FromHexString(Setting("TARSOVIN_SETTINGS_KEY", DefaultSettingsKey));

    // The default IV equals the default key. Existing files depend on this.
    public static byte[] SettingsIV => Convert.FromHexString(Setting("TARSOVIN_SETTINGS_IV", DefaultSettingsKey));

    /// <summary>The HMAC key for the checksums of a scenario's script files.</summary>
    public static string ScenarioKey => Setting("TARSOVIN_SCENARIO_KEY", DefaultScenarioKey);

    static string Setting(string name, string defaultKey) =>
        Environment.GetEnvironmentVariable(name) is { Length: > 0 } value ? value : defaultKey;
}
