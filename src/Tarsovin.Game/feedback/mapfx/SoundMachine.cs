/*
 * Watches numbers of the simulation through a list of rules and plays a rule's sound when its
 * evaluation succeeds. Each turn, SimulateQ0 steps the rules, which puts their indices into one of
 * two queues, and then plays from the queues: at most one paced sound, but all immediate ones.
 * Setup creates fresh rules for a map, and loading creates them again with saved state. The queues
 * and the save refer to rules by index, so the order of the rules matters.
 */
namespace vantor.game;

/// <summary>
/// Occasionally plays an ambient sound when a value of the region, such as its supporters, has risen.
/// </summary>
public class SoundMachine : Component, ISimulateQ0, ISimulationSetup, Serializable
{
    const float Volume = 0.1f;
    const float SupportersPerStep = 50;
    const string NothingPlayed = "_";

    public WorldController? world;
    public readonly List<SoundMachineInfo> sounds = [];

    /// <summary>The indices of the rules whose sounds are to be played one after another.</summary>
    public readonly Queue<int> soundsQueue = [];

    /// <summary>The indices of the rules whose sounds are to be played immediately.</summary>
    public readonly Queue<int> activeQueue = [];

    /// <summary>The pause until the next sound of <see cref="soundsQueue"/> may play.</summary>
    public int turnsToWait = 3;
    /// <summary>
    /// The id of the last paced sound. Its rule is not evaluated again until another paced sound
    /// has played, so no paced sound is queued again right after itself. The initial value matches
    /// none of the rules' ids.
    /// </summary>
    public string previousSoundPlayed = NothingPlayed;

    /// <summary>Creates the rules, and restores their state from the lists if they contain saved values.</summary>
    public void Initialise(List<int>? waits = null, List<int?>? previousStates = null, List<int>? timesTriggered = null)
    {
        var game = world ??= Need<WorldController>();
        (string id, string clip, Func<int?> watched)[] rules =
        [
            ("market_chatting", "audio/Market_Chatting-v1", () => game.simulation.num_zone_gov_control),
            ("urban_good", "audio/Urban_good-v1", () => Supporters(CoreZoneType.Urban)),
            ("urban_bad", "audio/Urban_bad-v1", () => Hostiles(CoreZoneType.Urban)),
            ("rural_good", "audio/Rural_Good-v2", () => Supporters(CoreZoneType.Rural)),
            ("rural_bad", "audio/Rural_bad_v2", () => Hostiles(CoreZoneType.Rural)),
        ];

        sounds.Clear();
        // Saved values are matched to rules by position. Reordering the rules would give a saved
        // state to the wrong sound.
        foreach (var (k, (id, clip, watched)) in rules.Index())
        {
            // A missing or too short list makes the comparison false, so the rule gets a random
            // wait.
            int wait = k < waits?.Count ? waits[k] : Rand.Int(5, 15);
            // The default of -1 marks a rule that has not been evaluated yet; StepRule leaves its
            // countdown alone.
            int count = k < timesTriggered?.Count ? timesTriggered[k] : -1;
            AddSound(
                id,
                new Sound(clip),
                watched,
                immediate: false,
                wait,
                LambdaChangeType.GREATER,
                previousStates?.ElementAtOrDefault(k),
                count
            );
        }
        Log.Verbose("Sound machine initialised with {0} sounds.", sounds.Count);

        // Counts whole steps of 50, so small changes go unnoticed: 149 supporters give 2, and 150
        // give 3.
        int Supporters(CoreZoneType type) =>
            (int)(game.simulation.total_gov_supporters_by_zone_type[(int)type] / SupportersPerStep);

        int Hostiles(CoreZoneType type) =>
            (int)(game.simulation.total_hostile_supporters_by_zone_type[(int)type] / SupportersPerStep);
    }

