/*
 * Moves the player between screens by changing the shared stack, whose last entry is the current
 * screen. Going forward appends a screen, and going back removes the top one through StepBack; the
 * change is then shown by an animation, a timeline or at once. Screens are notified before they
 * appear or disappear, so the stack has to be in the right state when those calls run.
 * SwitchOpenScreen completes a move by updating isOpen and giving input to the new screen.
 * OpenOnTop and CloseOnTop are a separate pair that leaves the lower screen in view.
 */
using vantor.playables;

namespace vantor.menu;

public partial class DoZOR3d
{
    const string CannotGoBack = "Can't go further back. There's only one screen in the stack left.";

    public override void ComputeAnimationPositions()
    {
        // The four outer positions lie one full canvas size away from the centre. With a size of
        // 1920 x 1080, a safe area offset of (30, 0) and a scale of 2, the centre is x = 15, right
        // is x = 1935 and left is x = -1905.
        var size = fullScreen.Size;
        center = SafeArea.centerOffset / Interface.Scale;
        (right, left) = (center + new Vector3(size.X, 0, 0), center - new Vector3(size.X, 0, 0));
        (top, bottom) = (center + new Vector3(0, size.Y, 0), center - new Vector3(0, size.Y, 0));
    }

    public override void GoForward(MenuScreen? next)
    {
        // A null screen ends here after a warning. A redirect is followed once; the screen it
        // leads to is not asked for another.
        if (Redirected(next) is not { } target)
            return;
        var previous = Top;
        backgroundInterpolator.SetNewTargetValue(backgroundCenter);
        if (target == previous)
        {
            // The screen is refreshed without a second entry in the history, so one step back
            // still leaves it.
            ShowAgain(target);
            return;
        }

        AllowInput(false, previous, target);
        HideScreensBelow(previous, target);
        // This must come before PrepareToShow. If the target leads back to the root, ForgetHistory
        // keeps the first and the last entry: [home, singlePlayer, target] becomes [home, target].
        // Without the target on top, it would keep the previous screen instead.
        stack.AddLast(target);
        InitializeIfNeeded(target, goingForward: true);
        previous.OnWillBecomeHidden(target, forward: true);
        target.Node.Active = true;
        if (previous.animateForward)
            AnimateTo(previous, null, forward: true, alpha: 0, HidePosition(target).ToVector3());
        PrepareToShow(target, previous);
        if (!previous.animateForward)
            HideAtOnce(previous, target, forward: false);

        if (target.GetForwardDirector(previous) is { } director)
        {
            // Both screens stay without input until the timeline's stop event, where
            // PlayTransition calls SwitchOpenScreen.
            PlayTransition(director, previous, target, target.animateForward);
            return;
        }
        SwitchOpenScreen(previous, target);
        if (target.animateForward)
            AnimateTo(target, previous, forward: true, alpha: 1, center);
        else
            ShowAtOnce(target, previous);
    }

    public override void GoBackward()
    {
        if (!CanGoBack() || !Top.allowBack)
        {
            Log.Warning(CannotGoBack);
            return;
        }
        var (current, next) = StepBack();
        AllowInput(false, current, next);
        if (current.animateBackward)
            AnimateTo(current, null, forward: false, alpha: 0, SpawnPosition(current).ToVector3());
        else
            HideAtOnce(current, next, forward: true);

        if (current.GetBackwardDirector(next) is { } director)
        {
            PlayTransition(director, current, next, next.animateBackward);
            return;
        }
        next.Node.Active = true;
        if (next.animateBackward)
        {
            MoveOffScreen(next);
            AnimateTo(next, null, forward: false, alpha: 1, center);
        }
        else
            ShowAtOnce(next, current);
        // Unlike in GoForward, isOpen changes last, so ShowAtOnce notifies the next screen before
        // it counts as open.
        SwitchOpenScreen(current, next);
    }

