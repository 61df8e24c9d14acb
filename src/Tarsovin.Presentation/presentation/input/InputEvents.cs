using static vantor.engine.EventHandler;

namespace vantor.engine;

/// <summary>
/// Passes the touches of fingers and the mouse to event handlers, in LateFrame. For a new touch, hit tests find the
/// handlers that are offered it. Later events of the touch only go to the handlers that claimed or observed it.
/// </summary>
public partial class InputEvents : Component
{
    /// <summary>
    /// In pixels per frame. If a handler claims a movement of at least this distance, the touch is removed from all
    /// other handlers.
    /// </summary>
    public const float movementThreshold = 4;

    const int MaxEmitPasses = 9;
    const float ReferenceDpi = 160;

    /// <summary>
    /// If this were set, 2D colliders on the map would receive no touches. Neither front end sets it, because the
    /// models on the 3D map have such colliders too.
    /// </summary>
    public Camera? uiCamera;

    /// <summary>The camera of the 3D map; null in the touch front end.</summary>
    public Camera? mainCamera;

    // The handlers that have claimed a touch, those that observe one, and the subscribers, which are offered the new
    // touches that nothing else has claimed.
    readonly List<Pair> claimers = [];
    readonly List<Pair> observers = [];
    readonly List<IEventHandler> subscribers = [];

    /// <summary>The touches as they were last routed, by finger.</summary>
    readonly Dictionary<int, Touch> cache = [];
    readonly List<Touch> touches = [];

    /// <summary>The starting positions of the fingers whose touches can still become taps.</summary>
    readonly Dictionary<int, Vector2> taps = [];
    (IEventHandler current, IEventHandler successor, bool simulateBegin)? swap;
    bool isMainLoopRunning;
    bool shouldEmitEventsAgain;

    sealed class Pair(int finger, IEventHandler handler, bool receivedBegin)
    {
        public readonly int finger = finger;
        public IEventHandler handler = handler;
        public bool receivedBegin = receivedBegin;
    }

    /// <summary>The number of fingers on the screen, including a pressed mouse.</summary>
    public int numTouches => touches.Count;

    /// <summary>
    /// Offers the handler all new touches that no hit test has claimed. Handlers are called in the order of
    /// <paramref name="index"/>; -1 adds it at the end.
    /// </summary>
    public void Subscribe(IEventHandler handler, int index = -1)
    {
        if (subscribers.Contains(handler))
        {
            Log.Warning("Subscribing EventHandler '{0}' twice. Ignored second subscribe", handler);
            return;
        }
        if (index > subscribers.Count)
            Log.Warning("Subscribing input lurker out-of-bounds. Appended it to the end instead.");
        subscribers.Insert(index == -1 ? subscribers.Count : Math.Min(index, subscribers.Count), handler);
    }

    public bool Remove(IEventHandler handler) => subscribers.Remove(handler);

    /// <summary>
    /// Replaces the handler of a touch, as soon as the current one returns from its TouchBegin or TouchMove.
    /// </summary>
    public void SwapHandler(IEventHandler current, IEventHandler successor, bool simulateTouchBegin)
    {
        if (swap is { } pending)
            Log.Debug(
                "Assigning a swap handler '{0}', when a swap handler '{1}' was already enqueued. Ignoring the first one.",
                successor,
                pending.successor
            );
        swap = (current, successor, simulateTouchBegin);
    }

    /// <summary>
    /// Lets a handler claim a touch that began on a widget. It receives TouchBegin with the next movement.
    /// </summary>
    public void AddClaimer(PointerEvent eventData, IEventHandler handler) =>
        claimers.Add(new Pair(eventData.Id, handler, receivedBegin: false));

    /// <summary>
    /// Sends the current movements to the observers again, because the map has moved under the fingers.
    /// </summary>
    public void EmitEvents()
    {
        hoverIsStale = true;
        if (isMainLoopRunning)
            shouldEmitEventsAgain = true;
        else
            EmitMoveEventsAgain();
    }

    /// <param name="touchId">The id of a finger; -1 for the mouse.</param>
    public Widget? GetHoveredSceneObject(int touchId = PointerEvent.MouseId) => Interface.WidgetUnder(touchId);

    public PointerEvent? GetPointerEventData(TouchEvent touch) => Interface.PointerOf(touch.raw.FingerId);

    public Touch? GetPreviousTouch(Touch rawTouch) =>
        cache.TryGetValue(rawTouch.FingerId, out var previous) ? previous : null;

    /// <summary>Does nothing, because there is nothing to log.</summary>
    public void LogToLogger(Log.IVisitor logger) { }

    protected override void WhenCreated() =>
        Log.Info(
            "InputEvents has mainCamera: {0}, has uiCamera: {1}",
            mainCamera != null ? "Yes" : "No",
            uiCamera != null ? "Yes" : "No"
        );

    // The threshold is static, so it may still have the value from the previous scene. Always start from the default.
    protected override void WhenStarted() =>
        Interface.DragThreshold = MathF.Max(
            Interface.DefaultDragThreshold,
            (int)(Display.Dpi * Interface.DefaultDragThreshold / ReferenceDpi)
        );

