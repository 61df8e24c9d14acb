using Tarsovin.Engine.Sdl;

namespace Tarsovin.Tools;

/// <summary>
/// Measures the memory that an hour of play needs, in a few minutes: every window, scenarios, and whole games.
/// </summary>
sealed class HourOfPlay(SdlHost host, GameDriver game)
{
    const int MillisecondsBetweenSamples = 50;
    const int FramesToRest = 30;
    const double SecondsPerScreen = 2;
    const int FramesPerScreen = 10;
    const int FramesToSeeMovement = 6;
    const int LastTurn = 1000;

    static readonly string[] Chapters =
    [
        "menus",
        "wizard",
        "opening",
        "soldiers",
        "front",
        "land",
        "challenge",
        "defeat",
        "scenarios",
        "war",
    ];

    static readonly Language[] Languages = [Locale.EN, Locale.JA];

    /// <summary>
    /// Plays half of the hour, and returns the most memory that was in use, in megabytes. Both halves show the same
    /// windows in the same languages, and end with the chapter that needs the most memory, when all caches are full. So
    /// if the second half needs more than the first, there is a leak.
    /// </summary>
    public long PlayHalf(Launcher map)
    {
        long most = 0;
        using var watch = new System.Threading.Timer(
            _ => most = Math.Max(most, Environment.WorkingSet),
            null,
            0,
            MillisecondsBetweenSamples
        );
        PlayToTheEnd(map);
        var pictures = Directory.CreateTempSubdirectory("hour");
        foreach (var (i, chapter) in Chapters.Index())
        {
            var language = Languages[i % Languages.Length];
            host.IsDrawingEnabled = false;
            new Tour(game, pictures.FullName, language) { FindsFaults = false, OnPicture = ShowScreen }.Visit(chapter);
            Rest();
        }
        pictures.Delete(recursive: true);
        Directory.Delete(ScenarioSaver.GetScenarioSaveRoot(), recursive: true);
        return most >> 20;
    }

    // Like a player, shows the screen for some seconds. If nothing moves, a player's window then frees memory, so this
    // does too.
    void ShowScreen()
    {
        var (draws, step) = (host.IsDrawingEnabled, host.FixedStep);
        (host.IsDrawingEnabled, host.FixedStep) = (true, SecondsPerScreen / FramesPerScreen);
        host.Step(FramesPerScreen);
        host.FixedStep = null;
        int frame = 0;
        do host.Step();
        while (!host.IsStill && ++frame < FramesToSeeMovement);
        if (host.IsStill)
            host.FreeUnusedMemory();
        (host.IsDrawingEnabled, host.FixedStep) = (draws, step);
    }

    void PlayToTheEnd(Launcher map)
    {
        var player = new SensiblePlayer(game, diary: null);
        game.Start(new LaunchData(map));
        game.PlaceHeadquarters();
        while (game.World.playerScoreCard == null && game.Turn < LastTurn)
        {
            player.TakeTurn();
            host.IsDrawingEnabled = false;
            game.PlayTurns(1, ReadEvents);
            host.Capture().Dispose();
        }
        App.LoadMenu();
        Rest();
    }

    // An event's pop-up stops the game until it has been read.
    void ReadEvents()
    {
        if (game.World.gameView.eventPopup.currentBundle != null)
            ShowScreen();
        game.HandleInterruptions();
    }

    void Rest()
    {
        (host.IsDrawingEnabled, host.FixedStep) = (true, null);
        host.Step(FramesToRest);
        host.FreeUnusedMemory();
        (host.IsDrawingEnabled, host.FixedStep) = (false, 1 / 60.0);
    }
}
