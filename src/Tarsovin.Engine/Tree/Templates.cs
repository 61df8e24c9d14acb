namespace Tarsovin.Engine;

/// <summary>
/// Trees of nodes that are created by resource path. Every copy is made by calling the builder again.
/// </summary>
public static class Templates
{
    static readonly Dictionary<string, Func<Node>> builders = new(StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Paths => builders.Keys;

    public static void Register(string path, Func<Node> builder) => builders[path] = builder;

    public static bool Has(string path) => builders.ContainsKey(path);

    /// <summary>
    /// Returns a new copy without a parent, so that no hook has run yet. Logs a warning if there is no such template.
    /// </summary>
    public static Node? Build(string path)
    {
        if (builders.TryGetValue(path, out var builder))
            return builder();
        Resources.ReportMissing("template", path);
        return null;
    }

    /// <summary>Adds a new copy to the parent, or to the root of the newest scene.</summary>
    public static Node? Create(string path, Node? parent = null) =>
        Build(path) is { } node ? (parent ?? Scenes.Newest).Add(node) : null;

    public static T? Create<T>(string path, Node? parent = null)
        where T : class => Create(path, parent)?.GetInChildren<T>(includeInactive: true);

    /// <summary>Like <see cref="Create{T}"/>, but throws an exception if the template or the type is missing.</summary>
    public static T Require<T>(string path, Node? parent = null)
        where T : class =>
        Create<T>(path, parent)
        ?? throw new InvalidOperationException($"There is no template '{path}' with a {typeof(T).Name}.");
}
