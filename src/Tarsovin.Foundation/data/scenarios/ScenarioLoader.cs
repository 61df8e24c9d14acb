using System.Threading;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>
/// Loads scenarios. Folders are read on a background thread, and the results are passed to callbacks on the main
/// thread.
/// </summary>
/// <param name="root">The folder that contains the scenarios' folders.</param>
public class ScenarioLoader(string root)
{
    public readonly string root = root;

    /// <param name="scenarioRoot">The full path of the scenario's folder.</param>
    public void Load(string scenarioRoot, Action<Error<Scenario>> onResult) =>
        AsyncTools.ExecuteThreadedReturnMainThread(
            () => ReadMeta(scenarioRoot),
            read =>
            {
                if (read.TryGet(out var meta))
                    Load(meta, onResult);
                else
                    onResult(Error<Scenario>.Promote(read.Demote()));
            }
        );

    public void Load(MetaVariables metaVariables, Action<Error<Scenario>> onResult) =>
        AsyncTools.ExecuteThreadedReturnMainThread(() => ReadGroups(metaVariables), onResult);

    /// <summary>Reads a scenario's folder on the calling thread.</summary>
    public static Error<Scenario> Read(string folder)
    {
        folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var meta = new MetaVariables(Path.GetFileName(folder));
        var read = ScenarioVariables.Run(meta.Load(folder));
        return read.HasError()
            ? Error<Scenario>.Promote(read)
            : new ScenarioLoader(Path.GetDirectoryName(folder) ?? "").ReadGroups(meta);
    }

    /// <summary>
    /// Loads synchronously, and calls <paramref name="onResult"/> before it returns. It never fails: groups that the
    /// scenario lacks keep their default values.
    /// </summary>
    public void LoadOfficial(MetaVariables metaVariables, Action<Error<Scenario>> onResult)
    {
        var scenario = new Scenario(metaVariables, root);
        try
        {
            foreach (var group in scenario.GetAllVariables(includeMetaVariables: false))
                ScenarioVariables.Run(group.LoadOfficial(metaVariables.uniqueDir));
        }
        catch (AggregateException e)
        {
            Log.Exception(e, "Official scenario '{0}' is only partly loaded.", metaVariables.uniqueDir);
        }
        onResult(scenario);
    }

    /// <summary>
    /// The result has one entry for each folder in the root, and the entry is an error if that folder cannot be read.
    /// If cancelled, the list is empty.
    /// </summary>
    public Task GetAllMetaVariables(
        Action<Error<List<Error<MetaVariables>>>> onResult,
        CancellationToken token = default
    ) => AsyncTools.ExecuteThreadedReturnMainThread(() => ReadAllMeta(token), onResult);

    Error<List<Error<MetaVariables>>> ReadAllMeta(CancellationToken token)
    {
        try
        {
            List<Error<MetaVariables>> entries = [];
            foreach (var directory in Directory.GetDirectories(Path.GetFullPath(root)))
            {
                if (token.IsCancellationRequested)
                    return new List<Error<MetaVariables>>();
                entries.Add(ReadMeta(directory));
            }
            return entries;
        }
        catch (Exception e)
        {
            return new Error<List<Error<MetaVariables>>>(e);
        }
    }

    static Error<MetaVariables> ReadMeta(string directory)
    {
        var meta = new MetaVariables(directory);
        var result = ScenarioVariables.Run(meta.Load(directory));
        return result.HasError() ? Error<MetaVariables>.Promote(result) : meta;
    }

    Error<Scenario> ReadGroups(MetaVariables meta)
    {
        try
        {
            // Callers may pass a meta group that was not read from a file, so its values are checked here too. A
            // scenario in a folder is never official.
            meta.officialScenario = MetaVariables.OfficialScenario.None;
            new AttributeBundleGenerator().ReplaceUnsafeValues(meta);

            var scenario = new Scenario(meta, root);
            string directory = Path.Combine(root, meta.uniqueDir);
            List<Error> results =
            [
                .. scenario
                    .GetAllVariables(includeMetaVariables: false)
                    .Select(group => ScenarioVariables.Run(group.Load(directory))),
                ScenarioScripts.LoadInto(scenario, directory),
                .. new[] { scenario.events, scenario.decisions }.Select(CheckSize),
            ];
            return results.Find(result => result != Error.none) is { } failure
                ? Error<Scenario>.Promote(failure)
                : scenario;

            Error CheckSize(SCPath? script) =>
                script != null
                && scenario.TryGetScriptPath(script, null, out var file)
                && File.Exists(file)
                && ScenarioVariables.IsTooLarge(file, out var refusal)
                    ? refusal
                    : Error.none;
        }
        catch (Exception e)
        {
            Log.Debug("{0}", e);
            return new Error<Scenario>((e.InnerException ?? e).Message);
        }
    }
}
