namespace vantor.ui;

public partial class GameView
{
    const float SecondsToTakeIn = 1.5f;

    readonly List<ButtonEvents.ButtonCallback> keyListeners = [];

    public bool HasOpenWindows() =>
        FirstOpen(
            commandWindow,
            decisionWindow,
            gameOverWindow,
            multiplayerOverviewWindow,
            newsPage,
            region,
            settings,
            worldOverview,
            zoneOverview
        ) != null;

    public void OverviewToggle()
    {
        if (world.selected == null)
            region.Open();
        else
            zoneOverview.Toggle();
    }

    /// <summary>Opens the decision that the clock waits for, if that is what has stopped it.</summary>
    public bool OpenOverdueDecision()
    {
        if (HasOpenWindows() || world.gameDecisions.engaged.Find(open => open.retainedPause) is not { } overdue)
            return false;
        SoundController.Click();
        decisionWindow.ShowDecision(overdue, autoZoomActive: true);
        // The player asked for the clock and not for a question, so the next click may still be meant for the map.
        foreach (var card in decisionWindow.buttons)
            card.button.Renew(SecondsToTakeIn);
        return true;
    }

    public void ShowSettings()
    {
        SoundController.Click();
        settings.Open();
    }

    /// <summary>Closes one window, or else opens the pause screen. A tutorial's windows stay open.</summary>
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
                decisionWindow,
                multiplayerOverviewWindow,
                eventPopup
            );
        if (shown == decisionWindow && decisionWindow.outcomes.Count > 0)
            decisionWindow.OutcomeClose();
        else if (shown != null)
            shown.CloseWithSound();
        else
            settings.OpenWithSound();
        return true;
    }

    /// <summary>Closes what must go before a key opens one of the main windows.</summary>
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

    /// <summary>The last listener is asked first.</summary>
    protected void Listen(ButtonEvent binding, params ButtonEvents.ButtonCallback[] listeners)
    {
        foreach (var listener in listeners)
            buttonEvents.RegisterKeyDown(binding, listener);
        keyListeners.AddRange(listeners);
    }
}
