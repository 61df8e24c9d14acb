/*
 * Runs the touch menu from creation to destruction and cross-fades the map pictures behind its
 * screens. WhenCreated prepares services, notifications and deep links, WhenStarted shows the home
 * screen and then handles whatever the game was opened with, and EachFrame passes the two
 * interpolators' values to the background widget. Screens call SetBackground with one of the index
 * constants to change the picture.
 */
namespace vantor.menu;

/// <summary>
/// The touch front end's menu. Its screens fill the window, and all but the loading screen slide sideways in front of a
/// map.
/// </summary>
public partial class DoZOR2d : DoZOR
{
    public const int DEFAULT_BACKGROUND_INDEX = 0;
    public const int CAMPAIGN_BACKGROUND_INDEX = 1;
    public const int SCENARIOS_BACKGROUND_INDEX = 2;
    public const int CHALLENGE_BACKGROUND_INDEX = 3;

    const string NotificationsMigratedKey = "migrated_from_broken_notifications";

    /// <summary>
    /// Indexed by the constants above, so the order of both must match: index 1, for campaigns, is
    /// Khost.
    /// </summary>
    static readonly Launcher[] backgrounds =
    [
        Launcher.FloodPlains,
        Launcher.Khost,
        Launcher.AzureDam,
        Launcher.BlackGold,
    ];

    /// <summary>
    /// At 0 only the old picture is active, at 1 only the new one, and in between both are.
    /// </summary>
    public readonly Interpolator<float> backgroundFade = new(0, 1, 1.4f);
    public int backgroundIndexCurrent;
    public StartFromNotificationHandler? notificationHandler;

    public static void OpenMorbaltAppStore()
    {
        Log.Debug("Opening URL: {0}", Addresses.MorbaltURL);
        Utils.OpenUrl(Addresses.MorbaltURL);
    }

    /// <summary>
    /// An index out of range is logged but still used after clamping, so 7 shows the last picture,
    /// at index 3.
    /// </summary>
    public void SetBackground(int state)
    {
        int last = backgrounds.Length - 1;
        if (state < 0 || state > last)
            Log.Error("Invalid background state passed. State: {0} Available: 0-{1}", state, last);
        // The old index must be read before the next line replaces it, because the fade starts
        // from the picture that was the target until now.
        backgroundImage.picture.Picture = BackgroundAt(backgroundIndexCurrent);
        backgroundIndexCurrent = Maths.Clamp(state, 0, last);
        backgroundImage.backgroundTo.Picture = BackgroundAt(backgroundIndexCurrent);
        backgroundFade.Goto(0);
        backgroundFade.FadeIn();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        App.EngageHighFPS();
        buttonEvents.RegisterKeyDown(ButtonEvent.back_button, OnBackButton);
        SignIn(interactive: false, OfferSignInOnce);
        Analytics.Kibana("screen", [Display.Width, Display.Height, (int)Display.Dpi]);

        // Copy the remote settings into the player's, as if they had just been downloaded.
        FeatureToggles.sharedInstance.HandleRemoteSettings(
            wasUpdatedFromServer: true,
            settingsChanged: true,
            serverResponse: 200
        );
        // This has to come before the rescheduling below, since it may remove all notifications,
        // including any that were just scheduled.
        MigrateNotifications();
        WeeklyChallengeNotificationManager.RescheduleWeeklyNotifications(force: false);
        backgroundFade.FadeOut();
        ListenForDeepLinks();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        ComputeAnimationPositions();
        ShowRoot(home);
        SoundController.sharedInstance.ApplySettings(App.sharedSettings.audio);
        ExitDataHelper();
        SoundController.sharedInstance.PlayMusic(Resources.Load<SoundClip>(SoundLibrary.MenuMusic), 0.5f);
        notificationHandler = new StartFromNotificationHandler(this);
        // Handled only after ShowRoot, so that moving forward to the challenges starts from the
        // home screen.
        notificationHandler.HandleStartupNotificationsOnce();
        HandleScenarioOpenFromCreator();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (backgroundInterpolator.Interpolate(Time.Delta))
            backgroundImage.SetOffset(backgroundInterpolator.current);
        if (backgroundFade.Interpolate(Time.Delta))
            backgroundImage.SetFade(backgroundFade.current);
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        challengeManager.onChallengeDataCreated -= OnChallengeDataCreated;
        StopListeningForDeepLinks();
    }

    static Picture? BackgroundAt(int index) => MenuPictures.Map(backgrounds[index]);

    static void MigrateNotifications()
    {
        var gameSettings = App.sharedSettings;
        if (gameSettings.cloud.GetBool(NotificationsMigratedKey))
            return;
        // The flag is saved before the removal, so later starts with these settings return early
        // and leave newer notifications alone.
        gameSettings.cloud.SetBool(NotificationsMigratedKey, true);
        gameSettings.Save();
        Log.Info("Removing any scheduled local app notifications when migrating to the new system.");
        AppNotifications.sharedInstance.RemoveAllNotifications();
    }
}
