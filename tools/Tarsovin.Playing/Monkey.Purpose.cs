namespace Tarsovin.Playing;

// Actions with a purpose, because random clicks seldom get far.
public sealed partial class Monkey
{
    static readonly string[] LeaveButtons = ["Restart", "Load Game", "Quit", "Forfeit", "Concede"];
    static readonly string[] ConfirmButtons =
    [
        "OK",
        "Save and Quit",
        "Exit",
        "Forfeit",
        "Concede",
        "Load Game",
        "Continue",
    ];

    readonly Dictionary<string, int> clickCounts = [];

    /// <summary>Like <see cref="Play(float)"/>, but mostly clicks the control that it has clicked least.</summary>
    public void Explore(float seconds) =>
        Play(
            seconds,
            () =>
            {
                if (random.Next(50) == 0)
                    Pick([Minimise, Stall, () => Do("memory is low", host.NotifyMemoryLow)])();
                else if (random.Next(4) == 0)
                    DoRandomAction();
                else
                    ClickIfPossible(
                        ClickableControls().MinBy(control => clickCounts.GetValueOrDefault(KeyOf(control)))
                    );
            }
        );

    /// <summary>Clicks a random control, often the main button, but none that goes back, deletes or gives up.</summary>
    public void ClickForward()
    {
        var candidates = ClickableControls().Where(control => !UndoesProgress(control)).ToArray();
        ClickIfPossible(
            candidates.FirstOrDefault(control => IsMainButton(control) && random.Next(2) == 0)
                ?? candidates.FirstOrDefault()
        );
        host.Step(40);
    }

    /// <summary>Clicks each of these buttons that it finds, and confirms the dialogs in between.</summary>
    public void ClickThrough(params string[] captions)
    {
        foreach (string caption in captions)
        {
            for (int answers = 0; answers < 3 && MenuPlayer.Find(caption) == null && StuckCheck.IsDialogOpen; answers++)
                ClickForward();
            ClickIfPossible(MenuPlayer.Find(caption));
            host.Step(60);
        }
    }

    /// <summary>
    /// Tries to leave the game, to restart it or to load another one, at a random moment: during a fade, with a window
    /// open, or before the headquarters has been placed.
    /// </summary>
    public void LeaveGame()
    {
        Play(4 * random.NextSingle());
        for (int tries = 0; tries < 4 && MenuPlayer.Find("Restart") == null && MenuPlayer.Find("Quit") == null; tries++)
        {
            if (random.Next(2) == 0)
                ClickIfPossible(MenuPlayer.Find("Pause menu and settings"));
            else
                Tap(ButtonEvent.back_button.key);
            host.Step(random.Next(20));
        }
        string[] buttons = [.. LeaveButtons.Where(it => MenuPlayer.Find(it) is { IsInteractable: true })];
        if (buttons.Length == 0)
            return;
        ClickIfPossible(MenuPlayer.Find(Pick(buttons)));
        for (int answers = 0; answers < 5 && App.GetWorld() is { IsBuilt: true }; answers++)
        {
            host.Step(random.Next(40));
            ClickIfPossible(
                ConfirmButtons.Select(MenuPlayer.Find).FirstOrDefault(it => it is { IsInteractable: true })
            );
        }
    }

    void Minimise()
    {
        Do("minimise", () => host.NotifyPaused(true));
        LoseFocus();
        host.NotifyPaused(false);
    }

    void Stall()
    {
        if (host is not HeadlessHost { FrameSeconds: var usual } headless)
            return;
        headless.FrameSeconds = 3 * random.NextDouble();
        Do("a long frame", host.Step);
        headless.FrameSeconds = usual;
    }

    static bool IsMainButton(Control control) => control.Color == Theme.Gold;

    static bool UndoesProgress(Control control) =>
        CaptionOf(control) is "Back" or "Cancel" or "Delete" or "End Campaign" or "Forfeit";

    static string KeyOf(Control control) => $"{control.Path} {CaptionOf(control)}";

    /// <summary>The controls that can be clicked now, in random order.</summary>
    IEnumerable<Control> ClickableControls()
    {
        var controls = Scenes.FindAll<Control>().Where(it => it.IsInteractable && MayClick(it)).ToArray();
        random.Shuffle(controls);
        return controls.Where(MenuPlayer.TryReveal);
    }

    // The search for other controls may have scrolled this one out of view.
    void ClickIfPossible(Control? control)
    {
        if (control == null || !MenuPlayer.TryReveal(control))
            return;
        var at = control.ScreenRect.Center;
        clickCounts[KeyOf(control)] = clickCounts.GetValueOrDefault(KeyOf(control)) + 1;
        Do($"try {Describe(at)}", () => host.Poke(at, FrontEnd.IsTouch));
        host.IsQuitting = false;
    }
}
