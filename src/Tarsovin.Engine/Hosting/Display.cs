namespace Tarsovin.Engine;

/// <summary>The window and the picture quality. The game states its wishes here, and the host follows them.</summary>
public static class Display
{
    /// <summary>The drawing area in pixels.</summary>
    public static int Width { get; internal set; } = 1600;
    public static int Height { get; internal set; } = 900;
    public static Vector2 Size => new(Width, Height);
    public static float Aspect => (float)Width / Math.Max(Height, 1);

    /// <summary>The size of the screen that the window is on.</summary>
    public static (int width, int height) Desktop { get; internal set; } = (1920, 1080);
    public static float Dpi { get; internal set; } = 96;
    public static bool IsFullScreen { get; internal set; }

    /// <summary>The pixels along each edge that a notch or a rounded corner may hide.</summary>
    public static (int top, int right, int bottom, int left) SafeInsets { get; internal set; }

    /// <summary>What draws the picture. Figures that the driver does not give are 0.</summary>
    public static (string Name, int LargestTexture, int ShaderLevel, int MemoryMegabytes) Graphics { get; set; } =
        ("none", 0, 0, 0);

    /// <summary>Holds off the screen saver.</summary>
    public static bool KeepAwake { get; set; }

    /// <summary>The screen's refreshes that each frame waits for; 0 is no waiting.</summary>
    public static int VSyncCount { get; set; } = 1;

    /// <summary>Frames a second at most; zero or less is no cap.</summary>
    public static int FrameCap { get; set; }

    /// <summary>
    /// Whether what only <see cref="Widget.Idles"/> moves as smoothly as all else. A game sets it while its clock runs.
    /// </summary>
    public static bool IsLively { get; set; }

    /// <summary>Samples a pixel for the world; 0 and 1 are none.</summary>
    public static int AntiAliasing { get; set; }

    /// <summary>From 0, the plainest shadows, to 3.</summary>
    public static int ShadowQuality { get; set; } = 2;

    /// <summary>How many times the world's textures are halved.</summary>
    public static int TextureReduction { get; set; }

    public static void SetMode(int width, int height, bool fullScreen) =>
        Host.Current?.SetMode(width, height, fullScreen);
}
