using System.Diagnostics;
using SDL;
using SkiaSharp;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Tarsovin.Engine.Sdl;

/// <summary>
/// Runs the engine in a real window, with input devices and sound. The world is drawn with OpenGL, and the interface
/// over it with Skia.
/// </summary>
public sealed class SdlHost : Host
{
    // If this were shorter, the cleanup would often delay the player's next click.
    static readonly TimeSpan StillTimeBeforeCleanup = TimeSpan.FromSeconds(5);

    readonly SdlOptions options;
    readonly SdlWindow window;
    readonly WorldRenderer world;
    readonly InterfaceRenderer interfaceRenderer;
    readonly MemoryCleanup cleanup;
    readonly AudioDevice? audio;
    readonly DrawRecording recording = new();
    readonly DrawRecording idleRecording = new();
    long frameStarted = Stopwatch.GetTimestamp();
    float drawnIdleStep;
    bool isCapturing;
    bool hasPresented;

    // When something other than an idle animation last moved, or the player last did something. Null once the memory
    // has been cleaned up since.
    long? lastActivity;
    int framesToRedraw;
    bool wasMinimized;

    /// <summary>
    /// Dispose of an earlier SdlHost first. Otherwise this constructor does it, but only after it has opened its own
    /// window, and that window closes too.
    /// </summary>
    /// <exception cref="DisplayException">There is no display, or it cannot draw the game.</exception>
    public SdlHost(SdlOptions options)
        // Create the window and the renderer before the base constructor sets Host.Current. If one of them fails, that
        // must stay as it was.
        : this(options, new SdlWindow(options), new InterfaceRenderer()) { }

    SdlHost(SdlOptions options, SdlWindow window, InterfaceRenderer interfaceRenderer)
        : base(options.DataFolder, DateTime.UtcNow, TimeZoneInfo.Local, options.Seed ?? Random.Shared.Next())
    {
        this.options = options;
        FixedStep = options.FixedStep;
        this.window = window;
        this.interfaceRenderer = interfaceRenderer;
        world = new WorldRenderer(window.Gl, interfaceRenderer);
        cleanup = new MemoryCleanup(world, interfaceRenderer);
        audio = options.Audio ? new AudioDevice() : null;
        Camera.Renderer = world.DrawOnce;
        if (OperatingSystem.IsWindows())
            WindowsSession.Watch(window.WindowsHandle, SaveAndQuit);
        if (OperatingSystem.IsLinux())
            XServerErrors.WatchConnection(SaveAndQuit);
    }

    public override bool IsHeadless => false;
    public override string SystemLocale => options.Locale ?? Sdl.SystemLocale.Read();

    /// <summary>
    /// See <see cref="SdlOptions.FixedStep"/>. A tool may set it to null for a while, to run like a player's window.
    /// </summary>
    public double? FixedStep { get; set; }

    /// <summary>Whether frames are drawn. Tools turn this off to skip a long part of a game quickly.</summary>
    public bool IsDrawingEnabled { get; set; } = true;

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override void Step()
    {
        // With a fixed time step, background work finishes in the same frame in every run, so that runs can be
        // repeated.
        if (FixedStep != null)
            PendingWork.Flush();
        ReadEvents();
        if (Scenes.IsBetweenScenes)
            cleanup.AfterScene();
        long now = Stopwatch.GetTimestamp();
        var elapsed = Stopwatch.GetElapsedTime(frameStarted, now);
        frameStarted = now;
        // The date is the system's, because the clock that measures frames stands still while the computer sleeps.
        if (FixedStep is { } step)
            RunFrame(step);
        else
            RunFrame(elapsed.TotalSeconds, DateTime.UtcNow);
        window.SetTextInput(Input.IsTyping);
        window.KeepAwake(Display.KeepAwake);
        if (FixedStep == null)
            WaitForNextFrame();
    }

    /// <summary>
    /// Whether nothing had changed in the last frame, except for idle animations that were not due to be drawn.
    /// </summary>
    public bool IsStill { get; private set; }

    /// <summary>
    /// Raised with a picture of each frame that has been drawn, before it is presented. The handler owns the picture.
    /// </summary>
    public event Action<SKImage>? Drawn;

    /// <summary>Runs one frame, draws it in any case, and returns the picture.</summary>
    public SKImage Capture()
    {
        SKImage? picture = null;
        void Keep(SKImage drawn) => picture = drawn;
        Drawn += Keep;
        isCapturing = true;
        Step();
        isCapturing = false;
        Drawn -= Keep;
        return picture ?? throw new InvalidOperationException("The frame was not drawn.");
    }

    /// <summary>Like <see cref="Capture"/>, but saves the picture as a PNG file.</summary>
    public void SaveScreenshot(string path)
    {
        using var picture = Capture();
        using var png = picture.Encode();
        File.WriteAllBytes(path, png.AsSpan());
    }

    // Whether a frame need not be drawn if only idle animations have changed. In the menu and in a paused game, they
    // are drawn six times a second while there is no input. With a fixed time step, every change is drawn, because a
    // tool runs only the frames that it needs.
    bool CanSkipIdleAnimations =>
        FixedStep == null
        && !Display.SmoothIdleAnimations
        && !Input.HasRecentInput
        && drawnIdleStep == DrawRecording.IdleAnimationStep;

    // While there is input, every frame is drawn, even if nothing has changed. After a rest, the first frame takes
    // longer to draw, which would delay the response to a click.
    bool DrawsUnchangedFrames => FixedStep == null && Input.HasRecentInput;

    protected internal override void SetMode(int width, int height, bool fullScreen)
    {
        if (FixedStep == null)
            window.SetMode(width, height, fullScreen);
    }

