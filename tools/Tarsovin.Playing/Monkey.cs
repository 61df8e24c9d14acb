namespace Tarsovin.Playing;

/// <summary>
/// Uses the program at random: clicks and drags, mostly on controls and tokens that can be seen, types, and resizes the
/// window. Seldom waits for a fade to end. On a <see cref="HeadlessHost"/>, the same seed gives the same run.
/// </summary>
public sealed partial class Monkey
{
    // Without F9 to F12, which open the developers' tools.
    static readonly Key[] Keys =
    [
        .. Enum.GetValues<Key>().Where(key => key is not (Key.None or >= Key.F9 and <= Key.F12)),
    ];
    static readonly Key[] Shortcuts =
    [
        .. (Key[])[Key.Escape, Key.Escape, Key.Escape, Key.Space, Key.Return, Key.Tab, Key.Backspace],
        .. (Key[])[Key.Q, Key.E, Key.R, Key.T, Key.F, Key.Z, Key.X, Key.C, Key.W, Key.A, Key.S, Key.D],
        .. (Key[])[Key.Alpha1, Key.Alpha2, Key.Alpha3, Key.Alpha4, Key.Alpha5, Key.LeftArrow, Key.RightArrow],
    ];
    static readonly string[] Words = ["a", "Quiet Well", " ", "{0}", "<b>", "../..", "سلام", "🙂", new('w', 200)];
    static readonly (int, int)[] WindowSizes =
    [
        (1280, 720),
        (1600, 900),
        (1920, 1200),
        (3440, 1440),
        (800, 600),
        (640, 960),
    ];

    readonly Host host;
    readonly Random random;
    readonly (int weight, Action act)[] actions;
    readonly HashSet<Key> heldKeys = [];
    readonly Queue<string> recentActions = [];

    public Monkey(Host host, int seed)
    {
        this.host = host;
        random = new Random(seed);
        actions =
        [
            (40, () => Click(RandomControl())),
            (10, () => Click(RandomToken())),
            (8, () => Click(RandomPoint())),
            (3, () => Click(RandomControl(), times: 2)),
            (3, () => Click(RandomTarget(), Pick([MouseButton.Right, MouseButton.Middle]))),
            (10, () => Drag(RandomToken(), RandomPoint(), MouseButton.Left)),
            (3, () => Drag(RandomToken(), RandomToken(), MouseButton.Left)),
            (5, () => Drag(RandomTarget(), RandomTarget(), Pick(Enum.GetValues<MouseButton>()))),
            (3, () => Do("hover", () => host.Glide(RandomTarget()))),
            (4, Scroll),
            (10, () => Tap(Pick(Shortcuts))),
            (2, () => Tap(Pick(Keys))),
            (2, () => ToggleKey(Pick(Shortcuts))),
            (2, Type),
            (1, Resize),
            (1, LoseFocus),
            (8, CloseWindow),
            (3, () => Do("wait", () => host.Step(random.Next(60, 180)))),
            .. FrontEnd.IsTouch ? TouchActions() : [],
        ];
    }

    /// <summary>
    /// Whether it may choose the buttons that leave or restart a game. A click at a random point can still hit one.
    /// </summary>
    public bool MayLeave { get; set; } = true;

    /// <summary>A line for each of the last actions, for an error report.</summary>
    public string RecentActions => string.Join("\n", recentActions);

    public void Play(float seconds) => Play(seconds, DoRandomAction);

    void Play(float seconds, Action act)
    {
        for (float end = Time.Real + seconds; Time.Real < end; )
        {
            act();
            host.Step(random.Next(3) == 0 ? random.Next(3) : random.Next(30));

            // The monkey may have quit the program.
            host.IsQuitting = false;
        }
        foreach (var key in heldKeys.ToArray())
            ToggleKey(key);
    }

    void DoRandomAction()
    {
        int roll = random.Next(actions.Sum(action => action.weight));
        actions.First(action => (roll -= action.weight) < 0).act();
    }

    T Pick<T>(IReadOnlyList<T> items) => items[random.Next(items.Count)];

