namespace Tarsovin.Engine;

/// <summary>
/// Plays one named state at a time: an animation with a length, and a function that sets the pose for each moment.
/// </summary>
public sealed class Animator : Component
{
    readonly List<AnimatorState> states = [];
    readonly Dictionary<string, (int value, Action<int>? changed)> parameters = [];

    public IReadOnlyList<AnimatorState> States => states;
    public AnimatorState? Current { get; private set; }

    /// <summary>Played when the animator is enabled while it has no current state.</summary>
    public string? DefaultState { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>The progress of the current state: 1 is its end, and 2 the end of a second loop.</summary>
    public float NormalizedTime { get; private set; }

    public int StateHash => Current?.Hash ?? 0;

    /// <summary>Adds or replaces a state.</summary>
    /// <param name="pose">Sets the pose for a progress from 0, the start of the state, to 1, its end.</param>
    public Animator State(string name, float seconds, Action<float>? pose = null) => Add(new(name, seconds, pose));

    public Animator Looping(string name, float seconds, Action<float> pose) =>
        Add(new(name, seconds, pose) { Loops = true });

    Animator Add(AnimatorState state)
    {
        states.RemoveAll(other => other.Name == state.Name);
        states.Add(state);
        return this;
    }

    /// <summary>Adds an integer parameter, which starts at 0, and a function to call when it changes.</summary>
    public Animator Parameter(string name, Action<int> changed)
    {
        parameters[name] = (0, changed);
        return this;
    }

    public int GetInteger(string name) => parameters.GetValueOrDefault(name).value;

    public void SetInteger(string name, int value)
    {
        var (old, changed) = parameters.GetValueOrDefault(name);
        parameters[name] = (value, changed);
        if (value != old)
            changed?.Invoke(value);
    }

    public bool Has(string state) => states.Exists(it => it.Name == state);

    public void Play(string state, float normalizedTime = 0)
    {
        if (!Has(state))
            Resources.ReportMissing("animator state", $"{Node.Name}:{state}");
        Play(StableHash.Of(state), normalizedTime);
    }

    /// <summary>An unknown state counts as finished at once, so that nothing waits on it for ever.</summary>
    public void Play(int stateHash, float normalizedTime = 0)
    {
        Current = states.Find(state => state.Hash == stateHash);
        NormalizedTime = Current == null ? 1 : normalizedTime;
        Current?.Show(NormalizedTime);
    }

    public void Advance(float seconds)
    {
        if (Current is not { } state)
            return;
        float before = NormalizedTime;
        float after = NormalizedTime += seconds / MathF.Max(state.Seconds, 1e-4f);
        if (state.Loops || before < 1 || after < 1)
            state.Show(after);
    }

    protected internal override void WhenEnabled()
    {
        if (Current == null && DefaultState != null)
            Play(DefaultState);
    }

    protected internal override void EachFrame() => Advance(Time.Delta * Speed);
}

public sealed record AnimatorState(string Name, float Seconds, Action<float>? Pose = null)
{
    public int Hash { get; } = StableHash.Of(Name);
    public bool Loops { get; init; }

    internal void Show(float time) => Pose?.Invoke(Loops ? Maths.Repeat(time, 1) : Maths.Clamp01(time));
}
