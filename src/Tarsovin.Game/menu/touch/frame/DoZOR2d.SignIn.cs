namespace vantor.menu;

// InitSocial is static, because a game also signs in when it ends.
public partial class DoZOR2d
{
    public static bool HasEverReceivedSocialLoginResponse
    {
        get => ProgramRun.Current.hasAnsweredSignIn;
        set => ProgramRun.Current.hasAnsweredSignIn = value;
    }

    /// <summary>If the player is already signed in, <paramref name="onComplete"/> is not called.</summary>
    public static void InitSocial(Action<bool>? onComplete, bool interactive)
    {
        if (Platform.IsSignedIn)
        {
            Log.Info("Not signing into social platform. Already signed in.");
            return;
        }
        Platform.Authenticate(
            interactive,
            (result, errors) =>
                DovrexUtils.RunOnMainThread(() =>
                {
                    OnAuthenticate(result, errors, interactive);
                    onComplete?.Invoke(result);
                })
        );
    }

    public static void OnAuthenticate(bool result, string errors, bool interactive)
    {
        HasEverReceivedSocialLoginResponse = true;
        Log.Info("Sign-in answered {0}; the platform says {1}. {2}", result, Platform.IsSignedIn, errors);
        if (Platform.IsSignedIn != result)
            Log.Error(
                "The sign-in's result ({0}) and the platform's state ({1}) should match.",
                result,
                Platform.IsSignedIn
            );
        // If the player closes the pop-up without trying to connect, there is no error to show.
        if (interactive && !result && errors != "")
            GameCentreConnectionWarning();
        if (result)
            DovrexUtils.RunOnMainThread(() => OnUserAchievementsLoaded([.. Platform.Achievements]));
        else
            Log.Info("Unable to authenticate local user");
        App.sharedSettings.Save();
    }

    /// <summary>Synchronises the game's achievements with the platform's. Neither loses any.</summary>
    public static void OnUserAchievementsLoaded(string[] earned)
    {
        if (!Platform.IsSignedIn)
        {
            Log.Debug("Failed OnUserAchievementsLoaded, user is no longer authenticated");
            return;
        }

        var completed = App.sharedSettings.progress.completedAchievements;
        foreach (var ident in earned)
        {
            if (Achievement.GetAll().Find(it => it.playIdent == ident) is { } achievement)
                completed.Add(achievement.ordinalValue);
            else
                Log.Error("achievementLocal is null, in OnUserAchievementsLoaded");
        }
        App.sharedSettings.Save();

        foreach (var ordinal in completed)
        {
            if (Achievement.GetAll().Find(it => it.ordinalValue == ordinal) is not { } achievement)
                Log.Warning("Unable to find ordinal value {0} in GetAll() (local to online achievement sync)", ordinal);
            else if (!Platform.ReportAchievement(achievement.playIdent))
                Log.Debug("Failed to unlock achievement {0}", achievement.playIdent);
        }
    }

    /// <summary>
    /// Awards an achievement without announcing it, because the player earned it before it was added to the game.
    /// </summary>
    public static void SilentAchievementUnlock(Achievement achievement)
    {
        var completed = App.sharedSettings.progress.completedAchievements;
        if (completed.Contains(achievement.ordinalValue))
            return;
        Log.Info("Retroactively unlocking achievement {0}", achievement.displayName);
        completed.Add(achievement.ordinalValue);
        App.sharedSettings.Save();
        Analytics.Kibana("achievement", [achievement.iOSIdent]);
        try
        {
            Log.Debug("Checking Social API for authenticated user!");
            if (Platform.IsSignedIn)
                Log.Debug("Social API says user is authenticated!");
            // Achievements are stored on this computer, so this does not need a hub.
            Platform.ReportAchievement(achievement.playIdent);
        }
        catch (Exception exception)
        {
            // The line number only identifies this report.
            Analytics.KibanaString("exception", [exception.Message, "line 813 DoZOR2d"]);
            Log.Exception(exception, "{0}", exception.Message);
        }
    }

    public static void RetroactiveMegaBrutal()
    {
        if (App.sharedSettings.megaBrutalAchievements)
            return;
        App.sharedSettings.megaBrutalAchievements = true;
        App.sharedSettings.Save();

        int governors = Partner.All.Count(governor => governor.highestCompletedDifficulty == Difficulty.MegaBrutal);
        int maps = Launcher.All.Count(map => map.highestCompletedDifficulty == Difficulty.MegaBrutal);
        if (governors > 6)
            SilentAchievementUnlock(Achievement.hell_is_for_heroes);
        if (maps > 6)
            SilentAchievementUnlock(Achievement.seventh_heaven);
        if (governors > 0 && maps > 0)
            SilentAchievementUnlock(Achievement.much_harder_than_it_looks);
    }

    public static void EnableGooglePlayPopup(Action doIt) =>
        Ask.Tell(
            "Sign in to a hub",
            "Would you like to sign in to a hub? This will enable Global Leaderboards and progress syncing.",
            "Okay",
            doIt
        );

    /// <summary>
    /// Signs in, and updates the button on the home screen. <paramref name="onAnswer"/> is not called if the player was
    /// already signed in, or if the menu has been closed meanwhile.
    /// </summary>
    public void SignIn(bool interactive, Action<bool>? onAnswer = null) =>
        InitSocial(
            result =>
            {
                if (!this.Exists())
                    return;
                home.ConfigureSocialLoginButton();
                onAnswer?.Invoke(result);
            },
            interactive
        );

    public void OfferSignIn(Action<bool> onAnswer) => EnableGooglePlayPopup(() => SignIn(interactive: true, onAnswer));

    /// <summary>
    /// The button that opens the platform's leaderboards or achievements, and signs in first. It is hidden if the
    /// platform has no such window.
    /// </summary>
    public static Button PlatformButton(Action? view, Action onClick) =>
        Theme
            .QuietButton("Sign in", onClick, MaterialIconKind.GamepadVariant)
            .Set(button => button.Active = view != null);

    /// <summary>
    /// Opens one of the platform's windows. Tries to sign in first if necessary, but opens it even if that fails.
    /// </summary>
    public void ShowPlatformView(Action? view)
    {
        SoundController.Click();
        if (Platform.IsSignedIn)
        {
            view?.Invoke();
            return;
        }
        InitSocial(
            _ =>
            {
                if (this.Exists())
                    view?.Invoke();
                else
                    Log.Error("Social callback. this == null");
            },
            interactive: true
        );
    }

    // Never asks at present: a player counts as signed in as soon as a hub is set, and without one, there is no need to
    // ask.
    void OfferSignInOnce(bool isSignedIn)
    {
        if (isSignedIn || App.sharedSettings.requestedSocialPlatformLogin || !SteamManager.Initialized)
            return;
        App.sharedSettings.requestedSocialPlatformLogin = true;
        App.sharedSettings.Save();
        Log.Info("Has never requested to login. Triggering interactive authentication as a one time feature.");
        SignIn(interactive: true);
    }

    public static void GameCentreConnectionWarning() =>
        MenuPopup.Show(
            Locale.Text("Connection Error"),
            Locale.Text("Unable to connect to the hub, check you're logged in and have an internet connection.")
        );
}
