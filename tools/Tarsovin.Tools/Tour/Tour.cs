using System.Diagnostics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Tarsovin.Engine.Sdl;

namespace Tarsovin.Tools;

/// <summary>
/// Visits the game's screens in chapters, which are independent of each other. Screens are reached by pointer and keys.
/// The long periods of play between them are left to an automatic player, or skipped.
/// </summary>
public sealed partial class Tour
{
    public static readonly OrderedDictionary<string, Action<Tour>> Chapters = new()
    {
        ["menus"] = tour => tour.Menus(),
        ["lobbies"] = tour => tour.LobbyScreens(),
        ["tutorials"] = tour => tour.Tutorials(),
        ["wizard"] = tour => tour.Wizard(),
        ["opening"] = tour => tour.Opening(),
        ["soldiers"] = tour => tour.Soldiers(),
        ["front"] = tour => tour.Front(),
        ["land"] = tour => tour.Land(),
        ["war"] = tour => tour.War(),
        ["reasons"] = tour => tour.Reasons(),
        ["campaign"] = tour => tour.WholeCampaign(),
        ["challenge"] = tour => tour.WeeklyChallenges(),
        ["hub"] = tour => tour.SigningInAndLeaderboards(),
        ["defeat"] = tour => tour.Defeat(),
        ["scenarios"] = tour => tour.Scenarios(),
        ["store"] = tour => tour.SharedScenarios(),
        ["modes"] = tour => tour.OtherModes(),
        ["coop"] = tour => tour.RunInTwoWindows(),
        ["versus"] = tour => tour.RunInTwoWindows(),
    };

    readonly SdlHost host;
    readonly string folder;
    readonly Language language;
    readonly HashSet<string> untranslated = [];
    readonly HashSet<string> reported = [];
    readonly GameDriver game;
    readonly MenuPlayer player;
    readonly MapPlayer map;
    string chapter = "";
    int pictures;

    public Tour(GameDriver game, string folder, Language language)
    {
        this.language = language;
        host = (SdlHost)game.Host;
        this.folder = folder;
        this.game = game;
        player = new MenuPlayer(host, byFinger: FrontEnd.IsTouch);
        map = new MapPlayer(game, byFinger: FrontEnd.IsTouch);
    }

    public static OrderedDictionary<string, Action<Tour>> Offered => FrontEnd.IsTouch ? TouchChapters : Chapters;

    /// <summary>
    /// Whether to report texts that are cut short or untranslated, and controls that are too small or leave their
    /// panel. This takes reading all of the source.
    /// </summary>
    public bool FindsFaults { get; init; } = true;

    /// <summary>If this is set, it is called for each picture, and nothing is saved.</summary>
    public Action? OnPicture { get; init; }

    /// <summary>See <see cref="StepAndCompare"/>.</summary>
    public bool ChecksDrawing { get; init; }

    WorldController World => game.World;
    GameView Hud => World.gameView;
    DoZOR3d Menu => player.Menu;

    /// <summary>
    /// Visits a chapter, and returns a line about it. If the chapter gets stuck, this logs the reason and saves a
    /// picture.
    /// </summary>
    public string Visit(string name)
    {
        var clock = Stopwatch.StartNew();
        chapter = name;
        pictures = 0;
        foreach (var stale in Directory.GetFiles(folder, $"{name}-*.png"))
            File.Delete(stale);
        Attempt(() =>
        {
            ResetProfile();
            Offered[name](this);
        });
        if (FindsFaults)
            foreach (string words in TextWatch.RawArguments().Where(untranslated.Add))
                EngineLog.Warning($"In {name}, '{TextWatch.Opening(words)}' was inserted into a text untranslated.");
        return $"{name}: {pictures} pictures in {clock.Elapsed.TotalSeconds:0} s";
    }

    static void Expect(bool holds, [CallerArgumentExpression(nameof(holds))] string what = "")
    {
        if (!holds)
            throw new InvalidOperationException($"Expected {what}.");
    }

    static T FindShown<T>()
        where T : SceneObject => Scenes.Find<T>() ?? throw new InvalidOperationException($"No {typeof(T).Name} shows.");

