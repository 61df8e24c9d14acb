/*
 * Maps part names to checks and runs the chosen ones without a window. Create lets the command
 * line accept only the keys of the table, so Run can look up each part without testing for it, and
 * no choice means every part. Faults decide the exit code, while pending lines are only printed.
 */
using System.CommandLine;

namespace Tarsovin.Tools;

/// <summary>Runs the content checks and prints a line for each fault.</summary>
static class CheckVerb
{
    /// <summary>
    /// Each value is a function, so a check is constructed only if its part is chosen, and only
    /// after Run has booted the app.
    /// </summary>
    static readonly Dictionary<string, Func<ICheck[]>> parts = new()
    {
        ["maps"] = () => [new MapCheck()],
        ["pictures"] = () => [new PictureCheck(), new TemplateCheck()],
        ["sounds"] = () => [new SoundCheck()],
        ["sheets"] = () => [new SheetCheck()],
        ["scenarios"] = () => [new ScenarioCheck()],
        ["scripts"] = () => [new ScriptNameCheck(), new ScriptShapeCheck()],
        ["messages"] = () => [new MessageCheck()],
        ["reachability"] = () => [new ReachabilityCheck()],
        ["texts"] = () => [TranslationCheck.OfTheGame()],
    };

    public static Command Create()
    {
        var only = new Option<string[]>("--only")
        {
            Description = "Check just these parts.",
            AllowMultipleArgumentsPerToken = true,
        };
        only.AcceptOnlyFromAmong([.. parts.Keys]);

        var verb = new Command("check", "Checks all content; exits with 1 on any fault.") { only };
        verb.SetAction(given => Run(given.GetValue(only) is { Length: > 0 } chosen ? chosen : [.. parts.Keys]));
        return verb;
    }

    static int Run(string[] chosen)
    {
        using var host = new HeadlessHost();
        EngineLog.PrintFrom = null;
        App.Boot();

        ICheck[] checks = [.. chosen.SelectMany(part => parts[part]())];
        // The list completes every check before the first fault is printed, and keeps the count
        // for the exit code.
        var faults = checks.SelectMany(check => check.Faults()).ToList();
        faults.ForEach(Console.WriteLine);
        foreach (var line in checks.SelectMany(check => check.Pending()))
            Console.WriteLine("pending: " + line);
        return faults.Count == 0 ? 0 : 1;
    }
}
