/*
 * Decides whether an achievement counts, records and reports it, and announces it through a queue.
 * Unlock saves the award at once but only enqueues the announcement; the banner starts right away
 * in the menu, and with the next SimulateQ0 in a game. After that, each finished animation calls
 * OnFinishedAnimation, which shows the next entry until the queue is empty and then switches the
 * node off.
 */
namespace vantor.ui;

/// <summary>
/// Awards achievements, each only once and only in games that allow them, and announces them one at a time.
/// </summary>
public partial class AchievementController : Component, ISimulateQ0
{
    const string Awarded = "awarded";

    public readonly Animator animator;
    public readonly AnimatorHelper helper;
    public readonly Label text;
    public readonly Queue<Achievement> triggeredAchievements = [];

    /// <summary>The running game; null in the menu.</summary>
    public WorldController? world;
    public DoZOR? mainMenu;

    public void TryUnlock(bool condition, Achievement achievement)
    {
        if (condition)
            Unlock(achievement);
    }

    public void Unlock(Achievement achievement)
    {
        Log.Debug("Achievement.Unlock called. Attempting to unlock {0}", achievement.playIdent);
        var completed = App.sharedSettings.progress.completedAchievements;
        // Without a world there are no game conditions to check, but the completed flag counts in
        // both cases.
        if (world != null && !CountsIn(world, achievement) || completed[achievement.ordinalValue])
            return;

        Log.Debug("completedAchievements does not contain {0}. Enqueuing achievement now!", achievement.playIdent);
        triggeredAchievements.Enqueue(achievement);
        // Marked before the banner runs, so a repeated call stops at the check above even while
        // the first award still waits in the queue.
        completed[achievement.ordinalValue] = true;
        App.sharedSettings.Save();
        Analytics.Kibana("achievement", [achievement.iOSIdent]);
        ReportToPlatform(achievement);
        if (world == null && mainMenu != null)
            StartBanner();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world) => StartBanner();

    /// <summary>Shows the next achievement, or hides the banner if there is none.</summary>
    public void OnFinishedAnimation(AnimatorHelper sender, string state)
    {
        if (triggeredAchievements.TryDequeue(out var achievement))
        {
            text.Text = Locale.Text("Achievement Unlocked: {0}", Locale.Text(achievement.displayName));
            reason.English = achievement.description;
            helper.Play(Awarded);
            return;
        }
        Node.Active = false;
        // Without this, the next StartBanner would subscribe a second time and each finish would
        // take two entries from the queue.
        helper.OnStateFinished -= OnFinishedAnimation;
    }

    static bool CountsIn(WorldController world, Achievement achievement)
    {
        var launch = world.launchdata;
        return !world.cheats.Any()
            && !world.tutorial.isEnabled
            && launch.isMultiplayer == achievement.multiplayer
            && !(launch.isChallengeCampaign && achievement.blockDuringCampaign)
            && launch.scenario == null;
    }

    static void ReportToPlatform(Achievement achievement)
    {
        Log.Debug("Checking Social API for authenticated user!");
        try
        {
            if (Platform.IsSignedIn)
                Log.Debug("Social API says user is authenticated!");
            // Achievements are stored on this computer, so this does not need a hub.
            Platform.ReportAchievement(achievement.playIdent);
        }
        catch (Exception e)
        {
            // The exception ends here, so Unlock still goes on to start the banner.
            Log.Exception(e, "mobile achievement exception");
        }
    }

    void StartBanner()
    {
        if (triggeredAchievements.Count == 0 || Node.Active)
            return;
        Node.Active = true;
        // Called directly to show the first entry. The queue is not empty here, so this call
        // cannot reach the branch that hides the banner.
        OnFinishedAnimation(helper, Awarded);
        helper.OnStateFinished += OnFinishedAnimation;
    }
}
