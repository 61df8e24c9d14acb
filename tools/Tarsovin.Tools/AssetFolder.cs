namespace Tarsovin.Tools;

/// <summary>The repository's own assets, as opposed to the copy beside the program.</summary>
public static class AssetFolder
{
    public static string Path => field ??= Find();

    /// <summary>The full path of a file under the assets folder.</summary>
    public static string File(string relativePath) => System.IO.Path.Combine(Path, relativePath);

    static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (folder.EnumerateFiles("Tarsovin.slnx").Any())
                return System.IO.Path.Combine(folder.FullName, "assets");
        throw new DirectoryNotFoundException("The tools must be run from inside the repository.");
    }
}