    Vector2 RandomPoint() => Display.Size * new Vector2(random.NextSingle(), random.NextSingle());

    Vector2 RandomTarget() => Pick([RandomControl, RandomToken, RandomPoint])();

    Vector2 RandomControl() =>
        RandomCenterOf(Scenes.FindAll<Widget>().Where(widget => widget is Control || TakesInput(widget)));

    /// <summary>A point on one of the map's tokens, or sometimes on any widget that takes clicks or drags.</summary>
    Vector2 RandomToken()
    {
        Token[] tokens = [.. Scenes.FindAll<Token>().Where(MapPlayer.IsInReach)];
        return tokens.Length > 0 && random.Next(3) > 0
            ? MapPlayer.OnScreen(Pick(tokens))
            : RandomCenterOf(Scenes.FindAll<Widget>().Where(TakesInput));
    }

    static bool TakesInput(Widget widget) =>
        widget.Get<vantor.engine.EventHandler>() != null || widget.Get<IClickHandler>() != null;

    Vector2 RandomCenterOf(IEnumerable<Widget> widgets)
    {
        var shuffled = widgets.Where(MayClick).ToArray();
        random.Shuffle(shuffled);
        return shuffled.FirstOrDefault(MenuPlayer.TryReveal)?.ScreenRect.Center ?? RandomPoint();
    }

    bool MayClick(Widget widget) =>
        MayLeave || widget is not Button || !StuckCheck.Exits.Append("Restart").Contains(CaptionOf(widget));

    public static string CaptionOf(Widget widget) =>
        widget.GetInChildren<Label>() is { Text: not "" } label ? English.Of(label) : English.Of(widget.Tooltip ?? "");

    void Click(Vector2 at, MouseButton button = MouseButton.Left, int times = 1)
    {
        for (int click = 0; click < times; click++)
            Do($"{button} click {Describe(at)}", () => host.Click(at, button));
    }

    // Sometimes another input arrives during the drag.
    void Drag(Vector2 from, Vector2 to, MouseButton button)
    {
        Do($"{button} drag {Describe(from)}", () => host.MovePointer(from));
        host.Press(button);
        host.Glide(to);
        if (random.Next(4) == 0)
            Pick([() => Tap(Pick(Shortcuts)), Scroll, Resize, LoseFocus, () => host.Step(120)])();
        Do($"drop {Describe(to)}", () => host.Release(button));
    }

    // Windows have many controls. If they stayed open, the monkey would hardly ever click on the map.
    void CloseWindow()
    {
        if ((MenuPlayer.Find("Resume") ?? MenuPlayer.Find("Close")) is { } button)
            Click(button.ScreenRect.Center);
    }

    void Scroll() => Do("wheel", () => host.Scroll(random.Next(-4, 5)));

    void Tap(Key key)
    {
        heldKeys.Remove(key);
        Do($"tap {key}", () => host.Tap(key));
    }

    void ToggleKey(Key key)
    {
        bool isDown = !heldKeys.Remove(key) && heldKeys.Add(key);
        Do($"{(isDown ? "hold" : "let go of")} {key}", () => host.Send(new InputEvent.KeyChanged(key, isDown)));
    }

    void Type() => Do("type", () => host.Type(Pick(Words)));

    void Resize()
    {
        var (width, height) = Pick(WindowSizes);
        Do($"resize to {width}x{height}", () => Display.SetMode(width, height, fullScreen: false));
    }

    void LoseFocus()
    {
        Do("lose focus", () => host.Send(new InputEvent.PointerLeft()));
        host.NotifyFocused(false);
        host.Step(random.Next(1, 30));
        host.NotifyFocused(true);
    }

    static string Describe(Vector2 at) =>
        Interface.Hit(at) is { } hit ? $"{hit.Path} '{string.Concat(CaptionOf(hit).Take(40))}'" : "the map";

    void Do(string what, Action act)
    {
        recentActions.Enqueue($"{Time.FrameCount} {what}");
        if (recentActions.Count > 25)
            recentActions.Dequeue();
        act();
    }
}
