namespace com.vantorstudios.foundation;

/// <summary>
/// Caches pictures and particle effects by path until the program ends. Also remembers which paths do not exist.
/// </summary>
public static class ResourcesCache
{
    static readonly Dictionary<Type, Dictionary<string, object?>> cache = new()
    {
        [typeof(ParticleEmitter)] = [],
        [typeof(Picture)] = [],
    };

    public static T? Load<T>(string name)
        where T : class
    {
        if (!cache.TryGetValue(typeof(T), out var table))
        {
            Log.Warning("No cache exsists for type {0}", typeof(T));
            return null;
        }
        if (!table.TryGetValue(name, out var asset))
            table[name] = asset = typeof(T).IsSubclassOf(typeof(Node))
                ? Templates.Build(name)?.Get<T>()
                : Resources.Load<T>(name);
        return (T?)asset;
    }
}
