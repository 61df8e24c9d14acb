namespace vantor.menu;

/// <summary>Reads the scenarios on the disk for the scenario browsers. Safe to call from any thread.</summary>
public static class ScenarioFolders
{
    /// <param name="Next">The position at which the next page starts.</param>
    /// <param name="Faults">An error message for each folder that was skipped.</param>
    public sealed record Page(List<Found> Scenarios, int Next, List<string> Faults);

    /// <param name="Folder">The subfolder. The scenario itself may be in a folder inside it.</param>
    public sealed record Found(string Folder, string Path, MetaVariables Meta, byte[]? Preview)
    {
        // Without a file, the preview may be one of the game's own pictures. A file is decoded later.
        public ScenarioBrowserEntry ToEntry(ulong publishId) =>
            new(
                publishId,
                Path,
                author: "",
                Meta.title,
                Meta.description,
                MenuScenarioBrowser.GetLastEditText(Meta),
                preview: Preview == null ? Resources.Find<Picture>(Meta.preview) : null,
                score: 0,
                vote: 0,
                tags: "",
                Meta.officialScenario
            );
    }

    /// <summary>Returns the next readable scenarios of a folder's subfolders, with the last modified first.</summary>
    /// <param name="inner">The path of the scenario's files inside each subfolder.</param>
    public static Page Read(string root, int from, int maxCount, string inner = "")
    {
        var folders = Directory.Exists(root)
            ? new DirectoryInfo(root)
                .GetDirectories()
                .OrderByDescending(it => it.LastWriteTimeUtc)
                .ThenBy(it => it.Name)
                .ToList()
            : [];
        List<Found> found = [];
        List<string> faults = [];
        int next = from;
        while (found.Count < maxCount && next < folders.Count)
        {
            var folder = folders[next++];
            string path = Path.Combine(folder.FullName, inner);
            var meta = new MetaVariables(folder.Name);
            if (ScenarioVariables.Run(meta.Load(path)).HasError())
                faults.Add("Failed to load scenario meta file from directory: " + folder.FullName);
            else
            {
                // A file that was written by hand contains no date.
                if (meta.ticksLastSaved == 0)
                    meta.ticksLastSaved = folder.LastWriteTimeUtc.Ticks;
                found.Add(new(folder.FullName, path, meta, PreviewOf(path, meta)));
            }
        }
        return new(found, next, faults);
    }

    static byte[]? PreviewOf(string path, MetaVariables meta)
    {
        try
        {
            return
                SafePath.TryResolve(Path.Combine(path, Scenario.ImagesFolderName), meta.preview, out var file)
                && File.Exists(file)
                ? File.ReadAllBytes(file)
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
