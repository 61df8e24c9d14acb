namespace com.vantorstudios.foundation;

/// <summary>
/// What each operating system does in its own way: sharing, the installed build, the display cut-out. A host that has
/// a plug-in for them supplies <see cref="LoadPlugin"/>; without one every operation gives its fallback.
/// </summary>
public static class NativeTools
{
    public const string javapackage = "com.nativetools.vantorstudios.qubrik.Main";

    static IPlugin? plugin;
    static string? _version;
    static string? _build;

    /// <summary>A class of the operating system's runtime, called by method name.</summary>
    public interface IPlugin
    {
        object? CallStatic(string method, params object[] arguments);
    }

    /// <summary>Makes a handle of the class with the given name, or throws.</summary>
    public static Func<string, IPlugin>? LoadPlugin
    {
        get;
        set => (field, plugin, _version, _build) = (value, null, null, null);
    }

    /// <summary>Reads the cut-out's insets in pixels, or throws.</summary>
    public static Func<(int top, int right, int bottom, int left)>? ReadSafeInsets { get; set; }

    /// <summary>Whether the device is connected to anything.</summary>
    public static Func<bool> HasNetwork { get; set; } =
        () => System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The program's own version and build number, for a system with no plug-in to ask.</summary>
    public static Version? Installed { get; set; }

    public static int FacebookShare(string message, string link) => Share("ShareFacebook", message, link);

    public static int TwitterShare(string message, string link) => Share("ShareTwitter", message, link);

    public static int GenericShare(string message, string link) => Share("ShareGeneric", message, link);

    /// <summary>A plug-in is asked only once, whether or not it can say.</summary>
    public static string GetBuild() =>
        _build ??= CallStatic("GetBuild", "v1") as string ?? Installed?.Revision.ToString() ?? "9999";

    public static string GetVersion() =>
        _version ??= CallStatic("GetVersion", "v1") as string ?? Installed?.ToString(3) ?? "9.9.9";

    public static string GetDesiredLanguages() => "NA";

    /// <summary>The plug-in's texts need no freeing on this platform.</summary>
    public static void Free(string text) { }

    /// <summary>Top, right, bottom and left, in pixels.</summary>
    public static float[] GetSafeArea()
    {
        try
        {
            var (top, right, bottom, left) = (ReadSafeInsets ?? throw new PlatformNotSupportedException())();
            return [top, right, bottom, left];
        }
        catch (Exception e)
        {
            EngineLog.Info($"GetSafeArea triggered Exception {e}");
            return [0, 85, 0, 85];
        }
    }

    static int Share(string method, string message, string link)
    {
        CallStatic(method, "v2", message, link);
        return -1;
    }

    static object? CallStatic(string method, string callKind, params object[] arguments)
    {
        try
        {
            return (plugin ??= TryLoadPlugin())?.CallStatic(method, arguments);
        }
        catch (Exception e)
        {
            LogException(e, $"CallStatic {method} {callKind}");
            return null;
        }
    }

    static IPlugin? TryLoadPlugin()
    {
        if (LoadPlugin == null)
            return null;
        EngineLog.Info("Loading Qubrik Native Plugin");
        try
        {
            return LoadPlugin(javapackage);
        }
        catch (Exception e)
        {
            LogException(e, $"Unable to load {javapackage}. Exception:{e}");
            return null;
        }
    }

    static void LogException(Exception exception, string message)
    {
        EngineLog.Info(message);
        EngineLog.Exception(exception);
    }
}
