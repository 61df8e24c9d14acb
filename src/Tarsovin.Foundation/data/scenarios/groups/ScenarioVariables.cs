using System.Text.Json;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>
/// A group of a scenario's settings, stored in one JSON file, or an object inside such a group. Saving and loading
/// return tasks that are not started; see <see cref="Run"/>.
/// </summary>
public abstract class ScenarioVariables
{
    /// <summary>The maximum size of a scenario's text file.</summary>
    const int MaxFileBytes = 1 << 20;

    /// <summary>The name of the object's file; null if it has none.</summary>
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

    /// <param name="scenarioRoot">The scenario's folder in the resources.</param>
    public virtual Task<Error> LoadOfficial(string scenarioRoot) =>
        Deferred(() =>
        {
            string resource = $"{scenarioRoot}/{Path.GetFileNameWithoutExtension(Filename)}";
            return Resources.FileOf(resource) is { } file
                ? Fill(() => File.ReadAllText(file), resource)
                : Missing(resource);
        });

    public virtual List<object> GetSubVariables() => [];

    /// <summary>
    /// Runs a group's task on the calling thread. Throws an <see cref="AggregateException"/> if the task throws.
    /// </summary>
    public static Error Run(Task<Error> task)
    {
        task.RunSynchronously();
        return task.Result;
    }

    string Filename =>
        GetFilename() ?? throw new InvalidOperationException($"{GetType().Name} has no file of its own.");

    static readonly string[] LocationsInMessages = [" Path:", " LineNumber:"];

    /// <summary>Describes an error to the player or the author of the scenario.</summary>
    public static string DescribeError(string path, Exception fault) =>
        fault is JsonException { LineNumber: { } line }
            ? Locale.Text(
                "{0} has a mistake in line {1}: {2}",
                path,
                line + 1,
                fault.Message.Split(LocationsInMessages, StringSplitOptions.None)[0]
            )
            : DescribeError(path, fault.Message);

    /// <summary>Whether a text file is so large that it is not a real scenario, and could fill the memory.</summary>
    public static bool IsTooLarge(string path, [NotNullWhen(true)] out Error? refusal)
    {
        refusal =
            new FileInfo(path).Length > MaxFileBytes
                ? new(DescribeError(path, Locale.Text("It is larger than {0} MB.", MaxFileBytes >> 20)))
                : null;
        return refusal != null;
    }

    protected static void Truncate<T>(List<T> list, int most)
    {
        if (list.Count > most)
            list.RemoveRange(most, list.Count - most);
    }

    protected static string DescribeError(string path, string? reason) =>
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
            return new Error(DescribeError(path, e));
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
