/*
 * Shows the settings for sound and tips and offers to fetch progress from the hub. The stored
 * values are copied into the controls when the screen appears. The two sound switches write back
 * through OnSettingsChanged, while the tip selector calls ChangeTipTier directly. GoRestore checks
 * the connection, has the player sign in if necessary and then starts a download.
 */
namespace vantor.menu;

/// <summary>The settings for sound, tips and the synchronisation of progress. Changes are saved immediately.</summary>
public class MenuSettings : MenuScreen2d
{
    public readonly Toggle music;
    public readonly Toggle sound;
    /// <summary>
    /// The position of a state is its tip tier: 0 is "All", 1 "Recommended" and 2 "Off". The index
    /// is passed to ChangeTipTier and read back from tipTier, so changing the order would change
    /// the meaning of stored values.
    /// </summary>
    public readonly StateSelector tipSelect = new()
    {
        states = [Locale.T("All"), Locale.T("Recommended"), Locale.T("Off")],
    };

    readonly Widget restoreRow;

    public MenuSettings(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        tipSelect.OnChange += selector => settings.ChangeTipTier(selector.CurrentIndex);
        Layout(
            "Settings",
            SettingRow.Sheet(
                music = SettingRow.Switch(MaterialIconKind.Music, "Music", null, OnSettingsChanged),
                sound = SettingRow.Switch(MaterialIconKind.VolumeHigh, "Sound Effects", null, OnSettingsChanged),
                SettingRow.With(tipSelect, MaterialIconKind.LightbulbOn, "Tips", "Advice that appears as you play"),
                SettingRow.LinkRow(MaterialIconKind.Translate, "Language", "Under Advanced", GoAdvanced),
                restoreRow = SettingRow.With(
                    Theme.QuietButton("Restore", GoRestore).Color(Tone.Track).Height(Theme.MinControlSize),
                    MaterialIconKind.CloudDownload,
                    "Game data",
                    "Fetch your progress from the hub"
                )
            ),
            Theme.QuietButton("Advanced", GoAdvanced, MaterialIconKind.Tune)
        );
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        music.SetWithoutNotify(settings.audio.MusicVol);
        // One switch stands for both effects and interface sounds, and is on if either is. With
        // effects off and interface sounds on, it shows on.
        sound.SetWithoutNotify(settings.audio.SFXVol || settings.audio.UIVol);
        tipSelect.CurrentIndex = settings.tipTier;
        restoreRow.Active = SteamManager.Initialized;
    }

    /// <summary>
    /// Saving only stores the values. The sound controller must be given them too, or the change
    /// would not be passed on to it.
    /// </summary>
    public void OnSettingsChanged()
    {
        settings.audio.Switch(music.IsOn, sound.IsOn);
        settings.Save();
        SoundController.sharedInstance.ApplySettings(settings.audio);
    }

    public void GoAdvanced() => mainMenu.GoForwardWithSound(mainMenu.advanced);

    public void GoRestore()
    {
        SoundController.Click();
        Log.Debug("GoRestore called!");

        // A hub on this computer can be reached without a network.
        if (!NativeTools.HasNetwork() && !SteamManager.Hub.IsConnected)
        {
            Ask.Tell(
                "No Internet Connection",
                "Game data could not be downloaded or synced correctly. Ensure you are connected to the internet and try again."
            );
            return;
        }
        // Set before the paths divide, so that it holds for a player who is already signed in and
        // for one who signs in now.
        AndroidSync.displayPopups = true;
        if (Platform.IsSignedIn)
        {
            Log.Debug("GoRestore Calling InitSocial");
            AndroidSync.SyncGameFile(upload: false);
            return;
        }
        Log.Debug("GoRestore LocalUser not authenticated");
        // The download waits for the answer, and nothing is fetched if the player does not sign
        // in.
        mainMenu.OfferSignIn(signedIn =>
        {
            if (!signedIn)
                return;
            Log.Debug("GoRestore Calling SyncGameFile from inside InitSocial");
            AndroidSync.SyncGameFile(upload: false);
        });
    }
}
