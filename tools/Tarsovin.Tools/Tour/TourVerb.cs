/*
 * Builds the tour command and carries it out. Parsing settles the front end and the chapters, then
 * Run drives one Tour through them in a window that works on a temporary profile. Problems on the
 * way are logged, not returned, so the exit code comes from the number of errors logged by the
 * end.
 */
using System.CommandLine;
using System.Text.RegularExpressions;
using Tarsovin.Engine.Sdl;

namespace Tarsovin.Tools;

/// <summary>Visits every screen in a real window and saves a picture of each.</summary>
static class TourVerb
{
    public static Command Create()
    {
        var folder = new Option<string>("--out") { Description = "The folder to write into.", Required = true };
        var size = new Option<string>("--size")
        {
            Description = "The window's size in pixels.",
            HelpName = "WxH",
            DefaultValueFactory = _ => "1920x1080",
        };
        size.Validators.Add(given =>
        {
            // Each side has three or four digits and no leading zero, so 100 to 9999. 1280x720
            // passes, 99x720 does not. OpenWindow relies on this form when it splits the text.
            if (!Regex.IsMatch(given.GetValueOrDefault<string>(), "^[1-9][0-9]{2,3}x[1-9][0-9]{2,3}$"))
                given.AddError("The size is written like 1280x720.");
        });
        var only = new Option<string[]>("--only")
        {
            Description = "Visit just these chapters.",
            AllowMultipleArgumentsPerToken = true,
        };
        // The front end is not known until the arguments are parsed, so the chapters of both are
        // accepted here. Run reports those that the chosen one lacks.
        only.AcceptOnlyFromAmong([.. Tour.Chapters.Keys.Union(Tour.TouchChapters.Keys)]);
        var touch = new Option<bool>("--touch") { Description = "Tour the touch front end, by finger." };
        var language = new LanguageOption();
        var checkDrawing = new Option<bool>("--check-drawing")
        {
            Description = "Fail where a window would leave out a frame that does not look like the last one.",
        };

        var verb = new Command("tour", "Reaches every screen by pointer and keys, and saves a picture of each.")
        {
            folder,
            size,
            only,
            touch,
            language,
            checkDrawing,
        };
        verb.SetAction(given =>
        {
            // Has to be set before Tour.Offered is read below and before a Tour is constructed, as
            // both depend on it.
            FrontEnd.IsTouch = given.GetValue(touch);
            string[] chapters = given.GetValue(only) is { Length: > 0 } chosen ? chosen : [.. Tour.Offered.Keys];
            return Run(
                given.GetRequiredValue(folder),
                given.GetRequiredValue(size),
                language.In(given),
                chapters,
                given.GetValue(checkDrawing)
            );
        });
        return verb;
    }

    /// <summary>
    /// A window that is stepped like a headless host, and draws only the frames that are captured.
    /// </summary>
    public static SdlHost OpenWindow(string dataFolder, string size, int seed)
    {
        int[] pixels = [.. size.Split('x').Select(int.Parse)];
        var options = new SdlOptions("Tarsovin", dataFolder)
        {
            Width = pixels[0],
            Height = pixels[1],
            Seed = seed,
            FixedStep = 1 / 60.0,
            IgnoreDevices = true,
            Audio = false,
        };
        return new(options) { IsDrawingEnabled = false, WaitsForNetwork = true };
    }

    static int Run(string folder, string size, Language language, string[] chapters, bool checksDrawing)
    {
        // Each chapter begins by deleting the files in the application's data folder, so the host
        // gets a temporary one.
        var profile = Directory.CreateTempSubdirectory("tour");
        using var log = new LogWatch();
        EngineLog.PrintFrom = Severity.Warning;
        try
        {
            // Declared inside the try so that the host is disposed before the finally block
            // deletes its data folder.
            using var host = OpenWindow(profile.FullName, size, seed: 7);
            // The other chapters are still visited, but this error makes the exit code 1.
            foreach (var missing in chapters.Except(Tour.Offered.Keys))
                EngineLog.Error($"This front end's tour has no chapter '{missing}'.");
            var tour = new Tour(new GameDriver(host), Directory.CreateDirectory(folder).FullName, language)
            {
                ChecksDrawing = checksDrawing,
            };
            // Follows the tour's own order and visits a repeated name once: "--only war menus war"
            // visits menus, then war.
            foreach (var chapter in Tour.Offered.Keys.Where(chapters.Contains))
                Console.WriteLine(tour.Visit(chapter));
        }
        catch (DisplayException fault)
        {
            EngineLog.Error(fault.Message);
        }
        finally
        {
            profile.Delete(recursive: true);
        }
        Console.WriteLine($"{log.Errors.Count} errors, {log.Warnings.Count} warnings.");
        return log.Errors.Count == 0 ? 0 : 1;
    }
}
