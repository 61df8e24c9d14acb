namespace vantor.ui;

public partial class GameView
{
    readonly List<ButtonEvents.ButtonCallback> keyListeners = [];

    Window?[] MainWindows =>
        [
            commandWindow,
            decisionWindow,
            gameOverWindow,
            multiplayerOverviewWindow,
            newsPage,
            region,
            settings,
            worldOverview,
            zoneOverview,
        ];

    public bool HasOpenWindows() => FirstOpen(MainWindows) != null;

    public void OverviewToggle()
    {
        if (world.selected == null)
            region.Open();
        else
            zoneOverview.Toggle();
    }

    public void ShowSettings()
    {
        SoundController.Click();
        settings.Open();
    }

    /// <summary>
    /// Closes the frontmost window. If none is open, opens the pause window. A tutorial's windows stay open.
    /// </summary>
    public bool OnBackButton(ButtonEvents.Key? key = null)
    {
        var shown = Tutorial.IsActive
            ? FirstOpen(settings)
            : FirstOpen(
                settings,
                region,
                newsPage,
                commandWindow,
                zoneOverview,
                // This window may cover the next two. Close it first, so that they are not closed unread.
                multiplayerOverviewWindow,
                decisionWindow,
                eventPopup
            );
        if (shown != null)
            shown.CloseWithSound();
        else
            settings.OpenWithSound();
        return true;
    }

    /// <summary>Closes the windows that must not stay open when a key opens a main window.</summary>
    public virtual void WindowCleanUp() { }

    /// <summary>Whether a key may open this window now.</summary>
    public virtual bool AmOnlyOneOpening(Window window) => true;

    protected static Window? FirstOpen(params ReadOnlySpan<Window?> windows)
    {
        foreach (var window in windows)
            if (window?.IsOpen() == true)
                return window;
        return null;
    }

    /// <summary>
    /// Whether a pressed key waits until the windows have stopped fading. While a window opens, every key waits, as it
    /// may be meant for that window. While one closes, only an unhandled key waits. The exception is the first frame of
    /// closing, in which <see cref="Window.IsOpen"/> is still true: then every key waits.
    /// </summary>
    /// <param name="isUnhandled">Whether no listener has handled the key, or it is waiting already.</param>
    bool MustKeyWait(bool isUnhandled) =>
        MainWindows.Any(window =>
            window?.IsFading() == true && (isUnhandled || window.IsFadingIn() || window.IsOpen())
        );

    /// <summary>The last listener is called first.</summary>
    protected void Listen(ButtonEvent binding, params ButtonEvents.ButtonCallback[] listeners)
    {
        foreach (var listener in listeners)
            buttonEvents.RegisterKeyDown(binding, listener);
        keyListeners.AddRange(listeners);
    }
}
