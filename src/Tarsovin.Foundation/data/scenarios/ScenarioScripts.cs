namespace com.vantorstudios.foundation;

/// <summary>Names a script file of a scenario, with the digest that its text must have.</summary>
[Serializable]
public class SCPath
{
    /// <summary>Appended to the scenario's directory, so it starts with a separator: "/events.json".</summary>
    public string filename = "";

    /// <summary>See <see cref="Scenario.ComputeChecksum"/>.</summary>
    public string hash = "";
}

/// <summary>The optional file that names a scenario's scripts and translations.</summary>
sealed class ScenarioScripts : ScenarioVariables
{
    const string filename = "scripts.json";

    public SCPath? events;
    public SCPath? decisions;
    public LanguageOverrides[] languages = [];

    public override string GetFilename() => filename;

    public static Error LoadInto(Scenario scenario, string directory)
    {
        if (!File.Exists(Path.Combine(directory, filename)))
            return Error.none;
        var scripts = new ScenarioScripts();
        var result = Run(scripts.Load(directory));
        scenario.events = scripts.events;
        scenario.decisions = scripts.decisions;
        scenario.languages = scripts.languages;
        return result;
    }

    public static Error SaveFrom(Scenario scenario, string directory)
    {
        if (scenario is { events: null, decisions: null, languages: [] })
            return new FileStreamStrategy(filename, directory).Delete();
        var scripts = new ScenarioScripts
        {
            events = scenario.events,
            decisions = scenario.decisions,
            languages = scenario.languages,
        };
        return Run(scripts.Save(directory));
    }
}
