namespace Tarsovin.Engine;

/// <summary>A simulated finger for tests and tools, from touching the screen to leaving it.</summary>
public sealed class Finger
{
    readonly Host host;
    readonly int id;

    internal Finger(Host host, int id, Vector2 at)
    {
        (this.host, this.id, Position) = (host, id, at);
        host.Send(EventOf(TouchPhase.Began));
    }

    public Vector2 Position { get; private set; }

    /// <summary>Moves to a point in small steps, like a real finger.</summary>
    public Finger Glide(Vector2 to, int steps = 8)
    {
        var from = Position;
        for (int step = 1; step <= steps; step++)
            host.Send(MoveTo(Vector2.Lerp(from, to, (float)step / steps)));
        return this;
    }

    public void Lift() => host.Send(EventOf(TouchPhase.Ended));

    /// <summary>Ends the touch as the system does when it recognises a palm or a gesture of its own.</summary>
    public void Cancel() => host.Send(EventOf(TouchPhase.Canceled));

    /// <summary>Moves the finger. The caller must send the returned event.</summary>
    internal InputEvent MoveTo(Vector2 to)
    {
        Position = to;
        return EventOf(TouchPhase.Moved);
    }

    InputEvent.Touched EventOf(TouchPhase phase) => new(id, phase, Position);
}