    protected internal override void OpenUrl(string url)
    {
        if (!options.IgnoreDevices && !SDL_OpenURL(url))
            EngineLog.Warning($"Could not open '{url}': {SDL_GetError()}");
    }

    protected internal override void PrepareGround(Picture ground) => cleanup.PrepareGround(ground);

    protected internal override void FreeGround() => world.Ground.Delete();

    protected override void Draw()
    {
        hasPresented = false;
        if (!isCapturing && (!IsDrawingEnabled || window.IsMinimized))
            return;

        // The window keeps showing the last frame, so a frame that looks the same need not be drawn. Between two
        // scenes, nothing is drawn either, because the next one is not built yet.
        recording.Begin();
        idleRecording.Begin();
        world.Record(recording, idleRecording);
        Interface.Record(recording, idleRecording);
        IsStill = recording.IsUnchanged && (idleRecording.IsUnchanged || CanSkipIdleAnimations);
        if (!recording.IsUnchanged || DrawsUnchangedFrames)
            lastActivity = frameStarted;
        bool needsDrawing = !IsStill || DrawsUnchangedFrames || framesToRedraw > 0;
        if (!isCapturing && (!needsDrawing || Scenes.IsBetweenScenes))
            return;

        framesToRedraw = Math.Max(framesToRedraw - 1, 0);
        recording.MarkDrawn();
        idleRecording.MarkDrawn();
        drawnIdleStep = DrawRecording.IdleAnimationStep;
        world.DrawFrame();
        interfaceRenderer.DrawFrame();
        Drawn?.Invoke(world.ReadWindow());
        window.Present(FixedStep == null ? Display.VSyncCount : 0);
        hasPresented = true;
    }

    protected override void CloseDevices()
    {
        Camera.Renderer = null;
        audio?.Dispose();
        world.Dispose();
        interfaceRenderer.Dispose();
        window.Dispose();
    }

    unsafe void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            // The window may have been covered or resized. Draw two frames, because some drivers notice that only after
            // the first.
            if (e.Type is >= SDL_EVENT_WINDOW_FIRST and <= SDL_EVENT_WINDOW_LAST)
                framesToRedraw = 2;
            switch (e.Type)
            {
                case SDL_EVENT_QUIT:
                    RequestClose();
                    // The game may be asking whether to quit. Show the window, because it may be minimised.
                    if (!IsQuitting)
                        window.Raise();
                    break;
                case SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED
                or SDL_EVENT_WINDOW_DISPLAY_CHANGED
                or SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED
                or SDL_EVENT_WINDOW_ENTER_FULLSCREEN
                or SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                    window.UpdateDisplay();
                    break;
                // Desktop systems do not send this, but nothing else would call the game's WhenMemoryLow.
                case SDL_EVENT_LOW_MEMORY:
                    NotifyMemoryLow();
                    break;
                case SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EVENT_WINDOW_FOCUS_LOST:
                    if (!options.IgnoreDevices)
                        NotifyFocused(e.Type == SDL_EVENT_WINDOW_FOCUS_GAINED);
                    break;
                default:
                    if (!options.IgnoreDevices)
                        DeviceInput.Post(e, window.PixelDensity, window.IsTextInputOn);
                    break;
            }
        }

        // Minimising the window counts as leaving the game.
        if (window.IsMinimized != wasMinimized && !options.IgnoreDevices)
        {
            wasMinimized = !wasMinimized;
            NotifyPaused(wasMinimized);
        }
    }

    // For events after which the process is about to be ended: there is no time for another frame.
    void SaveAndQuit()
    {
        IsQuitting = true;
        NotifyQuitting();
    }

    /// <summary>
    /// Frees unused memory now. A player's window does that by itself after some seconds without movement, but tools do
    /// not wait that long.
    /// </summary>
    public void FreeUnusedMemory() => cleanup.FreeUnusedMemory();

    unsafe void WaitForNextFrame()
    {
        if (Scenes.AreLoading)
            return;

        if (lastActivity is { } time && Stopwatch.GetElapsedTime(time) > StillTimeBeforeCleanup)
        {
            lastActivity = null;
            FreeUnusedMemory();
        }

        // If the last frame was drawn, only a click, a tap or a key ends the wait early: with every mouse movement, too
        // many frames would be drawn. If nothing was drawn, any event ends it.
        if (hasPresented)
        {
            while (TimeToNextFrame is { Ticks: > 0 } left && !HasClickOrKey())
                SDL_DelayNS((ulong)Math.Min(left.TotalNanoseconds, SDL_NS_PER_MS));
        }
        else if (TimeToNextFrame is { TotalMilliseconds: >= 1 } left)
            SDL_WaitEventTimeout(null, (int)left.TotalMilliseconds);
    }

    static bool HasClickOrKey()
    {
        SDL_PumpEvents();
        return SDL_HasEvents((uint)SDL_EVENT_MOUSE_BUTTON_DOWN, (uint)SDL_EVENT_MOUSE_BUTTON_UP)
            || SDL_HasEvents((uint)SDL_EVENT_FINGER_DOWN, (uint)SDL_EVENT_FINGER_UP)
            || SDL_HasEvent((uint)SDL_EVENT_KEY_DOWN);
    }

    // Vertical sync blocks only when a frame is presented. Otherwise the frame rate is limited here to the screen's.
    TimeSpan TimeToNextFrame
    {
        get
        {
            float cap = Display.FrameCap > 0 ? Display.FrameCap : float.PositiveInfinity;
            float framesPerSecond = hasPresented ? cap : MathF.Min(cap, window.RefreshRate);
            return TimeSpan.FromSeconds(1 / framesPerSecond) - Stopwatch.GetElapsedTime(frameStarted);
        }
    }
}
