namespace vantor.game;

/// <summary>A series of maps with one name and difficulty. Code that changes it must also save it.</summary>
public partial class Campaign : Serializable, ISimulationSetup
{
    public enum DecisionNarrative
    {
        NONE,
        CAREPACKAGE,
        GRANT,
        REFUGEES,
    }

    public enum EventNarrative
    {
        NONE,
        CHOLERA,
        JOBS,
        TELECOMS,
    }

    public const string PresetSheet = "generated/Campaign - default";
    const float NarrativeChance = 0.2f;

    public static int creationCount;

    public readonly string savefile;
    public readonly List<Gauntlet> gauntlets = [];
    public readonly List<Gauntlet.Preset> presets = [];
    public readonly PerkSelector perkSelector;
    public Guid guid;
    public string campaignName = "Campaign Name";
    public int difficulty;

    /// <summary>The name of the map layout that the menu shows for this campaign.</summary>
    public string? minimapPreset;
    public bool hasLost;

    // The result of the latest map, for the screens that follow it; not saved
    public bool justWon;
    public bool justLost;

    // Achievements that are still possible in this campaign. The first is for a victory without advisers.
    public bool only_halvesk = true;
    public bool arbitrary_deadline = true;
    public bool the_art_of_war = true;
    public bool honesty_is_the_best_policy = true;

    // Two stories that can continue over several maps. Each can only begin on one map, whose number is drawn in
    // advance. The turn is stored when the story appears, and on later maps it returns in the same turn.
    public DecisionNarrative d_narrative_enabled;
    public int d_narrative_map;
    public int d_narrative_turn;

    /// <summary>
    /// The first story is an offer in two parts. This is how many of them the player has not accepted yet.
    /// </summary>
    public short d_narrative_size = 2;
    public EventNarrative e_narrative_enabled;
    public int e_narrative_map;
    public int e_narrative_turn;

    /// <summary>Creates an empty campaign. Call <see cref="GenerateGauntlets"/> next.</summary>
    public Campaign(string savefile, int difficulty)
        : this(savefile)
    {
        (this.difficulty, guid) = (difficulty, Guid.NewGuid());
        if (Rand.Default.Chance(NarrativeChance))
            (d_narrative_enabled, d_narrative_map) = (Rand.Default.Enumeration<DecisionNarrative>(), Rand.Int(2, 5));
        if (Rand.Default.Chance(NarrativeChance))
            (e_narrative_enabled, e_narrative_map) = (Rand.Default.Enumeration<EventNarrative>(), Rand.Int(2, 5));
        Log.Info("Generated a campaign with {0} gauntlets.", gauntlets.Count);
    }

    public Campaign(string savefile, LoadContext loader)
        : this(savefile) => loader.Serialize(this);

    Campaign(string savefile) => (this.savefile, perkSelector) = (savefile, new PerkSelector(this));

    /// <summary>The map that has been chosen for the current or next game.</summary>
    public Gauntlet? gauntlet { get; set; }

    public bool hasWon => gauntlets.Count > 0 && GetNumWon() == gauntlets.Count;
    public bool IsOver => hasLost || hasWon;
    public string Title => Locale.Text("Campaign: {0} [{1}/{2}]", campaignName, GetNumCompleted(), gauntlets.Count);
    public string campaignLeaderboard => "CAMPAIGN_ID";

    public static int RollWeightedDie(int iterations, float odds) =>
        AbstractLaunchDataGenerator.RollWeightedDie(Rand.Default, iterations, odds);

    /// <summary>
    /// Chooses the maps at random, selects the first and saves. Returns false and changes nothing if the sheet has no
    /// stages.
    /// </summary>
    public bool GenerateGauntlets(string filename)
    {
        if (CSVContainer.CreateFromAsset(filename) is not { Count: > 0 } sheet)
        {
            Log.Error("The campaign sheet '{0}' has no stages.", filename);
            return false;
        }
        if (gauntlets.Count > 0 || presets.Count > 0)
            Log.Warning("Calling GenerateGauntlets when they are already generated. Removing existing gauntlets.");
        gauntlets.Clear();
        ResetPerkOdds();
        ReadPresets(sheet);

        var mapPicker = new RandomPicker<Launcher>(Launcher.All);
        Log.Debug("Campaign creation count {0}", ++creationCount);
        Log.Debug("mapPicker count: {0} launchers count: {1}", mapPicker.Count, Launcher.All.Length);
        List<Perk> handedOut = [];
        gauntlets.AddRange(presets.Select(_ => CreateGauntlet(mapPicker, handedOut)));
        SelectGauntlet(gauntlets[0]);
        // If the last campaign could not be read, its files may still be there.
        foreach (string file in (string[])[savefile, Constants.QuickSaveCampaignFilename])
            if (App.HasSavedGame(file))
                App.RemoveDamagedSave(file);
        Save();
        return true;
    }

    public Gauntlet CreateGauntlet(RandomPicker<Launcher> mapPicker, List<Perk> cumulativeGauntletPerks)
    {
        var stage = new Gauntlet(this);
        bool isCasual = difficulty == Difficulty.Casual;
        foreach (var (type, count) in new[] { (PerkType.MAP_MAJOR, 1), (PerkType.MAP_MINOR, isCasual ? 2 : 3) })
        foreach (var perk in perkSelector.PickRandomPerks(type, cumulativeGauntletPerks, count))
        {
            stage.perks.Add(perk);
            cumulativeGauntletPerks.Add(perk);
            perkSelector.UpdatePerkTags(perk);
        }
        if (isCasual && Perk.FindByIdent(Perk.CasualCampaignHelp) is { } help)
            stage.perks.Add(help);

        stage.launcher = mapPicker.Pop();
        stage.gauntletName = stage.launcher.RandomRegionName(Rand.Default);
        return stage;
    }

