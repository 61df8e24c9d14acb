using System.Text;

namespace Tarsovin.Engine;

/// <summary>Assets by path, without extension and ignoring case. A missing one is null, and is logged once.</summary>
public static class Resources
{
    static readonly StringComparer AnyCase = StringComparer.OrdinalIgnoreCase;
    static readonly Lazy<ILookup<string, string>> files = new(IndexFiles);
    static readonly HashSet<string> reported = new(AnyCase);

    static Resources()
    {
        Provide(Picture.FromAsset);
        Provide(Model.FromAsset);
    }

    /// <summary>The "AssetFolder" that the build has set, or else the folder "assets" beside the libraries.</summary>
    public static string Folder { get; } =
        AppContext.GetData("AssetFolder") as string ?? Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>Adds a source for a type of resource. It returns null for paths that it does not know.</summary>
    public static void Provide<T>(Func<string, T?> source)
        where T : class
    {
        if (!Cache<T>.Sources.Contains(source))
            Cache<T>.Sources.Add(source);
        // Forget which resources are missing, because the new source may have them.
        foreach (var (path, _) in Cache<T>.Loaded.Where(entry => entry.Value == null).ToArray())
            Cache<T>.Loaded.Remove(path);
    }

    public static T? Load<T>(string path)
        where T : class
    {
        var resource = Find<T>(path);
        if (resource == null)
            ReportMissing(typeof(T).Name, path);
        return resource;
    }

    /// <summary>Like <see cref="Load"/>, but silent, for a resource that may well not exist.</summary>
    public static T? Find<T>(string path)
        where T : class
    {
        if (!Cache<T>.Loaded.TryGetValue(path, out var resource))
            Cache<T>.Loaded[path] = resource = Cache<T>.Create(path);
        return resource;
    }

    public static bool Has<T>(string path)
        where T : class => Find<T>(path) != null;

    /// <summary>Removes a large resource from the cache. The next load creates it again.</summary>
    public static void Forget<T>(string path)
        where T : class => Cache<T>.Loaded.Remove(path);

    public static string? Text(string path, params ReadOnlySpan<string> extensions) =>
        Bytes(path, extensions) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    public static byte[]? Bytes(string path, params ReadOnlySpan<string> extensions)
    {
        if (FileOf(path, extensions) is { } file)
            return File.ReadAllBytes(file);
        ReportMissing("file", path);
        return null;
    }

    /// <summary>The file for a path. If extensions (such as ".svg") are given, the file has one of them.</summary>
    public static string? FileOf(string path, params ReadOnlySpan<string> extensions)
    {
        foreach (var file in files.Value[path])
            if (extensions.IsEmpty || extensions.Contains(Path.GetExtension(file)))
                return file;
        return null;
    }

    /// <summary>The sorted paths, without extension, of all files in and below a folder.</summary>
    public static IEnumerable<string> List(string folder) =>
        files
            .Value.Select(group => group.Key)
            .Where(path => path.StartsWith(folder.TrimEnd('/') + "/", StringComparison.OrdinalIgnoreCase));

    internal static void ReportMissing(string kind, string path)
    {
        lock (reported)
            if (!reported.Add($"{kind}:{path}"))
                return;
        EngineLog.Warning($"Missing {kind} '{path}'.");
    }

    internal static void ClearReports() => reported.Clear();

    static ILookup<string, string> IndexFiles() =>
        (Directory.Exists(Folder) ? Directory.GetFiles(Folder, "*", SearchOption.AllDirectories) : [])
            .Order(StringComparer.Ordinal)
            .ToLookup(
                file => Path.ChangeExtension(Path.GetRelativePath(Folder, file), null).Replace('\\', '/'),
                AnyCase
            );

    static class Cache<T>
        where T : class
    {
        public static readonly List<Func<string, T?>> Sources = [];
        public static readonly Dictionary<string, T?> Loaded = new(AnyCase);

        public static T? Create(string path) => Sources.Select(source => source(path)).FirstOrDefault(it => it != null);
    }
}