    /// <summary>
    /// Shows the target without animation or timeline. If it is already on top, nothing is
    /// refreshed and the background stays as it is. The target joins the stack after
    /// OnWillBecomeHidden, so Top is still the previous screen during that call.
    /// </summary>
    public void GoForwardImmediate(MenuScreen? next)
    {
        if (Redirected(next) is not { } target)
            return;
        var previous = Top;
        if (target == previous)
        {
            Log.Warning("Not showing screen '{0}', it is already visible.", Utils.GetSceneObjectPath(target.Node));
            return;
        }
        HideScreensBelow(previous, target);
        InitializeIfNeeded(target, goingForward: true);
        previous.OnWillBecomeHidden(target, forward: true);
        stack.AddLast(target);
        target.Node.Active = true;
        PrepareToShow(target, previous);
        HideAtOnce(previous, target, forward: false);
        SwitchOpenScreen(previous, target);
        ShowAtOnce(target, previous);
        backgroundInterpolator.SetNewTargetValue(backgroundCenter);
    }

    /// <summary>Goes back even if the current screen does not allow it.</summary>
    public void GoBackwardImmediate()
    {
        if (!CanGoBack())
        {
            Log.Warning(CannotGoBack);
            return;
        }
        var (previous, screen) = StepBack();
        HideAtOnce(previous, screen, forward: true);
        ShowAtOnce(screen, previous);
        SwitchOpenScreen(previous, screen);
    }

    /// <summary>
    /// Drops the screens in between, then puts the leaving one back so that GoBackward can hide it
    /// as usual. From [home, singlePlayer, mapSelect, nameSelect], going back to singlePlayer moves
    /// mapSelect off and leaves [home, singlePlayer, nameSelect] for GoBackward. The target must
    /// not be the top screen itself, because that is popped before the search; LeaveLobbyScreens
    /// checks this first. If the target is not found, the player ends at the root.
    /// </summary>
    public void GoBackTo(MenuScreen screen)
    {
        if (!CanGoBack())
        {
            Log.Warning(CannotGoBack);
            return;
        }
        var leaving = Pop();
        while (Top != screen && stack.Count > 1)
            MoveOffScreen(Pop());
        if (Top != screen)
            Log.Error("Could not find {0} while going back, now at root", screen);
        stack.AddLast(leaving);
        GoBackward();
    }

    /// <summary>Shows a screen in front of the current one, which stays visible.</summary>
    public void OpenOnTop(MenuScreen screen)
    {
        var previous = Top;
        stack.AddLast(screen);
        SoundController.Click();
        InitializeIfNeeded(screen, goingForward: false);
        SwitchOpenScreen(previous, screen);
        // The lower screen is told that it will be hidden, but its node stays active and it gets
        // no OnDidBecomeHidden. If a forward move follows, HideScreensBelow hides it.
        previous.OnWillBecomeHidden(screen, forward: true);
        PlaceAtCentre(screen);
        screen.OnWillBecomeVisible(previous, forward: false);
    }

    /// <summary>
    /// Needs at least two screens, because Top throws on an empty stack. It removes exactly one
    /// entry and, unlike StepBack, does not pass over screens that the back button ignores.
    /// </summary>
    public void CloseOnTop()
    {
        var overlay = Pop();
        var screen = Top;
        SoundController.Clack();
        InitializeIfNeeded(screen, goingForward: false);
        SwitchOpenScreen(overlay, screen);
        overlay.OnWillBecomeHidden(screen, forward: false);
        overlay.Node.Active = false;

        // If the overlay was opened with GoForward, the screen below has been hidden.
        PlaceAtCentre(screen);
        screen.OnWillBecomeVisible(overlay, forward: false);
    }

    /// <summary>Changes the screen to which the back button leads. The visible screen stays.</summary>
    public void ReplacePreviousScreenOnStack(MenuScreen replacementScreen, MenuScreen screenToMatch)
    {
        // With a single screen there is no node below, so the error is logged. Otherwise the
        // node's value is swapped in place, which keeps the length and order of the history.
        // StepBack initializes the replacement if needed when the player returns to it.
        var below = stack.Last?.Previous;
        if (below?.Value == screenToMatch)
            below.Value = replacementScreen;
        else
            Log.Error(
                "Tried to replace {0} with {1} but the last screen on the stack is {2}. Not replacing screen.",
                screenToMatch,
                replacementScreen,
                below?.Value
            );
    }

