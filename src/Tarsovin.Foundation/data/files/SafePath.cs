namespace com.vantorstudios.foundation;

/// <summary>
/// Joins a file name from an untrusted source (an archive, a download, a save) to a folder, and refuses names that lead
/// out of the folder.
/// </summary>
public static class SafePath
{
    /// <summary>
    /// Returns the full path of <paramref name="name"/> inside <paramref name="folder"/>. The name may include
    /// subfolders, and need not exist. Returns false if the name is empty or absolute, leads out of the folder, is the
    /// folder itself, or passes through a link.
    /// </summary>
    public static bool TryResolve(string folder, string? name, [NotNullWhen(true)] out string? path)
    {
        path = null;
        if (string.IsNullOrWhiteSpace(folder) || SplitName(name) is not { } steps)
            return false;

        string resolved = Path.GetFullPath(folder);
        foreach (var step in steps)
        {
            resolved = Path.Join(resolved, step);
            if (Path.Exists(resolved) && new FileInfo(resolved).LinkTarget != null)
                return false;
        }
        path = resolved;
        return true;
    }

    /// <summary>Like <see cref="TryResolve"/>, but throws <see cref="IOException"/> for a refused name.</summary>
    public static string Resolve(string folder, string? name) =>
        TryResolve(folder, name, out var path)
            ? path
            : throw new IOException($"'{name}' is not a name inside '{folder}'.");

    /// <summary>
    /// Whether the name leads to something inside the folder that it is joined to. Checks only the text, so links are
    /// not noticed.
    /// </summary>
    public static bool StaysInside(string? name) => SplitName(name) != null;

    // Files are shared between systems, so backslashes and drive letters are handled on all of them.
    static List<string>? SplitName(string? name)
    {
        if (string.IsNullOrWhiteSpace(name) || name is ['/' or '\\', ..] or [_, ':', ..] || name.Contains('\0'))
            return null;

        List<string> steps = [];
        foreach (var step in name.Split(['/', '\\'], StringSplitOptions.RemoveEmptyEntries).Where(step => step != "."))
        {
            if (step == ".." && steps.Count > 0)
                steps.RemoveAt(steps.Count - 1);
            // Windows drops trailing dots and spaces from names, so ".. " means ".." there.
            else if (step.Trim('.', ' ').Length == 0)
                return null;
            else
                steps.Add(step);
        }
        return steps.Count > 0 ? steps : null;
    }
}
