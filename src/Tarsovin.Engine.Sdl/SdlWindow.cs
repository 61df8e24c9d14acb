using SDL;
using Silk.NET.OpenGL;
using SkiaSharp;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>The window with its OpenGL context.</summary>
sealed unsafe class SdlWindow : IDisposable
{
    /// <summary>Skia clips with the stencil buffer.</summary>
    public const int StencilBits = 8;
    const int IconSize = 128;
    const float DefaultRefreshRate = 60;

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    int? swapInterval;
    bool? isKeptAwake;

    public SdlWindow(SdlOptions options)
    {
        if (OperatingSystem.IsLinux())
        {
            // Allow only drivers that show a window: without a display, SDL would fall back to one that does not.
            // Wayland is left out if it is not running, because its library prints an error then.
            bool hasWayland = !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));
            string drivers = hasWayland ? "x11,wayland" : "x11";
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, drivers, SDL_HintPriority.SDL_HINT_DEFAULT);
            X11MouseEvents.Correct();
        }
        // A touch must not send mouse events too, and the click that activates the window must also count in the game.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw Failure($"{options.Title} needs a display, and none could be opened");
        if (OperatingSystem.IsLinux())
            XServerErrors.Ignore();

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
        window = SDL_CreateWindow(
            options.Title,
            options.Width,
            options.Height,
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
            Name: Gl.GetStringS(StringName.Renderer),
            LargestTexture: Gl.GetInteger(GetPName.MaxTextureSize),
            ShaderLevel: 10 * Gl.GetInteger(GetPName.MajorVersion) + Gl.GetInteger(GetPName.MinorVersion),
            MemoryMegabytes: 0 // OpenGL does not report it.
        );
        SDL_SetWindowMinimumSize(window, 640, 360);
        if (options.Icon != null)
            SetIcon(options.Icon);
        if (options.FixedStep == null)
            FitToScreen(center: true);
        UpdateDisplay();
    }

    public GL Gl { get; }
    public bool IsMinimized => SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    public void Raise()
    {
        if (IsMinimized)
            SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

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

    /// <summary>
    /// Switches full screen on or off. Full screen has the desktop's resolution. Otherwise, the window gets this size
    /// in pixels, but no more than fits on its screen. If that is its size already, only the mode changes, and a window
    /// that leaves full screen returns to its earlier size.
    /// </summary>
    public void SetMode(int width, int height, bool fullScreen)
    {
        bool isNewSize = (width, height) != (Display.Width, Display.Height);
        SDL_SetWindowFullscreen(window, fullScreen);
        if (isNewSize && !fullScreen)
        {
            // A maximised window would ignore the new size.
            SDL_RestoreWindow(window);
            SDL_SyncWindow(window);
            SDL_SetWindowSize(window, (int)(width / PixelDensity), (int)(height / PixelDensity));
        }
        SDL_SyncWindow(window);
        if (!fullScreen)
            FitToScreen(center: isNewSize);
        UpdateDisplay();
    }

    // Shrinks the window if it does not fit on its screen together with its title bar and borders. Centres it if it was
    // shrunk, or if "center" is set.
    void FitToScreen(bool center)
    {
        SDL_Rect screen;
        if (
            SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)
            || !SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &screen)
        )
            return;
        // Windows adds and removes a window's frame only if its size changes, so it must differ from that of full screen.
        if (OperatingSystem.IsWindows())
            screen.h--;
        int top,
            left,
            bottom,
            right,
            width,
            height;
        SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
        SDL_GetWindowSize(window, &width, &height);
        var (freeWidth, freeHeight) = (screen.w - left - right - width, screen.h - top - bottom - height);
        if (freeWidth < 0 || freeHeight < 0)
            SDL_SetWindowSize(window, width + Math.Min(freeWidth, 0), height + Math.Min(freeHeight, 0));
        else if (!center)
            return;
        SDL_SetWindowPosition(
            window,
            screen.x + left + Math.Max(freeWidth, 0) / 2,
            screen.y + top + Math.Max(freeHeight, 0) / 2
        );
        SDL_SyncWindow(window);
    }

    public bool IsTextInputOn => SDL_TextInputActive(window);

    /// <summary>
    /// Turns text input on or off. It must be off while no text field has the focus, or an input method would take the
    /// game's keys.
    /// </summary>
    public void SetTextInput(bool enabled)
    {
        if (IsTextInputOn == enabled)
            return;
        if (enabled)
            SDL_StartTextInput(window);
        else
            SDL_StopTextInput(window);
    }

    public void KeepAwake(bool awake)
    {
        if (isKeptAwake == awake)
            return;
        isKeptAwake = awake;
        if (awake)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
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
        using var drawing = new SKBitmap(IconSize, IconSize, SKColorType.Rgba8888, SKAlphaType.Premul);
        drawing.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(drawing))
            icon.Draw(canvas, new SKRect(0, 0, IconSize, IconSize));
        // SDL expects straight alpha, to which Skia cannot draw.
        using var pixels = new SKBitmap(IconSize, IconSize, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using (var drawn = drawing.PeekPixels())
            drawn.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
        var surface = SDL_CreateSurfaceFrom(
            IconSize,
            IconSize,
            SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, // The same as Skia's Rgba8888
            pixels.GetPixels(),
            pixels.RowBytes
        );
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }
}
