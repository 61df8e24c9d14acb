namespace vantor.game;

// An overdue decision stops the clock, and the camera flies to it.
public abstract partial class BaseGameDecisions
{
    const string PauseHolder = "GameDecisions";

    GameCamera.Waypoint? lastWaypoint;
    int lastCameraInteractionGeneration;
    EngagedDecision? overdueToShow;

    /// <summary>Stops the clock for an overdue decision, or lets it run again.</summary>
    public void ApplyForcePause(EngagedDecision engagedDecision, bool doit)
    {
        if (engagedDecision.retainedPause == doit)
            return;

        engagedDecision.retainedPause = doit;
        if (doit)
            GlobalState.ForcedPause.Retain(PauseHolder);
        else
            GlobalState.ForcedPause.Release(PauseHolder);
        world.gameView.eventPopup.VisuallyHide(doit);

        overdueToShow = doit ? engagedDecision : null;
        if (doit)
            FlyToOverdue();
        else
            FlyBack();
    }

    /// <summary>Flies to the latest overdue decision, unless the player is dragging something.</summary>
    public void FlyToOverdue()
    {
        if (GlobalState.IsDragging || overdueToShow?.token is not { } token)
            return;
        overdueToShow = null;
        token.RepeatNotice();
        var camera = world.gameCamera;
        lastCameraInteractionGeneration = camera.interactionGeneration;
        lastWaypoint = camera.MakeWaypoint(1);
        camera.Animate(new GameCamera.Waypoint(token.position, zoom: 0.1f, speed: 2));
    }

    // If the player has moved the camera since, it stays where it is.
    void FlyBack()
    {
        if (lastWaypoint != null && world.gameCamera.interactionGeneration == lastCameraInteractionGeneration)
            world.gameCamera.Animate(lastWaypoint);
        lastWaypoint = null;
    }
}
