/*
 * Builds the game world from LaunchData. LateStart takes the data prepared by the menu or infers
 * it from the loaded scene, finds the WorldMeta and passes control to LoadWithLauncher, which runs
 * the build steps in a fixed order. Later steps read fields that earlier ones set, such as
 * lattice, zones and simulation, so moving a step can leave another with nothing to work on. A
 * saved game is read last, into the objects that are by then built and registered.
 */
namespace vantor.game;

// The systems are registered in the order in which the Simulator calls them, in the load phases and in every quarter.
public partial class WorldController
{
    const float ShareOfZonesWithoutConcerns = 0.15f;
    /// <summary>
    /// Differs from the offsets 2 and 3 given to ChallengeRand, so that the shared generator does
    /// not start from the same seed as the simulation or the missions.
    /// </summary>
    const int SharedChallengeSeedOffset = 4;
    const int MaxPopulationsPerZone = 7;

    void LateStart()
    {
        // The prepared data is used once and cleared, so a later start without the menu infers its
        // own data instead of repeating this launch.
        var launch = LaunchData.Setup;
        LaunchData.Setup = null;
        if (launch != null)
            Log.Info("Launching with menu prepared LaunchData.");
        launch ??= InferLaunchData();

        // Set meta first, because the subclasses use it before they call LoadWithLauncher of this class.
        if (FindWorldMeta() is not { } found)
            return;
        meta = found;
        LoadWithLauncher(launch);
    }

    /// <summary>
    /// Looks up the map by the name of the scene that holds the WorldMeta, preferring an active
    /// one, and uses the default map if the name is unknown.
    /// </summary>
    static LaunchData InferLaunchData()
    {
        var found = Scenes.Find<WorldMeta>() ?? Scenes.Find<WorldMeta>(includeInactive: true);
        if (found is { root.Active: false })
        {
            Log.Warning("Region scene root isn't active. Enabling it now.");
            found.root.Active = true;
        }

        // Without a WorldMeta the name is the text "null", so the lookup and the messages below
        // still have a string to work with.
        string scene = found == null ? "null" : Scenes.RootOf(found).Name;
        Log.Info("Launching by inferring LaunchData from scene: '{0}'", scene);
        var map = Launcher.FindByScene(scene);
        if (map == null)
            Log.Warning("Could not find LaunchData for scene '{0}'. Using default.", scene);
        return new LaunchData(map ?? Launcher.FloodPlains);
    }

    public virtual void LoadWithLauncher(LaunchData launch)
    {
        Log.Info("LoadWithLauncher and difficulty {0}", launch.difficulty);
        GlobalState.Launch = launch;
        using var timing = new Benchmark("LoadWithLauncher");
        // The starting money and the zones' populations use the shared random generator, and must be the same for all
        // players of a challenge.
        if (launch is { challenge: { } challenge, isFromSave: false })
            Rand.Default.Seed(challenge.seed + SharedChallengeSeedOffset);
        clouds.SpawnInitialClouds();
        launchdata = launch;
        // ZoneActions receives this generator first and PickZonesWithoutConcerns draws from it
        // afterwards, so the order of the steps and the number of draws can change which zones are
        // picked.
        var zoneRand = launch.GetRand(0);
        ChoosePartner();
        lattice = meta.lattice;
        StartTutorial();
        SoundController.sharedInstance.ApplySettings(App.sharedSettings.audio);
        SoundController.sharedInstance.SFXChannel.SetLevel(Window.UsualEffectsLevel);
        SoundController.sharedInstance.PlayMusic(meta.bgm, 0.5f);
        gameCamera.SetWorldSize(meta.worldsize);
        BuildRules(zoneRand);
        BuildZones(zoneRand);
        BuildInitiatives();
        ApplyScenario();
        RegisterSystems();
        // From here on the handlers for pausing and quitting do their work. The save has not been
        // read yet; if that fails, HasLoadFailed makes IsSavingAllowed refuse to save the
        // incomplete world.
        IsBuilt = true;

        if (launch.loadContext != null)
            LoadSavedGame(launch.loadContext);
        ApplyWorldSettings();
        // LoadSavedGame sets loadContext to null when it succeeds, so this is skipped only after a
        // failed load.
        if (launch.loadContext == null)
            ReportGameStart();
    }

    /// <summary>
    /// Called once the save, if any, has been read, so values set by an override are not replaced
    /// by saved ones.
    /// </summary>
    public virtual void ApplyWorldSettings() { }

    void ChoosePartner()
    {
        if (launchdata.partner == null)
            Log.Warning(
                "Launchdata has no partner configured. Using the default one instead. {0}",
                launchdata.loadContext != null ? "Has loadContext." : "No loadContext."
            );
        // The default is also written back to launchdata, so that both places name the same
        // partner.
        partner = launchdata.partner ??= Partner.CivilServant;
    }

