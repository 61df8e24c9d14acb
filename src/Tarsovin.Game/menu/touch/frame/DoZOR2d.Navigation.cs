/*
 * Moves between screens and keeps the back history in a stack whose last entry is the current
 * screen. GoForward adds a screen and GoBackward removes one or more; both then call Leave, which
 * switches the open flags and input, and Slide, which animates the two screens. The bottom screen
 * is never popped by going back: there, the back button asks whether to exit.
 */
namespace vantor.menu;

public partial class DoZOR2d
{
    // The screens are inside the safe area, so its centre is their origin.
    public override void ComputeAnimationPositions()
    {
        // Screens wait one full canvas size from the centre. With a width of 1920, right is at x =
        // 1920 and left at x = -1920.
        var size = fullScreen.Size;
        center = Vector3.Zero;
        (right, left) = (new(size.X, 0, 0), new(-size.X, 0, 0));
        (top, bottom) = (new(0, size.Y, 0), new(0, -size.Y, 0));
    }

    public override void GoForward(MenuScreen? next)
    {
        if (Redirected(next) is not { } target)
            return;
        // Read before the target is added, because the target is the top afterwards.
        var current = Top;
        if (target == current)
        {
            Log.Warning("Not showing screen '{0}', it is already visible.", Utils.GetSceneObjectPath(target.Node));
            return;
        }
        Leave(current, target, forward: true);
        stack.AddLast(target);
        Slide(current, HidePosition(target), target, forward: true);
        backgroundInterpolator.SetNewTargetValue(backgroundCenter);
    }

    public override void GoBackward()
    {
        if (!CanGoBack())
        {
            Log.Warning("Can't go further back. There's only one screen in the stack left.");
            return;
        }
        var leaving = Pop();
        // Passes over screens that the back button ignores, but keeps the last one. With A, B and
        // an ignored C under the leaving screen, C is popped too and B is shown.
        while (stack.Count > 1 && Top.ignoredByBackButton)
        {
            var skipped = Pop();
            Log.Info("Ignoring {0} for back button, moving to {1} instead.", skipped, Top);
            MoveOffScreen(skipped);
        }
        var target = Top;
        Leave(leaving, target, forward: false);
        Slide(leaving, SpawnPosition(leaving), target, forward: false);
        if (stack.Count == 1)
            backgroundInterpolator.SetNewTargetValue(backgroundRight);
    }

    /// <summary>Removes a screen from the back history. If it is visible, it stays so.</summary>
    public void RemoveFromHistory(MenuScreen screen)
    {
        if (!CanGoBack())
            return;
        // Remove takes out one entry at a time, and a screen can be in the history more than once.
        while (stack.Remove(screen)) { }
    }

    public bool OnBackButton(ButtonEvents.Key key) => OnBackButton();

    public bool OnBackButton()
    {
        if (CanGoBack())
            GoBackward();
        else
            Ask.Choose(
                "Confirm Exit",
                "Are you sure you wish to exit the app?",
                ("No", null),
                ("Yes", ProgressAlerts.Exit)
            );
        return true;
    }

    void Leave(MenuScreen leaving, MenuScreen target, bool forward)
    {
        // The target is initialised and the flags are switched before the leaving screen hears of
        // it, so its handler already sees the new state.
        InitializeIfNeeded(target, forward);
        (target.isOpen, leaving.isOpen) = (true, false);

        // Ignore further taps on the screen that is leaving.
        (target.canvasGroup.ReceivesPointer, leaving.canvasGroup.ReceivesPointer) = (true, false);
        leaving.OnWillBecomeHidden(target, forward);
    }

    void Slide(MenuScreen leaving, Vector2 away, MenuScreen target, bool forward)
    {
        Interface.IgnoreTapsBriefly();
        target.Node.Active = true;
        AnimateTo(leaving, target, forward, 0, away.ToVector3());
        if (forward)
            PrepareToShow(target, leaving);
        else
            target.OnWillBecomeVisible(leaving, forward: false);

        // OnWillBecomeVisible may already have opened another screen.
        if (target.isOpen)
            AnimateTo(target, leaving, forward, 1, center);
    }
}
