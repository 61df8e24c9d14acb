namespace com.vantorstudios.foundation;

/// <summary>Joins a name that came from outside (an archive, a download, a save) to a folder it must not leave.</summary>
public static class SafePath
{
    /// <summary>
    /// The full path of <paramref name="name"/> inside <paramref name="folder"/>; it may name subfolders, and need not
    /// exist. False for a name that is empty or absolute, climbs out, is the folder itself, or passes through a link.
    /// </summary>
    public static bool TryResolve(string folder, string? name, [NotNullWhen(true)] out string? path)
    {
        path = null;
        if (string.IsNullOrWhiteSpace(folder) || string.IsNullOrWhiteSpace(name) || name.Contains('\0'))
            return false;

        // Content moves between systems, so the other system's separator and drive letters count here too.
        var relative = name.Replace('\\', '/');
        if (Path.IsPathRooted(relative) || relative is [_, ':', ..])
            return false;

        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        var resolved = Path.TrimEndingDirectorySeparator(Path.GetFullPath(relative, root));
        for (var step = resolved; step != root; step = Path.GetDirectoryName(step))
        {
            if (step == null || IsLink(step))
                return false;
        }
        path = resolved == root ? null : resolved;
        return path != null;
    }

    /// <summary>As <see cref="TryResolve"/>, but a refused name throws <see cref="IOException"/>.</summary>
    public static string Resolve(string folder, string? name) =>
        TryResolve(folder, name, out var path)
            ? path
            : throw new IOException($"'{name}' is not a name inside '{folder}'.");

    static bool IsLink(string path) => Path.Exists(path) && new FileInfo(path).LinkTarget != null;
}
