namespace Tarsovin.Engine;

/// <summary>The loaded scenes. Loading and unloading take effect at the start of a later frame.</summary>
public static class Scenes
{
    static readonly Dictionary<string, Func<Node>> builders = new(StringComparer.OrdinalIgnoreCase);
    static readonly List<Node> roots = [];
    static readonly List<SceneLoad> loads = [];
    static readonly List<Node> leaving = [];

    static Scenes() => Reset();

    /// <summary>Whether the scenes have left, and the next one has yet to come.</summary>
    internal static bool IsChanging => roots.Count == 1 && AreComing;

    /// <summary>Whether any have been asked for that are yet to be built.</summary>
    internal static bool AreComing => loads.Count > 0;

    /// <summary>One root for each loaded scene, after that of the nodes that outlive scenes.</summary>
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
            leaving.Add(root);
    }

    /// <summary>Puts a node at the top of the newest scene.</summary>
    public static T Add<T>(T thing)
        where T : SceneObject => Newest.Add(thing);

    /// <summary>Puts a node where scene changes do not reach it.</summary>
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

    /// <summary>The top of the tree that a node hangs in; its name is the scene's.</summary>
    public static Node RootOf(Node node) => node.Parent == null ? node : RootOf(node.Parent);

    public static Node? FindTagged(string tag) => FindAll<Node>().Find(node => node.Tag == tag);

    public static Node? FindNamed(string name) => FindAll<Node>().Find(node => node.Name == name);

    internal static void ApplyChanges()
    {
        if (leaving.Count > 0)
            RemoveLeaving();
        if (loads.Count == 0)
            return;

        loads.ForEach(load => load.Progress = SceneLoad.Ready);
        var due = loads.FindAll(load => load.AllowActivation);
        int lastReplacing = due.FindLastIndex(load => !load.IsAdditive);
        if (lastReplacing >= 0 && roots.Count > 1)
        {
            // The next one is built a frame later. By then nothing holds on to these, and they leave it their memory.
            leaving.AddRange(roots.Skip(1));
            RemoveLeaving();
            return;
        }
        loads.RemoveAll(due.Contains);

        // Scenes that arrive together are all in place before any hook runs, so that they can find each other.
        // A builder already finds those that were asked for before its own.
        int firstArrival = roots.Count;
        foreach (var load in due.Skip(lastReplacing))
            roots.Add(Build(load.Name));
        var arrivals = roots[firstArrival..];
        arrivals.ForEach(root => root.MarkLiveness());
        arrivals.ForEach(root => root.SettleBranch());
        due.ForEach(load => load.Progress = 1);
    }

    internal static void Reset()
    {
        foreach (var root in Enumerable.Reverse(roots).ToArray())
            root.DestroyNow();
        roots.Clear();
        loads.Clear();
        leaving.Clear();
        roots.Add(new Node("Persistent") { IsSceneRoot = true });
        Persistent.MarkLiveness();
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

    static void RemoveLeaving()
    {
        var gone = leaving.ToArray();
        leaving.Clear();
        foreach (var root in gone)
            root.Active = false;
        foreach (var root in gone)
            root.DestroyNow();
        roots.RemoveAll(root => root.IsGone);
    }
}

/// <summary>A scene on its way in. While activation is not allowed it waits at <see cref="Ready"/>.</summary>
public sealed class SceneLoad(string name, bool additive)
{
    public const float Ready = 0.9f;

    public string Name => name;
    public bool IsAdditive => additive;
    public bool AllowActivation { get; set; } = true;
    public float Progress { get; internal set; }
    public bool IsDone => Progress >= 1;
}
