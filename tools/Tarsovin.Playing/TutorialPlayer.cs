namespace Tarsovin.Playing;

/// <summary>
/// Plays a tutorial like a new player: it reads each bubble and follows its arrow, and knows nothing else of the
/// lessons. It throws an exception if it is stuck, and adds what would confuse a player to <see cref="Complaints"/>.
/// </summary>
public sealed class TutorialPlayer(Host host, bool byFinger = false)
{
    const int FramesToObserve = 150;
    const float TimeoutSeconds = 90;
    const float SecondsBeforeRetry = 10;

    /// <summary>How far from its target an arrow may end, in canvas units.</summary>
    const float ArrowReach = 24;

    readonly MenuPlayer player = new(host, byFinger);

    /// <summary>How many frames it reads a page before it does what the page says.</summary>
    public int ReadingFrames { get; init; } = 20;

    /// <summary>
    /// Called for each page that is still shown after it was read, before the player does what it says.
    /// </summary>
    public Action<string>? OnPage { get; init; }

    public List<string> Pages { get; } = [];
    public List<string> Complaints { get; } = [];

    public static TutorialPopup? Bubble =>
        Scenes.FindAll<TutorialPopup>().FindLast(popup => popup.fader.IsFullyVisible());

    /// <summary>Plays the whole tutorial, until its final card is shown.</summary>
    public void TakeLessons()
    {
        while (true)
        {
            Await("the next lesson", () => Bubble != null || player.World.IsGameOver);
            if (Bubble is not { } bubble)
                break;
            Follow(bubble);
        }
        player.Settle();
    }

    /// <summary>Does what the current page says, and waits for the next one.</summary>
    public void Follow(TutorialPopup bubble)
    {
        string page = English.Of(bubble.body);
        bool HasMovedOn() => Bubble != bubble || English.Of(bubble.body) != page;

        Pages.Add(page);
        if (host.StepUntil(HasMovedOn, ReadingFrames / 60f))
            return;
        Inspect(bubble);
        OnPage?.Invoke(page);

        if (bubble.rect.GetInChildren<Button>() is { } ok)
            Click(ok.ScreenRect.Center);
        else if (Mentions(page, "drag", "move this"))
            Drag(bubble, HasMovedOn);
        else if (!Mentions(page, "wait until", "watch how", "have begun", "look, "))
            ClickUntil(bubble.arrow.Target ?? throw Stuck("nothing is pointed at"), HasMovedOn);
        Await("the lesson to go on", HasMovedOn);
    }

    void Click(Vector2 at) => host.Poke(at, byFinger);

    // In a narrow window the middle of a zone may be under a panel.
    void ClickUntil(Rect target, Func<bool> isDone)
    {
        Click(target.Center);
        if (host.StepUntil(isDone, SecondsBeforeRetry))
            return;
        for (int spot = 0; spot < 25 && !isDone(); spot++)
        {
            var at = target.Min + target.Size * new Vector2(spot % 5 + 0.5f, spot / 5 + 0.5f) / 5;
            if (Interface.Hit(at) != null)
                continue;
            Click(at);
            player.Settle();
        }
    }

    // The arrow alternates between the unit and the zone. A unit in training cannot be dragged yet, so try repeatedly.
    void Drag(TutorialPopup bubble, Func<bool> isDone)
    {
        for (int tries = 0; tries < 20 && !isDone(); tries++)
        {
            List<Rect> targets = [];
            for (int frame = 0; frame < FramesToObserve; frame++)
            {
                host.Step();
                Inspect(bubble);
                if (bubble.arrow.Target is { } target)
                    targets.Add(target);
            }
            static float Area(Rect rect) => rect.Width * rect.Height;
            var (unit, zone) = (targets.MinBy(Area).Center, targets.MaxBy(Area).Center);
            if (byFinger)
                host.Swipe(unit, zone);
            else
                host.Drag(unit, zone);
            player.Settle();
        }
    }

    void Inspect(TutorialPopup bubble)
    {
        var screen = new Rect(Vector2.Zero, Display.Size);
        var box = bubble.rect.ScreenRect;
        var holes = bubble.tutorial.cloak.Holes;
        void Expect(bool holds, string fault)
        {
            string complaint = $"{fault}: {bubble.body.Text}";
            if (!holds && !Complaints.Contains(complaint))
                Complaints.Add(complaint);
        }

        Expect(Scenes.FindAll<TutorialPopup>().Count(popup => popup.fader.IsFullyVisible()) == 1, "Bubbles pile up");
        Expect(!bubble.body.Text.Contains('{'), "A symbol is not filled in");
        Expect(screen.Contains(box.Min) && screen.Contains(box.Max), "The bubble leaves the screen");
        Expect(!holes.Any(box.Overlaps), "The bubble covers its subject");
        Expect(holes.All(hole => screen.Contains(hole.Center) && hole.Height > 16), "The subject is out of sight");
        if (bubble.arrow.Target is not { } target)
            return;
        Expect(holes.Any(hole => hole.Contains(target.Center)), "The arrow points into the dark");
        Expect(
            bubble.arrow.Tip is { } tip && target.Inflated(ArrowReach * Interface.Scale).Contains(tip),
            "The arrow misses"
        );
    }

    static bool Mentions(string page, params string[] words) =>
        words.Any(word => page.Contains(word, StringComparison.OrdinalIgnoreCase));

    void Await(string what, Func<bool> condition)
    {
        if (!host.StepUntil(condition, TimeoutSeconds))
            throw Stuck($"waited in vain for {what}");
    }

    TimeoutException Stuck(string why) =>
        new($"In lesson {player.World.tutorial.module}, {why}. The last page was: {Pages.LastOrDefault()}");
}
