namespace Tarsovin.Playing;

/// <summary>Recognises the folders of scenarios, and copies the sample.</summary>
public static class ScenarioFolder
{
    /// <summary>The documentation's sample, which authors can start from.</summary>
    public static string Sample => Path.GetFullPath(AssetFolder.File("../docs/sample-scenario"));

    public static void CopySample(string folder)
    {
        foreach (string file in Directory.GetFiles(Sample, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(Sample, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy) ?? "");
            File.Copy(file, copy);
        }
    }

    public static bool Exists(string folder) => File.Exists(Path.Combine(folder, MetaVariables.filename));
}
