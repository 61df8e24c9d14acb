namespace com.vantorstudios.foundation;

/// <summary>
/// A component with a single instance. If no scene contains one when it is used, it is created, and then stays until
/// the program ends.
/// </summary>
public class Singleton<T> : Component
    where T : Singleton<T>, new()
{
    static T? _sharedInstance;

    public static T sharedInstance =>
        _sharedInstance.Exists() ? _sharedInstance : _sharedInstance = Scenes.Find<T>() ?? Create();

    public static void EnsureInstanceExists() => _ = sharedInstance;

    static T Create()
    {
        // Assign the field before adding the component to a node: its WhenCreated may use the instance.
        var instance = _sharedInstance = new T();
        Scenes.KeepAlive(new Node($"Singleton<{typeof(T).FullName}>").With(instance));
        return instance;
    }
}
