using System.Text.Json;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>
/// A group of a scenario's settings, kept as one JSON file, or a record inside such a group.
/// The tasks that it returns are not started: nothing happens until the caller runs them.
/// </summary>
public abstract class ScenarioVariables
{
    /// <summary>The most bytes that a text file of a scenario can have.</summary>
    const int MostBytes = 1 << 20;

    /// <summary>Null for a record that is not a file of its own.</summary>
    public virtual string? GetFilename() => null;

    public virtual void AssignInitialValues(AttributeBundleGenerator generator) => generator.AssignInitialValues(this);

    public virtual void SanitiseValues(AttributeBundleGenerator generator) => generator.SanitiseCurrentValues(this);

    public virtual Task<Error> Save(string scenarioRoot) =>
        Deferred(() => new FileStreamStrategy(Filename, scenarioRoot).Write(Json.ToJson(this)));

    public virtual Task<Error> Load(string scenarioRoot) =>
        Deferred(() =>
        {
            var file = new FileStreamStrategy(Filename, scenarioRoot);
            return !file.Exists() ? Missing(file.FullPath())
                : IsTooLarge(file.FullPath(), out var refusal) ? refusal
                : Fill(file.ReadAllAsString, file.FullPath());
        });

    /// <param name="scenarioRoot">A folder of the resources.</param>
    public virtual Task<Error> LoadOfficial(string scenarioRoot) =>
        Deferred(() =>
        {
            string resource = $"{scenarioRoot}/{Path.GetFileNameWithoutExtension(Filename)}";
            return Resources.FileOf(resource) is { } file
                ? Fill(() => File.ReadAllText(file), resource)
                : Missing(resource);
        });

    public virtual List<object> GetSubVariables() => [];

    /// <summary>Runs one of a group's tasks on this thread. What it throws comes out as an aggregate.</summary>
    public static Error Run(Task<Error> task)
    {
        task.RunSynchronously();
        return task.Result;
    }

    string Filename =>
        GetFilename() ?? throw new InvalidOperationException($"{GetType().Name} has no file of its own.");

    static readonly string[] PlacesInMessages = [" Path:", " LineNumber:"];

    /// <summary>A sentence for whoever plays or writes the scenario.</summary>
    public static string WhatIsWrong(string path, Exception fault) =>
        fault is JsonException { LineNumber: { } line }
            ? Locale.Text(
                "{0} has a mistake in line {1}: {2}",
                path,
                line + 1,
                fault.Message.Split(PlacesInMessages, StringSplitOptions.None)[0]
            )
            : WhatIsWrong(path, fault.Message);

    /// <summary>Whether a text file is larger than any scenario needs, and would fill the memory.</summary>
    public static bool IsTooLarge(string path, [NotNullWhen(true)] out Error? refusal)
    {
        refusal =
            new FileInfo(path).Length > MostBytes
                ? new(WhatIsWrong(path, Locale.Text("It is larger than {0} MB.", MostBytes >> 20)))
                : null;
        return refusal != null;
    }

    protected static void Shorten<T>(List<T> list, int most)
    {
        if (list.Count > most)
            list.RemoveRange(most, list.Count - most);
    }

    protected static string WhatIsWrong(string path, string? reason) =>
        Locale.Text("{0} cannot be read: {1}", path, reason);

    Error Fill(Func<string> read, string path)
    {
        try
        {
            string json = read();
            var generator = new AttributeBundleGenerator();
            AssignInitialValues(generator);
            Json.FromJsonOverwrite(json, this);
            SanitiseValues(generator);
            return Error.none;
        }
        catch (Exception e)
        {
            Log.Debug("{0}", e);
            return new Error(WhatIsWrong(path, e));
        }
    }

    static Error Missing(string path) => new(Locale.Text("Scenario .json file {0} does not exist.", path));

    static Task<Error> Deferred(Func<Error> work) =>
        new(() =>
        {
            try
            {
                return work();
            }
            catch (Exception e)
            {
                return new Error(e);
            }
        });
}
