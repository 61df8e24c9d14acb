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

    /// <summary>Whether an open window hides the map.</summary>
    public bool IsWorldHidden => MainWindows.Any(window => window is { IsHidingWorld: true });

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

    /// <summary>The last listener is called first.</summary>
    protected void Listen(ButtonEvent binding, params ButtonEvents.ButtonCallback[] listeners)
    {
        foreach (var listener in listeners)
            buttonEvents.RegisterKeyDown(binding, listener);
        keyListeners.AddRange(listeners);
    }
}
