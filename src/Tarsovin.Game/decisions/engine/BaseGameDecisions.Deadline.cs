namespace vantor.game;

// An overdue decision stops the clock, and the camera flies to it. In a match, or with the adviser "Trained Monkey", it
// is answered at random instead.
public abstract partial class BaseGameDecisions
{
    const string PauseHolder = "GameDecisions";

    GameCamera.Waypoint? lastWaypoint;
    int lastCameraInteractionGeneration;
    EngagedDecision? overdueToShow;

    /// <summary>
    /// Stops the clock for an overdue decision, or lets it run again unless another decision is overdue.
    /// </summary>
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
        if (!doit)
            FlyBack();
    }

    /// <summary>Called in every frame. Flies to an overdue decision, but not during a drag.</summary>
    public void FlyToOverdue()
    {
        if (GlobalState.IsDragging || overdueToShow?.token is not { } token)
            return;
        overdueToShow = null;
        var camera = world.gameCamera;
        lastCameraInteractionGeneration = camera.interactionGeneration;
        lastWaypoint = camera.MakeWaypoint(1);
        camera.Animate(new GameCamera.Waypoint(token.position, zoom: 0.1f, speed: 2));
    }

    // If the player has moved the camera since the flight, it stays where it is.
    void FlyBack()
    {
        if (lastWaypoint != null && world.gameCamera.interactionGeneration == lastCameraInteractionGeneration)
            world.gameCamera.Animate(lastWaypoint);
        lastWaypoint = null;
    }
}
