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

    public Deployment deployment
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public override Outcome TouchBegin(TouchEvent touch)
    {
        if (!GlobalState.LimitedInteraction.Available())
            return Outcome.Ignored;
        Log.Debug("GlobalState.LimitedInteraction available");
        if (!TryPickUp(touch))
            HoldClock();
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        deployment.StoppedDragging();
        if (GlobalState.LimitedInteraction.Available())
            GlobalState.IsMenuShown.Release(PauseTag);
    }

    static void HoldClock()
    {
        if (GlobalState.IsMenuShown.IsNamedRetainRetained(PauseTag))
            Log.Warning("Deployment tried retaining IsMenuShown pause but it is already retained!");
        else
            GlobalState.IsMenuShown.Retain(PauseTag);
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
