namespace com.vantorstudios.foundation;

/// <summary>The name and the checksum of a scenario's script file.</summary>
[Serializable]
public class SCPath
{
    /// <summary>
    /// Starts with a separator, for example "/events.json", because it is appended to the path of the scenario's
    /// folder.
    /// </summary>
    public string filename = "";

    /// <summary>See <see cref="Scenario.ComputeChecksum"/>.</summary>
    public string hash = "";
}

/// <summary>The optional file that lists a scenario's scripts and translations.</summary>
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
