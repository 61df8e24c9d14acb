using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace vantor.ui;

/// <summary>The queue of units in training, and the panel from which the player deploys them.</summary>
public abstract partial class Deployment : Component, ISimulateQ0, IReloadGui, Serializable
{
    /// <summary>More than any game needs. An initiative of a scenario could otherwise train a million units.</summary>
    const int MaxTrainees = 200;

    /// <summary>In the same order as their chips.</summary>
    public readonly List<Trainee> trainees = [];

    public GameView gameView
    {
        get => field ??= Scenes.Find<GameView>(includeInactive: true) ?? throw Unset.Link();
        set;
    }

    protected WorldController world => gameView.world;

    bool IsDeploymentLesson => world.tutorial.IsModule(Tutorial.Module.MILITARY_INIT_AND_TRAINING_2);

    public abstract void ReloadGui();

    /// <summary>Updates the panel without triggering events, because events are loaded after the trainees.</summary>
    protected virtual void ShowTrainees() => ReloadGui();

    public void SpawnTrainee(int numSoldiersNeeded, Partisan party, int deployTurns, float withdrawTimer = -1) =>
        SpawnTrainee(numSoldiersNeeded, party, deployTurns, [], withdrawTimer);

    /// <summary>
    /// Adds units of one kind to the queue, until it is full. They all share the array of attachments.
    /// </summary>
    public void SpawnTrainee(
        int numSoldiersNeeded,
        Partisan party,
        int deployTurns,
        AttachmentType[] attachments,
        float withdrawTimer = -1,
        float withdrawExtendedCount = 0
    )
    {
        for (int i = 0; i < numSoldiersNeeded && trainees.Count < MaxTrainees; i++)
            BeginTraining(party, deployTurns, 0, attachments, withdrawTimer, withdrawExtendedCount);
    }

    /// <summary>
    /// Adds one unit to the queue, behind those that will be ready at the same time or earlier. Returns null for a
    /// party that cannot train.
    /// </summary>
    /// <remarks>
    /// A soldier that the other player has given continues its tour of duty. With a timer of -1, a new tour starts when
    /// it is deployed.
    /// </remarks>
    public virtual Trainee? BeginTraining(
        Partisan party,
        int spawnTime,
        float initialProgress,
        AttachmentType[] attachments,
        float withdrawTimer,
        float withdrawExtendedCount
    )
    {
        var trainee = new Trainee(party, spawnTime, initialProgress)
        {
            attachments = attachments,
            withdrawTimer = withdrawTimer,
            withdrawExtendedCount = withdrawExtendedCount,
        };
        if (GetTrainingTimerPrefab(trainee, party, attachments) is not { } makeChip)
            return null;
        var chip = trainee.chip = makeChip();
        indicators.Add(chip.Node);
        chip.Node.Active = true;
        if (chip.Get<DeploymentDragger>() is { } dragger)
            (dragger.deployment, dragger.trainee) = (this, trainee);

        int index = PlaceInQueue(trainee.timeleft);
        trainees.Insert(index, trainee);
        chip.Node.SiblingIndex = index;
        ShowMonths();
        // Units are usually bought while the game is paused, and must be visible before the next turn.
        ShowTrainees();
        return trainee;
    }

    /// <summary>Changes the training time of a party's units that have not finished.</summary>
    public void UpdateTrainingTimes(int change, Partisan party)
    {
        foreach (var trainee in trainees)
            if (trainee.party == party && trainee.isTraining)
                trainee.duration += change;
        ShowMonths();
    }

    /// <summary>The training time of soldiers that are bought now, at the current speed.</summary>
    public int MonthsToTrain(Partisan party, int turns) => Months(party, Math.Max(turns, 0), joining: 1);

    // Updates all trainees, because a new unit also changes the pace of others.
    void ShowMonths()
    {
        foreach (var trainee in trainees)
            trainee.chip.ConfigureWithParameters(trainee.fill, Months(trainee.party, trainee.timeleft, joining: 0));
    }

    int Months(Partisan party, float turns, int joining)
    {
        int coalition = CountOf(Partisan.International) + joining;
        int national = CountOf(Partisan.National) + joining;
        return Maths.CeilToInt(
            turns / TrainingRate(world.simulation, party, coalition, national) / Simulator.TurnsPerMonth
        );
    }

    int CountOf(Partisan party) => trainees.Count(trainee => trainee.party == party);

    public int NumSoldiersInDeployment() => trainees.Count;

    public bool HasTrainees() => trainees.Count > 0;

    /// <summary>Despite its name, the number of units that have finished training and wait to be deployed.</summary>
    public int NumSoldiersTraining() => trainees.Count(trainee => !trainee.isTraining);

    public int NumSoldierReady(Partisan type) => Ready(type, null).Count();

