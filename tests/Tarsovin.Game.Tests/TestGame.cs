using System.Runtime.CompilerServices;

namespace Tarsovin.Game.Tests;

/// <summary>A real game on a headless host. A test fails if an unexpected error is logged.</summary>
public sealed class TestGame : IDisposable
{
    readonly LogWatch log = new();
    readonly List<string> expectedErrors = [];
    readonly string dataFolder = Directory.CreateTempSubdirectory("game").FullName;

    TestGame(int seed, bool touch)
    {
        FrontEnd.IsTouch = touch;
        EngineLog.PrintFrom = null;
        Driver = new GameDriver(Host = new HeadlessHost(dataFolder, seed));
    }

    public HeadlessHost Host { get; private set; }
    public GameDriver Driver { get; private set; }
    public WorldController World => Driver.World;
    public int Turn => Driver.Turn;

    public static TheoryData<string> Governors => [.. Partner.All.Select(governor => governor.ident)];

    static string MovedSaves => Path.TrimEndingDirectorySeparator(Constants.SaveLocation) + ".aside";

    /// <summary>Starts the program with an empty data folder, without loading a scene.</summary>
    public static TestGame Boot(int seed = 1, bool touch = false) => new(seed, touch);

    /// <summary>Starts a new game and places the headquarters.</summary>
    public static TestGame Start(Launcher map, int seed = 1, Action<LaunchData>? configure = null, bool touch = false)
    {
        var game = Boot(seed, touch);
        var launch = new LaunchData(map);
        configure?.Invoke(launch);
        return game.Launch(launch).WithLoggedError(() => game.Driver.PlaceHeadquarters());
    }

    /// <summary>Starts a new game without placing the headquarters.</summary>
    public TestGame Launch(LaunchData launch) => WithLoggedError(() => Driver.Start(launch));

    public TestGame PlayTurns(int turns) => WithLoggedError(() => Driver.PlayTurns(turns));

    public TestGame PlayFrames(int frames) => WithLoggedError(() => Host.Step(frames));

    public TestGame PlayUntil(
        Func<bool> condition,
        float seconds = 600,
        [CallerArgumentExpression(nameof(condition))] string what = ""
    ) => WithLoggedError(() => Driver.PlayUntil(what, condition, seconds));

    public bool QuickSave() => Driver.QuickSave();

    public TestGame Reload()
    {
        RepairDisk();
        return WithLoggedError(() => Driver.Reload());
    }

    /// <summary>Ends the program and starts it again with the same data folder, without loading a scene.</summary>
    public TestGame Restart(Action? whileClosed = null)
    {
        RepairDisk();
        Host.Dispose();
        whileClosed?.Invoke();
        Driver = new GameDriver(Host = new HeadlessHost(dataFolder));
        return this;
    }

    /// <summary>
    /// Makes all saves fail until the next <see cref="RepairDisk"/>, <see cref="Reload"/> or <see cref="Restart"/>, by
    /// replacing the save folder with a file.
    /// </summary>
    public TestGame BreakDisk()
    {
        Directory.Move(Constants.SaveLocation, MovedSaves);
        File.WriteAllText(Constants.SaveLocation, "");
        return ExpectError("Unable to write");
    }

    public void RepairDisk()
    {
        if (!Directory.Exists(MovedSaves))
            return;
        File.Delete(Constants.SaveLocation);
        Directory.Move(MovedSaves, Constants.SaveLocation);
    }

    /// <summary>The test fails unless an error that contains this text is logged.</summary>
    public TestGame ExpectError(string text)
    {
        expectedErrors.Add(text);
        return this;
    }

    public void Dispose()
    {
        Stop();
        var unexpected = log.Errors.Where(error => !expectedErrors.Any(error.Contains)).Distinct().ToList();
        Assert.True(unexpected.Count == 0, "Logged:\n" + string.Join("\n", unexpected.Take(5)));
        foreach (var text in expectedErrors)
            Assert.True(log.Errors.Exists(error => error.Contains(text)), $"Nothing logged '{text}'.");
    }

    // Add the log to the exception, because it usually explains why the game is stuck.
    TestGame WithLoggedError(Action step)
    {
        try
        {
            step();
            return this;
        }
        catch (Exception fault) when (log.Errors.Count > 0)
        {
            throw new InvalidOperationException("Logged first: " + log.Errors[0], fault);
        }
    }

    void Stop()
    {
        RepairDisk();
        Host.Dispose();
        FrontEnd.IsTouch = false;
        log.Dispose();
        Directory.Delete(dataFolder, recursive: true);
    }
}
