using System.Runtime.InteropServices;

namespace com.vantorstudios.foundation;

public static partial class Utils
{
    const float ReferenceDpi = 96;

    // Some URLs come from a server. Other schemes could start a program or open a file.
    static readonly string[] OpenableSchemes = ["http", "https", "mailto", "market", "itms-apps"];

    /// <param name="maxScale">The maximum of the result; -1 for none.</param>
    public static float ScaleWithDPI(float defaultScale, float maxScale = -1)
    {
        if (Display.Dpi == 0)
        {
            Log.Once(
                "\"Screen.dpi\" is unsupported on this device  ({0} {1}), using fallback scale factor {1}",
                Environment.MachineName,
                RuntimeInformation.RuntimeIdentifier
            );
            return defaultScale;
        }
        float scale = Display.Dpi / ReferenceDpi * defaultScale;
        return maxScale == -1 ? scale : MathF.Min(scale, maxScale);
    }

    /// <summary>
    /// Converts screen pixels, with y pointing up, to those of <see cref="ImmediateGui"/>, with y pointing down.
    /// </summary>
    public static Vector2 ScreenToGUIPoint(Vector2 screen) => new(screen.X, Display.Height - screen.Y);

    public static Vector2 ScreenToGUIPoint(Vector3 screen) => ScreenToGUIPoint(screen.XY());

    /// <summary>The names of the node's ancestors below the scene's root, and its own, for log messages.</summary>
    public static string GetSceneObjectPath(Node? node) =>
        !node.Exists() ? "null"
        : node.Parent == null || Scenes.Roots.Contains(node.Parent) ? node.Name
        : $"{GetSceneObjectPath(node.Parent)}/{node.Name}";

    public static string GetSceneObjectPath(Picture asset) => asset.Name;

    /// <param name="scene">One of <see cref="Scenes.Roots"/>.</param>
    public static T? FindComponentInScene<T>(Node scene, bool includeInactive = false)
        where T : class => scene.GetInChildren<T>(includeInactive);

    public static List<T> FindComponentsInScene<T>(Node scene, bool includeInactive = false)
        where T : class => scene.GetAllInChildren<T>(includeInactive);

    public static string GetResourcePath(string rpath) => rpath;

    /// <summary>
    /// Opens a web address, a mail address or a store page. For other schemes, logs a warning and returns false.
    /// </summary>
    public static bool OpenUrl(string? url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || !OpenableSchemes.Contains(address.Scheme))
        {
            Log.Warning("Refused to open '{0}': it is not a web, mail or store address.", url);
            return false;
        }
        Application.OpenUrl(url.Trim());
        return true;
    }

    /// <summary>The name of the platform in web requests.</summary>
    public static string GetPlatform() =>
        OperatingSystem.IsAndroid() ? "android"
        : OperatingSystem.IsWindows() ? "windows"
        : OperatingSystem.IsMacOS() ? "osx"
        : "linux";

    /// <summary>Describes this computer, for messages to support.</summary>
    public static string SystemInformation() =>
        string.Join(
            "  \n",
            $"PC OS - {RuntimeInformation.OSDescription}",
            $"PC CPU - {RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores",
            $"PC memory - {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20}",
            $"graphics device - {Display.Graphics.Name}",
            $"graphics texture - {Display.Graphics.LargestTexture}",
            $"graphics shader - {Display.Graphics.ShaderLevel}",
            $"graphics memory - {Display.Graphics.MemoryMegabytes}"
        );
}
