/*
 * Switches the touch pause window between its pages and connects its controls to the shared
 * settings and the running game. WhenCreated names the pages and hooks the events; from then on
 * OnWillShow returns to the main page at each opening and decides which buttons fit the kind of
 * game. OpenSettings copies the stored values into the controls before it shows them. Quitting
 * passes through a question page, except in a tutorial.
 */
namespace vantor.ui;

/// <summary>The touch front end's pause window. Settings are saved as soon as they change.</summary>
public partial class SettingsScreen2d : SettingsScreen
{
    public required Widget mainLayout;
    public required Widget settingsLayout;
    public required Widget quitLayout;
    public required Toggle backgroundMusic;
    public required Toggle soundEffectMusic;
    public required TabStrip tipSelect;
    public Toggle? debug;
    public required Button restartGameButton;
    public required Button forfeitButton;
    public required Button quitButton;
    public readonly CardLayout<SettingsScreen2d> layout;

    /// <summary>
    /// True only while ConfigureToggles fills the controls, so that their change handlers do not
    /// take this for the player's input.
    /// </summary>
    bool dontSave;

    public void OpenMain() => ShowPage("main");

    public void OpenSaveQuit()
    {
        // A tutorial cannot be saved, and has its own question about that.
        if (Tutorial.IsActive)
        {
            DoQuitAndSave();
            return;
        }
        quitButton.Label.English = world.IsSavingAllowed() ? "Save and Quit" : "Quit";
        ShowPage("quit");
    }

    public void OpenSettings()
    {
        ConfigureToggles();
        ShowPage("settings");
    }

    public void ConfigureToggles()
    {
        var settings = App.sharedSettings;
        // Without this, a handler raised by the first assignment could save the sound toggle's old
        // state. With sound stored as off and its toggle still on, setting the music toggle would
        // switch sound back on.
        dontSave = true;
        backgroundMusic.IsOn = settings.audio.MusicVol;
        soundEffectMusic.IsOn = settings.audio.SFXVol;
        tipSelect.Current = settings.tipTier;
        debug?.IsOn = false;
        dontSave = false;
    }

    public void OnSettingsChanged()
    {
        if (dontSave)
            return;
        var audio = App.sharedSettings.audio;
        audio.Switch(backgroundMusic.IsOn, soundEffectMusic.IsOn);
        App.sharedSettings.Save();
        gameView.eventPopup.ApplySettings(App.sharedSettings);
        SoundController.sharedInstance.ApplySettings(audio);
    }

    public void CancelQuit() => CloseWithSound();

    public override void DoQuitAndSave()
    {
        SoundController.Click();
        // Read before Leave, so that the callback uses the state at the click. A campaign left
        // before the headquarters exists does not reopen the campaign screen.
        bool hasBegun = world.nexus.Exists();
        world.Leave(() => Exit(reopensCampaign: hasBegun));
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        tipSelect.Changed += tier =>
        {
            if (!dontSave)
                App.sharedSettings.ChangeTipTier(tier);
        };
        layout.Add("main", mainLayout);
        layout.Add("settings", settingsLayout);
        layout.Add("quit", quitLayout);
        fader.OnWillShow += _ => OnWillShow();
        SetOptions(
            autopause: true,
            hideui: false,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: true,
            disableCamera: false
        );
    }

    void ShowPage(string page)
    {
        SoundController.Click();
        layout.Switch(page);
    }

    void OnWillShow()
    {
        // Goes to the layout directly, because ShowPage would also play a click.
        layout.Switch("main");
        if (Tutorial.IsActive)
            gameView.tutorialSettingsCog.Active = true;
        var launch = world.launchdata;
        // A launch without a challenge counts as playable. Outside a tutorial, a campaign offers
        // Forfeit but not Restart.
        restartGameButton.Active = restartGameButton.Interactable =
            !launch.isCampaign && !Tutorial.IsActive && (launch.challenge?.CanPlay ?? true);
        forfeitButton.Active = forfeitButton.Interactable = launch.isCampaign && !Tutorial.IsActive;
    }
}
