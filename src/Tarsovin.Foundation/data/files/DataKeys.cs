namespace com.vantorstudios.foundation;

/// <summary>
/// The keys that files are enciphered and signed with. Each is a setting, taken from an environment variable.
/// Files made under one value cannot be used under another.
/// </summary>
public static class DataKeys
{
    const string ShippedSettingsKey = "7c3e91a4d05b28f6e1947a0c5d3b86e2";
    const string ShippedScenarioKey = "tarsovin-scenario";

    public static byte[] SettingsKey => Convert.FromHexString(Setting("TARSOVIN_SETTINGS_KEY", ShippedSettingsKey));

    public static byte[] SettingsIV => Convert.FromHexString(Setting("TARSOVIN_SETTINGS_IV", ShippedSettingsKey));

    /// <summary>Keys the digest of a scenario's script files.</summary>
    public static string ScenarioKey => Setting("TARSOVIN_SCENARIO_KEY", ShippedScenarioKey);

    static string Setting(string name, string shipped) =>
        Environment.GetEnvironmentVariable(name) is { Length: > 0 } value ? value : shipped;
}
