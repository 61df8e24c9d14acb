namespace vantor.engine;

/// <summary>
/// The camera of the map. It has the same interface in both front ends: to move, lock and observe the view.
/// </summary>
public abstract class GameCamera : EventHandler
{
    /// <summary>A view to fly to. The flight to it takes 1 / <see cref="speed"/> seconds.</summary>
    public class Waypoint(Vector2 position, float zoom, float speed = 1)
    {
        public float zoom = zoom;
        public Vector2 position = position;
        public float speed = speed;

        /// <summary>
        /// Called with the previous waypoint when the flight leaves it for this one. Not called for a route's first
        /// waypoint.
        /// </summary>
        public Action<Waypoint>? begin;

        /// <summary>Called with this waypoint when it is reached.</summary>
        public Action<Waypoint>? arrive;
        public object? data;
    }

    public class StretchableTransform(Node transform) : Stretchable
    {
        public void Stretch(Vector2 stretch) => transform.Scale = new(stretch, transform.Scale.Z);
    }

    public required Camera cam;
    public Vector2 worldsize = new(1920, 1080);
    public bool didStretch;

    /// <summary>The scale of the map's objects. A negative x mirrors the map.</summary>
    public Vector2 stretch = Vector2.One;

    /// <summary>
    /// Increases whenever the player pans or zooms. Code that has moved the camera moves it back only if this has not
    /// changed.
    /// </summary>
    public int interactionGeneration;
    public bool enableMapZoom = true;
    public bool enableMapPan = true;
    public Queue<Waypoint>? waypoints;
    public float animationTime;
    public Waypoint? animationSource;

    readonly List<Action<GameCamera>?> changeEventListeners = [];
    readonly List<Stretchable> stretchables = [];
    int passesRunning;

    public Vector2 screensize => Display.Size;

    /// <summary>
    /// How much the view stretches things horizontally. Divide the width of a sign by it to keep the sign round.
    /// </summary>
    public virtual float Widening => 1;

    public bool isAnimating => waypoints is { Count: > 0 };

    /// <summary>0 is the closest view, 1 the whole map.</summary>
    public abstract float GetZoom();

    public abstract void InterpolateAnimation(Waypoint from, Waypoint to, float t);

    /// <summary>Returns a waypoint for the current view.</summary>
    public abstract Waypoint MakeWaypoint(float speed = 1);

    public virtual void SetWorldSize(Vector2 size) => worldsize = size;

    public virtual void SetupButtonEvents(ButtonEvents buttonEvents) { }

    public void AddChangeListener(Action<GameCamera> listener) => changeEventListeners.Add(listener);

    public bool HasChangeListener(Action<GameCamera> listener) => changeEventListeners.Contains(listener);

    public bool RemoveChangeListener(Action<GameCamera> listener)
    {
        int index = changeEventListeners.IndexOf(listener);
        if (index < 0)
            return false;

        // While the listeners are being called, by index, replace the entry with null instead of removing it. The gaps
        // are removed afterwards.
        if (passesRunning > 0)
            changeEventListeners[index] = null;
        else
            changeEventListeners.RemoveAt(index);
        return true;
    }

    public void InvokeChangeListeners()
    {
        passesRunning++;
        try
        {
            for (int i = 0, count = changeEventListeners.Count; i < count; i++)
                changeEventListeners[i]?.Invoke(this);
        }
        finally
        {
            if (--passesRunning == 0)
                changeEventListeners.RemoveAll(static listener => listener == null);
        }
    }

    public void LockInteraction(bool isLocked) => enableMapZoom = enableMapPan = !isLocked;

    /// <summary>Locking also zooms out to the whole map.</summary>
    public void LockZoom(bool isLocked)
    {
        if (isLocked)
            Animate(new Waypoint(Vector2.Zero, zoom: 1, speed: 5));
        LockInteraction(isLocked);
        Log.Debug("LockZoom: {0}", isLocked);
    }

    public void RegisterStretchable(Node transform) => RegisterStretchable(new StretchableTransform(transform));

    // Components also convert to nodes, so without this priority a call with one would be ambiguous.
    [System.Runtime.CompilerServices.OverloadResolutionPriority(1)]
    public void RegisterStretchable(Stretchable stretchable)
    {
        if (didStretch)
        {
            Log.Warning("RegisterStretchable when stretching already took place. Applying stretch anyway.");
            stretchable.Stretch(stretch);
        }
        stretchables.Add(stretchable);
    }

    public void DoStretch()
    {
        if (didStretch)
            Log.Error("Already called DoStretch() - calling it again. Things may double stretch now.");
        didStretch = true;
        foreach (var stretchable in stretchables.ToArray())
            stretchable.Stretch(stretch);
    }

    /// <summary>Keeps the current view for 1 / <paramref name="speed"/> seconds.</summary>
    public void Animate(float speed) => Animate(MakeWaypoint(speed));

    public virtual void Animate(Waypoint goal) => Animate(new Queue<Waypoint>([goal]));

    /// <summary>Flies from the current view through the waypoints. Replaces any flight that is still running.</summary>
    public virtual void Animate(Queue<Waypoint> route)
    {
        animationSource = MakeWaypoint(1);
        waypoints = route;
        animationTime = 0;
    }

    /// <summary>
    /// Advances a flight by one frame. While the player holds a unit, the flight stands still: even a click on the unit
    /// would otherwise carry it along, into another zone.
    /// </summary>
    public void UpdateAnimation()
    {
        if (waypoints is not { Count: > 0 } route || animationSource == null || GlobalState.IsActiveAbility.IsRetained)
            return;

        var target = route.Peek();
        animationTime = Maths.Clamp01(animationTime + Time.Delta * target.speed);
        InterpolateAnimation(animationSource, target, animationTime);
        InvokeChangeListeners();
        if (animationTime < 1)
            return;

        route.Dequeue();
        target.arrive?.Invoke(target);
        animationSource = target;
        if (waypoints.TryPeek(out var next))
        {
            animationTime = 0;
            next.begin?.Invoke(target);
        }
    }
}
