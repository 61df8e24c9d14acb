namespace Tarsovin.Playing;

/// <summary>The repository's assets, which every program started from the source tree reads.</summary>
public static class AssetFolder
{
    public static string Path => Resources.Folder;

    /// <summary>The full path of a file under the assets folder.</summary>
    public static string File(string relativePath) => System.IO.Path.Combine(Path, relativePath);
}
