namespace Tarsovin.Playing;

/// <summary>
/// Checks that the player is not stuck: finds the way back to a running game or the home screen, with nothing but the
/// pointer or a finger, and the back key.
/// </summary>
public sealed class StuckCheck(GameDriver game)
{
    const int MaxSteps = 120;
    const float MaxTurnSeconds = 1.5f;

    /// <summary>The buttons that leave a game, or confirm that.</summary>
    public static readonly string[] Exits = ["Quit", "Save and Quit", "Exit", "Concede", "Forfeit", "Quit to Menu"];

    static readonly string[] ClosingButtons =
    [
        "Continue",
        "Resume",
        "Discard Changes",
        "OK",
        "Keep Changes",
        "Close",
        "End Campaign",
        "Main Menu",
        "Exit",
        "Back",
        "Cancel",
    ];

    readonly MenuPlayer player = new(game.Host, byFinger: FrontEnd.IsTouch);
    readonly MapPlayer map = new(game, byFinger: FrontEnd.IsTouch);
    readonly TutorialPlayer tutorialPlayer = new(game.Host, byFinger: FrontEnd.IsTouch);
    readonly Random random = new(0);
    int steps;

    Host Host => game.Host;
    WorldController World => game.World;
    GameView Hud => World.gameView;

    static bool IsInGame => App.GetWorld() is { IsBuilt: true };
    public static bool IsDialogOpen => Scenes.Find<MenuPopup>() != null || Scenes.Find<Confirm>() != null;

    // In the menus, "Continue" leads further from home, so "Back" comes first.
    static string[] ButtonsToTry =>
        IsInGame || IsDialogOpen ? ClosingButtons : ["Quit to Menu", "Back", .. ClosingButtons, "Leave Lobby", "Quit"];
    static string HomeEntry => FrontEnd.IsTouch ? "Play" : "Single Player";

    bool IsHome => !IsDialogOpen && Scenes.Find<DoZOR>()?.CanGoBack() == false && MenuPlayer.Find(HomeEntry) != null;

    /// <summary>Returns to a running game whose map can be used or, from the menus, to the home screen.</summary>
    public void ReturnToGameOrHome() => RepeatUntilDone(TakeStep);

    /// <summary>Leaves any game, and returns to the home screen, whose buttons must work.</summary>
    public void GoHome()
    {
        // Until the home screen's first button leads somewhere.
        RepeatUntilDone(() => TakeStepHome() || !TryOpenHomeEntry());
        RepeatUntilDone(TakeStepHome);
    }

    /// <summary>Takes one step of <see cref="ReturnToGameOrHome"/>. Returns false if none is needed.</summary>
    public bool TakeStep()
    {
        player.Settle();
        if (IsInGame ? TryPlayTurn() : IsHome)
            return false;
        steps++;
        if (IsInGame)
            TakeStepInGame();
        else
            Dismiss();
        return true;
    }

    void RepeatUntilDone(Func<bool> takeStep)
    {
        for (int tries = 0; takeStep(); tries++)
            if (tries == MaxSteps)
                throw new TimeoutException($"The player is stuck. {DescribeState()}");
    }

    bool TakeStepHome()
    {
        player.Settle();
        if (IsHome)
            return false;
        steps++;
        if (!IsInGame || World.IsGameOver)
            Dismiss();
        else if (FirstOf(Exits) is { } exit)
            player.Click(exit);
        else if (random.Next(2) == 0 && MenuPlayer.Find("Pause menu and settings") is { } cog)
            player.Click(cog);
        else if (random.Next(2) == 0)
            Host.Tap(ButtonEvent.back_button.key);
        else
            TakeStepInGame();
        return true;
    }

    bool TryOpenHomeEntry()
    {
        player.Click(HomeEntry);
        return !IsHome;
    }

    static Button? FirstOf(string[] captions) =>
        captions.Select(MenuPlayer.Find).FirstOrDefault(button => button is { IsInteractable: true });

    // During a tutorial a running clock proves nothing, because the next lesson may be missing. So the whole tutorial
    // must be completed.
    bool TryPlayTurn()
    {
        var (world, turn) = (World, game.Turn);
        return !Tutorial.IsActive
            && !IsCovered()
            && Host.StepUntil(() => !world.Exists() || game.Turn != turn, MaxTurnSeconds)
            && world.Exists()
            && !IsCovered()
            && world.meta.root.Active
            && world.gameCamera is { enableMapPan: true, enableMapZoom: true }
            && GlobalState.LimitedInteraction.Available()
            && MenuPlayer.TryReveal(Hud.bottomBar.hqButton)
            && IsMapInReach();
    }

    static bool IsMapInReach() =>
        Enumerable.Range(2, 7).Any(tenths => Interface.Hit(Display.Size * tenths / 10) == null);

    // While the result window fades in, it is not open yet, but already covers the rest.
    bool IsCovered() => World.IsGameOver || IsDialogOpen || Hud.HasOpenWindows() || Hud.eventPopup.IsOpen();

