namespace Tarsovin.Engine;

/// <summary>What a routine yields to sleep for longer than a frame.</summary>
public sealed class Wait
{
    public static readonly Wait EndOfFrame = new(static () => true);

    readonly Func<bool> isOver;

    Wait(Func<bool> isOver) => this.isOver = isOver;

    internal bool IsOver => isOver();

    internal Action? OnAbandoned { get; private init; }

    /// <param name="onAbandoned">Runs if the routine is stopped while it waits.</param>
    public static Wait Until(Func<bool> condition, Action? onAbandoned = null) =>
        new(condition) { OnAbandoned = onAbandoned };

    public static Wait Seconds(float seconds)
    {
        float end = Time.Now + seconds;
        return new(() => Time.Now >= end);
    }

    public static Wait RealSeconds(float seconds)
    {
        float end = Time.Real + seconds;
        return new(() => Time.Real >= end);
    }
}
