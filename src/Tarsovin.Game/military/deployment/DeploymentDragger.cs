namespace vantor.ui;

/// <summary>
/// Handles touches on a trainee's chip. A finished unit is picked up. While an unfinished one is held, the game pauses
/// as it does for an open window.
/// </summary>
public class DeploymentDragger : EventHandler
{
    public const string PauseTag = "deployment";

    public Deployment.Trainee? trainee;
    public ToolTip? toolTip;
    public ButtonEvents? buttonEvents;

    bool hasRetainedPause;

    public Deployment deployment
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public override Outcome TouchBegin(TouchEvent touch)
    {
        if (deployment.gameView.eventPopup.RefusesDrags())
            return Outcome.Ignored;
        Log.Debug("GlobalState.LimitedInteraction available");
        if (TryPickUp(touch))
            return Outcome.Claim;
        if (trainee != null)
            deployment.gameView.infoBox.Refuse(Locale.Text("{0} - Still in training", trainee.GetPrefix()));
        RetainPause();
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        deployment.StoppedDragging();
        ReleasePause();
    }

    // If the chip is destroyed while a finger holds it, the end of the touch is never reported.
    protected override void WhenDestroyed() => ReleasePause();

    void RetainPause()
    {
        if (GlobalState.IsMenuShown.IsNamedRetainRetained(PauseTag))
        {
            Log.Warning("Deployment tried retaining IsMenuShown pause but it is already retained!");
            return;
        }
        GlobalState.IsMenuShown.Retain(PauseTag);
        hasRetainedPause = true;
    }

    void ReleasePause()
    {
        if (hasRetainedPause)
            GlobalState.IsMenuShown.Release(PauseTag);
        hasRetainedPause = false;
    }

    bool TryPickUp(TouchEvent touch)
    {
        UITokenZone? drag = null;
        var ready = deployment.GetTraineeForDeployment(trainee);
        if (ready != null)
        {
            drag = deployment.SpawnToken(ready, touch.screen.X, touch.screen.Y);
            drag.SetupButtonEvents(buttonEvents);
            touch.system.SwapHandler(this, drag, simulateTouchBegin: true);
            deployment.StoppedDragging();
        }
        // If the unit is not ready, this only shows the touch panel's progress bar.
        deployment.BeginDragging(ready, drag);
        return drag != null;
    }
}
