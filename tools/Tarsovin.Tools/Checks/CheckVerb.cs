using System.CommandLine;

namespace Tarsovin.Tools;

/// <summary>Runs every content check and prints a line for each fault.</summary>
static class CheckVerb
{
    static ICheck[] Passes =>
        field ??= [
            new MapCheck(),
            new PictureCheck(),
            new TemplateCheck(),
            new SoundCheck(),
            new SheetCheck(),
            new ScenarioCheck(),
            new ScriptNameCheck(),
            new ScriptShapeCheck(),
            new MessageCheck(),
            new PlacementCheck(),
            TranslationCheck.OfTheGame(),
        ];

    public static Command Create()
    {
        var verb = new Command("check", "Checks all content; exits with 1 on any fault.");
        verb.SetAction(_ => Run());
        return verb;
    }

    static int Run()
    {
        using var host = new HeadlessHost();
        EngineLog.PrintFrom = null;
        App.Boot();

        var faults = Passes.SelectMany(pass => pass.Faults()).ToList();
        faults.ForEach(Console.WriteLine);
        foreach (var line in Passes.SelectMany(pass => pass.Pending()))
            Console.WriteLine("pending: " + line);
        return faults.Count == 0 ? 0 : 1;
    }
}
