/*
 * Resets the menu whenever the home screen is about to appear, and leads from there to the other
 * main screens. The flags are loaded once on creation, whereas the launcher, campaign, background
 * and sign-in button are set again on each visit. Two static helpers, for the language offer and
 * the push token, do not depend on the screen.
 */
using System.Collections;

namespace vantor.menu;

/// <summary>
/// The first screen of the touch menu. Returning to it discards the settings of the game that was being prepared.
/// </summary>
public partial class MenuHome : MenuScreen2d
{
    const string LogoPulse = "LogoPulse";
    const string IconVisible = "IconVisible";

    /// <summary>
    /// Created on first use, because the animator is only assigned in the constructor, and then
    /// kept so that its current state is remembered between visits.
    /// </summary>
    AnimatorHelper helper => field ??= new(animator, animateWhenPaused: true, alwaysActive: true);

    /// <summary>Offers two languages whose translations we cannot check ourselves.</summary>
    public static void ShowNewLanguagePopup()
    {
        // Both languages must be found, otherwise no pop-up is shown at all.
        if (Locale.FindLanguageByIdent("da") is not { } dari || Locale.FindLanguageByIdent("pa") is not { } pashto)
            return;
        MenuPopup.Show(
            "Pashto and Dari Language Beta",
            $"Thank you for helping to test our new languages. Please send all feedback to <b>{Addresses.BetaEmail}</b>. "
                + "We speak neither Pashto nor Dari, and greatly appreciate your help.",
            "پښتو Pashto",
            "درى Dari",
            _ => SwitchTo(pashto),
            _ => SwitchTo(dari)
        );

        static void SwitchTo(Language language)
        {
            if (language != Locale.CurrentLanguage)
                Locale.SwitchLanguage(language);
        }
    }

    /// <summary>Sends the device's token to the service, which needs it for push notifications.</summary>
    public static IEnumerator PostToken(string tokendata)
    {
        // This is an iterator, so nothing is sent until a caller steps through it. The error is
        // read only after the yield, once the caller resumes it.
        Log.Debug("Sending push token to server.");
        var request = WebRequest.Post(Addresses.PushTokenURL, tokendata, "application/json");
        yield return request.Send();
        if (request.Error != null)
            Log.Error("Failed to upload push token! {0}", request.Error);
        else
            Log.Debug("Successfully uploaded push token.");
    }

    public override void WillShowFirstTime()
    {
        helper.Play(LogoPulse);
        // There is no pop-up for the first visit, but the settings file still records the visit.
        if (settings.firstTimePopupShown)
            return;
        settings.firstTimePopupShown = true;
        settings.Save();
    }

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        // A pulse that is still running is left to finish. Otherwise the logo is put back to its
        // normal scale, unless it is already in that state.
        if (helper.currentState != IconVisible && !helper.IsAnimating())
            helper.Play(IconVisible);
        FirstSteps.Show(startHere);
        // Screens read the launcher through the menu each time, so replacing the object here is
        // enough for them to see the fresh settings.
        mainMenu.launcher = new LaunchData(Launcher.FloodPlains);
        mainMenu.activeCampaign = null;
        mainMenu.SetBackground(DoZOR2d.DEFAULT_BACKGROUND_INDEX);
        DoZOR2d.RetroactiveMegaBrutal();
        ConfigureSocialLoginButton();
    }

    /// <summary>
    /// Shown only once a sign-in response has ever been received, and only while nobody is signed
    /// in.
    /// </summary>
    public void ConfigureSocialLoginButton() =>
        socialLoginImage.Active = DoZOR2d.HasEverReceivedSocialLoginResponse && !Platform.IsSignedIn;

    public void GoSocialLogin()
    {
        ConfigureSocialLoginButton();
        Log.Info("Pressed social login button in MenuHome.");
        mainMenu.OfferSignIn(result => Log.Info("Social login via MenuHome resulted with: {0}", result));
    }

    public void GoPlay() => mainMenu.GoForwardWithSound(mainMenu.play);

    public void GoHowToPlay() => mainMenu.GoForwardWithSound(mainMenu.howToPlay);

    public void GoProgress() => mainMenu.GoForwardWithSound(mainMenu.progress);

    public void GoSettings() => mainMenu.GoForwardWithSound(mainMenu.settings);

    public void GoAbout()
    {
        // The credits are translated when they are built, so they are rebuilt before each visit in
        // case the language has changed.
        mainMenu.about.UpdateCredits();
        mainMenu.GoForwardWithSound(mainMenu.about);
    }

    protected override void WhenCreated() => LoadFlags();
}
