namespace vantor.ui;

/// <summary>
/// Sits on a trainee's chip. A touch picks up a finished unit; on an unfinished one it holds the clock.
/// </summary>
public class DeploymentDragger : EventHandler
{
    public const string PauseTag = "deployment";

    public Deployment.Trainee? trainee;
    public ToolTip? toolTip;
    public ButtonEvents? buttonEvents;

    bool holdsClock;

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
        if (!TryPickUp(touch))
            HoldClock();
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        deployment.StoppedDragging();
        ReleaseClock();
    }

    // A chip that goes while a finger rests on it never hears the touch end.
    protected override void WhenDestroyed() => ReleaseClock();

    void HoldClock()
    {
        if (GlobalState.IsMenuShown.IsNamedRetainRetained(PauseTag))
        {
            Log.Warning("Deployment tried retaining IsMenuShown pause but it is already retained!");
            return;
        }
        GlobalState.IsMenuShown.Retain(PauseTag);
        holdsClock = true;
    }

    void ReleaseClock()
    {
        if (holdsClock)
            GlobalState.IsMenuShown.Release(PauseTag);
        holdsClock = false;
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
        deployment.BeginDragging(ready, drag);
        return drag != null;
    }
}