    public int NumSoldierReady(Partisan type, AttachmentType attachment) => Ready(type, attachment).Count();

    public bool WithdrawTrainedSoldier(Partisan type) => Dismiss(Ready(type, null).FirstOrDefault());

    public bool WithdrawTrainedSoldier(Partisan type, AttachmentType attachment) =>
        Dismiss(Ready(type, attachment).FirstOrDefault());

    /// <summary>
    /// The suggested trainee if it has finished, otherwise null. Without a suggestion, the first finished one that is
    /// not being dragged.
    /// </summary>
    public Trainee? GetTraineeForDeployment(Trainee? suggested = null) =>
        suggested == null ? trainees.Find(trainee => !trainee.isTraining && trainee.token == null)
        : suggested.isTraining ? null
        : suggested;

    public void SimulateQ0(WorldSimulation global, WorldController world)
    {
        int coalition = CountOf(Partisan.International);
        int national = CountOf(Partisan.National);
        if (national >= 3 || coalition >= 4)
            world.gameEvents.Trigger("soldier_training_penalty");

        bool lessonWaits = false;
        for (int i = trainees.Count - 1; i >= 0; i--)
        {
            var trainee = trainees[i];
            if (trainee.isTraining)
            {
                Train(trainee, TrainingRate(global, trainee.party, coalition, national));
                continue;
            }
            trainee.chip.ConfigureWithParameters(1, 0);
            if (IsDeploymentLesson)
                lessonWaits = trainee.hasWaitedForSomeTime = true;
        }
        if (lessonWaits)
            GlobalState.ForcedPause.Retain();
        ReloadGui();
    }

    // Soldiers of the same kind slow each other down, and coalition soldiers also slow down experts. National ones
    // train more slowly while no coalition soldiers are in the region, unless unit_int_to_nat is set.
    static float TrainingRate(WorldSimulation global, Partisan party, int coalition, int national)
    {
        bool isNational = party == Partisan.National;
        float pace = IsWithoutTeachers(global, party) ? 0.6f : 1;
        float crowding = isNational
            ? (global.mult_training_penalty_mod + 0.1f) * (national - 1)
            : (global.mult_training_penalty_mod + 0.2f) * (coalition - 1);
        return MathF.Max(0.1f, pace - crowding);
    }

    /// <summary>The kind of unit and, while it is in training, what slows it down.</summary>
    public string Describe(Trainee trainee)
    {
        string text = trainee.GetPrefix();
        if (!trainee.isTraining)
            return text;
        int alike = CountOf(trainee.party);
        if (alike > 1 && trainee.isSoldier)
            text += "\n" + Locale.Text("{0} of a kind train at once, which slows them all down.", alike);
        return text + ExplainPace(trainee.party);
    }

    /// <summary>
    /// How a party's training can be faster, starting with a line break; empty if there is nothing to say.
    /// </summary>
    public string ExplainPace(Partisan party) =>
        party == Partisan.National && !world.simulation.unit_int_to_nat
            ? "\n" + Locale.Text("National soldiers train faster while Coalition soldiers are in the region.")
            : "";

    static bool IsWithoutTeachers(WorldSimulation global, Partisan party) =>
        party == Partisan.National && global.total_int_soldiers < 1 && !global.unit_int_to_nat;

    void Train(Trainee trainee, float rate)
    {
        // The names of the two sounds are the wrong way round: "end" is played at the start.
        if (trainee.progress == 0)
            SoundController.Play("audio/Soldier_training_end_v4");
        trainee.progress += rate;
        if (!trainee.isTraining)
            SoundController.Play("audio/Soldier_training_beginv4");
        if (trainee.isSoldier && trainee.progress >= 0.15f)
            world.gameEvents.Trigger("SoldierTraining");
        int months = Maths.CeilToInt((trainee.duration - trainee.progress) / rate / Simulator.TurnsPerMonth);
        trainee.chip.ConfigureWithParameters(trainee.progress / trainee.duration, months);
    }

    // The queue may no longer be sorted, because units train at different speeds.
    int PlaceInQueue(float timeleft)
    {
        int before = -1;
        for (int i = 0; i < trainees.Count; i++)
            if (trainees[i].timeleft <= timeleft && (before < 0 || trainees[i].timeleft >= trainees[before].timeleft))
                before = i;
        return before + 1;
    }

    IEnumerable<Trainee> Ready(Partisan party, AttachmentType? attachment) =>
        trainees.Where(trainee =>
            !trainee.isTraining
            && trainee.party == party
            && (attachment == null || trainee.firstAttachment == attachment)
        );

    bool Dismiss(Trainee? trainee)
    {
        if (trainee == null)
            return false;
        trainee.chip.Node.Inactive().Destroy();
        return trainees.Remove(trainee);
    }
}
