namespace Tarsovin.Engine;

/// <summary>The loaded scenes. Loading and unloading take effect at the start of a later frame.</summary>
public static class Scenes
{
    static readonly Dictionary<string, Func<Node>> builders = new(StringComparer.OrdinalIgnoreCase);
    static readonly List<Node> roots = [];
    static readonly List<SceneLoad> loads = [];
    static readonly List<Node> unloading = [];

    static Scenes() => Reset();

    /// <summary>Whether the old scenes have been unloaded, and the next one is not built yet.</summary>
    internal static bool IsBetweenScenes => roots.Count == 1 && AreLoading;

    /// <summary>Whether scenes have been requested that are not built yet.</summary>
    internal static bool AreLoading => loads.Count > 0;

    /// <summary>The root of the nodes that outlive scenes, and then one root for each loaded scene.</summary>
    public static IReadOnlyList<Node> Roots => roots;

    public static Node Newest => roots[^1];
    static Node Persistent => roots[0];

    public static void Register(string name, Func<Node> builder) => builders[name] = builder;

    public static bool Has(string name) => builders.ContainsKey(name);

    public static bool IsLoaded(string name) => RootOf(name) != null;

    /// <summary>Replaces every loaded scene with this one.</summary>
    public static void Load(string name) => LoadAsync(name, additive: false);

    public static SceneLoad LoadAsync(string name, bool additive)
    {
        var load = new SceneLoad(name, additive);
        if (Has(name))
            loads.Add(load);
        else
            Resources.ReportMissing("scene", name);
        return load;
    }

    public static void Unload(string name)
    {
        if (RootOf(name) is { } root)
            unloading.Add(root);
    }

    /// <summary>Adds a node to the root of the newest scene.</summary>
    public static T Add<T>(T thing)
        where T : SceneObject => Newest.Add(thing);

    /// <summary>Adds a node to the root that outlives scenes.</summary>
    public static T KeepAlive<T>(T thing)
        where T : SceneObject => Persistent.Add(thing);

    public static T? Find<T>(bool includeInactive = false)
        where T : class =>
        roots.Select(root => root.GetInChildren<T>(includeInactive)).FirstOrDefault(it => it != null);

    public static List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        foreach (var root in roots)
            root.Collect(found, includeInactive);
        return found;
    }

    /// <summary>The root of a node's tree. It has the name of the scene.</summary>
    public static Node RootOf(Node node) => node.Parent == null ? node : RootOf(node.Parent);

    public static Node? FindTagged(string tag) => FindAll<Node>().Find(node => node.Tag == tag);

    public static Node? FindNamed(string name) => FindAll<Node>().Find(node => node.Name == name);

    internal static void ApplyChanges()
    {
        if (unloading.Count > 0)
            RemoveUnloaded();
        if (loads.Count == 0)
            return;

        loads.ForEach(load => load.Progress = SceneLoad.Ready);
        var due = loads.FindAll(load => load.AllowActivation);
        int lastReplacing = due.FindLastIndex(load => !load.IsAdditive);
        if (lastReplacing >= 0 && roots.Count > 1)
        {
            // Build the next scene one frame later. By then nothing refers to the old nodes, and their memory can be
            // reused.
            unloading.AddRange(roots.Skip(1));
            RemoveUnloaded();
            return;
        }
        loads.RemoveAll(due.Contains);

        // Build all new scenes before any hook runs, so that the hooks can find objects of the other scenes. A builder
        // can find only the scenes that were requested before its own.
        int firstNew = roots.Count;
        // A scene that replaces all others also replaces those that were requested before it.
        foreach (var load in due.Skip(lastReplacing))
            roots.Add(Build(load.Name));
        var newRoots = roots[firstNew..];
        newRoots.ForEach(root => root.UpdateIsLive());
        newRoots.ForEach(root => root.SyncBranch());
        due.ForEach(load => load.Progress = 1);
    }

    internal static void Reset()
    {
        foreach (var root in Enumerable.Reverse(roots).ToArray())
            root.DestroyNow();
        roots.Clear();
        loads.Clear();
        unloading.Clear();
        roots.Add(new Node("Persistent") { IsSceneRoot = true });
        Persistent.UpdateIsLive();
    }

    static Node? RootOf(string name) => roots.Find(root => root.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    static Node Build(string name)
    {
        var root = new Node(name) { IsSceneRoot = true };
        try
        {
            root.Add(builders[name]());
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"Building the scene '{name}'");
        }
        return root;
    }

    static void RemoveUnloaded()
    {
        var gone = unloading.ToArray();
        unloading.Clear();
        foreach (var root in gone)
            root.Active = false;
        foreach (var root in gone)
            root.DestroyNow();
        roots.RemoveAll(root => root.IsGone);
    }
}

/// <summary>
/// A requested scene. Its progress stays at <see cref="Ready"/> until <see cref="AllowActivation"/> is true and it is
/// built.
/// </summary>
public sealed class SceneLoad(string name, bool additive)
{
    public const float Ready = 0.9f;

    public string Name => name;
    public bool IsAdditive => additive;
    public bool AllowActivation { get; set; } = true;
    public float Progress { get; internal set; }
    public bool IsDone => Progress >= 1;
}