    // A screen that was opened with OpenOnTop has left the one below it visible.
    void HideScreensBelow(MenuScreen leaving, MenuScreen next)
    {
        // The caller deals with the leaving screen, and one that is still animating is left to
        // finish. OnDidBecomeHidden runs inside this loop, so its handlers must not change the
        // stack: a linked list throws if it is modified while being enumerated.
        foreach (var below in stack)
            if (below != leaving && below.Node.Active && !animations.Exists(running => running.screen == below))
                HideAtOnce(below, next, forward: false);
    }

    static void AllowInput(bool isAllowed, params ReadOnlySpan<MenuScreen> screens)
    {
        foreach (var screen in screens)
            screen.canvasGroup.Interactable = screen.canvasGroup.ReceivesPointer = isAllowed;
    }

    static void SwitchOpenScreen(MenuScreen from, MenuScreen to)
    {
        // The order matters when both arguments are the same screen, as in ShowAgain: it has to
        // end up open.
        from.isOpen = false;
        to.isOpen = true;
        AllowInput(true, to);
    }

    /// <summary>
    /// Removes the top screen from the history, and any below it that the back button skips. Notifies the screen that
    /// is hidden and the one that is shown.
    /// </summary>
    (MenuScreen leaving, MenuScreen arriving) StepBack()
    {
        var leaving = Pop();
        // The root is kept even if it is marked as ignored. If the stack is [home, singlePlayer,
        // staffSelect, mapSelect] and staffSelect is ignored, the result is (mapSelect,
        // singlePlayer).
        while (stack.Count > 1 && Top.ignoredByBackButton)
        {
            var skipped = Pop();
            Log.Info("Ignoring {0} for back button, moving to {1} instead.", skipped, Top);
            MoveOffScreen(skipped);
        }
        var arriving = Top;
        InitializeIfNeeded(arriving, goingForward: false);
        leaving.OnWillBecomeHidden(arriving, forward: false);
        arriving.OnWillBecomeVisible(leaving, forward: false);
        if (stack.Count == 1)
            backgroundInterpolator.SetNewTargetValue(backgroundRight);
        return (leaving, arriving);
    }

    void ShowAgain(MenuScreen screen)
    {
        Log.Info(
            "Screen '{0}' is already visible, refreshing as if not visible.",
            Utils.GetSceneObjectPath(screen.Node)
        );
        screen.Node.Active = false;
        InitializeIfNeeded(screen, goingForward: true);
        screen.Node.Active = true;
        screen.OnWillBecomeVisible(screen, forward: true);
        SwitchOpenScreen(screen, screen);
        ShowAtOnce(screen, screen);
    }

    void PlayTransition(Timeline director, MenuScreen from, MenuScreen to, bool animate)
    {
        // There is one shared slot for this callback, so starting another transition before it
        // runs would replace it. It is set before Play and clears itself first, so that it runs
        // once per transition.
        TimelineEventStop.action = () =>
        {
            TimelineEventStop.action = null;
            director.Stop();
            to.Node.Active = true;
            if (animate)
                AnimateTo(to, null, forward: true, alpha: 1, center);
            else
                PlaceAtCentre(to);
            SwitchOpenScreen(from, to);
        };
        director.Play();
    }

    // The screen is told that the player goes forward, even when going back.
    void ShowAtOnce(MenuScreen screen, MenuScreen previous)
    {
        PlaceAtCentre(screen);
        screen.OnDidBecomeVisible(previous, forward: true);
    }

    /// <param name="forward">
    /// Passed on to the screen. Callers pass the opposite of the real direction. A screen that is hidden with an
    /// animation is told the real one.
    /// </param>
    void HideAtOnce(MenuScreen screen, MenuScreen next, bool forward)
    {
        // Stop a running animation first, so that it does not go on working on a screen that is
        // already hidden.
        StopAnimating(screen);
        screen.Node.Active = false;
        screen.OnDidBecomeHidden(next, forward);
    }
}
