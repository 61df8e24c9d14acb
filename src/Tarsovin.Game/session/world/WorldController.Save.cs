using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

public partial class WorldController
{
    /// <summary>Whether the saved game could not be read. The world is then incomplete.</summary>
    public bool HasLoadFailed { get; private set; }

    /// <summary>
    /// A game that is about to be lost can be saved, so that the player cannot avoid the defeat by going back to an
    /// earlier save.
    /// </summary>
    public bool IsSavingAllowed() =>
        !Tutorial.IsActive && (playerScoreCard == null || IsDefeatDue) && nexus.Exists() && !HasLoadFailed;

    public string GetQuickSaveFile() =>
        launchdata.isCampaign ? Constants.QuickSaveCampaignFilename : Constants.QuickSaveFilename;

    public void SaveOnLowMemory()
    {
        if (!CanBeQuickSaved)
            return;
        QuickSave();
        Analytics.Kibana("lowmemory");
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        GlobalState.Serialize(context, version, phase);
        context.Chapter("WorldController");
        if (version >= V6)
        {
            lastTurnGameSaved = simulation.gameturn;
            hasPlayedSinceSave = false;
            context.Serialize(ref lastTurnGameSaved);
        }
        ScoreCard.SerializeOptional(context, ref playerScoreCard);
        context.Serialize(missions);
        context.Serialize(simulator);
        context.Serialize(simulation);
        context.Serialize(ref meta.worldsize);

        if (version >= V27)
            context.Chapter("pre_global_rng");
        context.Serialize(Rand.Default);
        if (version >= V27)
            context.Chapter("all_the_zones");
        foreach (var zone in zones)
            context.Serialize(zone);
        if (context is LoadContext loader && version <= V21)
            RecoverReadPosition(loader);

        Serializable[] systems =
        [
            dotsystem,
            abilities,
            zoneactions,
            techs,
            tokens,
            vehicles,
            deployment,
            gameView,
            endGameTimer,
            soundMachine,
            animationMachine,
            tokenAttachments,
            gameEvents,
            gameDecisions,
        ];
        foreach (var system in systems)
            context.Serialize(system);
        if (version >= V6)
            context.Serialize(replaySystem);
    }

    protected override void WhenMemoryLow() => SaveOnLowMemory();

    protected override void WhenAppPaused(bool paused)
    {
        if (!IsBuilt)
            return;
        StopClockWhileAway(paused);
        if (!paused)
            return;
        // Record a victory now, because the program may not survive until the player returns. Those in tutorials do not
        // count.
        if (IsWinDue && !Tutorial.IsActive)
        {
            gameView.settings.Close();
            EndGame();
            return;
        }
        if (CanBeQuickSaved)
        {
            Log.Info("Game minimized, saving.");
            QuickSave();
        }
        else
            Log.Info("Game minimized, NOT saving for predefined reasons.");
        // Open the pause window after saving, because it lists the saved games. If it is already open, keep its page.
        if (!gameView.settings.IsOpen())
            gameView.settings.Open();
    }

    // Needed in addition to the pause window, which pauses the game only if the player's settings say so.
    void StopClockWhileAway(bool isAway)
    {
        if (!isAway)
            GlobalState.ForcedPause.Release(nameof(StopClockWhileAway));
        else if (!launchdata.isMultiplayer)
            GlobalState.ForcedPause.Retain(nameof(StopClockWhileAway));
    }

    // Before version 22, the data after the zones had no chapter of its own, and in some files the read position is
    // wrong there. If it is right, the next value is the name of the first zone, with which the dots' data begins.
    void RecoverReadPosition(LoadContext loader)
    {
        if (loader.IsNext(zones[0].ident))
            return;
        var found = loader.chapters.Find(chapter =>
            chapter.start >= 1 && chapter.name.StartsWith("zone-", StringComparison.Ordinal)
        );
        if (loader.Seek(found))
            Log.Info(
                "Detected load game bug V22 - recovered by resuming reading from chapter '{0}' at offset {1}",
                found?.name,
                found?.start
            );
        else
            Log.Info("Detected load game bug V22 - could not recover.");
    }

    void LoadSavedGame(LoadContext context)
    {
        Log.Info("Attempting to load saved game data...");
        try
        {
            using (new Benchmark("load game"))
            using (context)
                context.Serialize(this);
            launchdata.loadContext = null;
            RefreshMap();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "Loading exception: {0}", exception.Message);
            if (context.FileName is Constants.QuickSaveFilename or Constants.QuickSaveCampaignFilename)
                App.RemoveDamagedSave(context.FileName);
            AbandonLoad();
        }
    }

    // The turns update the map, but the player may pause the game before the first turn.
    void RefreshMap()
    {
        foreach (var zone in zones)
            zone.simulation.ShadeByControl();
        foreach (var water in zones.SelectMany(zone => zone.water).Distinct())
            water.ShadeByControl(this);
        dotsystem.ShowKnownInsurgents();
    }

    void AbandonLoad()
    {
        HasLoadFailed = true;
        MenuPopup.Show(
            gameView,
            Locale.Text("Loading failure"),
            Locale.Text(
                launchdata.isCampaign
                    ? CampaignQuickSave.DamagedText
                    : "The saved game is corrupted. Sorry about that - it shouldn't happen again :("
            ),
            Locale.Text("New Game"),
            _ =>
                App.LoadMenu(
                    launchdata.isCampaign ? new ExitData(ExitData.Command.ShowCampaignLoad, fromCampaign: true) : null
                )
        );
        GlobalState.ForcedPause.Retain("crash");
    }
}
