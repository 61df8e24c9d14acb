/*
 * Reads the command line, locks the data folder and runs the game in an SDL window until its loop
 * ends. The command's action stores the front end and the link in static state, then passes the
 * other options to Play, whose result becomes the exit code. Play takes the lock before it touches
 * files in the folder, and creates the host before it boots the game and loads the first scene. If
 * the start fails in an expected way, Refuse reports why and returns 1.
 */
using System.CommandLine;
using System.Runtime.InteropServices;
using System.Threading;
using Tarsovin;
using Tarsovin.Engine;
using Tarsovin.Engine.Sdl;
using vantor.game;
using vantor.menu;

const string Title = "Tarsovin";

var touch = new Option<bool>("--touch") { Description = "Start the touch front end instead of the desktop one." };
var dataDir = new Option<string>("--data-dir")
{
    Description = "The folder for settings and saves.",
    HelpName = "DIR",
    DefaultValueFactory = _ => Path.Combine(PerUserFolder(), Title),
};
// Nullable, so that a missing seed differs from a seed of 0.
var seed = new Option<int?>("--seed") { Description = "The seed for the random numbers.", HelpName = "N" };
var scene = new Option<string>("--scene")
{
    Description = "Skip the menu and start a new game in this level, for example Khost3d, or Khost2d with --touch.",
    HelpName = "NAME",
};
scene.AcceptOnlyFromAmong(Enum.GetNames<LevelScene>());

var link = new Argument<string>("link")
{
    Description = "With --touch, a scenario to offer: dovrex://custom-scenario?path=FOLDER.",
    DefaultValueFactory = _ => "",
};
link.Validators.Add(given =>
{
    // An empty text passes, because it is the default. A mistyped option such as --tuoch lands
    // here as the link and is rejected because it has no "://".
    if (given.GetValueOrDefault<string>() is { Length: > 0 } text && !text.Contains("://"))
        given.AddError($"'{text}' is neither an option nor a link.");
});

var program = new RootCommand("Tarsovin: bring peace to a war-torn region.") { touch, dataDir, seed, scene, link };
program.SetAction(given =>
{
    FrontEnd.IsTouch = given.GetValue(touch);
    DeepLinks.StartupLink = given.GetRequiredValue(link);
    try
    {
        return Play(new(Title, given.GetRequiredValue(dataDir)) { Seed = given.GetValue(seed) }, given.GetValue(scene));
    }
    catch (Exception fault) when (fault is DisplayException or IOException or UnauthorizedAccessException)
    {
        return Refuse(fault.Message);
    }
});
return program.Parse(args).Invoke();

static int Play(SdlOptions options, string? level)
{
    App.Preload();

    IDisposable? folderLock;
    try
    {
        folderLock = FolderLock.TryTake(options.DataFolder);
    }
    catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException)
    {
        return Refuse($"{Title} cannot keep its settings and saves in '{options.DataFolder}' ({fault.Message})");
    }

    if (folderLock == null)
        return Refuse($"{Title} is already running. Close it first, or give this copy its own --data-dir.");

    // Variables with using are released in reverse order, so the folder stays locked until the
    // host has shut down.
    using var lockUntilExit = folderLock;
    // Deletes the file of the previous run, so it must follow the lock. Otherwise a second copy
    // would erase the errors of the running one.
    KeepErrors(Path.Combine(options.DataFolder, "errors.txt"));
    vantor.engine.Artwork.Install();
    MenuPopup? question = null;
    using var host = new SdlHost(options with { Icon = Resources.Load<Picture>("menu/icon") });
    using var logOut = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
    using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
    using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
    App.Boot();
    GameSettings.Video.ApplyCurrent();
    if (level != null && Launcher.FindByScene(level) is { } map)
        App.StartGame(new LaunchData(map));
    else
        Scenes.Load(FrontEnd.SplashScene);
    host.Run();
    GameSettings.Video.SaveWindowSize();
    return 0;

    // Saves the game and ends the program, but asks the player if saving fails. A signal while that question is open
    // ends the program all the same.
    void Quit(PosixSignalContext signal)
    {
        // True keeps the signal from killing the process. The first signal starts the saving, one
        // during the question sets IsQuitting, and a further one then ends the process at once.
        // The handler runs on another thread, hence the Post.
        signal.Cancel = !host.IsQuitting;
        MainThread.Post(() =>
        {
            if (question.Exists())
                host.IsQuitting = true;
            else
                question = ProgressAlerts.SaveAndQuit();
        });
    }
}

// Writes errors to a file too, because a game that was started from an icon has no console. Only the first 1,000 are
// kept.
static void KeepErrors(string file)
{
    int left = 1000;
    var gate = new Lock();
    try
    {
        File.Delete(file);
    }
    catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
    EngineLog.Written += (severity, line) =>
    {
        // Other severities are not counted. With left at 1, the next error brings it to 0 and is
        // written, and the one after that reaches -1 and is dropped.
        if (severity != Severity.Error || Interlocked.Decrement(ref left) < 0)
            return;
        try
        {
            lock (gate)
                File.AppendAllText(file, line + "\n");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
    };
}

// Reports why the game cannot start. A game that was started from an icon has no console, so a message box is needed.
static int Refuse(string reason)
{
    Console.Error.WriteLine(reason);
    MessageBox.Show(Title, reason);
    return 1;
}

// DoNotVerify returns the path even if the folder does not exist yet, where the default option
// returns an empty string. TryTake creates the folder.
static string PerUserFolder() =>
    Environment.GetFolderPath(
        Environment.SpecialFolder.LocalApplicationData,
        Environment.SpecialFolderOption.DoNotVerify
    );
