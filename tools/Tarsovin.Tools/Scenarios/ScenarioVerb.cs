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
            if (!Passes(given.GetRequiredValue(folder)))
                return 1;
            Console.WriteLine("Ready to be played.");
            return 0;
        });
        return verb;
    }

    public static Argument<string> Folder() => new("DIR") { Description = "The scenario's folder." };

    /// <summary>Prints a line for each fault.</summary>
    public static bool Passes(string folder)
    {
        EngineLog.PrintFrom = null;
        var faults = new ScenarioExam(folder).Faults();
        faults.ForEach(Console.Error.WriteLine);
        return faults.Count == 0;
    }
}
