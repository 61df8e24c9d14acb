namespace vantor.game;

/// <summary>Which change of a watched value fires a rule: any value at all, a rise or a fall.</summary>
public enum LambdaChangeType
{
    NONE,
    GREATER,
    LESSER,
}

/// <summary>One rule of the <see cref="SoundMachine"/>.</summary>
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

    /// <summary>The watched value. Without one the rule does not fire.</summary>
    public Func<int?> condition = condition;

    /// <summary>It neither rests nor waits for the machine's pause.</summary>
    public bool immediate = immediate;

    /// <summary>-1 until the first evaluation, before which the rest does not count down.</summary>
    public int timesTriggered = timesTriggered;
    public int? lastVariableState = lastVariableState ?? (changeType == LambdaChangeType.NONE ? null : 0);
    public LambdaChangeType changeType = changeType;

    /// <summary>Reads the watched value, and answers whether the rule fires.</summary>
    public bool Evaluate()
    {
        int? value = condition();
        bool fires = (immediate || turnsToWait <= 0) && value is { } now && HasChanged(now);
        if (fires)
        {
            turnsToWait = Rand.Int(50, 70);
            timesTriggered++;
        }
        lastVariableState = value;
        timesTriggered = Math.Max(timesTriggered, 0);
        return fires;
    }

    readonly bool HasChanged(int value) =>
        lastVariableState is not { } last
        || changeType switch
        {
            LambdaChangeType.GREATER => value > last,
            LambdaChangeType.LESSER => value < last,
            _ => true,
        };
}