    void Attempt(Action visit)
    {
        try
        {
            visit();
        }
        catch (Exception fault) when (fault is InvalidOperationException or TimeoutException)
        {
            EngineLog.Error($"The tour is stuck in '{chapter}': {fault}");
            TakePicture("stuck");
        }
        if (FindsFaults)
            foreach (string key in TextWatch.KeysWithoutRows().Where(untranslated.Add))
                EngineLog.Warning($"In {chapter}, '{TextWatch.Opening(key)}' has no row in the translation sheet.");
    }

    void ResetProfile()
    {
        player.OpenMenu();
        PendingWork.Flush();
        foreach (var file in Directory.GetFiles(Application.DataFolder, "*", SearchOption.AllDirectories))
            File.Delete(file);
        App.Boot();
        English.RecordTranslations();
        Locale.SwitchLanguage(language);
        player.OpenMenu();
    }

    void TakePicture(string name)
    {
        if (OnPicture != null)
        {
            OnPicture();
            return;
        }
        string file = $"{chapter}-{++pictures:00}-{name.ToLowerInvariant().Replace(' ', '-')}.png";
        host.SaveScreenshot(Path.Combine(folder, file));
        if (!FindsFaults)
            return;
        foreach (var label in Scenes.FindAll<Label>().Where(label => label.IsCutShort))
            EngineLog.Warning($"In {file}, '{label.Text}' is cut short.");
        foreach (var (thing, text) in PanelCheck.Faults())
            if (reported.Add($"{thing} leaves its panel"))
                EngineLog.Error($"In {file}, {thing} ('{TextWatch.Opening(text)}') leaves its panel.");
        if (FrontEnd.IsTouch)
            ReportFingerFaults(file);
        foreach (var label in TextWatch.UntranslatedLabels().Where(label => untranslated.Add(label.Text)))
            EngineLog.Warning($"In {file}, '{TextWatch.Opening(label.Text)}' is shown without Locale.Text.");
    }

    /// <summary>
    /// Draws one more frame, because a view of another camera shows that camera's previous frame.
    /// </summary>
    void DrawOneMoreFrame() => host.Capture().Dispose();

    /// <summary>Clicks, and takes a picture with the pointer out of the way.</summary>
    void Show(string caption, string? name = null)
    {
        player.Click(caption);
        RestPointer();
        TakePicture(name ?? caption);
    }

    void ShowEach(string prefix, params string[] captions)
    {
        foreach (var caption in captions)
            Show(caption, $"{prefix} {caption}");
    }

    /// <summary>Shows a screen and comes back from it with Escape.</summary>
    void ShowAndGoBack(string caption, string? name = null)
    {
        Show(caption, name);
        Back();
    }

    void Back() => player.Press(Key.Escape);

    // Not at the very edge of the window, where the pointer would move the map.
    void RestPointer()
    {
        if (!FrontEnd.IsTouch)
            host.MovePointer(new Vector2(0.06f * Display.Height, 0.2f * Display.Height));

        // Compares once while the control under the pointer is still fading, and once after that.
        StepAndCompare(5);
        StepAndCompare(15);
    }

    /// <summary>
    /// Runs some frames. With <see cref="ChecksDrawing"/>, game time stands still between the last two. If the window
    /// would not draw the last one, because nothing has changed, this checks that both look the same.
    /// </summary>
    void StepAndCompare(int frames)
    {
        if (!ChecksDrawing)
        {
            host.Step(frames);
            return;
        }
        host.Step(frames - 2);
        using var before = SKBitmap.FromImage(host.Capture());
        Time.Scale = 0;
        using var after = SKBitmap.FromImage(host.Capture());
        Time.Scale = 1;
        if (host.IsStill && !LookAlike(before.GetPixelSpan(), after.GetPixelSpan()))
            EngineLog.Error($"Before picture {pictures + 1} of {chapter}, a change would not be drawn.");
    }

    // The rasteriser may round a pixel differently when it draws the same frame again.
    static bool LookAlike(ReadOnlySpan<byte> before, ReadOnlySpan<byte> after)
    {
        for (int i = before.CommonPrefixLength(after); i < before.Length; i++)
            if (Math.Abs(before[i] - after[i]) > 1)
                return false;
        return true;
    }
}
