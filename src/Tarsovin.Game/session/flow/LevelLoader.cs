/*
 * Loads the level, the HUD and, except on touch devices, the headquarters side by side, and holds
 * back their activation until the level and the HUD are both ready. WhenStarted resets the shared
 * game state and starts the loads, EachFrame polls them, and Finish reports the time taken and
 * unloads this screen. If the level scene does not exist, no load starts and the screen stays,
 * with the speed pause still retained.
 */
namespace vantor.game;

/// <summary>The loading screen. It loads all scenes of a game together, and then removes itself.</summary>
public partial class LevelLoader : Component
{
    public Label title;

    /// <summary>The progress bar.</summary>
    public Image icon;

    readonly Benchmark benchmark = new("loadgame");
    /// <summary>
    /// Null until WhenStarted has started the loads, and for good if the level scene is missing.
    /// EachFrame does nothing while it is null.
    /// </summary>
    SceneLoad? levelLoader;
    SceneLoad? uiLoader;
    SceneLoad? headquartersLoader;
    LaunchData? launchdata;
    /// <summary>
    /// The two flags hold what IsDone was in the previous frame, so that LogArrivals logs each
    /// arrival once.
    /// </summary>
    bool wasUILoaded;
    bool wasLevelLoaded;

    protected override void WhenCreated() => App.EngageLowFPS();

    protected override void WhenStarted()
    {
        GlobalState.Reset();
        // Has to come after Reset, which sets this counter to zero. WhenDestroyed releases it
        // under the same name.
        GlobalState.IsSpeedPaused.Retain(nameof(LevelLoader));
        // Reset the clock first, because parts of the HUD start timers before the new Simulator exists.
        Simulator.ResetStaticVariables();
        launchdata = LaunchData.Setup;
        string levelScene = (launchdata?.meta ?? Launcher.Asadabad).LevelToLoad;
        if (launchdata != null)
        {
            Log.Info("Loading scene: {0}", levelScene);
            title.Text = Locale.Text(
                "Launching Operation '{0}' in {1}",
                launchdata.operationName,
                RegionCaption(launchdata)
            );
        }
        else
        {
            title.Text = "LOADING HARDCODED LEVEL";
            Log.Error("There's no LaunchData. Unable to load level. Defaulting to hardcoded scene.");
        }

        icon.FillAmount = 0;
        if (!Scenes.Has(levelScene))
        {
            Log.Error(
                "Couldn't load level scene with ident '{0}' Likely load game failed. Freezing load screen.",
                levelScene
            );
            return;
        }
        LevelKit.Prepare(levelScene);
        // Counts neither for the progress bar nor for completion, so the screen does not wait for
        // the headquarters.
        headquartersLoader = FrontEnd.IsTouch ? null : LoadWithoutActivating(FrontEnd.HeadquartersScene);
        uiLoader = LoadWithoutActivating(FrontEnd.HudScene);
        levelLoader = LoadWithoutActivating(levelScene);
    }

    protected override void EachFrame()
    {
        if (levelLoader == null || uiLoader == null)
            return;
        // The mean of both loads: 0.9 for the HUD and 0.5 for the level fill the bar to 0.7.
        icon.FillAmount = (uiLoader.Progress + levelLoader.Progress) * 0.5f;
        LogArrivals(levelLoader, uiLoader);
        ActivateWhenReady(levelLoader, uiLoader);
        if (levelLoader.IsDone && uiLoader.IsDone)
            Finish();
    }

    protected override void WhenDestroyed() => GlobalState.IsSpeedPaused.Release(nameof(LevelLoader));

    static string RegionCaption(LaunchData launch)
    {
        // The order matters if several are set: a campaign's gauntlet goes before a challenge, and
        // that before a scenario. The map's own region is the last resort.
        if (launch.isCampaign)
            return Locale.Text(launch.gauntlet?.gauntletName ?? "");
        if (launch.challenge != null)
            return Locale.Text(launch.challenge.region_name);
        if (launch.scenario != null)
            return Locale.Text(
                launch.scenario.overview.custom_map_name is { Length: > 0 } name ? name : launch.meta.region_name
            );
        return Locale.Text(launch.meta.region_name);
    }

    static SceneLoad LoadWithoutActivating(string scene)
    {
        var load = Scenes.LoadAsync(scene, additive: true);
        load.AllowActivation = false;
        return load;
    }

    void LogArrivals(SceneLoad level, SceneLoad ui)
    {
        if (ui.IsDone && !wasUILoaded)
            Log.Info("UI is loaded. Level loaded = {0}", level.IsDone);
        if (level.IsDone && !wasLevelLoaded)
            Log.Info("Level is loaded. UI loaded = {0}", ui.IsDone);
        (wasUILoaded, wasLevelLoaded) = (ui.IsDone, level.IsDone);
    }

    void ActivateWhenReady(SceneLoad level, SceneLoad ui)
    {
        // After the activation both flags are true, so the last condition makes later frames
        // return here and the step runs only once.
        if (
            level.Progress < SceneLoad.Ready
            || ui.Progress < SceneLoad.Ready
            || (level.AllowActivation && ui.AllowActivation)
        )
            return;
        Log.Info(
            "Level and UI scene are at {0:P2} / {1:P2}, respectively. Enabling activation now.",
            level.Progress,
            ui.Progress
        );
        ui.AllowActivation = true;
        level.AllowActivation = true;
        headquartersLoader?.AllowActivation = true;
    }

    void Finish()
    {
        Log.Info("Loading completed. Removing LevelLoader scene.");
        if (launchdata != null)
            Analytics.Kibana(
                "loadscene",
                [launchdata.meta.ident, launchdata.isFromSave ? "loadgame" : "newgame"],
                [(int)benchmark.Millies()]
            );
        Scenes.Unload(FrontEnd.LoaderScene);
        // Both loads remain done, so another EachFrame would call Finish again and report the
        // loading time twice.
        Enabled = false;
    }
}
