using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>The window with its OpenGL context.</summary>
sealed unsafe class SdlWindow : IDisposable
{
    public const int StencilBits = 8;
    const int IconSize = 128;
    const float DefaultRefreshRate = 60;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    int? swapInterval;
    bool isTextInputOn;
    bool? isKeptAwake;

    public SdlWindow(SdlOptions options)
    {
        // Allow only drivers that show a window: without a display, SDL would fall back to one that does not. Wayland
        // is left out if it is not running, because its library prints an error then.
        string drivers = string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"))
            ? "x11"
            : "x11,wayland";
        if (OperatingSystem.IsLinux())
        {
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, drivers, SDL_HintPriority.SDL_HINT_DEFAULT);
            DuplicateClickFilter.Install();
        }
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw Failure($"{options.Title} needs a display, and none could be opened");
        if (OperatingSystem.IsLinux())
            XServerErrors.HandleAll();

        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        if (OperatingSystem.IsMacOS())
            SDL_GL_SetAttribute(
                SDL_GLAttr.SDL_GL_CONTEXT_FLAGS,
                (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG
            );
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        var (width, height) = (options.Width, options.Height);
        if (options.FixedStep == null)
            FitToScreen(ref width, ref height);
        window = SDL_CreateWindow(
            options.Title,
            width,
            height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL
                | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
                | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
        );
        if (window != null)
            context = SDL_GL_CreateContext(window);
        if (context == null)
            throw Failure($"{options.Title} needs OpenGL 3.3, which this display does not offer");

        Gl = GL.GetApi(FindFunction);
        Display.Graphics = (
            Gl.GetStringS(StringName.Renderer),
            Gl.GetInteger(GetPName.MaxTextureSize),
            10 * Gl.GetInteger(GetPName.MajorVersion) + Gl.GetInteger(GetPName.MinorVersion),
            0
        );
        SDL_SetWindowMinimumSize(window, 640, 360);
        if (options.Icon != null)
            SetIcon(options.Icon);
        UpdateDisplay();
    }

    public GL Gl { get; }
    public bool IsMinimized => SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    public nint WindowsHandle =>
        SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);

    /// <summary>The refresh rate of the window's screen, in Hz.</summary>
    public float RefreshRate { get; private set; } = DefaultRefreshRate;

    /// <summary>Pixels for each unit of the window's own coordinates.</summary>
    public float PixelDensity => SDL_GetWindowPixelDensity(window);

    // GLX returns an address for any function name. Report the EGL functions as missing, or Skia would call them.
    public static nint FindFunction(string name) =>
        name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name);

    /// <summary>Updates <see cref="Display"/> with the window's size, screen and mode.</summary>
    public void UpdateDisplay()
    {
        int width,
            height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Display.Width = Math.Max(width, 1);
        Display.Height = Math.Max(height, 1);
        Display.IsFullScreen = SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        Display.Dpi = 96 * MathF.Max(SDL_GetWindowDisplayScale(window), 1);
        Display.SafeInsets = MeasureSafeInsets();
        var desktop = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(window));
        if (desktop == null)
            return;
        Display.Desktop = ((int)(desktop->w * desktop->pixel_density), (int)(desktop->h * desktop->pixel_density));
        RefreshRate = desktop->refresh_rate > 0 ? desktop->refresh_rate : DefaultRefreshRate;
    }

    (int top, int right, int bottom, int left) MeasureSafeInsets()
    {
        SDL_Rect safe;
        if (!SDL_GetWindowSafeArea(window, &safe))
            return default;
        int Pixels(int points) => (int)MathF.Round(points * PixelDensity);
        return (
            Pixels(safe.y),
            Math.Max(0, Display.Width - Pixels(safe.x + safe.w)),
            Math.Max(0, Display.Height - Pixels(safe.y + safe.h)),
            Pixels(safe.x)
        );
    }

    // On a small screen, the default size would put parts of the window outside the screen.
    static void FitToScreen(ref int width, ref int height)
    {
        SDL_Rect room;
        if (SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room))
            (width, height) = (Math.Min(width, room.w), Math.Min(height, room.h));
    }

    /// <summary>
    /// Full screen uses the desktop's resolution. Width and height, in pixels, are applied only when the window is not
    /// full screen.
    /// </summary>
    public void SetMode(int width, int height, bool fullScreen)
    {
        SDL_SetWindowFullscreen(window, fullScreen);
        if (!fullScreen && (width, height) != (Display.Width, Display.Height))
        {
            SDL_SetWindowSize(window, (int)(width / PixelDensity), (int)(height / PixelDensity));
            SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        }
        SDL_SyncWindow(window);
        UpdateDisplay();
    }

    /// <summary>
    /// Turns text input on or off. It must be off while no text field has the focus, or an input method would take the
    /// game's keys.
    /// </summary>
    public void SetTextInput(bool enabled)
    {
        if (isTextInputOn != enabled)
            _ = enabled ? SDL_StartTextInput(window) : SDL_StopTextInput(window);
        isTextInputOn = enabled;
    }

    public void KeepAwake(bool awake)
    {
        if (isKeptAwake != awake)
            _ = awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        isKeptAwake = awake;
    }

    /// <param name="interval">The refreshes of the screen for each frame; 0 does not wait for any.</param>
    public void Present(int interval)
    {
        // Some drivers support no interval above 1.
        if (swapInterval != interval && !SDL_GL_SetSwapInterval(interval) && interval > 1)
            SDL_GL_SetSwapInterval(1);
        swapInterval = interval;
        SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_Quit();
    }

    static DisplayException Failure(string what)
    {
        var failure = new DisplayException($"{what} ({SDL_GetError()}).");
        SDL_Quit();
        return failure;
    }

    void SetIcon(Picture icon)
    {
        using var pixels = new SKBitmap(IconSize, IconSize, SKColorType.Rgba8888, SKAlphaType.Premul);
        pixels.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(pixels))
            icon.Draw(canvas, new SKRect(0, 0, IconSize, IconSize));
        var surface = SDL_CreateSurfaceFrom(
            IconSize,
            IconSize,
            SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
            pixels.GetPixels(),
            pixels.RowBytes
        );
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }
}
