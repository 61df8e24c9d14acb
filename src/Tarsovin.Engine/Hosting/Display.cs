namespace Tarsovin.Engine;

/// <summary>
/// The window and the picture quality. The host reports the window, its screen and the graphics card here. The game
/// sets the rest, and the host applies it.
/// </summary>
public static class Display
{
    /// <summary>The drawing area in pixels.</summary>
    public static int Width { get; internal set; } = 1600;
    public static int Height { get; internal set; } = 900;
    public static Vector2 Size => new(Width, Height);
    public static float Aspect => (float)Width / Math.Max(Height, 1);

    /// <summary>The size in pixels of the screen that the window is on.</summary>
    public static (int width, int height) Desktop { get; internal set; } = (1920, 1080);
    public static float Dpi { get; internal set; } = 96;
    public static bool IsFullScreen { get; internal set; }

    /// <summary>The pixels along each edge that a notch or a rounded corner may hide.</summary>
    public static (int top, int right, int bottom, int left) SafeInsets { get; internal set; }

    /// <summary>
    /// The graphics card and its limits. Values that the driver does not report are 0. The shader level is the OpenGL
    /// version without its point: 33 for 3.3.
    /// </summary>
    public static (string Name, int LargestTexture, int ShaderLevel, int MemoryMegabytes) Graphics
    {
        get;
        internal set;
    } = ("none", 0, 0, 0);

    /// <summary>Disables the screen saver.</summary>
    public static bool KeepAwake { get; set; }

    /// <summary>How many refreshes of the screen each frame takes at least; 0 turns vertical sync off.</summary>
    public static int VSyncCount { get; set; } = 1;

    /// <summary>The highest frame rate; 0 or less is no limit.</summary>
    public static int FrameCap { get; set; }

    /// <summary>
    /// Whether idle animations (<see cref="Widget.IsIdleAnimation"/>) run at the full frame rate. A game sets it while
    /// its clock runs.
    /// </summary>
    public static bool SmoothIdleAnimations { get; set; }

    /// <summary>Samples for each pixel of the world; 0 and 1 turn multisampling off.</summary>
    public static int AntiAliasing { get; set; }

    /// <summary>From 0, the simplest shadows, to 3. The game passes it to its shaders itself.</summary>
    public static int ShadowQuality { get; set; } = 2;

    /// <summary>How many times the width and height of the world's large textures are halved.</summary>
    public static int TextureReduction { get; set; }

    public static void SetMode(int width, int height, bool fullScreen) =>
        Host.Current?.SetMode(width, height, fullScreen);
}
