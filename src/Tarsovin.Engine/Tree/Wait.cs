namespace Tarsovin.Engine;

/// <summary>A routine yields this to wait for a time or a condition.</summary>
public sealed class Wait
{
    /// <summary>
    /// Continues after the frame has been drawn. <see cref="Routines"/> sees to that, so the condition is always true.
    /// </summary>
    public static readonly Wait EndOfFrame = new(static () => true);

    readonly Func<bool> isOver;

    Wait(Func<bool> isOver) => this.isOver = isOver;

    internal bool IsOver => isOver();

    internal Action? OnAbandoned { get; private init; }

    /// <param name="onAbandoned">Called if the routine is stopped while it waits.</param>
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
