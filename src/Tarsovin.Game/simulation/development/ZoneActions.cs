namespace vantor.game;

/// <summary>
/// The region's development: starts projects with the free builders, builds them, and raises the zones' concerns.
/// </summary>
public partial class ZoneActions : ISimulateQ2, ISimulationSetup, ILogger, Serializable
{
    /// <summary>A team that works on one project at a time. Simple builders never run out.</summary>
    public enum Builder
    {
        Rural,
        Remote,
        Urban,
        Generic,
        Simple,
    }

    const int Unlimited = 999999999;
    static readonly Builder[] Builders = Enum.GetValues<Builder>();

    // Each of these five has one entry for each type of builder. The pool counts those who are free.
    public readonly int[] global_builder_pool = [0, 0, 0, 0, Unlimited];
    public readonly int[] max_builders_per_build_family = [1, 1, 1, 1, Unlimited];
    public readonly int[] max_builders_per_action_family = [Unlimited, Unlimited, Unlimited, Unlimited, 1];
    public readonly CountSet<string>[] active_build_families = Builders.Map(_ => new CountSet<string>());
    public readonly CountSet<string>[] active_action_families = Builders.Map(_ => new CountSet<string>());

    public readonly List<ZoneAction> actions = [];
    public readonly WorldController world;

    /// <summary>The number of zones that have each sector as their concern.</summary>
    public readonly EnumDictionary<int> active_priorities = new();
    public readonly IRand rng;

    readonly Dictionary<string, ZoneAction> byIdent = [];

    public ZoneActions(LaunchData launch, WorldController world, IRand rng)
    {
        this.world = world;
        this.rng = rng;
        if (CSVContainer.CreateFromAsset(launch.meta.actions_sheet) is { } sheet)
            InitWithCSV(sheet);
        if (launch.scenario is { meta.hasInitiativeLab: true } scenario)
            AddScenarioActions(scenario);
    }

    void AddScenarioActions(Scenario scenario)
    {
        if (scenario.meta.officialScenario != MetaVariables.OfficialScenario.None)
        {
            string resource = Scenario.GetOfficialScenarioActionsFilepath(scenario.meta.uniqueDir);
            if (Resources.FileOf(resource) != null && CSVContainer.CreateFromAsset(resource) is { } sheet)
                InitWithCSV(sheet);
            return;
        }

        string path = Path.Combine(scenario.path, "actions.csv");
        if (!File.Exists(path))
            return;
        var loaded = CSVContainer.CreateFromPath(path);
        if (loaded.TryGet(out var rows))
            InitWithCSV(rows, isDownloaded: true);
        else
            Log.Warning("{0}", loaded.GetLocalisedError());
    }

    /// <summary>Appends the sheet's rows to the actions.</summary>
    public void InitWithCSV(CSVContainer sheet, bool isDownloaded = false)
    {
        var generator = new AttributeBundleGenerator();
        int skipped = 0;
        for (int row = 0; row < sheet.Count; row++)
        {
            bool disabled = false;
            if (sheet.TryParse(row, "disabled", ref disabled) && disabled)
            {
                skipped++;
                continue;
            }

            var action = new ZoneAction(actions.Count);
            sheet.Load(row, action);
            if (isDownloaded)
                generator.ReplaceUnsafeValues(action);
            actions.Add(action);
            byIdent.TryAdd(action.ident, action);
        }
        Log.Info("Loaded {0} zone actions of which {1} are disabled.", actions.Count, skipped);
    }

    /// <summary>Like <see cref="Find(string)"/>, for callers that report a missing action themselves.</summary>
    public ZoneAction? FindOrNull(string ident) => byIdent.GetValueOrDefault(ident);

    public ZoneAction? Find(string ident)
    {
        var action = FindOrNull(ident);
        if (action == null)
            Log.Error("Government action with ident '{0}' is not found.", ident);
        return action;
    }

    public ZoneAction? Find(int index)
    {
        if (index >= 0 && index < actions.Count)
            return actions[index];
        Log.Error("Government action with ID {0} is out of bounds for maximum of {1} actions.", index, actions.Count);
        return null;
    }

    public List<ZoneAction> GetRelated(Tech tech) => actions.FindAll(action => action.parent_tech == tech.ident);

    /// <summary>The initiative's actions by family.</summary>
    public Dictionary<string, List<ZoneAction>> GetApplicableActions(Tech tech) =>
        GetRelated(tech)
            .GroupBy(action => action.action_family)
            .ToDictionary(family => family.Key, family => family.ToList());

    /// <summary>
    /// The progress of building an initiative. Each family of actions counts once for each suitable zone.
    /// </summary>
    public (int done, int possible) ComputeTechProgress(Tech tech)
    {
        var families = GetApplicableActions(tech).Values;
        int done = 0;
        int possible = 0;
        foreach (var zone in world.zones)
        foreach (var family in families)
        {
            var suitable = family.FindAll(action =>
                action.IsApplicable(world, zone, ignore_tech_dependencies: true, tags_only: true)
            );
            if (suitable.Count > 0)
                possible++;
            if (suitable.Exists(action => zone.actions.completed.Get(action.index)))
                done++;
        }
        return (done, possible);
    }

    /// <summary>
    /// The number of zones with this concern that have full intel, and that insurgents neither stand in nor control.
    /// </summary>
    public int ComputeZonesCurrentlyApplicable(TechVariables.ZoneActionPriorityType type) =>
        world.zones.Count(zone =>
            zone.actions.active_priority == type
            && zone.local is { rebel_rebel: 0, full_intel: true, zone_rebel_control: false }
        );

    public bool CanZoneUseBuilder(ZoneController zone, Builder builder)
    {
        switch (builder)
        {
            case Builder.Rural:
                return zone.core_zone_type == CoreZoneType.Rural;
            case Builder.Remote:
                return zone.core_zone_type == CoreZoneType.Remote;
            case Builder.Urban:
                return zone.core_zone_type == CoreZoneType.Urban;
            case Builder.Generic or Builder.Simple:
                return true;
            default:
                Log.Warning(
                    "Cannot determine if zone '{0}' can use builder '{1}'. Builder type does not exist.",
                    zone,
                    builder
                );
                return false;
        }
    }

    /// <summary>The most projects that can run in the zone at once. Experts can start more.</summary>
    public int MaxBuilders(ZoneController zone) => zone.core_zone_type == CoreZoneType.Remote ? 2 : 4;

    public void SimulateQ2(WorldSimulation global, WorldController world)
    {
        CommenceNewActions(global, world);
        GiveBuildPoints(global, world);
        if (!global.no_zone_priorities)
            ProcessPriorities(global, world);
    }

    public void OnLogger(Log.IVisitor main, Log.IVisitor more) { }
}
