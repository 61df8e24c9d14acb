using System.Reflection;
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
    const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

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
        HashSet<(Type kind, string name)> taken = [];
        foreach (
            var method in assemblies
                .SelectMany(assembly => assembly.GetTypes())
                .SelectMany(type => type.GetMethods(AnyStatic))
        )
        foreach (var mark in method.GetCustomAttributes<BuilderAttribute>())
        {
            if (!taken.Add((mark.GetType(), mark.Name.ToLowerInvariant())))
                throw new InvalidOperationException($"'{mark.Name}' has two builders.");
            if (mark is SceneAttribute)
                Scenes.Register(mark.Name, () => Build(method, mark.Name));
            else
                Templates.Register(mark.Name, () => Build(method, mark.Name));
        }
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
