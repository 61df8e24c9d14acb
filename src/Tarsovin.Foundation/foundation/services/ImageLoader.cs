namespace com.vantorstudios.foundation;

/// <summary>Loads pictures by name, from the game's resources or from a scenario's images.</summary>
public static class ImageLoader
{
    public static bool TryLoad(
        string? imagePath,
        [NotNullWhen(true)] out Picture? res,
        string? rootDirectory = null,
        Picture? cacheSprite = null
    )
    {
        res = Load(imagePath, rootDirectory, cacheSprite);
        return res != null;
    }

    /// <param name="rootDirectory">A scenario's folder of images. Names that lead out of it are refused.</param>
    /// <param name="cacheSprite">The current picture. It is returned if it has the requested name.</param>
    public static Picture? Load(string? imagePath, string? rootDirectory = null, Picture? cacheSprite = null)
    {
        if (string.IsNullOrEmpty(imagePath))
            return null;
        if (cacheSprite?.Name == imagePath)
            return cacheSprite;

        var picture = string.IsNullOrEmpty(rootDirectory)
            ? Resources.Find<Picture>(imagePath)
            : FromFile(imagePath, rootDirectory) ?? FromResourcesByTail(imagePath, rootDirectory);
        picture?.Name = imagePath;
        return picture;
    }

    static Picture? FromFile(string imagePath, string rootDirectory)
    {
        string name = Scenario.IsCustomImage(imagePath) ? imagePath : imagePath + ".png";
        if (!SafePath.TryResolve(rootDirectory, name, out var file) || !File.Exists(file))
            return null;

        var picture = TryDecode(file);
        if (picture == null)
            Log.Warning("Error reading image data from {0}", file);
        return picture;
    }

    static Picture? TryDecode(string file)
    {
        try
        {
            return Picture.Decode(File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    // A scenario can use the game's own pictures. Tries the whole path, then the path without its first folder, without
    // the first two, and so on.
    static Picture? FromResourcesByTail(string imagePath, string rootDirectory)
    {
        string candidate = Path.HasExtension(imagePath)
            ? Path.Join(rootDirectory, Path.GetFileNameWithoutExtension(imagePath))
            : imagePath;
        var folders = candidate.Replace('\\', '/').Split('/');
        return Enumerable
            .Range(0, folders.Length)
            .Select(dropped => Resources.Find<Picture>(string.Join('/', folders[dropped..])))
            .FirstOrDefault(picture => picture != null);
    }
}
