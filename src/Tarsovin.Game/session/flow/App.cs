using System.Globalization;
using System.Reflection;
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.game;

/// <summary>
/// The program as a whole: starting it, its settings, its saves, and switching between the menu and games.
/// </summary>
public static partial class App
{
    static readonly Assembly[] Content = [typeof(Theme).Assembly, typeof(App).Assembly];

    public static GameSettings sharedSettings
    {
        get
        {
            if (ProgramRun.Current.settings is { } settings)
                return settings;
            settings = new GameSettings(DovrexUtils.GetSaveLocationFileStrategy(Constants.GameSettingsFile));
            ProgramRun.Current.settings = settings;
            NativeCloud.CloudSync();
            NativeCloud.CloudRetrieveAllValues();
            ReportFileErrors(settings);
            return settings;
        }
    }

    public static bool IsNewPlayer => sharedSettings.numberWins == 0 && sharedSettings.cloud.games_won == 0;
    public static bool IsFullscreen => Display.IsFullScreen;

    /// <summary>
    /// Starts to load what the first screens need. This happens on other threads while the main thread opens the
    /// window.
    /// </summary>
    public static void Preload()
    {
        Task.Run(() => Builders.RegisterAll(Content));
        ScreenServices.ReadAhead();
        DeskPicture.Shared.Prerender();
        if (!FrontEnd.IsTouch)
            Desk.Wood.Prerender();
    }

    /// <summary>Initialises the game after a host has started, and resets all state of a previous run.</summary>
    public static void Boot()
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = Language.British;
        NativeTools.Installed = typeof(App).Assembly.GetName().Version;
        NativeTools.LoadPlugin = _ => new ClipboardSharing();
        NativeTools.ReadSafeInsets = () => Display.SafeInsets;
        ProgramRun.Begin();
        FoundationServices.SetupOnce<DovrexFoundationServices>();
        ProgressAlerts.EnsureInstanceExists();
        RegisterContent();
        Rand.Default.Seed(Time.NextSeed());
        Locale.SetupLocalizers();
        Platform.Load();
        ButtonEvent.ApplyStoredBindings();
        GlobalState.Reset();
        SteamManager.Connect();
    }

    /// <summary>Registers the scenes, templates and sounds of the game with the engine.</summary>
    public static void RegisterContent()
    {
        Builders.RegisterAll(Content);
        SoundLibrary.Register();
    }

    public static WorldController? GetWorld()
    {
        if (Scenes.FindNamed("WorldController") is not { } node)
            return null;
        var world = node.Get<WorldController>();
        if (world == null)
            Log.Warning("WorldController GameObject is found in the scene, but it has no WorldController behaviour.");
        return world;
    }

    /// <summary>Shows the loading screen, and then starts the game that the launch record describes.</summary>
    public static void StartGame(LaunchData launch)
    {
        launch.isConfigured = true;
        // The launch record of a loaded game is used again for the next game, so always set this.
        launch.isFromSave = launch.loadContext != null;
        if (!launch.isFromSave || launch.game == default)
            launch.game = Guid.NewGuid();
        LaunchData.Setup = launch;
        Scenes.Load(FrontEnd.LoaderScene);
    }

    public static void EnqueueExitData(ExitData exitData)
    {
        ExitData.setup.Add(exitData);
        if (!exitData.IsNews)
            return;
        sharedSettings.untoldNews.Add(exitData);
        sharedSettings.Save();
    }

    public static bool LoadMenu(ExitData? exitData = null)
    {
        if (exitData != null)
            EnqueueExitData(exitData);
        Scenes.Load(FrontEnd.MenuScene);
        return true;
    }

    /// <summary>Without a hub, the score is stored, and sent when the player signs in to one.</summary>
    public static void UploadScore(HighScoreEntry entry, string board)
    {
        Log.Debug("Posting score for {0} using upload ident {1}", entry.map, entry.uploadIdent);
        int[] details =
            Boards.Challenges.Contains(board) ? [entry.govID, entry.seed]
            : Boards.Coop.Contains(board) ? Boards.PartnerDetails(entry.otherPlayerSteamId)
            : [];
        Platform.ReportScore(
            new BoardScore(board, Platform.ToBoardScore(entry.score), details),
            isSaved =>
            {
                if (isSaved)
                {
                    Log.Debug("Successfully uploaded score for {0} using upload ident {1}", entry.map, board);
                    return;
                }
                string failure = string.Format(
                    "Failed to upload score for {0} using upload ident {1}",
                    entry.map,
                    board
                );
                Log.Info("{0}", failure);
                Analytics.Kibana("Android_Score_upload_failed", [failure]);
            }
        );
    }

    public static void OnScoreUploaded(bool success) =>
        Log.Debug(success ? "Successfully uploaded" : "Unable to upload score");

    public static void EngageHighFPS() => EngageFrameRate(Constants.fpsHigh, vSyncCount: 1);

    public static void EngageLowFPS() => EngageFrameRate(Constants.fpsLow, vSyncCount: 2);

    public static void ApplyGenericEngineSettings() => Display.KeepAwake = true;

    public static void SetResolution(VantorResolution resolution)
    {
        Display.SetMode(resolution.width, resolution.height, IsFullscreen);
        if (VantorResolution.Find(resolution.ident) != null)
            sharedSettings.video.resolution = resolution.ident;
    }

    public static void SetFullscreen(bool fullscreen)
    {
        sharedSettings.video.fullscreen = fullscreen;
        Display.SetMode(Display.Width, Display.Height, fullscreen);
    }

    /// <summary>Does nothing, because the window manager decides which window has the focus.</summary>
    public static void FocusApplicationWindow() { }

    static void ReportFileErrors(GameSettings settings)
    {
        settings.fileStrategy.WriteFailed += _ => ProgressAlerts.ReportWriteFailure();
        if (!settings.WasDamaged)
            return;
        ProgressAlerts.ReportDamage(settings.WasRestored);
        settings.Save();
    }

    // On the desktop, the player's video settings decide this.
    static void EngageFrameRate(int framesPerSecond, int vSyncCount)
    {
        if (FrontEnd.IsTouch)
            (Display.FrameCap, Display.VSyncCount) = (framesPerSecond, vSyncCount);
    }
}
