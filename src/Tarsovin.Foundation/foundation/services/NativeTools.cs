namespace com.vantorstudios.foundation;

/// <summary>
/// Functions that depend on the operating system: sharing, the version, the network and the display's safe area. The
/// game sets the properties that provide them. What is not set has a default.
/// </summary>
public static class NativeTools
{
    public const string javapackage = "com.nativetools.vantorstudios.qubrik.Main";

    static IPlugin? plugin;
    static string? _version;
    static string? _build;

    /// <summary>A class of the operating system, whose static methods can be called by name.</summary>
    public interface IPlugin
    {
        object? CallStatic(string method, params object[] arguments);
    }

    /// <summary>Loads the class with this name, or throws.</summary>
    public static Func<string, IPlugin>? LoadPlugin
    {
        get;
        set => (field, plugin, _version, _build) = (value, null, null, null);
    }

    /// <summary>Returns the insets of the display's safe area in pixels, or throws.</summary>
    public static Func<(int top, int right, int bottom, int left)>? ReadSafeInsets { get; set; }

    /// <summary>Returns whether the device has a network connection.</summary>
    public static Func<bool> HasNetwork { get; set; } =
        () => System.Net.NetworkInformation.NetworkInterface.GetIsNetworkAvailable();

    /// <summary>The program's own version and build number, for systems without a plug-in.</summary>
    public static Version? Installed { get; set; }

    public static int FacebookShare(string message, string link) => Share("ShareFacebook", message, link);

    public static int TwitterShare(string message, string link) => Share("ShareTwitter", message, link);

    public static int GenericShare(string message, string link) => Share("ShareGeneric", message, link);

    /// <summary>Asks the plug-in only once, even if it has no answer.</summary>
    public static string GetBuild() =>
        _build ??= CallStatic("GetBuild", "v1") as string ?? Installed?.Revision.ToString() ?? "9999";

    public static string GetVersion() =>
        _version ??= CallStatic("GetVersion", "v1") as string ?? Installed?.ToString(3) ?? "9.9.9";

    public static string GetDesiredLanguages() => "NA";

    /// <summary>Does nothing, because the texts are garbage-collected.</summary>
    public static void Free(string text) { }

    /// <summary>The insets of the display's safe area in pixels: top, right, bottom and left.</summary>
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

    // Returns -1 because the plug-in does not report a result. (1 would mean that the app is missing.)
    static int Share(string method, string message, string link)
    {
        CallStatic(method, "v2", message, link);
        return -1;
    }

    // callKind is only logged: v1 for calls with a result, and v2 for those without.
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
