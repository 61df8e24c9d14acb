namespace vantor.game;

/// <summary>
/// Whether a rise or a fall of the watched value triggers a rule. With <see cref="NONE"/>, any value does.
/// </summary>
public enum LambdaChangeType
{
    NONE,
    GREATER,
    LESSER,
}

/// <summary>A rule of the <see cref="SoundMachine"/>.</summary>
public struct SoundMachineInfo(
    string id,
    Sound sound,
    int turnsToWait,
    Func<int?> condition,
    bool immediate,
    LambdaChangeType changeType,
    int? lastVariableState,
    int timesTriggered
)
{
    public string id = id;
    public Sound sound = sound;
    public int turnsToWait = turnsToWait;

    /// <summary>Returns the watched value. If it returns null, the rule is not triggered.</summary>
    public Func<int?> condition = condition;

    /// <summary>Plays at once: ignores the rule's cooldown and the pause between sounds.</summary>
    public bool immediate = immediate;

    /// <summary>-1 until the first evaluation. The cooldown does not run before that.</summary>
    public int timesTriggered = timesTriggered;
    public int? lastVariableState = lastVariableState ?? (changeType == LambdaChangeType.NONE ? null : 0);
    public LambdaChangeType changeType = changeType;

    /// <summary>Reads the watched value, and returns whether it triggers the rule.</summary>
    public bool Evaluate()
    {
        int? value = condition();
        bool fires = (immediate || turnsToWait <= 0) && value is { } now && IsTriggeredBy(now);
        if (fires)
        {
            turnsToWait = Rand.Int(50, 70);
            timesTriggered++;
        }
        lastVariableState = value;
        timesTriggered = Math.Max(timesTriggered, 0);
        return fires;
    }

    readonly bool IsTriggeredBy(int value) =>
        lastVariableState is not { } last
        || changeType switch
        {
            LambdaChangeType.GREATER => value > last,
            LambdaChangeType.LESSER => value < last,
            _ => true,
        };
}