    /// <summary>
    /// Adds the rule and returns true, or logs the first problem found and returns false without
    /// adding anything. The immediate flag decides which queue the rule uses.
    /// </summary>
    public bool AddSound(
        string id,
        Sound? sound,
        Func<int?>? condition,
        bool immediate,
        int initialWait,
        LambdaChangeType changeType,
        int? previousState = null,
        int timesTriggered = -1
    )
    {
        if (sound == null)
            Log.Warning("Sound associated with ID '{0}' is NULL, cannot add to SoundMachine!", id);
        else if (string.IsNullOrEmpty(id))
            Log.Warning("Cannot add sounds associated with an empty ID string to SoundMachine!");
        else if (condition == null)
            Log.Warning("Cannot add sounds associated with NULL lambda expression to SoundMachine!");
        else
        {
            sounds.Add(new(id, sound, initialWait, condition, immediate, changeType, previousState, timesTriggered));
            return true;
        }
        return false;
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase != LoadPhase.SpawningPrimary)
            return;
        this.world = world;
        previousSoundPlayed = NothingPlayed;
        // Replaces the field's initial pause, so on a new map the first queued sound can play in
        // the same turn.
        turnsToWait = 0;
        Initialise();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        // Rules are stepped before the queues are read, so a sound queued in this turn can also
        // play in it.
        for (int i = 0; i < sounds.Count; i++)
            StepRule(i);

        // The queue is touched only when the pause is over; until then its entries stay in order.
        if (turnsToWait <= 0 && soundsQueue.TryDequeue(out int paced))
        {
            Play(paced);
            previousSoundPlayed = sounds[paced].id;
            turnsToWait = Rand.Int(5, 15);
        }
        // Immediate sounds ignore the pause, and change neither it nor previousSoundPlayed.
        while (activeQueue.TryDequeue(out int immediate))
            Play(immediate);
        // Also runs in the turn that sets the pause, so a draw of 5 lets the next sound play five
        // turns later. With an empty queue it falls below zero, and the next queued sound plays
        // without delay.
        turnsToWait--;
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Chapter("SoundMachine");
        context.Serialize(ref turnsToWait).Serialize(ref previousSoundPlayed);
        int count = context.SerializeCount(sounds.Count);
        if (phase == Phase.Saving)
            Save(context);
        else
            Load(context, count);
    }

    void StepRule(int index)
    {
        var rule = sounds[index];
        // The count is negative until the rule is first evaluated. Its cooldown starts only then.
        if (rule.timesTriggered >= 0)
            rule.turnsToWait--;

        var queue = rule.immediate ? activeQueue : soundsQueue;
        // An index waits in its queue only once. A paced rule is also skipped while its sound was
        // the last one played.
        bool isEvaluated = !queue.Contains(index) && (rule.immediate || rule.id != previousSoundPlayed);
        if (isEvaluated && rule.Evaluate())
            queue.Enqueue(index);
        // Stored after Evaluate, so that the list holds the lowered countdown and the state that
        // Evaluate leaves.
        sounds[index] = rule;
    }

    void Play(int index) => sounds[index].sound.Play(SoundController.Group.sfx, Volume);

    /// <summary>
    /// Only soundsQueue is saved, because SimulateQ0 empties activeQueue in the turn that fills it.
    /// </summary>
    void Save(Context context)
    {
        foreach (var rule in sounds)
        {
            // The flag tells Load whether a state follows. A rule with a state takes four values,
            // one without takes three, and Load must read them in the same order.
            context.Write(rule.turnsToWait).Write(rule.lastVariableState.HasValue);
            if (rule.lastVariableState is { } state)
                context.Write(state);
            context.Write(rule.timesTriggered);
        }
        // Saves store these indices as floats.
        context.Serialize(soundsQueue.Select(index => (float)index).ToList());
    }

    void Load(Context context, int count)
    {
        List<int> waits = [],
            counts = [];
        List<int?> states = [];
        // Reads all saved entries, even if there are more than rules, so that the queue after them
        // is read correctly. Initialise ignores the surplus.
        for (int i = 0; i < count; i++)
        {
            waits.Add(context.ReadInt());
            states.Add(context.ReadBool() ? context.ReadInt() : null);
            counts.Add(context.ReadInt());
        }
        // Must come before the queue is restored, because the indices are checked against the new
        // rules. Those without a rule are dropped.
        Initialise(waits, states, counts);

        List<float> queued = [];
        context.Serialize(queued);
        foreach (float index in queued.Where(index => index >= 0 && index < sounds.Count))
            soundsQueue.Enqueue((int)index);
    }
}
