namespace vantor.game;

// An overdue decision stops the clock, and the camera flies to it.
public abstract partial class BaseGameDecisions
{
    const string PauseHolder = "GameDecisions";

    GameCamera.Waypoint? lastWaypoint;
    int lastCameraInteractionGeneration;
    EngagedDecision? unvisited;

    /// <summary>Stops the clock for an overdue decision, or undoes that.</summary>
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

        unvisited = doit ? engagedDecision : null;
        if (doit)
            VisitOverdue();
        else
            FlyBack();
    }

    /// <summary>Flies to the latest overdue decision, once the player has let go of whatever they hold.</summary>
    public void VisitOverdue()
    {
        if (GlobalState.AreHandsFull || unvisited?.token is not { } token)
            return;
        unvisited = null;
        token.RepeatNotice();
        var camera = world.gameCamera;
        lastCameraInteractionGeneration = camera.interactionGeneration;
        lastWaypoint = camera.MakeWaypoint(1);
        camera.Animate(new GameCamera.Waypoint(token.position, zoom: 0.1f, speed: 2));
    }

    // A player who has moved the camera since is left looking where they chose to.
    void FlyBack()
    {
        if (lastWaypoint != null && world.gameCamera.interactionGeneration == lastCameraInteractionGeneration)
            world.gameCamera.Animate(lastWaypoint);
        lastWaypoint = null;
    }
}