    /// <summary>
    /// Prefers an active WorldMeta. A disabled one is activated before it is returned, and null
    /// makes LateStart stop before anything is built.
    /// </summary>
    static WorldMeta? FindWorldMeta()
    {
        if (Scenes.Find<WorldMeta>() is { } active)
            return active;
        Log.Warning(
            "WorldMeta gameobject was not found or enabled. Attempting a search for disabled WorldMeta object..."
        );
        if (Scenes.Find<WorldMeta>(includeInactive: true) is not { } inactive)
        {
            Log.Error(
                "Unable to find component 'WorldMeta'. Likely this indicates that the level scene hasn't been loaded yet."
            );
            return null;
        }
        Log.Info("WorldMeta gameobject was found, but disabled. Enabling it now.");
        inactive.Node.Active = true;
        return inactive;
    }

    void StartTutorial()
    {
        if (launchdata.tutorialMode != Tutorial.Mode.None)
        {
            // LoadWithLauncher comes here before BuildRules, so the tutorial is ahead of the
            // systems that the later steps register.
            simulator.Add(tutorial, "tutorial");
            tutorial.Enable(launchdata.tutorialMode);
        }
        else if (Tutorial.IsActive)
        {
            // The property is static and can outlive an earlier tutorial. If it stayed true,
            // IsSavingAllowed would refuse to save this ordinary game.
            Log.Info("Disabled static Tutorial.IsActive property, because we're not in tutorial.");
            Tutorial.IsActive = false;
        }
    }

    void BuildRules(IRand zoneRand)
    {
        perks = new PerkSystem(launchdata.perks);
        simulator.Add(perks, "perks");
        // The order of this array matters: BuildZone uses the position as the zone's index and to
        // find its scenario variables, and Serialize goes through the zones in the same order.
        zones = [.. meta.zones];
        if (launchdata.meta == Launcher.BlackGold)
            oilFlowAchievementController = new(this);
        ComputeRoadNetwork();
        InitTagProperties(launchdata.meta.tag_properties_sheet);

        using (new Benchmark("ZoneActions"))
            zoneactions = new ZoneActions(launchdata, this, zoneRand);
        using (new Benchmark("MissionController"))
            missions = new MissionController(this, ChallengeRand(3));
        simulator.Add(tokenAttachments, "tokenAttachments");
        // Needs zones to be filled already, because the size grows with the map: 20 zones give 7 *
        // 20 = 140.
        populationpipes = new PopulationPipes(MaxPopulationsPerZone * zones.Length);
        simulation = new WorldSimulation(this, ChallengeRand(2));
        simulation.opname = string.IsNullOrEmpty(launchdata.operationName)
            ? Constants.DefaultOperationCombined
            : launchdata.operationName;
        SetupLocaleSymbols();
        simulator.Add(vehicles, "Vehicles");
    }

    /// <summary>
    /// In a challenge each call returns a new generator, so draws by one system do not shift those
    /// of another: seed 100 gives the missions 103 and the simulation 102. In other games the
    /// callers share Rand.Default.
    /// </summary>
    IRand ChallengeRand(int seedOffset) =>
        launchdata.isChallenge ? new Rand(launchdata.challenge.seed + seedOffset) : Rand.Default;

    void BuildZones(IRand zoneRand)
    {
        Log.Info("Using zone_sheet '{0}'", meta.mapdata);
        gameCamera.RegisterStretchable(lattice);
        gameCamera.RegisterStretchable(meta.root);

        using (Bench.Load.Scoped("Simulation and CSV"))
        {
            var sheet = CSVContainer.CreateFromAsset(meta.mapdata);
            for (int i = 0; i < zones.Length; i++)
                BuildZone(zones[i], i, sheet);
            // Must follow the loop, because the picker collects the simulation objects that
            // BuildZone creates.
            PickZonesWithoutConcerns(zoneRand);
            // Several zones can border the same water, and Distinct keeps it from being
            // registered, and so simulated, more than once.
            foreach (var water in zones.SelectMany(zone => zone.water).Distinct())
            {
                gameCamera.RegisterStretchable(water);
                simulator.Add(water, "water");
            }
        }
        using (Bench.Load.Scoped("Zone Distances"))
        {
            stepsController = new ZoneStepsController(zones);
            stepsController.SetUpZoneDistances(zones);
        }
    }

    void BuildZone(ZoneController zone, int index, CSVContainer? sheet)
    {
        zone.index = index;
        zone.world = this;
        zone.simulation = new ZoneSimulate(zone, this);
        gameCamera.RegisterStretchable(zone);

        // Row 0 is a valid match. A missing sheet or a negative row only leads to the warning: the
        // zone keeps the values it has and is still registered below.
        if (sheet?.FindRow("ident", zone.ident) is { } row and >= 0)
            sheet.Load(row, zone);
        else
            Log.Warning("Zone ident '{0}' is not found in the spreadsheet.", zone.ident);

        // Only a new game takes these variables. They are matched by position, so a zone past the
        // end of the scenario's list, or with an empty entry there, is left as it is.
        if (
            launchdata is { loadContext: null, scenario: { meta.hasZoneLab: true } scenario }
            && scenario.zone?.zones.ElementAtOrDefault(index) is { } variables
        )
            ApplyScenarioVariables(zone.simulation, variables, scenario.meta.variableLevel);
        simulator.Add(zone, "zone");
    }

