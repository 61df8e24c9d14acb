/*
 * Takes the world through its load phases and its simulation steps. Setup passes each phase to the
 * simulation first, then stretches the map in SpawningPrimary and opens the game in Secondary.
 * SimulateQ0 checks the frame rate, runs the simulation, and only then looks at achievements, the
 * end of the game and the tutorial. The frame rate is the moving average that EachFrame feeds, so
 * both checks depend on frames having been drawn.
 */
namespace vantor.game;

public partial class WorldController
{
    /// <summary>
    /// The readings of turns 20 and 30, kept until turn 40 sends them together with its own. A
    /// reading that was not taken is sent as 0.
    /// </summary>
    readonly int[] fpsForStatistics = new int[2];

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        simulation.Setup(global, world, phase);
        if (phase == LoadPhase.SpawningPrimary)
            StretchMap();
        else if (phase == LoadPhase.Secondary)
            OpenNewGame();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        // Tutorial games are neither measured nor interrupted by the performance warning.
        if (!tutorial.isEnabled)
        {
            SampleFrameRate();
            WarnOfSlowDevice();
        }
        simulation.SimulateQ0(global, world);
        oilFlowAchievementController?.CheckForAchievementUnlock();
        // Comes after the simulation, so that it judges the state this step has produced.
        CheckGameEnd();
        if (tutorial.isEnabled)
            AdvanceTutorial();
    }

    void StretchMap()
    {
        // A stretch of 1.5 becomes -1.5, which mirrors the map. The sign has to change before
        // DoStretch applies it, and only once, because a second change would undo the first.
        if (launchdata.flipMap)
            gameCamera.stretch = gameCamera.stretch.WithX(-gameCamera.stretch.X);
        gameCamera.DoStretch();
    }

    void OpenNewGame()
    {
        // The zoom is locked in the tutorial, and in other games as long as there is no
        // headquarters.
        if (tutorial.isEnabled || !nexus.Exists())
            gameCamera.LockZoom(true);

        if (tutorial.isEnabled)
            OpenTutorial();
        else
        {
            if (cheats.NumItems > 0)
                gameView.AddNews(new NewsEntry(Locale.Text("Warning - Cheats enabled"), NewsEntry.Priority.High));
            gameView.AddNews(
                new NewsEntry(Locale.Text("Gain Supporters to Stabilise the region"), NewsEntry.Priority.Medium)
            );
        }

        // Without a scenario, or without military settings in it, there is nothing to unlock. The
        // three flags below are independent of each other.
        if (launchdata.scenario?.military is not { } military)
            return;
        if (military.manual_airstrikes)
            abilities.Unlock(TechVariables.AbilityType.Airstrike, SubAbilityType.active, force: true);
        if (military.manual_drones)
            abilities.Unlock(TechVariables.AbilityType.Drone, SubAbilityType.active, force: true);
        if (military.manual_garrisons)
            abilities.Unlock(TechVariables.AbilityType.Fort, SubAbilityType.active, force: true);
    }

    void SampleFrameRate()
    {
        static string YesNo(bool flag) => flag ? "yes" : "no";
        var settings = App.sharedSettings;
        switch (simulation.gameturn)
        {
            case 20:
                fpsForStatistics[0] = (int)fps.Get();
                break;
            case 30:
                fpsForStatistics[1] = (int)fps.Get();
                break;
            case 40:
                Analytics.Kibana(
                    "fps_20_30_40",
                    [launchdata.meta.ident, partner.ident, YesNo(settings.potato), YesNo(settings.highFPS)],
                    [fpsForStatistics[0], fpsForStatistics[1], (int)fps.Get()]
                );
                break;
        }
    }

    void WarnOfSlowDevice()
    {
        var settings = App.sharedSettings;
        // Stays silent if the warning was already given, if potato is on, if the average has too
        // few frames to be meaningful, if the rate is above the limit, or if the player is
        // dragging something.
        if (
            settings.performanceWarning
            || settings.potato
            || fps.Count < fps.historySize
            || fps.Get() > Constants.potato_mode
            || GlobalState.IsDragging
        )
            return;

        Analytics.Kibana("performance_fps_warning");
        string advice = FrontEnd.IsTouch
            ? Locale.Text(
                "Game performance on this device can be improved by disabling the 'High Performance' option in the Advanced Game Settings in the main menu."
            )
            : Locale.Text(
                "Game performance on this device can be improved by lowering 'Quality Presets' or 'Resolution' on the Video tab of the Settings."
            );
        // A match goes on, so the player must not have to close a dialog.
        if (launchdata.isMultiplayer)
            gameView.AddNews(new NewsEntry(advice, NewsEntry.Priority.High));
        else
        {
            gameView.clock.OnPause();
            advice += $"\n<b>{Locale.Text("The game is now paused")}</b>";
            MenuPopup.Show(gameView, Locale.Text("Performance Warning!"), advice);
        }
        // Saved at once, so that the warning is not repeated on later steps or in later games.
        settings.performanceWarning = true;
        settings.Save();
    }
}
