using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Threading;

namespace Tarsovin.Engine;

/// <summary>
/// Marks a static method that builds a tree, under the name it is loaded by. It returns a node or a component, and
/// may take that name as its one argument.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class BuilderAttribute(string name) : Attribute
{
    public string Name => name;
}

public sealed class TemplateAttribute(string path) : BuilderAttribute(path);

public sealed class SceneAttribute(string name) : BuilderAttribute(name);

/// <summary>Finds the methods that build templates and scenes.</summary>
public static class Builders
{
    static readonly Lock registering = new();
    static readonly HashSet<Assembly> registered = [];

    /// <summary>
    /// Registers every <c>[Template]</c> and <c>[Scene]</c> method of these assemblies. A second call costs nothing.
    /// </summary>
    public static void RegisterAll(params Assembly[] assemblies)
    {
        lock (registering)
        {
            if (registered.IsSupersetOf(assemblies))
                return;
            Register(assemblies);
            registered.UnionWith(assemblies);
        }
    }

    static void Register(Assembly[] assemblies)
    {
        HashSet<(string kind, string name)> taken = [];
        foreach (var assembly in assemblies)
        foreach (var (kind, name, method) in MarksIn(assembly))
        {
            if (!taken.Add((kind, name.ToLowerInvariant())))
                throw new InvalidOperationException($"'{name}' has two builders.");
            Node BuildIt() => Build((MethodInfo)assembly.ManifestModule.ResolveMethod(method)!, name);
            if (kind == nameof(SceneAttribute))
                Scenes.Register(name, BuildIt);
            else
                Templates.Register(name, BuildIt);
        }
    }

    // Read from the assembly's own tables. To ask its types would load them all, which takes longer than a window to open.
    static unsafe List<(string kind, string name, int method)> MarksIn(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out byte* start, out int length))
            throw new InvalidOperationException($"{assembly} has no metadata.");
        var tables = new MetadataReader(start, length);
        List<(string, string, int)> marks = [];
        foreach (var mark in tables.CustomAttributes.Select(tables.GetCustomAttribute))
        {
            if (mark is not { Parent.Kind: HandleKind.MethodDefinition, Constructor.Kind: HandleKind.MemberReference })
                continue;
            var type = tables.GetMemberReference((MemberReferenceHandle)mark.Constructor).Parent;
            if (type.Kind != HandleKind.TypeReference)
                continue;
            string kind = tables.GetString(tables.GetTypeReference((TypeReferenceHandle)type).Name);
            if (kind is not (nameof(SceneAttribute) or nameof(TemplateAttribute)))
                continue;
            var value = tables.GetBlobReader(mark.Value);
            value.ReadUInt16();
            marks.Add((kind, value.ReadSerializedString() ?? "", MetadataTokens.GetToken(mark.Parent)));
        }
        return marks;
    }

    // By delegate: the second time that a method is invoked by reflection, the runtime compiles a stub for it, and by
    // then a game is running.
    static Node Build(MethodInfo method, string name)
    {
        var built =
            method.GetParameters().Length == 0
                ? method.CreateDelegate<Func<SceneObject?>>()()
                : method.CreateDelegate<Func<string, SceneObject?>>()(name);
        return built?.Home ?? throw new InvalidOperationException($"The builder of '{name}' returned no node.");
    }
}
