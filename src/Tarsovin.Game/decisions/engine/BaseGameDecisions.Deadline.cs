namespace vantor.game;

// An overdue decision stops the clock, often while the player is busy on the map. So the map holds still under their
// hands, and the camera flies to the decision only once they rest, if it is not in sight by then.
public abstract partial class BaseGameDecisions
{
    const string PauseHolder = "GameDecisions";
    const float SecondsOfRest = 2;

    GameCamera.Waypoint? lastWaypoint;
    int lastCameraInteractionGeneration;

    /// <summary>The latest overdue decision, until it has been in sight.</summary>
    EngagedDecision? unseen;

    /// <summary>The camera has left the player's view for an overdue decision, and will return to it.</summary>
    public bool HasFlownIn => lastWaypoint != null;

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

        if (doit)
            unseen = engagedDecision;
        else
            FlyBack();
    }

    /// <summary>Each frame, for a decision whose token is on the map.</summary>
    public void BringIntoSight(EngagedDecision overdue, DecisionToken token)
    {
        if (overdue != unseen || Input.SecondsAtRest < SecondsOfRest || world.gameView.HasOpenWindows())
            return;
        unseen = null;
        if (!token.IsInSight)
            FlyTo(token.position);
    }

    void FlyTo(Vector2 position)
    {
        var camera = world.gameCamera;
        lastCameraInteractionGeneration = camera.interactionGeneration;
        lastWaypoint ??= camera.MakeWaypoint(1);
        camera.Animate(new GameCamera.Waypoint(position, zoom: 0.1f, speed: 2));
    }

    // A player who has moved the camera since is left looking where they chose to.
    void FlyBack()
    {
        unseen = null;
        if (lastWaypoint != null && world.gameCamera.interactionGeneration == lastCameraInteractionGeneration)
            world.gameCamera.Animate(lastWaypoint);
        lastWaypoint = null;
    }
}
