using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Threading;

namespace Tarsovin.Engine.Sdl.Tests;

/// <summary>A real window on its own virtual screen. xdotool controls its mouse and keyboard.</summary>
sealed class RealWindow : IDisposable
{
    public const int Width = 640;
    public const int Height = 360;

    readonly DirectoryInfo data = Directory.CreateTempSubdirectory("window");
    readonly VirtualScreen screen;
    readonly Process? windowManager;
    nint otherProgram;

    /// <param name="room">The size of the screen, as a multiple of the window's size.</param>
    /// <param name="isManaged">Whether to start a window manager, which adds a title bar.</param>
    public RealWindow(int room = 1, bool isManaged = false)
    {
        screen = new(room * Width, room * Height);
        UseDisplay(screen.Name);
        if (isManaged)
        {
            windowManager = Process.Start("openbox");
            AwaitWindowManager();
        }
        Display.AntiAliasing = 0;
        Host = new SdlHost(
            new("Test", data.FullName)
            {
                Width = Width,
                Height = Height,
                Audio = false,
            }
        );
    }

    public SdlHost Host { get; }

    // SDL reads the environment variables of the process, which Environment.SetEnvironmentVariable does not change.
    public static void UseDisplay(string display)
    {
        Environment.SetEnvironmentVariable("DISPLAY", display);
        setenv("DISPLAY", display, 1);
        Environment.SetEnvironmentVariable("WAYLAND_DISPLAY", null);
    }

    /// <summary>Runs xdotool between two frames, so that the next frame receives all its events at once.</summary>
    public void Xdotool(string arguments)
    {
        screen.Xdotool(arguments);
        Host.Step(3);
        Host.StepUntil(() => !Input.HasQueuedEvents);
    }

    /// <summary>
    /// Clicks, while a window manager delays the events. Many do that to find out which window was clicked.
    /// </summary>
    public void ClickThroughWindowManager()
    {
        const int AnyButton = 0;
        const uint AnyModifier = 1 << 15;
        const uint ButtonPressMask = 1 << 2;
        const int GrabModeSync = 0;
        const int GrabModeAsync = 1;
        const int ReplayPointer = 2;
        nint manager = XOpenDisplay(screen.Name);
        XGrabButton(
            manager,
            AnyButton,
            AnyModifier,
            XDefaultRootWindow(manager),
            1,
            ButtonPressMask,
            GrabModeSync,
            GrabModeAsync,
            0,
            0
        );
        XSync(manager, 0);
        Xdotool("click 1");
        XAllowEvents(manager, ReplayPointer, 0);
        XSync(manager, 0);
        XCloseDisplay(manager);
        Host.Step(3);
        Host.StepUntil(() => !Input.HasQueuedEvents);
    }

    /// <summary>Another program requests the contents of the clipboard, and ends before it receives them.</summary>
    public void AskForClipboardAndLeave()
    {
        Host.Step();
        nint asker = XOpenDisplay(screen.Name);
        nint window = XCreateSimpleWindow(asker, XDefaultRootWindow(asker), 0, 0, 1, 1, 0, 0, 0);
        nint Atom(string name) => XInternAtom(asker, name, 0);
        XConvertSelection(asker, Atom("CLIPBOARD"), Atom("TARGETS"), Atom("ANSWER"), window, 0);
        XSync(asker, 0);
        XCloseDisplay(asker);
        Host.Step(3);
    }

    /// <summary>Opens a window of another program, which then has the focus.</summary>
    public void OpenAnotherWindow()
    {
        otherProgram = XOpenDisplay(screen.Name);
        nint window = XCreateSimpleWindow(otherProgram, XDefaultRootWindow(otherProgram), 0, 0, 100, 100, 0, 0, 0);
        XMapWindow(otherProgram, window);
        XSync(otherProgram, 0);
        Host.StepUntil(() => !Application.IsFocused);
    }

    /// <inheritdoc cref="VirtualScreen.CountPixels"/>
    public int PixelsOnScreen(uint rgb) => screen.CountPixels(rgb);

    public void Dispose()
    {
        Host.Dispose();
        if (otherProgram != 0)
            XCloseDisplay(otherProgram);
        windowManager?.Kill();
        windowManager?.Dispose();
        screen.Dispose();
        data.Delete(recursive: true);
    }

    // While a window manager starts, it may ignore a new window, which SDL would then wait for without end. So show a
    // window until the manager has put it into a frame.
    void AwaitWindowManager()
    {
        nint display = XOpenDisplay(screen.Name);
        nint root = XDefaultRootWindow(display);
        nint window = XCreateSimpleWindow(display, root, 0, 0, 100, 100, 0, 0, 0);
        nint parent;
        do
        {
            XMapWindow(display, window);
            Thread.Sleep(20);
            XQueryTree(display, window, out _, out parent, out nint children, out _);
            XFree(children);
        } while (parent == root);
        XCloseDisplay(display);
    }

    [DllImport("libc")]
    static extern int setenv(string name, string value, int overwrite);

    [DllImport("libX11.so.6")]
    static extern nint XOpenDisplay(string name);

    [DllImport("libX11.so.6")]
    static extern nint XDefaultRootWindow(nint display);

    [DllImport("libX11.so.6")]
    static extern int XGrabButton(
        nint display,
        uint button,
        uint modifiers,
        nint window,
        int ownerEvents,
        uint eventMask,
        int pointerMode,
        int keyboardMode,
        nint confineTo,
        nint cursor
    );

    [DllImport("libX11.so.6")]
    static extern nint XCreateSimpleWindow(
        nint display,
        nint parent,
        int x,
        int y,
        uint width,
        uint height,
        uint border,
        nuint borderColor,
        nuint background
    );

    [DllImport("libX11.so.6")]
    static extern int XMapWindow(nint display, nint window);

    [DllImport("libX11.so.6")]
    static extern int XQueryTree(
        nint display,
        nint window,
        out nint root,
        out nint parent,
        out nint children,
        out uint count
    );

    [DllImport("libX11.so.6")]
    static extern int XFree(nint data);

    [DllImport("libX11.so.6")]
    static extern nint XInternAtom(nint display, string name, int onlyIfExists);

    [DllImport("libX11.so.6")]
    static extern int XConvertSelection(
        nint display,
        nint selection,
        nint target,
        nint property,
        nint requestor,
        nint time
    );

    [DllImport("libX11.so.6")]
    static extern int XAllowEvents(nint display, int mode, nint time);

    [DllImport("libX11.so.6")]
    static extern int XSync(nint display, int discard);

    [DllImport("libX11.so.6")]
    static extern int XCloseDisplay(nint display);
}
