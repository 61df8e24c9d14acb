namespace com.vantorstudios.foundation;

/// <summary>
/// Joins a name that came from outside (an archive, a download, a save) to a folder it must not leave.
/// </summary>
public static class SafePath
{
    /// <summary>
    /// The full path of <paramref name="name"/> inside <paramref name="folder"/>; it may name subfolders, and need not
    /// exist. False for a name that is empty or absolute, climbs out, is the folder itself, or passes through a link.
    /// </summary>
    public static bool TryResolve(string folder, string? name, [NotNullWhen(true)] out string? path)
    {
        path = null;
        if (string.IsNullOrWhiteSpace(folder) || StepsOf(name) is not { } steps)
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

    /// <summary>As <see cref="TryResolve"/>, but a refused name throws <see cref="IOException"/>.</summary>
    public static string Resolve(string folder, string? name) =>
        TryResolve(folder, name, out var path)
            ? path
            : throw new IOException($"'{name}' is not a name inside '{folder}'.");

    /// <summary>
    /// Whether the name, by its text alone, leads to something inside whatever folder it is joined to.
    /// </summary>
    public static bool StaysInside(string? name) => StepsOf(name) != null;

    // Content moves between systems, so both separators and drive letters count on all of them.
    static List<string>? StepsOf(string? name)
    {
        if (string.IsNullOrWhiteSpace(name) || name is ['/' or '\\', ..] or [_, ':', ..] || name.Contains('\0'))
            return null;

        List<string> steps = [];
        foreach (var step in name.Split(['/', '\\'], StringSplitOptions.RemoveEmptyEntries).Where(step => step != "."))
        {
            if (step == ".." && steps.Count > 0)
                steps.RemoveAt(steps.Count - 1);
            // Windows drops trailing dots and spaces from a name, so ".. " would climb as ".." does.
            else if (step.Trim('.', ' ').Length == 0)
                return null;
            else
                steps.Add(step);
        }
        return steps.Count > 0 ? steps : null;
    }
}
