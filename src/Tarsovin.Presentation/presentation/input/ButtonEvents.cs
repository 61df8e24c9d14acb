using KeyCode = Tarsovin.Engine.Key;

namespace vantor.engine;

/// <summary>
/// Calls the listeners of keyboard shortcuts. If a shortcut has several, the newest is called first, and the others
/// only if it returns false.
/// </summary>
public class ButtonEvents : Component
{
    /// <summary>
    /// Ignores the next press of a key or a mouse button. Set while the player chooses a new key for a shortcut, so
    /// that the key does not also trigger one.
    /// </summary>
    public static bool ignoreNextPress;

    /// <summary>The open dialogs. While there are any, only the back key and the chat key work.</summary>
    public readonly HashSet<Component> dialogs = [];

    /// <summary>
    /// Returns whether a key has to wait for a window's animation. The argument is whether no listener has handled the
    /// key, or it is waiting already.
    /// </summary>
    public Func<bool, bool> mustWait = _ => false;

    // The keys that wait for a window's animation, each with all its shortcuts.
    readonly List<Key[]> waiting = [];
    readonly List<Key> pressed = [];
    readonly DynBitSet pressed_set = new();
    readonly List<ButtonEvent> listenfor = [];
    readonly Dictionary<ButtonEvent, List<Listener>> listeners = [];

    /// <summary>Returns true if it has handled the key. The shortcut's other listeners are then not called.</summary>
    public delegate bool ButtonCallback(Key key);

    /// <summary>A pressed key, the shortcut that it triggered, and the time when it was pressed.</summary>
    public sealed record Key(KeyCode key, ButtonEvent buttonEvent, float time)
    {
        public static bool operator ==(Key? pressed, KeyCode code) => pressed?.key == code;

        public static bool operator !=(Key? pressed, KeyCode code) => !(pressed == code);

        public override string ToString() => key.ToString();
    }

    sealed record Listener(ButtonCallback listener, bool IsKeyDownListener)
    {
        public bool OnKey(Key key, bool down) => down == IsKeyDownListener && listener(key);
    }

    public static bool WasMousePressed =>
        Input.WasPressed(MouseButton.Left)
        || Input.WasPressed(MouseButton.Right)
        || Input.WasPressed(MouseButton.Middle);

    public void RegisterKeyDown(ButtonEvent binding, ButtonCallback callback) =>
        AddListener(binding, callback, down: true);

    public void RegisterKeyUp(ButtonEvent binding, ButtonCallback callback) =>
        AddListener(binding, callback, down: false);

    /// <summary>
    /// Removes the callback from one shortcut. If it is registered for several, call this once for each.
    /// </summary>
    public bool Remove(ButtonCallback callback)
    {
        if (
            listenfor.FindLast(binding => listeners[binding].Any(entry => entry.listener == callback)) is not { } holder
        )
            return false;
        listeners[holder].RemoveAll(entry => entry.listener == callback);
        if (listeners[holder].Count == 0)
        {
            listeners.Remove(holder);
            listenfor.Remove(holder);
        }
        return true;
    }

    /// <summary>Only works for keys of shortcuts that have a listener.</summary>
    public bool IsPressed(KeyCode code) => pressed_set.Get((int)code);

    public bool IsPressed(KeyCode code, KeyCode alternative) => IsPressed(code) || IsPressed(alternative);

    public bool IsPressed(ButtonEvent binding) => IsPressed(binding.key, binding.alternative);

    /// <summary>How long the key has been pressed, in seconds; -1 if it is not pressed.</summary>
    public float Duration(KeyCode code)
    {
        if (!IsPressed(code))
            return -1;
        if (pressed.Find(record => record == code) is { } held)
            return Time.Now - held.time;
        Log.Warning("KeyCode '{0}' was pressed, but has no Key instance.", code);
        return -1;
    }

    /// <summary>Forgets the keys that wait for a window. Call this when the player opens another one.</summary>
    public void DropWaiting() => waiting.Clear();

    protected override void WhenCreated()
    {
        ignoreNextPress = false;
        ButtonEvent.ApplyStoredBindings();
    }

    protected override void EachFrame()
    {
        if (waiting.Count > 0 && !mustWait(true))
            HandleWaiting();
        if (Input.AnyKeyPressed || WasMousePressed)
            PollPresses();
        PollReleases();
    }

    void AddListener(ButtonEvent binding, ButtonCallback callback, bool down)
    {
        if (listeners.TryAdd(binding, []))
            listenfor.Add(binding);
        if (listeners[binding].Any(entry => entry.listener == callback))
            Log.Warning(
                "Attempted to register a button listener, but it has already been registered! Key was {0}.",
                binding
            );
        else
            listeners[binding].Add(new Listener(callback, down));
    }

    void PollPresses()
    {
        if (ignoreNextPress)
        {
            ignoreNextPress = false;
            return;
        }

        List<Key> keys = [];
        foreach (var binding in listenfor.Where(IsAvailable).ToArray())
        {
            var code = Input.WasPressed(binding.key) ? binding.key : binding.alternative;
            if (code == KeyCode.None || !Input.WasPressed(code))
                continue;
            var key = new Key(code, binding, Time.Now);
            pressed.Add(key);
            pressed_set.Add((int)code);
            if (ActsAtOnce(binding))
                CallListeners(key, down: true);
            else
                keys.Add(key);
        }
        foreach (var press in keys.GroupBy(key => key.key))
            Handle([.. press]);
    }

    void HandleWaiting()
    {
        Key[][] presses = [.. waiting];
        waiting.Clear();
        foreach (var press in presses)
            Handle(press);
    }

    void Handle(Key[] press)
    {
        bool isHandled = false;
        // Keys stay in order: if one waits, so do the next ones.
        if (waiting.Count == 0 && !mustWait(false))
            foreach (var key in press)
                isHandled |= IsAvailable(key.buttonEvent) && CallListeners(key, down: true);
        if (!isHandled && mustWait(true))
            waiting.Add(press);
    }

    bool IsAvailable(ButtonEvent binding) =>
        binding == ButtonEvent.chat_interact
        || (!Interface.TakesKeys && (dialogs.Count == 0 || binding == ButtonEvent.back_button));

    // What is typed after the chat key belongs to the chat. A key with a key-up listener acts while it is held.
    bool ActsAtOnce(ButtonEvent binding) =>
        binding == ButtonEvent.chat_interact
        || listeners.GetValueOrDefault(binding)?.Exists(entry => !entry.IsKeyDownListener) == true;

    void PollReleases()
    {
        for (int i = pressed.Count - 1; i >= 0; i--)
        {
            var key = pressed[i];
            if (Input.IsDown(key.key))
                continue;
            pressed_set.Remove((int)key.key);
            pressed.RemoveAtSwap(i);
            CallListeners(key, down: false);
        }
    }

    // Iterate over a copy, because a callback can close its screen, and that removes listeners.
    bool CallListeners(Key key, bool down) =>
        listeners.TryGetValue(key.buttonEvent, out var registered)
        && Enumerable
            .Reverse(registered)
            .ToArray()
            .Any(listener => registered.Contains(listener) && listener.OnKey(key, down));
}
