namespace vantor.engine;

/// <summary>
/// The base class of effects on the map. Its owner runs it each frame while it is <see cref="running"/>, and then
/// destroys it.
/// </summary>
public class IEffect
{
    public bool running;
    public readonly Timer delayTimer = new(0, TimerType.RealTime, autostart: false);
    public Vector2 delayedPosition;

    /// <param name="raycast">Whether the position has no height yet, so that the effect must choose one.</param>
    public virtual void Play(Vector3 position, bool raycast = false) { }

    public virtual void PlayWithDelay(Vector2 position, float delay)
    {
        running = true;
        delayTimer.Restart(delay, remainPausedIfPaused: false);
        delayedPosition = position;
    }

    public virtual void Run() { }

    public virtual void SetParent(Node parent) { }

    public virtual void Destroy() { }

    /// <summary>A copy of a template. Throws if there is none.</summary>
    protected static T Instantiate<T>(string path, Node? parent = null)
        where T : class =>
        Templates.Create<T>(path, parent)
        ?? throw new InvalidOperationException($"'{path}' holds no {typeof(T).Name}.");
}