    protected override void LateFrame()
    {
        GatherTouches();
        isMainLoopRunning = true;
        try
        {
            bool mouseIsTaken = RouteToFirstResponder();
            foreach (var touch in touches)
            {
                // The first responder receives all mouse events. Earlier handlers still receive the release of the
                // button.
                if (!mouseIsTaken || touch.FingerId != PointerEvent.MouseId || HasLifted(touch))
                    Route(touch);
                RecordTouch(touch);
            }
            ServeEmitRequests();
            RouteHover();
        }
        finally
        {
            isMainLoopRunning = false;
        }
    }

    static bool HasLifted(Touch touch) => touch.Phase is TouchPhase.Ended or TouchPhase.Canceled;

    static bool IsDestroyed(IEventHandler handler) => handler is SceneObject { IsGone: true };

    void GatherTouches()
    {
        touches.Clear();
        touches.AddRange(Input.Touches);
        if (MousePhase() is { } phase)
            touches.Add(MouseTouch(phase));
    }

    void Route(Touch raw)
    {
        if (raw.Phase == TouchPhase.Stationary)
            return;
        bool isTap = Interface.IsForFingers && TrackTap(raw);
        if (isTap && raw.Phase == TouchPhase.Moved)
            return;
        var touch = new TouchEvent(this, raw) { hasMoved = Interface.IsForFingers && !isTap };
        if (raw.Phase == TouchPhase.Began)
        {
            RunHitTests(touch);
            return;
        }
        HandleListeners(claimers, touch);
        HandleListeners(observers, touch);
    }

    /// <summary>
    /// Returns whether the touch is still a tap. A fingertip moves slightly during a tap, and that must not drag the
    /// map or miss the target. When one finger starts to drag, the others that are down do not tap either, because they
    /// may be resting in a pinch.
    /// </summary>
    bool TrackTap(Touch raw)
    {
        if (raw.Phase == TouchPhase.Began)
            taps[raw.FingerId] = raw.Position;
        if (!taps.TryGetValue(raw.FingerId, out var start))
            return false;
        bool isTap = Vector2.Distance(start, raw.Position) < Interface.DragThreshold;
        if (!isTap)
            taps.Clear();
        else if (HasLifted(raw))
            taps.Remove(raw.FingerId);
        return isTap;
    }

    void HandleListeners(List<Pair> listeners, TouchEvent touch)
    {
        for (int i = listeners.Count - 1; i >= 0; i = Math.Min(i, listeners.Count) - 1)
        {
            var pair = listeners[i];
            if (pair.finger != touch.raw.FingerId)
                continue;
            if (IsDestroyed(pair.handler))
                listeners.RemoveAt(i);
            else if (HasLifted(touch.raw))
            {
                listeners.RemoveAt(i);
                pair.handler.TouchEnd(touch);
            }
            else if (SendMove(pair, touch) == Outcome.Claim)
            {
                if (touch.raw.Delta.LengthSquared() >= movementThreshold * movementThreshold)
                    DropPairs(other => other != pair && other.finger == pair.finger);
                return;
            }
        }
    }

    Outcome SendMove(Pair pair, TouchEvent touch)
    {
        if (!pair.receivedBegin)
        {
            pair.receivedBegin = true;
            pair.handler.TouchBegin(touch);
        }
        var outcome = pair.handler.TouchMove(touch);
        var successor = HandleSwap(pair.handler, touch);
        if (successor == pair.handler)
            return outcome;
        // In a quick drag, there may be no other movement.
        pair.handler = successor;
        return successor.TouchMove(touch);
    }

    int DropPairs(Predicate<Pair> match) => claimers.RemoveAll(match) + observers.RemoveAll(match);

    IEventHandler HandleSwap(IEventHandler handler, TouchEvent touch)
    {
        if (swap is not var (current, successor, simulateBegin) || current != handler)
            return handler;
        swap = null;
        if (simulateBegin)
            successor.TouchBegin(new TouchEvent(this, touch.raw, TouchPhase.Began));
        return successor;
    }

    void ServeEmitRequests()
    {
        for (int pass = 0; shouldEmitEventsAgain; pass++)
        {
            if (pass == MaxEmitPasses)
            {
                Log.Error("Caught a likely recursive loop in InputEvents::EmitMoveEventsAgain()");
                return;
            }
            shouldEmitEventsAgain = false;
            EmitMoveEventsAgain();
        }
    }

    void EmitMoveEventsAgain()
    {
        // Also set the flag when called from outside the main loop: an observer may move the camera, and would
        // otherwise call this method recursively.
        bool wasRunning = isMainLoopRunning;
        if (!wasRunning)
            GatherTouches();
        isMainLoopRunning = true;
        try
        {
            foreach (var raw in touches)
                if (raw.Phase is TouchPhase.Moved or TouchPhase.Stationary)
                    HandleListeners(observers, new TouchEvent(this, raw));
        }
        finally
        {
            isMainLoopRunning = wasRunning;
        }
    }

    void RecordTouch(Touch touch)
    {
        if (HasLifted(touch))
            cache.Remove(touch.FingerId);
        else
            cache[touch.FingerId] = touch;
    }
}
