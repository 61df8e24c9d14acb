namespace Tarsovin.Engine;

/// <summary>
/// The state of pointer, keys and fingers in this frame. Positions are in pixels from the window's bottom left corner.
/// Events that would cancel each other out in one frame, such as a press and its release, are delivered a frame apart.
/// </summary>
public static class Input
{
    const float RecentInputSeconds = 1;

    static readonly Queue<InputEvent> queue = new();
    static readonly ButtonStates<Key> keys = new();
    static readonly ButtonStates<MouseButton> buttons = new();
    static readonly List<Key> strokes = [];
    static readonly List<Touch> touches = [];

    /// <summary>The ignored presses that may still become drags: where each pointer went down.</summary>
    static readonly Dictionary<int, Vector2> ignoredPresses = [];
    static float ignoresUntil;
    static float lastInputAt = float.NegativeInfinity;

    /// <summary>Whether there was any input in the last second.</summary>
    public static bool HasRecentInput => Time.Real < lastInputAt + RecentInputSeconds;

    /// <summary>Whether a finger or a button is down, or was released in this frame.</summary>
    public static bool IsHolding => touches.Count > 0 || buttons.Down.Count + buttons.Changed.Count > 0;

    /// <summary>Whether a finger or a button was released in this frame.</summary>
    public static bool HasReleased =>
        (buttons.Changed.Count > 0 && !buttons.AnyPressed)
        || touches.Exists(static touch => touch.Phase == TouchPhase.Ended);

    public static Vector2 Pointer { get; private set; }
    public static Vector2 PointerDelta { get; private set; }

    /// <summary>False until the pointer first moves in the window, and after it leaves.</summary>
    public static bool PointerIsInside { get; private set; }

    /// <summary>How far the wheel was turned in this frame. See <see cref="InputEvent.Scrolled"/>.</summary>
    public static Vector2 Wheel { get; private set; }
    public static string TypedText { get; private set; } = "";

    /// <summary>Whether a text field has the keyboard. For shortcuts, see <see cref="Interface.TakesKeys"/>.</summary>
    public static bool IsTyping { get; set; }

    /// <summary>The keys that went down or repeated in this frame.</summary>
    public static IReadOnlyList<Key> KeyStrokes => strokes;
    public static IReadOnlyList<Touch> Touches => touches;
    public static bool AnyKeyPressed => keys.AnyPressed;
    public static bool Shift => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>Whether the key for shortcuts such as copying is down: Control, or Command on a Mac.</summary>
    public static bool Control =>
        OperatingSystem.IsMacOS()
            ? IsDown(Key.LeftCommand) || IsDown(Key.RightCommand)
            : IsDown(Key.LeftControl) || IsDown(Key.RightControl);

    public static bool HasQueuedEvents => queue.Count > 0;

    public static bool IsDown(Key key) => keys.Down.Contains(key);

    public static bool WasPressed(Key key) => keys.Changed.Contains(key) && IsDown(key);

    public static bool IsDown(MouseButton button) => buttons.Down.Contains(button);

    public static bool WasPressed(MouseButton button) => buttons.Changed.Contains(button) && IsDown(button);

    public static bool WasReleased(MouseButton button) => buttons.Changed.Contains(button) && !IsDown(button);

    public static void Post(InputEvent inputEvent) => queue.Enqueue(inputEvent);

    /// <summary>
    /// Ignores taps and clicks that start within this many seconds, because the interface has just changed under the
    /// pointer. Drags still count: nobody starts one by accident.
    /// </summary>
    public static void IgnorePresses(float seconds) => ignoresUntil = MathF.Max(ignoresUntil, Time.Real + seconds);

    /// <summary>Whether taps and clicks are ignored at the moment.</summary>
    public static bool IgnoresPresses => Time.Real < ignoresUntil;

    internal static void BeginFrame()
    {
        ForgetLastFrame();
        while (queue.TryPeek(out var next))
        {
            RestorePressIfDrag(next);
            if (!FitsInThisFrame(next))
                return;
            Apply(queue.Dequeue());
        }
    }

    internal static void Reset()
    {
        ForgetLastFrame();
        queue.Clear();
        touches.Clear();
        ignoredPresses.Clear();
        keys.Down.Clear();
        buttons.Down.Clear();
        Pointer = Vector2.Zero;
        PointerIsInside = false;
        IsTyping = false;
        ignoresUntil = 0;
        lastInputAt = float.NegativeInfinity;
    }