    // The same zone may be picked twice, so there can be fewer zones than picks.
    void PickZonesWithoutConcerns(IRand rand)
    {
        var picker = new RandomPicker<ZoneSimulate>(rand);
        foreach (var zone in zones)
            picker.Add(zone.simulation);
        // Rounded up, so a map with any zones gets at least one pick: 30 zones give 0.15 * 30 =
        // 4.5 and thus 5 picks.
        int picks = Maths.CeilToInt(ShareOfZonesWithoutConcerns * zones.Length);
        Log.Debug("picking {0} zones", picks);
        for (int i = 0; i < picks; i++)
            picker.Pick()?.ignore_priorities = true;
    }

    void BuildInitiatives()
    {
        // Runs the WhenCreated hooks of the window's components, which wait until it is active.
        gameView.commandWindow.Node.Active = true;
        using (Bench.Load.Scoped("techs"))
            techs.InitWithLauncher(launchdata);
        gameView.commandWindow.Node.Active = false;
        Bench.Load.LogToConsole();
    }

    /// <summary>
    /// Runs after the build steps, because it passes on objects they create, such as zoneactions,
    /// missions and populationpipes. The systems created here are assigned before they are
    /// registered.
    /// </summary>
    void RegisterSystems()
    {
        simulator.Add(this, "WorldController");
        simulator.Add(zoneactions, "ZoneActions");
        simulator.Add(tokens, "Tokens");
        simulator.Add(dotsystem, "DotSystem");
        simulator.Add(missions, "Missions");
        simulator.Add(lattice, "Lattice");
        simulator.Add(techs, "Techs");
        simulator.Add(deployment, "Deployment");
        simulator.Add(arrows, "arrows");
        simulator.Add(populationpipes, "PopPipes");

        gameEvents = new GameEvents(this);
        gameDecisions = new GameDecisions(this);
        gameView.decisionWindow.decisions = gameDecisions;
        simulator.Add(gameEvents, "GameEvents");
        simulator.Add(gameDecisions, "GameDecisions");
        simulator.Add(abilities, "Abilities");
        simulator.Add(gameView, "GameView");
        simulator.Add(gameView.debugFeatures, "DebugFeatures");
        simulator.Add(gameView.debugWindow.debugButtons, "DebugButtons");

        replaySystem = new ReplaySystem(this);
        simulator.Add(replaySystem, "ReplaySystem");
        simulator.Add(soundMachine, "SoundMachine");
        simulator.Add(animationMachine, "AnimationMachine");
        simulator.Add(achievements, "Achievements");
        simulator.Add(newsSystem, "NewsSystem");
        simulator.Add(clouds, "clouds");
        simulator.Add(tv, "tv");
        // In other games autosave is not registered here, so it gets no calls through this list.
        if (launchdata.isChallengeCampaign)
            simulator.Add(autosave, "autosave");
    }

    /// <summary>
    /// Sends the game mode for every game it is called for, and further events for a challenge or a
    /// scenario. An official scenario is reported twice, as "officialscenario" and as
    /// "customscenario".
    /// </summary>
    void ReportGameStart()
    {
        var (mapIdent, difficulty) = (launchdata.meta.ident, Difficulty.ByName(launchdata.difficulty));
        if (launchdata.challenge is { } challenge)
            Analytics.Kibana(
                "challenge_start",
                [mapIdent, partner.ident, difficulty, simulation.opname],
                [challenge.seed, 0, challenge.isCompleted.ToInt()]
            );
        Analytics.Kibana("gamemode", [launchdata.GetGameMode().ToString(), difficulty]);
        if (launchdata.scenario is not { } scenario)
            return;

        if (scenario.meta.officialScenario is var official and not MetaVariables.OfficialScenario.None)
        {
            var played = App.sharedSettings.hasPlayedOfficialScenario;
            Analytics.Kibana(
                "officialscenario",
                [official.ToString(), played.Contains((int)official) ? "NotFirstTime" : "FirstTime"]
            );
            // Added only after the check above. In the opposite order even the first game would be
            // reported as "NotFirstTime".
            played.Add((int)official);
        }
        Analytics.Kibana(
            "customscenario",
            [
                scenario.meta.uniqueDir,
                scenario.meta.title,
                mapIdent,
                partner.ident,
                scenario.GetLabsEnabledEncodedAsString(),
            ],
            [launchdata.difficulty]
        );
    }
}
