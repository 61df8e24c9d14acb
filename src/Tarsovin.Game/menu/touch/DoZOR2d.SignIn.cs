/*
 * Signs the player in to the platform and then merges achievements in both directions. InitSocial
 * starts the request, and its answer goes to OnAuthenticate on the main thread, before the
 * caller's own callback. A successful answer leads on to OnUserAchievementsLoaded, which adds the
 * platform's achievements to the saved progress and then reports the whole list back.
 */
namespace vantor.menu;

// TODO: the touch menu itself. Its sign-in is here already, because every game asks for it when it ends.
public partial class DoZOR2d
{
    /// <summary>
    /// Becomes true on a refusal as well as a success. The early return in InitSocial leaves it
    /// unchanged.
    /// </summary>
    public static bool HasEverReceivedSocialLoginResponse;

    /// <summary>A player who is signed in already gets no call back.</summary>
    public static void InitSocial(Action<bool>? onComplete, bool interactive)
    {
        if (Platform.IsSignedIn)
        {
            Log.Info("Not signing into social platform. Already signed in.");
            return;
        }
        Platform.Authenticate(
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
        // Only a sign-in that was started as interactive interrupts the player with a pop-up;
        // others fail with just a log entry.
        if (interactive && !result)
            GameCentreConnectionWarning();
        if (result)
            DovrexUtils.RunOnMainThread(() => OnUserAchievementsLoaded([.. Platform.Achievements]));
        else
            Log.Info("Unable to authenticate local user");
        App.sharedSettings.Save();
    }

    /// <summary>Brings our achievements and the platform's in step. Neither side ever loses one.</summary>
    public static void OnUserAchievementsLoaded(string[] earned)
    {
        // Checked again because this runs as a separate main-thread task, and the player may have
        // signed out since the answer came.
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
        // Saved before anything is reported, so what came from the platform is kept even if
        // reporting goes wrong.
        App.sharedSettings.Save();

        // The list now holds both sides. If the platform had A and the game had B, both are
        // reported, A for a second time. An ordinal that matches no achievement is logged and
        // stays in the list.
        foreach (var ordinal in completed)
        {
            if (Achievement.GetAll().Find(it => it.ordinalValue == ordinal) is not { } achievement)
                Log.Warning("Unable to find ordinal value {0} in GetAll() (local to online achievement sync)", ordinal);
            else if (!Platform.ReportAchievement(achievement.playIdent))
                Log.Debug("Failed to unlock achievement {0}", achievement.playIdent);
        }
    }

    public static void GameCentreConnectionWarning() =>
        MenuPopup.Show(
            Locale.Text("Connection Error"),
            Locale.Text(
                "Unable to connect to Google Play Services, check you're logged in and have an internet connection."
            )
        );
}