    static void ForgetLastFrame()
    {
        PointerDelta = Vector2.Zero;
        Wheel = Vector2.Zero;
        TypedText = "";
        keys.Changed.Clear();
        buttons.Changed.Clear();
        strokes.Clear();
        touches.RemoveAll(static touch => touch.Phase is TouchPhase.Ended or TouchPhase.Canceled);
        for (int i = 0; i < touches.Count; i++)
            touches[i] = touches[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
    }

    // If an ignored press turns out to be a drag, its press is delivered now and the move in the next frame.
    static void RestorePressIfDrag(InputEvent next)
    {
        if (next is InputEvent.PointerMoved(var pointer) && TryTakeDrag(PointerEvent.MouseId, pointer, out _))
            buttons.Set(MouseButton.Left, true);
        else if (
            next is InputEvent.Touched(var finger, TouchPhase.Moved, var position)
            && TryTakeDrag(finger, position, out var start)
        )
            touches.Add(new(finger, TouchPhase.Began, start));
    }

    static bool TryTakeDrag(int pointerId, Vector2 to, out Vector2 start) =>
        ignoredPresses.TryGetValue(pointerId, out start)
        && Vector2.Distance(start, to) >= Interface.DragThreshold
        && ignoredPresses.Remove(pointerId);

    static bool FitsInThisFrame(InputEvent next) =>
        next switch
        {
            InputEvent.PointerMoved => buttons.Changed.Count == 0,
            InputEvent.ButtonChanged => buttons.Changed.Count == 0 && PointerDelta == Vector2.Zero && !keys.AnyPressed,
            // Put all letters into one frame. On a slow machine the text would otherwise appear seconds late.
            InputEvent.KeyChanged letter when IsTyping && letter.Key.IsCharacter() && !Control => true,
            // Put all repeats of a held key into one frame. On a slow machine they would queue up, and the key's
            // release would be handled seconds late.
            InputEvent.KeyChanged { IsDown: true } repeat when IsDown(repeat.Key) => TypedText == "",
            // A key that follows a click or a drop waits for the next frame, because many shortcuts are ignored while a
            // unit is being dragged. A key that follows typed text waits too, because a text field handles a frame's
            // keys before its text. So does a key that follows another, which may need Control or Shift as they were
            // then.
            InputEvent.KeyChanged change => buttons.Changed.Count == 0
                && !keys.Changed.Contains(change.Key)
                && TypedText == ""
                && strokes.Count == 0,
            InputEvent.Touched touch => IndexOf(touch.FingerId) is var i && i < 0
                || touches[i].Phase == TouchPhase.Stationary
                || (touches[i].Phase, touch.Phase) is (TouchPhase.Moved, TouchPhase.Moved),
            _ => true,
        };

    static void Apply(InputEvent next)
    {
        lastInputAt = Time.Real;
        switch (next)
        {
            case InputEvent.PointerMoved(var position):
                PointerDelta += position - Pointer;
                (Pointer, PointerIsInside) = (position, true);
                break;
            case InputEvent.PointerLeft:
                PointerIsInside = false;
                break;
            case InputEvent.ButtonChanged(var button, IsDown: true) when IgnoresPresses:
                if (button == MouseButton.Left)
                    ignoredPresses[PointerEvent.MouseId] = Pointer;
                break;
            case InputEvent.Touched(var finger, TouchPhase.Began, var position) when IgnoresPresses:
                ignoredPresses[finger] = position;
                break;
            case InputEvent.ButtonChanged(var button, var isDown):
                if (button == MouseButton.Left)
                    ignoredPresses.Remove(PointerEvent.MouseId);
                buttons.Set(button, isDown);
                break;
            case InputEvent.Scrolled(var amount):
                Wheel += amount;
                break;
            case InputEvent.KeyChanged(var key, var isDown):
                keys.Set(key, isDown);
                if (isDown)
                    strokes.Add(key);
                break;
            case InputEvent.Typed(var text):
                TypedText += text;
                break;
            case InputEvent.Touched(var finger, var phase, var position):
                if (phase is TouchPhase.Ended or TouchPhase.Canceled)
                    ignoredPresses.Remove(finger);
                if (IndexOf(finger) is var i and >= 0)
                    touches[i] = new(finger, phase, position, touches[i].Delta + position - touches[i].Position);
                else if (phase == TouchPhase.Began)
                    touches.Add(new(finger, phase, position));
                break;
        }
    }

    static int IndexOf(int finger) => touches.FindIndex(touch => touch.FingerId == finger);

    sealed class ButtonStates<T>
    {
        public readonly HashSet<T> Down = [];
        public readonly HashSet<T> Changed = [];

        public bool AnyPressed => Changed.Count > 0 && Changed.Overlaps(Down);

        public void Set(T which, bool isDown)
        {
            if (isDown ? Down.Add(which) : Down.Remove(which))
                Changed.Add(which);
        }
    }
}
