using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Threading;

namespace Tarsovin.Engine;

/// <summary>
/// Marks a static method that builds a tree of nodes. It returns a node or a component. A method with several
/// attributes may have a parameter for the name that is being built.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class BuilderAttribute : Attribute
{
    // Nothing is stored: Builders reads the name from the assembly's metadata.
    protected BuilderAttribute(string name) { }
}

/// <summary>Marks the builder of the template at a path; see <see cref="Templates"/>.</summary>
public sealed class TemplateAttribute(string path) : BuilderAttribute(path);

/// <summary>Marks the builder of the scene with a name; see <see cref="Scenes"/>.</summary>
public sealed class SceneAttribute(string name) : BuilderAttribute(name);

/// <summary>Finds the methods that build templates and scenes.</summary>
public static class Builders
{
    static readonly Lock registering = new();
    static readonly HashSet<Assembly> registered = [];

    /// <summary>
    /// Registers every <c>[Template]</c> and <c>[Scene]</c> method of these assemblies, unless that has been done
    /// already.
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
        foreach (var (kind, name, method) in FindBuilders(assembly))
        {
            if (!taken.Add((kind, name.ToLowerInvariant())))
                throw new InvalidOperationException($"'{name}' has two builders.");
            Func<SceneObject?>? builder = null;
            Node BuildTree()
            {
                builder ??= ToDelegate((MethodInfo)assembly.ManifestModule.ResolveMethod(method)!, name);
                return builder()?.Home
                    ?? throw new InvalidOperationException($"The builder of '{name}' returned no node.");
            }
            if (kind == nameof(SceneAttribute))
                Scenes.Register(name, BuildTree);
            else
                Templates.Register(name, BuildTree);
        }
    }

    // Reads the attributes from the assembly's metadata. Reflection would load all its types, which takes longer than
    // opening the window.
    static unsafe List<(string kind, string name, int method)> FindBuilders(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out byte* start, out int length))
            throw new InvalidOperationException($"{assembly} has no metadata.");
        var tables = new MetadataReader(start, length);
        List<(string, string, int)> builders = [];
        foreach (var attribute in tables.CustomAttributes.Select(tables.GetCustomAttribute))
        {
            if (
                attribute
                is not { Parent.Kind: HandleKind.MethodDefinition, Constructor.Kind: HandleKind.MemberReference }
            )
                continue;
            var type = tables.GetMemberReference((MemberReferenceHandle)attribute.Constructor).Parent;
            if (type.Kind != HandleKind.TypeReference)
                continue;
            string kind = tables.GetString(tables.GetTypeReference((TypeReferenceHandle)type).Name);
            if (kind is not (nameof(SceneAttribute) or nameof(TemplateAttribute)))
                continue;
            var arguments = tables.GetBlobReader(attribute.Value);
            arguments.ReadUInt16(); // The two-byte prolog of every attribute.
            builders.Add((kind, arguments.ReadSerializedString() ?? "", MetadataTokens.GetToken(attribute.Parent)));
        }
        return builders;
    }

    // Uses a delegate and not MethodInfo.Invoke. On the second call of Invoke, the runtime compiles a stub for the
    // method, which would delay a frame of a running game.
    static Func<SceneObject?> ToDelegate(MethodInfo method, string name)
    {
        if (method.GetParameters().Length == 0)
            return method.CreateDelegate<Func<SceneObject?>>();
        var build = method.CreateDelegate<Func<string, SceneObject?>>();
        return () => build(name);
    }
}
