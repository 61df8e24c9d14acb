namespace vantor.game;

/// <summary>Values from a configuration service. Without such a service there are none.</summary>
public static class RemoteSettings
{
    static Dictionary<string, int> values
    {
        get => ProgramRun.Current.remoteSettings;
        set => ProgramRun.Current.remoteSettings = value;
    }

    /// <summary>
    /// Parameters: whether the values came from the server, whether they have changed, and the HTTP status code.
    /// </summary>
    public static event Action<bool, bool, int>? Completed;

    public static IEnumerable<string> Keys => values.Keys;

    public static int GetInt(string key, int fallback) => values.GetValueOrDefault(key, fallback);

    public static void Deliver(Dictionary<string, int> received, int status)
    {
        bool changed = !received.ToHashSet().SetEquals(values);
        values = received;
        Completed?.Invoke(true, changed, status);
    }
}
