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
    // Players who look before they click are not to meet the tidying.
    static readonly TimeSpan StillnessBeforeTidying = TimeSpan.FromSeconds(5);

    readonly SdlOptions options;
    readonly SdlWindow window;
    readonly WorldRenderer world;
    readonly InterfaceRenderer overlay;
    readonly Housekeeping housekeeping;
    readonly AudioDevice? audio;
    readonly Transcript transcript = new();
    readonly Transcript idling = new();
    long frameStarted = Stopwatch.GetTimestamp();
    float slowStepDrawn;
    bool mustDraw;
    bool hasPresented;
    long? stillSince;
    int framesOwed;

    /// <exception cref="DisplayException">There is no display, or no OpenGL 3.3.</exception>
    public SdlHost(SdlOptions options)
        : this(options, new SdlWindow(options)) { }

    SdlHost(SdlOptions options, SdlWindow window)
        : base(options.DataFolder, DateTime.UtcNow, TimeZoneInfo.Local, options.Seed ?? Random.Shared.Next())
    {
        this.options = options;
        FixedStep = options.FixedStep;
        this.window = window;
        overlay = new InterfaceRenderer();
        world = new WorldRenderer(window.Gl, overlay);
        housekeeping = new Housekeeping(world, overlay);
        audio = options.Audio ? new AudioDevice() : null;
        Camera.Renderer = world.DrawToTarget;
        if (OperatingSystem.IsWindows())
            WindowsSession.Watch(window.WindowsHandle, LogOut);
    }

    public override bool IsHeadless => false;
    public override string SystemLocale => options.Locale ?? Sdl.SystemLocale.Read();

    /// <summary>
    /// As in <see cref="SdlOptions.FixedStep"/>. A tool may take it away for a while, to run as a player's window does.
    /// </summary>
    public double? FixedStep { get; set; }

    /// <summary>A tool turns this off to run through a long stretch of a game quickly.</summary>
    public bool Draws { get; set; } = true;

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override void Step()
    {
        if (FixedStep != null)
            PendingWork.Flush();
        ReadEvents();
        if (Scenes.IsChanging)
            housekeeping.SceneWasLeft();
        long now = Stopwatch.GetTimestamp();
        var elapsed = Stopwatch.GetElapsedTime(frameStarted, now);
        frameStarted = now;
        RunFrame(FixedStep ?? elapsed.TotalSeconds);
        window.AcceptText(Input.IsTyping);
        window.KeepAwake(Display.KeepAwake);
        if (FixedStep == null)
            AwaitNextFrame();
    }

    /// <summary>Whether the last frame looked like the one before it, and needed no drawing.</summary>
    public bool IsStill { get; private set; }

    /// <summary>Raised with each frame that is drawn, before the window shows it. For tests and tools.</summary>
    public event Action<SKImage>? Drawn;

    /// <summary>Runs one frame, draws it in full and returns what it drew.</summary>
    public SKImage Capture()
    {
        SKImage? picture = null;
        void Keep(SKImage drawn) => picture = drawn;
        Drawn += Keep;
        mustDraw = true;
        Step();
        mustDraw = false;
        Drawn -= Keep;
        return picture ?? throw new InvalidOperationException("The frame was not drawn.");
    }

    /// <summary>Runs one frame and saves what it drew as a PNG file.</summary>
    public void SaveScreenshot(string path)
    {
        using var picture = Capture();
        using var png = picture.Encode();
        File.WriteAllBytes(path, png.AsSpan());
    }

    // Where every frame takes the same time, no more are run than are wanted.
    bool IdlingCanWait =>
        FixedStep == null && !Display.IsLively && !Input.IsInUse && slowStepDrawn == Transcript.SlowStep;

    // Under a player's hands a standing picture is drawn all the same: a click is answered sooner by what is in motion.
    bool IsBeingPlayed => FixedStep == null && Input.IsInUse;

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

    protected internal override void PrepareGround(Picture ground) => housekeeping.MapComes(ground);

    protected override void Draw()
    {
        hasPresented = false;
        if (!mustDraw && (!Draws || window.IsMinimized))
            return;

        // The window goes on showing the last frame, so one that looks the same need not be drawn.
        transcript.Begin();
        idling.Begin();
        world.Describe(transcript, idling);
        Interface.Describe(transcript, idling);
        IsStill = transcript.IsRepeated && (idling.IsRepeated || IdlingCanWait);
        // Water that is drawn now and then in a stopped game does not count as movement.
        if (!transcript.IsRepeated || IsBeingPlayed)
            stillSince = frameStarted;
        if (((IsStill && !IsBeingPlayed && framesOwed == 0) || Scenes.IsChanging) && !mustDraw)
            return;

        framesOwed = Math.Max(framesOwed - 1, 0);
        transcript.MarkDrawn();
        idling.MarkDrawn();
        slowStepDrawn = Transcript.SlowStep;
        world.DrawFrame();
        overlay.DrawFrame();
        Drawn?.Invoke(world.ReadWindow());
        window.Present(FixedStep == null ? Display.VSyncCount : 0);
        hasPresented = true;
    }

    protected override void CloseDevices()
    {
        Camera.Renderer = null;
        audio?.Dispose();
        world.Dispose();
        overlay.Dispose();
        window.Dispose();
    }

    unsafe void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            // It may have been covered, or have a new size. A driver can notice that only after a frame.
            if (e.Type is >= SDL_EVENT_WINDOW_FIRST and <= SDL_EVENT_WINDOW_LAST)
                framesOwed = 2;
            switch (e.Type)
            {
                case SDL_EVENT_QUIT:
                    CloseWindow();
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

    /// <summary>What the window does in a rest. For tools, whose players never pause.</summary>
    public void TidyUp() => housekeeping.WindowRests();

    unsafe void AwaitNextFrame()
    {
        if (Scenes.AreComing)
            return;

        if (stillSince is { } since && Stopwatch.GetElapsedTime(since) > StillnessBeforeTidying)
        {
            stillSince = null;
            TidyUp();
        }

        // Any input ends a rest. Between drawn frames only a click does, or a moving pointer would have too many drawn.
        if (hasPresented)
            while (SpareTime is { Ticks: > 0 } spare && !IsClicked())
                SDL_DelayNS((ulong)Math.Min(spare.TotalNanoseconds, SDL_NS_PER_MS));
        else if (SpareTime is { TotalMilliseconds: >= 1 } rest)
            SDL_WaitEventTimeout(null, (int)rest.TotalMilliseconds);
    }

    static bool IsClicked()
    {
        SDL_PumpEvents();
        return SDL_HasEvents((uint)SDL_EVENT_MOUSE_BUTTON_DOWN, (uint)SDL_EVENT_MOUSE_BUTTON_UP)
            || SDL_HasEvents((uint)SDL_EVENT_FINGER_DOWN, (uint)SDL_EVENT_FINGER_UP)
            || SDL_HasEvent((uint)SDL_EVENT_KEY_DOWN);
    }

    // Vertical sync holds up only what is presented.
    TimeSpan SpareTime
    {
        get
        {
            float cap = Display.FrameCap > 0 ? Display.FrameCap : float.PositiveInfinity;
            float framesPerSecond = hasPresented ? cap : MathF.Min(cap, window.RefreshRate);
            return TimeSpan.FromSeconds(1 / framesPerSecond) - Stopwatch.GetElapsedTime(frameStarted);
        }
    }
}
