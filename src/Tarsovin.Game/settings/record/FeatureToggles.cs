/*
 * Listens for remote settings between its start and its destruction, and stores the push token
 * version they contain in the cloud part of the shared settings, where pushTokenVersion reads it.
 */
namespace vantor.game;

/// <summary>Copies a remote setting into the player's settings, so that it also applies when offline.</summary>
public class FeatureToggles : Singleton<FeatureToggles>
{
    public const int defaultPushTokenVersion = 1;
    const string PushTokenVersionKey = "push_token_version";

    public static int pushTokenVersion => App.sharedSettings.cloud.GetInt(PushTokenVersionKey, defaultPushTokenVersion);

    /// <summary>A part of <see cref="DovrexUtils.GetAppVersion"/>.</summary>
    public static string GetDebugLetters() => defaultPushTokenVersion.ToString();

    public void HandleRemoteSettings(bool wasUpdatedFromServer, bool settingsChanged, int serverResponse)
    {
        // Either flag alone is enough to go on.
        if (!wasUpdatedFromServer && !settingsChanged)
        {
            Log.Info("Remote Settings have not changed. Keys: '{0}'", string.Join(", ", RemoteSettings.Keys));
            return;
        }
        try
        {
            // The stored version serves as the fallback, so a missing remote key changes nothing;
            // if none is stored either, the result is 1.
            App.sharedSettings.cloud.SetInt(
                PushTokenVersionKey,
                RemoteSettings.GetInt(PushTokenVersionKey, pushTokenVersion)
            );
            App.sharedSettings.Save();
        }
        catch (Exception exception)
        {
            // A failure is logged and goes no further, so it does not reach whoever raised the
            // event.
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
