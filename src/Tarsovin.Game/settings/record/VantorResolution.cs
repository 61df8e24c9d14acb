namespace vantor.game;

/// <summary>A window size, with the aspect ratio that is shown beside it.</summary>
public class VantorResolution(int width, int height, int aspectX, int aspectY, float scalingRatio = 0.5f)
{
    public static readonly VantorResolution[] AllResolutions =
    [
        new(1280, 720, 16, 9),
        new(1280, 1600, 4, 5),
        new(1360, 768, 16, 9),
        new(1366, 768, 16, 9),
        new(1536, 864, 16, 9),
        new(1600, 900, 16, 9),
        new(1920, 1080, 16, 9),
        new(2560, 1440, 16, 9),
        new(3840, 2160, 16, 9),
        new(4096, 2304, 16, 9),
        new(5120, 2880, 16, 9),
        new(1280, 800, 16, 10),
        new(1440, 900, 16, 10),
        new(1680, 1050, 16, 10),
        new(1920, 1200, 16, 10),
        new(2880, 1800, 16, 10),
        new(2560, 1600, 16, 10),
        new(2560, 1080, 21, 9),
        new(3440, 1440, 21, 9),
        new(3840, 1600, 21, 9),
        new(1280, 1024, 5, 4),
        new(1024, 768, 4, 3),
        new(1600, 1200, 4, 3, 0.8f),
        new(3840, 1080, 32, 9, 1f),
    ];

    /// <summary>
    /// The sizes that the player can choose from: the table, and the size to which the window was last dragged.
    /// </summary>
    public static readonly List<VantorResolution> Choices = [.. AllResolutions];

    public readonly int width = width;
    public readonly int height = height;
    public readonly int aspectX = aspectX;
    public readonly int aspectY = aspectY;

    /// <summary>
    /// Whether the interface scales with the window's width (0), its height (1) or a mixture of both. See
    /// <see cref="Interface.WidthOrHeight"/>.
    /// </summary>
    public readonly float scalingRatio = scalingRatio;

    public static VantorResolution defaultResolution => AllResolutions[0];

    /// <summary>The text that is saved in the settings.</summary>
    public string ident => $"{width}x{height}";

    public static VantorResolution[] SupportedResolutions() => AllResolutions;

    public static VantorResolution? Find(string ident) => Array.Find(AllResolutions, entry => entry.ident == ident);

    public static VantorResolution GetResolutionFromString(string ident)
    {
        if (Find(ident) is { } found)
            return found;
        Log.Error(
            "Current application resolution '{0}' is not supported. Returning resolution at Index 0",
            App.sharedSettings.video.resolution
        );
        return defaultResolution;
    }

    public static VantorResolution GetResolutionFromCurrent() =>
        GetResolutionFromString(App.sharedSettings.video.resolution);

    // Before the player has chosen a resolution there is none to find. That is not an error.
    public static float ScalingFromCurrent() =>
        (Find(App.sharedSettings.video.resolution) ?? defaultResolution).scalingRatio;

    /// <summary>
    /// The index in <see cref="Choices"/> of the window's size, which is added if it is missing. In full screen, the
    /// index of the size to which the window will return.
    /// </summary>
    public static int CurrentIndex()
    {
        if (Display.IsFullScreen)
            return Find(App.sharedSettings.video.resolution) is { } chosen
                ? Array.IndexOf(AllResolutions, chosen)
                : ResolutionIndexFromScreen();
        var window = new VantorResolution(Display.Width, Display.Height, 0, 0);
        int index = Choices.FindIndex(size => size.ident == window.ident);
        if (index >= 0)
            return index;
        Choices.RemoveRange(AllResolutions.Length, Choices.Count - AllResolutions.Length);
        Choices.Add(window);
        return AllResolutions.Length;
    }

    /// <summary>
    /// Returns the index of the largest entry that fits into the current window, if possible with its aspect ratio.
    /// </summary>
    public static int ResolutionIndexFromScreen()
    {
        // High-resolution Macs draw everything at twice the size.
        var room = OperatingSystem.IsMacOS() && Display.Width >= 2000 ? Display.Size / 2 : Display.Size;
        var fitting = AllResolutions.Where(entry => entry.width <= room.X && entry.height <= room.Y).ToList();
        var sameShape = fitting.FindAll(entry => (float)entry.width / entry.height == Display.Aspect);
        var chosen = (sameShape.Count > 0 ? sameShape : fitting).MinBy(entry =>
            Vector2.Distance(room, new(entry.width, entry.height))
        );
        // The window can be smaller than every entry, which is not an error.
        if (chosen == null)
            Log.Warning(
                "A supported resolution could not be found for the screen size {0}x{1}",
                Display.Width,
                Display.Height
            );
        chosen ??= defaultResolution;
        Log.Debug("Chosen Resolution is {0}x{1}", chosen.width, chosen.height);
        return Array.IndexOf(AllResolutions, chosen);
    }

    public bool IsSupported() => Display.Desktop.width >= width && Display.Desktop.height >= height;

    public override bool Equals(object? other) =>
        other is string text ? text == ident : other is VantorResolution && other.ToString() == ToString();

    public override int GetHashCode() => HashCode.Combine(width, height);

    public override string ToString() => aspectX == 0 ? ident : $"{ident} [{aspectX}:{aspectY}]";
}
