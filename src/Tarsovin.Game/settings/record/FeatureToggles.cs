namespace vantor.game;

/// <summary>Copies remote settings into the player's own, so that they also hold offline.</summary>
public class FeatureToggles : Singleton<FeatureToggles>
{
    public const int defaultPushTokenVersion = 1;
    const string PushTokenVersionKey = "push_token_version";

    public static int pushTokenVersion => App.sharedSettings.cloud.GetInt(PushTokenVersionKey, defaultPushTokenVersion);

    public static string GetDebugLetters() => defaultPushTokenVersion.ToString();

    public void HandleRemoteSettings(bool wasUpdatedFromServer, bool settingsChanged, int serverResponse)
    {
        if (!wasUpdatedFromServer && !settingsChanged)
        {
            Log.Info("Remote Settings have not changed. Keys: '{0}'", string.Join(", ", RemoteSettings.Keys));
            return;
        }
        try
        {
            App.sharedSettings.cloud.SetInt(
                PushTokenVersionKey,
                RemoteSettings.GetInt(PushTokenVersionKey, pushTokenVersion)
            );
            App.sharedSettings.Save();
        }
        catch (Exception exception)
        {
            Log.Error("Exception on HandleRemoteSettings - {0}", exception.Message);
        }
    }

    protected override void WhenStarted() => RemoteSettings.Completed += HandleRemoteSettings;

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        RemoteSettings.Completed -= HandleRemoteSettings;
    }
}

/// <summary>Values that a configuration service has delivered. Without such a service there are none.</summary>
public static class RemoteSettings
{
    static Dictionary<string, int> values = [];

    /// <summary>Whether the values came from the server, whether they changed, and the server's status code.</summary>
    public static event Action<bool, bool, int>? Completed;

    public static IEnumerable<string> Keys => values.Keys;

    public static int GetInt(string key, int fallback) => values.GetValueOrDefault(key, fallback);

    public static void Deliver(Dictionary<string, int> received, int status)
    {
        var changed = !received.ToHashSet().SetEquals(values);
        values = received;
        Completed?.Invoke(true, changed, status);
    }
}
