namespace vantor.playables;

/// <summary>A timeline clip that calls the listeners of <see cref="action"/> when it is reached.</summary>
public class TimelineEventPlay : ITimelineClip
{
    public static event Action<TimelineEventPlay, Timeline?> action = (_, _) => { };

    public Timeline? director;

    public void Begin() => action(this, director);
}

/// <summary>A timeline clip that runs a single callback, for example at the end of a menu's transition.</summary>
public class TimelineEventStop : ITimelineClip
{
    public delegate void Event();

    public static Event? action;

    public Timeline? director;

    public void Begin() => action?.Invoke();
}

public class TimelineEventPlayAsset
{
    public readonly TimelineEventPlay template = new();

    public TimelineEventPlay CreatePlayable(Node owner) =>
        new() { director = owner.Get<Timeline>() ?? template.director };
}

public class TimelineEventStopAsset
{
    public readonly TimelineEventStop template = new();

    public TimelineEventStop CreatePlayable(Node owner) =>
        new() { director = owner.Get<Timeline>() ?? template.director };
}
