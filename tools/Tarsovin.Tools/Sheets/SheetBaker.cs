using System.Text;

namespace Tarsovin.Tools;

/// <summary>Generates files from the game's own sheets and code.</summary>
public abstract class SheetBaker
{
    protected const string MainInitiatives = "generated/initiative data - i4 initiatives.csv";

    public static IEnumerable<SheetBaker> All =>
        [
            new MatchBaker(),
            .. ScenarioBaker.Official,
            new ScenarioBaker(ScenarioFolder.Sample),
            new SettingsPage(),
            new NamesPage(),
        ];

    /// <summary>Each file's path and the text that it should have.</summary>
    /// <exception cref="FormatException">A change has an error, such as a row that does not exist.</exception>
    public abstract IEnumerable<(string path, string text)> Files();

    /// <summary>Writes the files, and returns the errors in the changes.</summary>
    public IEnumerable<string> Bake() =>
        FaultsOf(() =>
        {
            foreach (var (path, text) in Files())
                AtomicFile.Write(path, Encoding.UTF8.GetBytes(text));
            return [];
        });

    public IEnumerable<string> Faults() =>
        FaultsOf(() =>
            from file in Files()
            where !File.Exists(file.path) || File.ReadAllText(file.path) != file.text
            select $"{Path.GetFileName(file.path)} is stale; run 'bake sheets'"
        );

    protected List<string> FaultsOf(Func<IEnumerable<string>> work)
    {
        try
        {
            return [.. work().Select(fault => $"{this}: {fault}")];
        }
        catch (FormatException fault)
        {
            return [$"{this}: {fault.Message}"];
        }
    }
}
