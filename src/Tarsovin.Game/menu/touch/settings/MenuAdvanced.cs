/*
 * Shows the advanced settings and writes each change straight to the shared settings.
 * OnWillBecomeVisible copies the stored values into the switches, and OnSettingsChanged copies all
 * the switches back and saves them. The language arrows go through StepLanguage to SwitchLanguage.
 * The button for the hub either signs out or opens the sign-in popup, and ShowSignInState keeps
 * its text in line with what a press would do.
 */
namespace vantor.menu;

/// <summary>
/// The settings for performance, the safe area, the language and signing in. Changes are saved immediately.
/// </summary>
public class MenuAdvanced : MenuScreen2d
{
    /// <summary>
    /// Stored the other way round: the switch is on when settings.potato is false. Both directions
    /// of the copy must negate it.
    /// </summary>
    public readonly Toggle performance;
    public readonly Toggle fps;
    public readonly Toggle inset;
    public readonly Label language = Theme.Text().Bold().AlignCenter().Grow();

    /// <summary>Signs the player in to a hub, or out of it.</summary>
    public readonly Button googlePlayButton;
    public readonly Widget syncGameDataGroup;

    public MenuAdvanced(DoZOR2d mainMenu)
        : base(mainMenu)
    {
        var languages = Row(
            Theme.IconButton(MaterialIconKind.ChevronLeft, "Previous", GoPreviousLanguage, filled: true),
            language,
            Theme.IconButton(MaterialIconKind.ChevronRight, "Next", GoNextLanguage, filled: true)
        );
        Layout(
            "Advanced",
            SettingRow.Sheet(
                performance = SettingRow.Switch(
                    MaterialIconKind.Speedometer,
                    "High Performance",
                    "More detail. Turn it off if the game runs slowly",
                    OnSettingsChanged
                ),
                fps = SettingRow.Switch(
                    MaterialIconKind.AnimationPlay,
                    "High Frame Rate",
                    "60 frames a second instead of 30",
                    OnSettingsChanged
                ),
                inset = SettingRow.Switch(
                    MaterialIconKind.FitToScreen,
                    "Screen Insets",
                    "Keep the controls clear of a notch",
                    OnSettingsChanged
                ),
                SettingRow.With(languages, MaterialIconKind.Translate, "Language", null),
                syncGameDataGroup = SettingRow.With(
                    googlePlayButton = Theme.QuietButton("", OnGooglePlay).Height(Theme.MinControlSize),
                    MaterialIconKind.CloudSync,
                    "Online",
                    "A hub keeps global scores and your progress"
                )
            )
        );
    }

    // If an environment variable sets the hub's address, the player cannot leave that hub, but only sign in with
    // another name.
    static bool CanSignOut => SteamManager.Initialized && HubProfile.ForcedAddress == "";

    public static void ShowNotAvailablePopup() =>
        MenuPopup.Show(
            "Not Available",
            "This version of the game is only available in English. The final version supports 11 languages."
        );

    /// <summary>
    /// The switches are set without notifying, because OnSettingsChanged reads all three. A
    /// notification after the first would write the old positions of the other two into the
    /// settings.
    /// </summary>
    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        performance.SetWithoutNotify(!settings.potato);
        fps.SetWithoutNotify(settings.highFPS);
        inset.SetWithoutNotify(settings.androidInsets);
        language.Text = Locale.CurrentLanguage.ReadableName;
        ShowSignInState();
    }

    /// <summary>
    /// Shared by the three switches, so it does not know which one changed and stores them all.
    /// </summary>
    public void OnSettingsChanged()
    {
        settings.potato = !performance.IsOn;
        settings.highFPS = fps.IsOn;
        // Visiting each safe area is needed only when this switch has changed, so the other two
        // switches do not touch the layout. The areas on screen are updated at once, without a
        // restart.
        if (settings.androidInsets != inset.IsOn)
        {
            settings.androidInsets = inset.IsOn;
            foreach (var area in Scenes.FindAll<SafeArea>())
                if (inset.IsOn)
                    area.ApplySafeArea();
                else
                    area.UnapplySafeArea();
        }
        settings.Save();
    }

    public void GoNextLanguage() => StepLanguage(1);

    public void GoPreviousLanguage() => StepLanguage(-1);

    /// <summary>
    /// The label is set here because it holds a plain name, which this screen otherwise refreshes
    /// only when it is shown.
    /// </summary>
    public void SwitchLanguage(Language chosen)
    {
        Locale.SwitchLanguage(chosen);
        language.Text = chosen.ReadableName;
    }

    public void OnGooglePlay()
    {
        SoundController.Click();
        if (CanSignOut)
            SteamManager.SignOut();
        else
            SignInPopup.Show(onClosed: ShowSignInState);
        // Updates the text after signing out. Signing in goes on in the popup, so that path also
        // refreshes the text through onClosed.
        ShowSignInState();
    }

    void ShowSignInState() =>
        googlePlayButton.Label.English = CanSignOut ? Locale.T("Sign out of the hub") : Locale.T("Sign in to a hub");

    /// <summary>
    /// Moves by 1 or -1 through the available languages. With three languages, a step on from index
    /// 2 gives 3 and a step back from 0 gives -1. Both lie outside the array, so Wrap must bring
    /// them into range. With fewer than two languages there is nowhere to step, and a notice
    /// appears instead.
    /// </summary>
    void StepLanguage(int by)
    {
        SoundController.Click();
        var languages = FoundationServices.sharedInstance.GetAvailableLanguages();
        if (languages.Length < 2)
            ShowNotAvailablePopup();
        else
            SwitchLanguage(
                languages[Utils.Wrap(Locale.GetLanguageIndex(Locale.CurrentLanguage) + by, languages.Length)]
            );
    }
}
