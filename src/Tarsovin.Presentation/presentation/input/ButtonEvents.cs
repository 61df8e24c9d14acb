using KeyCode = Tarsovin.Engine.Key;

namespace vantor.engine;

/// <summary>
/// The scene's keyboard. It calls the listeners of each shortcut from the newest to the oldest, until one answers true.
/// </summary>
public class ButtonEvents : Component
{
    /// <summary>Swallows the next press, so that a key which is being bound is not also a command.</summary>
    public static bool ignoreNextPress;

    /// <summary>While any of these is up, only the back key is a command.</summary>
    public readonly HashSet<Component> dialogs = [];

    readonly List<Key> pressed = [];
    readonly DynBitSet pressed_set = new();
    readonly List<ButtonEvent> listenfor = [];
    readonly Dictionary<ButtonEvent, List<Listener>> listeners = [];

    /// <summary>Answers true when the key has been dealt with.</summary>
    public delegate bool ButtonCallback(Key key);

    /// <summary>A key that went down for a shortcut, and when.</summary>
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

    /// <summary>Removes one registration: a callback that is on several shortcuts needs a call for each.</summary>
    public bool Remove(ButtonCallback callback)
    {
        if (
            listenfor.FindLast(binding => listeners[binding].Some(entry => entry.listener == callback))
            is not { } holder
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

    /// <summary>Only the keys of shortcuts that have a listener are watched.</summary>
    public bool IsPressed(KeyCode code) => pressed_set.Get((int)code);

    public bool IsPressed(KeyCode code, KeyCode alternative) => IsPressed(code) || IsPressed(alternative);

    public bool IsPressed(ButtonEvent binding) => IsPressed(binding.key, binding.alternative);

    /// <summary>The seconds for which a key has been held; -1 when it is not.</summary>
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
        if (listeners[binding].Some(entry => entry.listener == callback))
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
            // What is typed into a field is not a command, but for the key that sends a chat line.
            if (Interface.TakesKeys && binding != ButtonEvent.chat_interact)
                continue;
            if (dialogs.Count > 0 && binding != ButtonEvent.back_button)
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

    // A callback may close its screen and so remove listeners, even the binding's last.
    void CallListeners(Key key, bool down)
    {
        if (!listeners.TryGetValue(key.buttonEvent, out var registered))
            return;
        foreach (var listener in Enumerable.Reverse(registered).ToArray())
            if (registered.Contains(listener) && listener.OnKey(key, down))
                return;
    }
}
