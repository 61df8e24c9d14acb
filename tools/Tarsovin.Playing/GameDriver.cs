namespace Tarsovin.Playing;

/// <summary>Starts, runs, saves and reloads a game on any host, as the menus do.</summary>
public sealed class GameDriver
{
    const float SecondsForATurn = 60;

    // Weak, so that a game that has ended can be garbage-collected.
    WeakReference? latest;

    public GameDriver(Host host)
    {
        Host = host;
        English.RecordTranslations();
        App.Boot();
    }

    public Host Host { get; }

    /// <summary>The running game's world. Loading a game replaces it.</summary>
    public WorldController World
    {
        get
        {
            if (latest?.Target is WorldController known && known.Exists())
                return known;
            var world = App.GetWorld() ?? throw new InvalidOperationException("No game is running.");
            latest = new(world);
            return world;
        }
    }

    public int Turn => World.simulation.gameturn;

    /// <summary>Starts a game, and returns when the map is visible. The clock has not moved yet.</summary>
    public void Start(LaunchData launch)
    {
        var previous = new WeakReference(App.GetWorld());
        App.StartGame(launch);
        Await(
            "the map to load",
            () =>
            {
                // Stop the clock in every frame. The loading screen releases it, and a loaded game would continue at
                // once.
                if (!GlobalState.IsSpeedPaused.IsNamedRetainRetained(nameof(GameDriver)))
                    GlobalState.IsSpeedPaused.Retain(nameof(GameDriver));
                return App.GetWorld() is { IsBuilt: true } next
                    && next != previous.Target
                    && !Scenes.IsLoaded(FrontEnd.LoaderScene);
            }
        );
        GlobalState.IsSpeedPaused.Release(nameof(GameDriver));
    }

    /// <summary>
    /// Places the headquarters in a zone, by default the recommended one, unless a scenario has placed it.
    /// </summary>
    public void PlaceHeadquarters(ZoneController? zone = null)
    {
        if (!World.tokens.HasToken<Headquarter>())
            World.PlaceHeadquarters(zone ?? World.RecommendedSite);
        Await("the headquarters", () => World.simulator.nexusSpawned);
    }

    /// <summary>Closes the event popup, and answers an overdue decision with its first available option.</summary>
    public void HandleInterruptions()
    {
        World.gameView.eventPopup.Close();
        if (World.gameDecisions.engaged.Find(open => open.isOverdue) is { } overdue)
            if (overdue.options.Find(option => !option.isLocked) is { } answer)
                World.gameDecisions.TryDecide(overdue, answer);
    }

    /// <summary>
    /// Runs the game for some turns, and calls <paramref name="eachFrame"/> in each frame. If that is null, this calls
    /// <see cref="HandleInterruptions"/> instead.
    /// </summary>
    public void PlayTurns(int turns, Action? eachFrame = null)
    {
        for (int last = Turn + turns; Turn < last && World.playerScoreCard == null; )
        {
            int turn = Turn;
            Await(
                $"turn {turn} to end",
                () =>
                {
                    (eachFrame ?? HandleInterruptions)();
                    return Turn != turn || World.playerScoreCard != null;
                }
            );
        }
    }

    public void PlayUntil(string what, Func<bool> condition, float seconds = SecondsForATurn) =>
        Await(
            what,
            () =>
            {
                if (condition())
                    return true;
                HandleInterruptions();
                return false;
            },
            seconds
        );

    public bool QuickSave() => App.SaveGame(World, World.GetQuickSaveFile());

    public void Reload() =>
        Start(
            new LaunchData(
                SavedGames.Open(World.GetQuickSaveFile()),
                World.launchdata.campaign,
                World.launchdata.scenario
            )
        );

    public void Await(string what, Func<bool> condition, float seconds = SecondsForATurn)
    {
        if (!Host.StepUntil(condition, seconds))
            throw new TimeoutException($"Waited {seconds} s in vain for {what}.");
    }
}
