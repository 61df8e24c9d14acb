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

    /// <summary>The open dialogs. While there are any, only the back key works.</summary>
    public readonly HashSet<Component> dialogs = [];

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

    protected override void WhenCreated()
    {
        ignoreNextPress = false;
        ButtonEvent.ApplyStoredBindings();
    }

    protected override void EachFrame()
    {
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

        foreach (var binding in listenfor.ToArray())
        {
            if (Interface.TakesKeys || (dialogs.Count > 0 && binding != ButtonEvent.back_button))
                continue;
            var code = Input.WasPressed(binding.key) ? binding.key : binding.alternative;
            if (code == KeyCode.None || !Input.WasPressed(code))
                continue;
            var key = new Key(code, binding, Time.Now);
            pressed.Add(key);
            pressed_set.Add((int)code);
            CallListeners(key, down: true);
        }
    }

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
    void CallListeners(Key key, bool down)
    {
        if (!listeners.TryGetValue(key.buttonEvent, out var registered))
            return;
        foreach (var listener in Enumerable.Reverse(registered).ToArray())
            if (registered.Contains(listener) && listener.OnKey(key, down))
                return;
    }
}
