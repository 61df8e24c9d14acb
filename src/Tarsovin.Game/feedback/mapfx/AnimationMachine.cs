/*
 * Holds a list of rules, each with a countdown in turns, and creates a widget when a rule's
 * countdown has run out. Setup creates the rules in one load phase, and loading a save creates
 * them again with the saved countdown. SimulateQ0 then steps the rules each turn, and Spawn
 * creates the widget and dispatches it to the zone that the rule picks.
 */
namespace vantor.game;

/// <summary>
/// A rule of the <see cref="AnimationMachine"/>. Its countdown runs only in turns in which its condition is true.
/// </summary>
public struct AnimationMachineInfo(
    string rpath,
    int turnsToWait,
    int minwait,
    int maxwait,
    Func<bool> condition,
    Func<ZoneController?>? targetZone,
    bool allowOverlap
)
{
    public string rpath = rpath;
    public int turnsToWait = turnsToWait;
    public int minwait = minwait;
    /// <summary>
    /// Never below minwait, so the range for the next random wait cannot be reversed: 10 and 4
    /// become 10 and 10.
    /// </summary>
    public int maxwait = Math.Max(minwait, maxwait);
    public bool allowOverlap = allowOverlap;
    /// <summary>
    /// Copies of the struct share this list, so a change made through a copy also reaches the
    /// stored rule. The countdown is not shared.
    /// </summary>
    public LinkedList<IWidget> activeAnims = [];
    public Func<bool> condition = condition;
    public Func<ZoneController?>? targetZone = targetZone;
}

/// <summary>Occasionally sends a flock of birds across the map.</summary>
public class AnimationMachine : Component, ISimulateQ0, ISimulationSetup, Serializable
{
    const int FlockTurns = 15;

    public WorldController? world;
    public readonly List<AnimationMachineInfo> animations = [];

    public bool AddAnimation(
        string rpath,
        int minwait,
        int maxwait,
        Func<bool>? condition,
        Func<ZoneController?>? targetZone,
        int initialWait,
        bool allowOverlap
    )
    {
        if (string.IsNullOrEmpty(rpath))
            Log.Warning("Empty resource path, cannot add to AnimationMachine!");
        else if (condition == null)
            Log.Warning("Cannot add animations associated with NULL lambda expression to AnimationMachine!");
        else
        {
            animations.Add(new(rpath, initialWait, minwait, maxwait, condition, targetZone, allowOverlap));
            return true;
        }
        return false;
    }

    /// <summary>
    /// Uses only the first saved wait. Without a list, or with an empty one, the wait is drawn
    /// instead.
    /// </summary>
    public void Initialise(List<int>? waits = null)
    {
        var game = world ??= Need<WorldController>();
        // Both Setup and loading come here, so without this a second call would add the flock's
        // rule twice.
        animations.Clear();
        // Always FlockTurns, but the game's later random numbers depend on this draw.
        int wait = waits is [var saved, ..] ? saved : Rand.Int(FlockTurns, FlockTurns);
        AddAnimation(
            Birds.Template,
            FlockTurns,
            FlockTurns,
            () => true,
            () => game.zones.Random(),
            wait,
            allowOverlap: true
        );
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        this.world = world;
        if (phase == LoadPhase.SpawningPrimary)
            Initialise();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        // Countdowns stand still while the tutorial is enabled.
        if (world.tutorial.isEnabled)
            return;
        for (int i = 0; i < animations.Count; i++)
        {
            var rule = animations[i];
            // Copied to a list first, because removing from a linked list while enumerating it
            // throws.
            foreach (var gone in rule.activeAnims.Where(widget => !widget.Exists()).ToList())
                rule.activeAnims.Remove(gone);
            // Skipping the write-back loses nothing: so far only the shared activeAnims has
            // changed.
            if (!rule.condition())
                continue;
            // The countdown also falls while overlap is forbidden and a widget is still alive. It
            // then goes below zero, and the rule fires in the first turn without one.
            if (--rule.turnsToWait <= 0 && (rule.allowOverlap || rule.activeAnims.Count == 0))
            {
                Spawn(rule, world);
                // Drawn even if Spawn could not create a widget, so a failed attempt waits a full
                // interval too.
                rule.turnsToWait = Rand.Int(rule.minwait, rule.maxwait);
            }
            // The rule is a copy of a struct, so without this its countdown would never advance in
            // the list.
            animations[i] = rule;
        }
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("AnimationMachine");
        // Loading reads this many waits although Initialise uses only the first, so that the data
        // after them is read from the right place.
        int count = context.SerializeCount(animations.Count);
        if (phase == Phase.Saving)
            animations.ForEach(rule => context.Write(rule.turnsToWait));
        else
            Initialise([.. Enumerable.Range(0, count).Select(_ => context.ReadInt())]);
    }

    void Spawn(AnimationMachineInfo rule, WorldController world)
    {
        var target = rule.targetZone?.Invoke();
        if (Templates.Create<IWidget>(rule.rpath, Node) is not { } widget)
            return;
        rule.activeAnims.AddLast(widget);
        widget.Dispatch(world, target);
    }
}