    public void SelectGauntlet(Gauntlet chosen) => gauntlet = chosen;

    /// <summary>
    /// The maps that can be chosen: one at first, two after the first map, and so on, as long as there are enough.
    /// </summary>
    public Gauntlet[] GetPlayableGauntlets() =>
        [.. gauntlets.Where(stage => !stage.completed).Take(GetNumCompleted() + 1)];

    public bool IsPlayable(Gauntlet stage) => GetPlayableGauntlets().Contains(stage);

    public Gauntlet? GetNextGauntlet()
    {
        int current = gauntlets.FindIndex(stage => stage == gauntlet);
        if (current < 0)
            Log.Warning("Current gauntlet isn't found. Using first.");
        int after = Math.Max(current, 0) + 1;
        return gauntlets.Skip(after).Concat(gauntlets.Take(after)).FirstOrDefault(stage => !stage.completed);
    }

    public Gauntlet.Preset GetPresetToPlay()
    {
        if (GetNumCompleted() < presets.Count)
            return presets[GetNumCompleted()];
        Log.Warning("There are no more presets available to play. Returning first one instead.");
        return presets[0];
    }

    public LaunchData CreateLaunchData(Gauntlet stage) =>
        new(stage.launcher, this)
        {
            gauntlet = stage,
            operationName = campaignName,
            difficulty = difficulty,
            perks = [.. stage.perks, .. playerUnlockedPerks, .. rebelUnlockedPerks],
        };

    public int GetNumCompleted() => gauntlets.Count(stage => stage.completed);

    public int GetNumWon() => gauntlets.Count(stage => stage.IsWon);

    /// <summary>The number of the current or next map, starting at 1.</summary>
    public int GetMapNumber() => GetNumWon() + 1;

    public Gauntlet? FindGauntlet(Guid id) => gauntlets.Find(stage => stage.guid == id);

    public Gauntlet.Preset? FindPreset(Guid id) => presets.Find(preset => preset.guid == id);

    /// <summary>The earlier maps that were won in exactly this turn.</summary>
    public List<Gauntlet> GetCompletedGauntletsAtGameTurn(int gameturn) =>
        gauntlets.FindAll(stage => stage != gauntlet && stage.IsWon && (int?)stage.scoreCard?.gameturn == gameturn);

    public bool HasCompletedGauntletsAtGameTurn(int gameturn) => GetCompletedGauntletsAtGameTurn(gameturn).Count > 0;

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase != LoadPhase.Primary)
            return;
        var preset = GetPresetToPlay();
        global.starting_intel_zones -= preset.map_number + 2;
        global.num_tank_depos += RollWeightedDie(preset.depot_chance, 0.3f);
        global.num_specialist_depos += RollWeightedDie(preset.depot_chance, 0.3f);
        global.num_caves_start += RollWeightedDie(preset.cave_chance, 0.6f);
        if (gauntlet != null)
        {
            global.initial_rebel_zones += (int)(preset.initial_rebel_control_perc(gauntlet) * world.zones.Length);
            global.initial_gov_zones += (int)(preset.initial_gov_control_perc(gauntlet) * world.zones.Length);
        }
        ApplyGovernorExhaustion(global, world.partner);
    }

    /// <summary>Completes the current map, and stores which choices are due after it.</summary>
    public void incrementMap()
    {
        var preset = GetPresetToPlay();
        needPlayerPerkMajor = preset.player_perk_major;
        needPlayerPerkMinor = preset.player_perk_minor;
        needRebelPerk = preset.rebel_perk;
        gauntlet?.presetUsed = preset;
        gauntlet?.completed = true;
    }

    /// <summary>
    /// Gives up the campaign. The file is only deleted after the end screen, so that the screen appears even after a
    /// restart.
    /// </summary>
    public void Forfeit()
    {
        hasLost = justLost = true;
        Save();
    }

    /// <summary>
    /// Returns the layout that this campaign has used before. The first time, chooses one with a zone for each map, and
    /// saves the choice.
    /// </summary>
    public MenuMinimapPreset? PickMinimap(MenuMinimapPreset?[] minimaps)
    {
        if (minimapPreset != null)
        {
            var known = Array.Find(minimaps, layout => layout?.Node.Name == minimapPreset);
            if (known?.zones.Length == gauntlets.Count)
                return known;
            if (known != null)
                Log.Warning(
                    "Minimap with name '{0}' was found, but it doesn't support enough gauntlets ({1} of {2}). Picking a new one.",
                    minimapPreset,
                    known.zones.Length,
                    gauntlets.Count
                );
            else
                Log.Warning("Minimap with name '{0}' was not found in scene. Picking a new one.", minimapPreset);
        }

        var reservoir = new Reservoir<MenuMinimapPreset>();
        foreach (var layout in minimaps)
        {
            if (layout == null)
                Log.Warning("There's a null entry in MenuMinimapPreset. Possibly unhooked in the scene?");
            else if (layout.zones.Length == gauntlets.Count)
                reservoir.Consider(layout);
        }
        if (reservoir.Get() is not { } picked)
        {
            Log.Error("Did not find a suitable MenuMinimapPreset. Returning the first one instead.");
            return minimaps.FirstOrDefault();
        }
        minimapPreset = picked.Node.Name;
        Save();
        return picked;
    }

    // Each map is used only once, so there cannot be more stages than maps.
    void ReadPresets(CSVContainer sheet)
    {
        presets.Clear();
        for (int row = 0; row < Math.Min(sheet.Count, Launcher.All.Length); row++)
        {
            Log.Debug("Generating gauntlet number {0}", row);
            presets.Add(new());
            sheet.Load(row, presets[row]);
        }
    }
}