    void TakeStepInGame()
    {
        if (IsDialogOpen || Hud.settings.IsOpen())
            Dismiss();
        else if (TutorialPlayer.Bubble is { } bubble)
            tutorialPlayer.Follow(bubble);
        else if (Hud.decisionWindow.IsOpen())
            Answer();
        else if (IsCovered())
            Dismiss();
        else if (!World.nexus.Exists())
            PlaceHeadquarters();
        else if (World.tokens.GetToken<DecisionToken>(token => token.decision.isOverdue) is { } overdue)
            Open(overdue);
        else if (GlobalState.IsActiveAbility.IsRetained)
            player.Press(ButtonEvent.back_button.key);
        else if (FrontEnd.IsTouch)
            map.ChooseSpeed(Hud.clock.playIcon);
        else if (Hud.clock.playIcon.GetInParents<Button>() is { } play && MenuPlayer.TryReveal(play))
            Resume(play);
    }

    // A match counts down first. Wait for that, because another click would start the countdown again.
    void Resume(Button play)
    {
        bool isMatch = World.launchdata.isMultiplayer;
        player.Click(play);
        if (isMatch)
            Host.StepUntil(GlobalState.IsSpeedPaused.Available, seconds: 10);
    }

    /// <summary>
    /// Presses the back key or clicks a button, at random, because the monkey may have unbound the key. If there is no
    /// button, clicks beside an open list.
    /// </summary>
    void Dismiss()
    {
        // In a tutorial or after a game's end, there may be nothing to go back from. The key would then open the pause
        // menu again and again.
        bool wouldPause =
            IsInGame && !IsDialogOpen && !Hud.settings.IsOpen() && (Tutorial.IsActive || World.IsGameOver);
        if (random.Next(2) == 0 && !wouldPause)
            Host.Tap(ButtonEvent.back_button.key);
        else if (FirstOf(ButtonsToTry) is { } button)
            player.Click(button);
        else if (Scenes.FindAll<Dropdown>().Exists(list => list.IsOpen))
            map.Click(Vector2.One);
    }

    // The game moves the camera to an overdue decision, but the view may have been moved away since. So zoom out until
    // the decision is in reach.
    void Open(DecisionToken token)
    {
        if (MapPlayer.IsInReach(token))
            map.Click(MapPlayer.OnScreen(token));
        else if (FrontEnd.IsTouch && Interface.Hit(MapPlayer.OnScreen(token)) != null)
            Uncover(token);
        else if (FrontEnd.IsTouch)
            Host.Pinch(Display.Size / 2, Display.Height / 2, Display.Height / 8);
        else
        {
            Host.MovePointer(Display.Size / 2);
            Host.Scroll(App.sharedSettings.invertScrolling);
        }
    }

    // Drags the map to move a token out from under a panel. Zooms in first, because a map that is wholly visible cannot
    // be dragged.
    void Uncover(Token token)
    {
        var middle = Display.Size / 2;
        Host.Pinch(middle, Display.Height / 4, Display.Height / 2);
        player.Settle();
        map.StartDrag(middle, middle + (middle - MapPlayer.OnScreen(token)) / 2);
        map.Drop();
    }

    void Answer()
    {
        var open = Hud.decisionWindow.buttons.Where(card => card.option is { isLocked: false });
        if (open.Select(card => card.button).FirstOrDefault(MenuPlayer.TryReveal) is { } option)
            player.Click(option).Settle();
        else
            Dismiss();
    }

    void PlaceHeadquarters()
    {
        map.Click(map.OnScreen(World.zones[steps % World.zones.Length]));
        player.Settle();
        // A match may have ended meanwhile.
        if (IsInGame && World.tokens.GetToken<Bubble>() is { } proposal)
            map.Click(MapPlayer.OnScreen(proposal));
    }

    string DescribeState()
    {
        var buttons = Scenes.FindAll<Button>().Where(MenuPlayer.TryReveal).Select(Monkey.CaptionOf);
        string shown =
            $"In reach: {string.Join(", ", buttons)}. In the middle: {Interface.Hit(Display.Size / 2)?.Path}. ";
        if (!IsInGame)
            return shown + $"The menu's history: {string.Join(", ", Scenes.Find<DoZOR>()?.stack ?? [])}.";
        Counter[] counters =
        [
            GlobalState.IsDialogShown,
            GlobalState.IsSpeedPaused,
            GlobalState.IsMenuShown,
            GlobalState.LimitedInteraction,
            GlobalState.IsActiveAbility,
            GlobalState.ForcedPause,
            Hud.openWindows,
            Hud.hideUI,
        ];
        return shown
            + $"Held: {string.Join(", ", counters.Where(counter => counter.IsRetained).Select(counter => counter.ident))}. "
            + $"Shown: {string.Join(", ", Scenes.FindAll<Window>().Select(window => window.GetType().Name))}. "
            + $"Map shown: {World.meta.root.Active}, camera free: {World.gameCamera.enableMapPan}, "
            + $"panels in reach: {MenuPlayer.TryReveal(Hud.bottomBar.hqButton)}, lesson: {World.tutorial.module}.";
    }
}
