/*
 * Builds the bench command and turns each measurement into an exit code. Create's action chooses
 * between RunHub, which opens no window, and Run, which hands a BenchRun to the given delegate
 * inside a window host with a temporary data folder. Figures go to standard output, where BenchRun
 * reads them too: it starts this program again for the start time and for memory, and parses what
 * those processes print.
 */
using System.CommandLine;
using SDL;
using Tarsovin.Engine.Sdl;

namespace Tarsovin.Tools;

/// <summary>Measures the game in a real window, or a hub, and prints one JSON object.</summary>
static class BenchVerb
{
    /// <summary>Starts a process that only prints how long it took to reach the menu.</summary>
    public const string StartVerb = "start-to-menu";

    /// <summary>
    /// BenchRun parses the whole output as one number, so nothing else may be written to standard
    /// output here. The delegate returns true because this figure has no limit; a logged error
    /// still gives exit code 1.
    /// </summary>
    public static int PrintStart() =>
        Run(
            Locale.EN,
            run =>
            {
                Console.WriteLine(run.LoadMenu());
                return true;
            }
        );

    public static Command Create()
    {
        var language = new LanguageOption();
        var hub = new Option<bool>("--hub")
        {
            Description = "Measure a hub under 500 matches instead. It needs no display.",
        };
        var flood = new Option<bool>("--flood")
        {
            Description = "With --hub: for every fifty connections, one more sends three times what the hub accepts.",
        };
        var memory = new Option<bool>("--memory") { Description = "Measure only memory." };
        var verb = new Command("bench", "Measures speed and memory. It needs a display and a Release build.")
        {
            language,
            memory,
            hub,
            flood,
        };
        // Validators run during parsing, so a bad combination is reported before any window or hub
        // starts.
        verb.Validators.Add(given =>
        {
            if (given.GetValue(flood) && !given.GetValue(hub))
                given.AddError("--flood goes with --hub.");
            if (given.GetValue(memory) && given.GetValue(hub))
                given.AddError("--memory measures the game and --hub a hub, so choose one.");
        });
        verb.SetAction(given =>
            given.GetValue(hub)
                ? RunHub(given.GetValue(flood))
                : Run(
                    language.In(given),
                    given.GetValue(memory) ? run => run.MeasureMemory().Check() : run => run.Measure().Check()
                )
        );
        return verb;
    }

    static int RunHub(bool floods)
    {
        var figures = new HubBench(matches: 500, seconds: 60, floods).Measure().GetAwaiter().GetResult();
        return figures.Check(floods) ? 0 : 1;
    }

    static int Run(Language language, Func<BenchRun, bool> measure)
    {
        var data = Directory.CreateTempSubdirectory("bench");
        EngineLog.PrintFrom = Severity.Error;
        using var log = new LogWatch();
        var options = new SdlOptions("Tarsovin bench", data.FullName)
        {
            Seed = 1,
            Locale = language.ident,
            FixedStep = 1 / 60.0,
            IgnoreDevices = true,
        };
        App.Preload();

        // Use SDL's dummy driver, so that music is rendered even without a sound card.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy");
        try
        {
            // Declared inside the try, so that the host is disposed before the finally block
            // deletes the folder it was given.
            using var host = new SdlHost(options);
            // The measurement comes first in the condition, so errors logged while it runs are
            // counted too.
            return measure(new BenchRun(host)) && log.Errors.Count == 0 ? 0 : 1;
        }
        catch (DisplayException fault)
        {
            Console.Error.WriteLine(fault.Message);
            return 1;
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }
}
