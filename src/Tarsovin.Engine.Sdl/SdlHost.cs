using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Runs the engine in a real window: the world in OpenGL, the interface over it, devices in and sound out.
/// </summary>
public sealed class SdlHost : Host
{
    readonly SdlOptions options;
    readonly SdlWindow window;
    readonly WorldRenderer world;
    readonly InterfaceRenderer overlay;
    readonly AudioDevice? audio;
    long frameStarted = Stopwatch.GetTimestamp();
    Action? beforePresenting;

    /// <exception cref="DisplayException">There is no display, or no OpenGL 3.3.</exception>
    public SdlHost(SdlOptions options)
        : this(options, new SdlWindow(options)) { }

    SdlHost(SdlOptions options, SdlWindow window)
        : base(options.DataFolder, DateTime.UtcNow, TimeZoneInfo.Local, options.Seed ?? Random.Shared.Next())
    {
        this.options = options;
        this.window = window;
        world = new WorldRenderer(window.Gl);
        overlay = new InterfaceRenderer();
        audio = options.Audio ? new AudioDevice() : null;
        Camera.Renderer = world.DrawToTarget;
        if (OperatingSystem.IsWindows())
            WindowsSession.Watch(window.WindowsHandle, LogOut);
    }

    public override bool IsHeadless => false;
    public override string SystemLocale => options.Locale ?? Sdl.SystemLocale.Read();

    /// <summary>A tool turns this off to run through a long stretch of a game quickly.</summary>
    public bool Draws { get; set; } = true;

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override void Step()
    {
        ReadEvents();
        long now = Stopwatch.GetTimestamp();
        var elapsed = Stopwatch.GetElapsedTime(frameStarted, now);
        frameStarted = now;
        RunFrame(options.FixedStep ?? elapsed.TotalSeconds);
        window.AcceptText(Input.IsTyping);
        window.KeepAwake(Display.KeepAwake);
        if (options.FixedStep == null)
            KeepToFrameCap();
        else
            PendingWork.Flush();
    }

    /// <summary>Runs one frame and returns what it drew.</summary>
    public SKImage Capture()
    {
        SKImage? picture = null;
        beforePresenting = () => picture = world.ReadWindow();
        Step();
        beforePresenting = null;
        return picture ?? throw new InvalidOperationException("The frame was not drawn.");
    }

    /// <summary>Runs one frame and saves what it drew as a PNG file.</summary>
    public void SaveScreenshot(string path)
    {
        using var picture = Capture();
        using var png = picture.Encode();
        File.WriteAllBytes(path, png.AsSpan());
    }

    protected internal override void SetMode(int width, int height, bool fullScreen)
    {
        if (options.FixedStep == null)
            window.SetMode(width, height, fullScreen);
    }

    protected internal override void OpenUrl(string url)
    {
        if (!options.IgnoreDevices && !SDL_OpenURL(url))
            EngineLog.Warning($"Could not open '{url}': {SDL_GetError()}");
    }

    protected internal override void MakeRoomFor(Picture picture)
    {
        overlay.DropKept();
        // Better now than in the middle of a turn.
        GC.Collect();
        world.MakeRoomFor(picture);
    }

    protected override void Draw()
    {
        if (beforePresenting == null && (!Draws || window.IsMinimized))
            return;
        world.DrawFrame();
        overlay.DrawFrame();
        beforePresenting?.Invoke();
        window.Present(options.FixedStep == null ? Display.VSyncCount : 0);
    }

    protected override void CloseDevices()
    {
        Camera.Renderer = null;
        audio?.Dispose();
        overlay.Dispose();
        window.Dispose();
    }

    unsafe void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            switch (e.Type)
            {
                case SDL_EVENT_QUIT:
                    IsQuitting = true;
                    break;
                case SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED
                or SDL_EVENT_WINDOW_DISPLAY_CHANGED
                or SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED
                or SDL_EVENT_WINDOW_ENTER_FULLSCREEN
                or SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                    window.Measure();
                    break;
                case SDL_EVENT_LOW_MEMORY:
                    NotifyMemoryLow();
                    break;
                case SDL_EVENT_WILL_ENTER_BACKGROUND or SDL_EVENT_DID_ENTER_FOREGROUND:
                    NotifyPaused(e.Type == SDL_EVENT_WILL_ENTER_BACKGROUND);
                    break;
                case var _ when options.IgnoreDevices:
                    break;
                case SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EVENT_WINDOW_FOCUS_LOST:
                    NotifyFocused(e.Type == SDL_EVENT_WINDOW_FOCUS_GAINED);
                    break;
                default:
                    DeviceInput.Post(e, window.PixelDensity);
                    break;
            }
        }
    }

    void LogOut()
    {
        IsQuitting = true;
        TakeLeave();
    }

    void KeepToFrameCap()
    {
        // A window that is not drawn has no vertical sync to slow it down.
        int cap = window.IsMinimized ? 60 : Display.FrameCap;
        if (cap <= 0)
            return;
        var spare = TimeSpan.FromSeconds(1.0 / cap) - Stopwatch.GetElapsedTime(frameStarted);
        if (spare > TimeSpan.Zero)
            SDL_DelayNS((ulong)spare.TotalNanoseconds);
    }
}
