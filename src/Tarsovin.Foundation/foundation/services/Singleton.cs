namespace com.vantorstudios.foundation;

/// <summary>A component of which one instance, found or made on demand, lives for the whole run.</summary>
public class Singleton<T> : Component
    where T : Singleton<T>, new()
{
    static T? _sharedInstance;

    public static T sharedInstance =>
        _sharedInstance.Exists() ? _sharedInstance : _sharedInstance = Scenes.Find<T>() ?? Create();

    public static void EnsureInstanceExists() => _ = sharedInstance;

    static T Create()
    {
        // Stored first, because the component's own creation hooks may ask for it.
        var instance = _sharedInstance = new T();
        Scenes.KeepAlive(new Node($"Singleton<{typeof(T).FullName}>").With(instance));
        return instance;
    }
}
