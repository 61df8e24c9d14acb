using System.CommandLine;

namespace Tarsovin.Tools;

/// <summary>Prepares an author's folder for the game, and reports the errors in it.</summary>
public static class ScenarioVerb
{
    public static Command Create()
    {
        var folder = Folder();
        var verb = new Command("scenario", "Checks a scenario's folder, and signs its scripts.") { folder };
        verb.SetAction(given =>
        {
            if (!TryPrepare(given.GetRequiredValue(folder)))
                return 1;
            Console.WriteLine("Ready to be played.");
            return 0;
        });
        return verb;
    }

    public static Argument<string> Folder() => new("DIR") { Description = "The scenario's folder." };

    /// <summary>Builds and checks a scenario. Prints a line for each fault, and returns whether it has none.</summary>
    public static bool TryPrepare(string folder)
    {
        EngineLog.PrintFrom = null;
        try
        {
            var faults = new ScenarioBuilder(folder).BuildAndCheck();
            faults.ForEach(fault => Console.Error.WriteLine(WithoutTrace(fault)));
            return faults.Count == 0;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(fault.Message);
            return false;
        }
    }

    /// <summary>The game's own error texts may end with an exception's stack trace.</summary>
    public static string WithoutTrace(string fault) => fault.Split("\n   at ")[0].TrimEnd();
}
