namespace Tarsovin.Engine;

/// <summary>Trees that are built on demand by resource path. To copy a template is to call its builder again.</summary>
public static class Templates
{
    static readonly Dictionary<string, Func<Node>> builders = new(StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Paths => builders.Keys;

    public static void Register(string path, Func<Node> builder) => builders[path] = builder;

    public static bool Has(string path) => builders.ContainsKey(path);

    /// <summary>A detached copy, on which no hook has run; null, and logged, for an unknown path.</summary>
    public static Node? Build(string path)
    {
        if (builders.TryGetValue(path, out var builder))
            return builder();
        Resources.ReportMissing("template", path);
        return null;
    }

    /// <summary>A copy under the parent, or at the top of the newest scene.</summary>
    public static Node? Create(string path, Node? parent = null) =>
        Build(path) is { } node ? (parent ?? Scenes.Newest).Add(node) : null;

    public static T? Create<T>(string path, Node? parent = null)
        where T : class => Create(path, parent)?.GetInChildren<T>(includeInactive: true);

    /// <summary>For a template that the caller cannot do without.</summary>
    public static T Require<T>(string path, Node? parent = null)
        where T : class =>
        Create<T>(path, parent)
        ?? throw new InvalidOperationException($"There is no template '{path}' with a {typeof(T).Name}.");
}
