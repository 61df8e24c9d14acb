using TabKind = com.vantorstudios.foundation.TechVariables.Tab;

namespace vantor.game;

/// <summary>
/// All initiatives of the running game, and the card of the initiatives window where they are bought.
/// </summary>
public partial class TechCard : Card<CommandWindow>, ISimulationSetup, ISimulateQ0, Serializable, ILogger, IReloadGui
{
    static readonly string[] FirstSoldiers =
    [
        "deploy_us_soldiers_1",
        "deploy_national_soldiers_1",
        "coalition_replacement_1",
        "national_replacement_1",
    ];
    static readonly string[] FirstSponsorships =
    [
        "insurgent_funding_1_rebel",
        "rapid_assault_1_rebel",
        "caves_1_rebel",
    ];

    const int NotShuffled = -1;

    /// <summary>
    /// The initiatives of one tab, in the same order as their cells, and how often one was applied ("evolved") or
    /// reverted ("devolved").
    /// </summary>
    public class TechTab(TabKind ident)
    {
        public readonly TabKind ident = ident;
        public int num_evolved;
        public int num_devolved;
        public List<Tech> techs = [];
    }

    public int totalTechsEvolved;
    public int totalTechsDevolved;

    /// <summary>The number of active initiatives in each group.</summary>
    public readonly CountSet<string> init_group_1 = new();
    public int shuffleSeed = NotShuffled;

    /// <summary>The categories that perks have made more expensive.</summary>
    public Set<TechVariables.Category> expensive_techs = new();
    public readonly TechTab[] tabs = [.. Enum.GetValues<TabKind>().Select(kind => new TechTab(kind))];
    public readonly Dictionary<string, Tech> lookup = [];

    /// <summary>The initiatives that have been applied, each with its turn, oldest first.</summary>
    public readonly LinkedList<(int turn, Tech tech)> history = [];

    public WorldController world
    {
        get => field ??= GameView.Of(this).world;
        set;
    }

    public GameView gameView => world.gameView;

    WorldSimulation global => world.simulation;
    CommandWindow window => gameView.commandWindow;

    public Tech? Find(string ident) => lookup.GetValueOrDefault(ident);

    /// <summary>Changes an initiative if this game has it.</summary>
    public Tech? Find(string ident, Action<Tech> action)
    {
        if (Find(ident) is not { } tech)
        {
            Log.Info("Tech with ident {0} not found. May have been disabled or spelled incorrectly.", ident);
            return null;
        }
        action(tech);
        return tech;
    }

    public Tech? GetTech(ZoneAction action) => Find(action.parent_tech);

    public TechTab GetTab(Tech tech) => GetTab(tech.tab_classification);

    public TechTab GetTab(TabKind tab) => tabs[(int)tab];

    public bool IsApplied(string ident)
    {
        if (Find(ident) is { } tech)
            return tech.is_applied;
        Log.Warning("Can't determine whether tech '{0}' is applied, tech does not exist.", ident);
        return false;
    }

    public int NumApplied(TabKind tab) =>
        lookup.Values.Count(tech => tech.tab_classification == tab && tech.is_applied);

    /// <summary>How many initiatives have been applied in this game, including those that were reverted.</summary>
    public int NumApplied() => totalTechsEvolved;

    public int NumEvolved(TabKind tab) => GetTab(tab).num_evolved;

    public int NumDevolved(TabKind tab) => GetTab(tab).num_devolved;

    public Tech? GetLastAppliedTech() => history.Last?.Value.tech;

    public void ComputeAllDependencies()
    {
        foreach (var tech in lookup.Values)
            tech.can_be_researched = tech.AreDependenciesMet();
    }

    public void PadlockTech(string ident, bool doLock)
    {
        if (Find(ident) is { } tech)
            tech.padlock = doLock;
        else
            Log.Info(
                "Cannot padlock tech '{0}' to {1}, tech does not exist. Tech may have been disabled",
                ident,
                doLock
            );
    }

    public void PadlockTech(Tech? tech, bool doLock)
    {
        if (tech != null)
            tech.padlock = doLock;
        else
            Log.Info("Cannot padlock tech null to {0}. Tech may have been disabled", doLock);
    }

    public void UnlockMillitaryTechs() => Unpadlock(FirstSoldiers);

    public void UnlockInsurgentTechs() => Unpadlock(FirstSponsorships);

    public virtual void OnLogger(Log.IVisitor main, Log.IVisitor more) { }

    void Unpadlock(params string[] idents)
    {
        foreach (var ident in idents)
            PadlockTech(ident, doLock: false);
    }
}
