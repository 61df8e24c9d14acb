using static vantor.engine.EventHandler;

namespace vantor.engine;

/// <summary>
/// Hands each finger, and the mouse as one more, to the game's touch handlers, late in every frame. A new touch goes
/// down a chain of hit tests; the rest of it goes only to those who claimed or observed it there.
/// </summary>
public partial class InputEvents : Component
{
    /// <summary>In pixels. A claim on a move of this much shakes off the finger's other handlers.</summary>
    public const float movementThreshold = 4;

    const int MostEmitPasses = 9;
    const float ReferenceDpi = 160;

    /// <summary>
    /// When set, flat colliders in the world take no touches: the front end picks by ray and by handle.
    /// </summary>
    public Camera? uiCamera;

    /// <summary>The camera that looks at the map in relief; none in the touch front end.</summary>
    public Camera? mainCamera;

    readonly List<Pair> claimee = [];
    readonly List<Pair> observers = [];
    readonly List<IEventHandler> lurkers = [];
    readonly Dictionary<int, Touch> cache = [];
    readonly List<Touch> touches = [];

    /// <summary>Where each finger came down that has not moved far enough to be more than a tap.</summary>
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

    /// <summary>The fingers on the screen in this frame, a pressed mouse among them.</summary>
    public int numTouches => touches.Count;

    /// <summary>Offers a handler every new touch that no hit test claims. An index of -1 puts it last.</summary>
    public void Subscribe(IEventHandler handler, int index = -1)
    {
        if (lurkers.Contains(handler))
        {
            Log.Warning("Subscribing EventHandler '{0}' twice. Ignored second subscribe", handler);
            return;
        }
        if (index > lurkers.Count)
            Log.Warning("Subscribing input lurker out-of-bounds. Appended it to the end instead.");
        lurkers.Insert(index == -1 ? lurkers.Count : Math.Min(index, lurkers.Count), handler);
    }

    public bool Remove(IEventHandler handler) => lurkers.Remove(handler);

    /// <summary>Passes a touch on to a successor, as soon as its handler next answers a begin or a move.</summary>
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

    /// <summary>Gives a touch that began on a widget to a handler, which hears of it at its first move.</summary>
    public void AddClaimer(PointerEvent eventData, IEventHandler handler) =>
        claimee.Add(new Pair(eventData.Id, handler, receivedBegin: false));

    /// <summary>Sends the current moves to their observers again, for when the map has moved under them.</summary>
    public void EmitEvents()
    {
        hoverIsStale = true;
        if (isMainLoopRunning)
            shouldEmitEventsAgain = true;
        else
            EmitMoveEventsAgain();
    }

    /// <param name="touchId">A finger's id, or -1 for the mouse.</param>
    public Widget? GetHoveredSceneObject(int touchId = PointerEvent.MouseId) => Interface.Under(touchId);

    public PointerEvent? GetPointerEventData(TouchEvent touch) => Interface.PointerOf(touch.raw.FingerId);

    public Touch? GetPreviousTouch(Touch rawTouch) =>
        cache.TryGetValue(rawTouch.FingerId, out var previous) ? previous : null;

    /// <summary>The dispatcher has nothing to add to the debug log.</summary>
    public void LogToLogger(Log.IVisitor logger) { }

    protected override void WhenCreated() =>
        Log.Info(
            "InputEvents has mainCamera: {0}, has uiCamera: {1}",
            mainCamera != null ? "Yes" : "No",
            uiCamera != null ? "Yes" : "No"
        );

    // The threshold outlives scenes, so it is scaled from its default and not from what the last scene left.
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
                // Whoever had the mouse before the first responder still hears that the button went up.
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
        if (Interface.IsForFingers && IsStillATap(raw))
        {
            if (raw.Phase == TouchPhase.Moved)
                return;
            raw = raw with { Delta = Vector2.Zero };
        }
        var touch = new TouchEvent(this, raw);
        if (raw.Phase == TouchPhase.Began)
        {
            RunHitTests(touch);
            return;
        }
        HandleListeners(claimee, touch);
        HandleListeners(observers, touch);
    }

    // A fingertip rolls a little as it taps, and must neither drag the map nor lose what it meant.
    bool IsStillATap(Touch raw)
    {
        if (raw.Phase == TouchPhase.Began)
            taps[raw.FingerId] = raw.Position;
        if (!taps.TryGetValue(raw.FingerId, out var start))
            return false;
        bool isTap = Vector2.Distance(start, raw.Position) < Interface.DragThreshold;
        if (!isTap || HasLifted(raw))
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
        pair.handler = HandleSwap(pair.handler, touch);
        return outcome;
    }

    int DropPairs(Predicate<Pair> match) => claimee.RemoveAll(match) + observers.RemoveAll(match);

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
            if (pass == MostEmitPasses)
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
        // An observer that moves the camera in turn must wait for the next pass, also outside the routing.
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
