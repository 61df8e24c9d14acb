namespace vantor.game;

// An overdue decision stops the clock, and the camera flies to it. In a match, or with the adviser "Trained Monkey", it
// is answered at random instead.
public abstract partial class BaseGameDecisions
{
    const string PauseHolder = "GameDecisions";

    /// <summary>
    /// For how many seconds after the flight begins the marker can still be clicked at its old place on the screen.
    /// </summary>
    const float AimSeconds = 10;

    /// <summary>
    /// For how many seconds the flight waits after the clock has stopped, so that a player who was about to press or
    /// drag something still finds it in its place.
    /// </summary>
    const float ShortestWait = 1;

    /// <summary>
    /// For how many seconds the flight waits at most for a player who is clicking or moving the mouse.
    /// </summary>
    const float LongestWaitForHand = 3;

    GameCamera.Waypoint? lastWaypoint;
    int lastCameraInteractionGeneration;
    EngagedDecision? overdueToShow;
    float overdueSince;

    /// <summary>
    /// The marker that the camera has flown to, its area on the screen before the flight, and when the flight began.
    /// </summary>
    (DecisionToken token, Rect area, float time)? shownMarker;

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

        (overdueToShow, overdueSince) = (doit ? engagedDecision : engaged.Find(open => open.retainedPause), Time.Real);
        if (overdueToShow == null)
            FlyBack();
    }

    /// <summary>
    /// Called in every frame. Flies to an overdue decision after a short wait, or a longer one if there is input, but
    /// never during a drag.
    /// </summary>
    public void FlyToOverdue()
    {
        float wait = Input.HasRecentInput ? LongestWaitForHand : ShortestWait;
        if (GlobalState.IsDragging || Time.Real < overdueSince + wait || overdueToShow?.token is not { } token)
            return;
        overdueToShow = null;
        token.RepeatNotice();
        shownMarker = (token, ScreenShapes.Of(token.GetInteractiveObject(), Interface.MinTouchSize), Time.Real);
        var camera = world.gameCamera;
        if (lastWaypoint == null || HasPlayerMovedCamera)
            lastWaypoint = camera.MakeWaypoint(1);
        lastCameraInteractionGeneration = camera.interactionGeneration;
        camera.Animate(new GameCamera.Waypoint(token.position, zoom: 0.1f, speed: 2));
    }

    /// <summary>
    /// Opens the overdue decision if the player has clicked where its marker was before the camera flew to it.
    /// </summary>
    public bool OpenIfAimedAt(Vector2 pixel)
    {
        if (shownMarker is not var (token, area, time) || Time.Real > time + AimSeconds || !area.Contains(pixel))
            return false;
        token.OnClick(world.simulation, world, token.boundZone);
        return true;
    }

    bool HasPlayerMovedCamera => world.gameCamera.interactionGeneration != lastCameraInteractionGeneration;

    // If the player has moved the camera since the flight, it stays where it is.
    void FlyBack()
    {
        if (lastWaypoint != null && !HasPlayerMovedCamera)
            world.gameCamera.Animate(lastWaypoint);
        lastWaypoint = null;
        shownMarker = null;
    }
}
