namespace Tarsovin.Playing;

// Actions with a purpose, because random clicks seldom get far.
public sealed partial class Monkey
{
    static readonly string[] WaysToBreakOff = ["Restart", "Load Game", "Quit", "Forfeit", "Concede"];
    static readonly string[] Answers = ["OK", "Save and Quit", "Exit", "Forfeit", "Concede", "Load Game", "Continue"];

    readonly Dictionary<string, int> tries = [];

    /// <summary>Prefers the controls that it has tried least.</summary>
    public void Explore(float seconds) =>
        Play(
            seconds,
            () =>
            {
                if (random.Next(50) == 0)
                    Pick([Minimise, Stall, () => Do("memory is low", host.NotifyMemoryLow)])();
                else if (random.Next(4) == 0)
                    FollowAHabit();
                else
                    Try(Usable().MinBy(control => tries.GetValueOrDefault(NameOf(control))));
            }
        );

    /// <summary>Selects an option or clicks the main button, but never goes back.</summary>
    public void PressOn()
    {
        var onward = Usable().Where(control => !TurnsBack(control)).ToArray();
        Try(onward.FirstOrDefault(control => IsGold(control) && random.Next(2) == 0) ?? onward.FirstOrDefault());
        host.Step(40);
    }

    /// <summary>Clicks each of these buttons that it finds, and answers questions in between.</summary>
    public void Follow(params string[] captions)
    {
        foreach (string caption in captions)
        {
            for (int answers = 0; answers < 3 && MenuPlayer.Find(caption) == null && StuckCheck.IsAsked; answers++)
                PressOn();
            Try(MenuPlayer.Find(caption));
            host.Step(60);
        }
    }

    /// <summary>
    /// Leaves the game, starts it afresh or loads an earlier one, wherever it happens to be: in the middle of a fade, with
    /// a window open, or before the headquarters stands.
    /// </summary>
    public void BreakOff()
    {
        Play(4 * random.NextSingle());
        for (int tries = 0; tries < 4 && MenuPlayer.Find("Restart") == null && MenuPlayer.Find("Quit") == null; tries++)
        {
            if (random.Next(2) == 0)
                Try(MenuPlayer.Find("Pause menu and settings"));
            else
                Tap(ButtonEvent.back_button.key);
            host.Step(random.Next(20));
        }
        string[] ways = [.. WaysToBreakOff.Where(way => MenuPlayer.Find(way) is { IsInteractable: true })];
        if (ways.Length == 0)
            return;
        Try(MenuPlayer.Find(Pick(ways)));
        for (int answers = 0; answers < 5 && App.GetWorld() is { IsBuilt: true }; answers++)
        {
            host.Step(random.Next(40));
            Try(Answers.Select(MenuPlayer.Find).FirstOrDefault(it => it is { IsInteractable: true }));
        }
    }

    void Minimise()
    {
        Do("minimise", () => host.NotifyPaused(true));
        LookAway();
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

    static bool IsGold(Control control) => control.Color == Theme.Gold;

    static bool TurnsBack(Control control) =>
        CaptionOf(control) is "Back" or "Cancel" or "Delete" or "End Campaign" or "Forfeit";

    static string NameOf(Control control) => $"{control.Path} {CaptionOf(control)}";

    /// <summary>The controls that can be clicked now, in random order.</summary>
    IEnumerable<Control> Usable()
    {
        var controls = Scenes.FindAll<Control>().Where(it => it.IsInteractable && MayClick(it)).ToArray();
        random.Shuffle(controls);
        return controls.Where(MenuPlayer.IsInReach);
    }

    // Looking for the others may have scrolled it away.
    void Try(Control? control)
    {
        if (control == null || !MenuPlayer.IsInReach(control))
            return;
        var at = control.ScreenRect.Center;
        tries[NameOf(control)] = tries.GetValueOrDefault(NameOf(control)) + 1;
        Do($"try {Describe(at)}", () => host.Poke(at, FrontEnd.IsTouch));
        host.IsQuitting = false;
    }
}
