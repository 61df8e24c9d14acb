/*
 * Turns touch and pointer events into dragging, tapping and status texts for a token. TouchBegin
 * notes where the token stood, TouchMove moves it through DragTo, and TouchEnd drops it into a
 * zone or puts it back. DragTo reports a zone only when it differs from hover, which TouchEnd
 * clears after a drag so that the next one starts fresh. Texts go to the handle's tooltip or to
 * the HUD's info box, which is tracked through notificationHandle.
 */
namespace vantor.game;

public partial class Token
{
    /// <summary>Whether the token is being dragged and has been over a zone.</summary>
    public bool isHovering;
    public bool isPointerOver;

    /// <summary>The zone under the token while it is dragged.</summary>
    public ZoneController? hover;
    public Vector2 touchOffset;
    public Vector2 pickupPosition;
    /// <summary>
    /// Passed by reference to the info box's Show, Hide and RestartTimer, so those calls can change
    /// it.
    /// </summary>
    public int notificationHandle = -1;

    /// <summary>Whether a touch holds the token.</summary>
    public bool isMoving { get; private set; }

    public virtual void OnClick(WorldSimulation global, WorldController world, ZoneController zone) =>
        world.SetZoneSelected(zone, UIToken.FailReason.None, ignoreDeselect: false);

    /// <summary>
    /// Called by DragTo when the zone under the token changes. The next zone is null when the token
    /// leaves for a place without one, and it may be a zone that CanMove refuses.
    /// </summary>
    public virtual void OnHoverChange(ZoneController? previous, ZoneController? next) { }

    /// <summary>
    /// Called once per drag, at the first zone and just before the first OnHoverChange.
    /// </summary>
    public virtual void OnHoverBegin() { }

    public override Outcome TouchBegin(TouchEvent touch)
    {
        // Refuses before any state changes, so isMoving stays false and no status is shown.
        if (!enabledDuringLimitedInteraction && world.gameView.eventPopup.RefusesDrags())
            return Outcome.Ignored;

        isMoving = true;
        if (tokenHandle.Exists())
            tokenHandle.tooltip.autoHide = false;
        DisplayStatus();
        if (lockMovement || IsAnimating())
            return Outcome.Claim;

        world.tokens.MoveToTop(this);
        GlobalState.IsActiveAbility.Retain(uniqueid);
        UpdateZoneOutlines(forceHide: false);
        SetPickupPosition(touch.world);
        return Outcome.Claim;
    }

    public override Outcome TouchMove(TouchEvent touch)
    {
        if (!lockMovement)
            DragTo(touch.world + touchOffset, touch);
        else if (touch.hasMoved)
        {
            // The token stays where it is, so the finger moves the map instead.
            TouchEnd(touch);
            touch.system.SwapHandler(this, world.gameCamera, simulateTouchBegin: true);
        }
        return clickable ? Outcome.Claim : Outcome.Ignored;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        isMoving = false;
        if (tokenHandle.Exists())
            tokenHandle.tooltip.autoHide = true;
        world.gameView.infoBox.RestartTimer(ref notificationHandle);
        HideInfoBox();
        isHovering = false;
        // Stands before the lock check below, so a token that can't be dragged still answers a
        // tap.
        if (touch.isTap)
            Tap();
        GlobalState.IsActiveAbility.Release(uniqueid);
        if (lockMovement)
            return;

        UpdateZoneOutlines(forceHide: true);
        // If the system cancels the touch, the token goes back to where it was.
        if (!MoveTokenToZone(touch.phase == TouchPhase.Canceled ? null : DetermineZone(relaxed: false)))
            Relocate(pickupPosition);
        if (hover != null)
        {
            world.OnZoneHover(null, touch, UIToken.FailReason.None);
            hover = null;
        }
    }

    public override Outcome HoverBegin(TouchEvent touch)
    {
        if (tokenHandle.Exists())
            tokenHandle.HoverBegin(touch);
        SetPointerOver(true);
        return Outcome.Claim;
    }

    public override Outcome HoverMove(TouchEvent touch)
    {
        SetPointerOver(true);
        return Outcome.Claim;
    }

    public override void HoverEnd(TouchEvent touch)
    {
        if (tokenHandle.Exists())
            tokenHandle.HoverEnd(touch);
        SetPointerOver(false);
    }

    /// <summary>
    /// Keeps the token from jumping to the finger. A token at (10, 4) touched at (9, 3) gets the
    /// offset (1, 1), so moving the finger to (12, 3) drags it towards (13, 4).
    /// </summary>
    public void SetPickupPosition(Vector2 touchWorld)
    {
        pickupPosition = position;
        touchOffset = pickupPosition - touchWorld;
    }

    /// <summary>Shows a text in the handle's tooltip or, without a handle, in the HUD's info box.</summary>
    public void DisplayInfoBox(string icon, string text)
    {
        if (tokenHandle.Exists())
            tokenHandle.tooltip.SetText(text);
        else
            world.gameView.infoBox.Show(ref notificationHandle, icon, text, null);
    }

    /// <summary>
    /// With a handle, only the text is shown. Otherwise the picture is passed in place of an icon
    /// name, which is left empty.
    /// </summary>
    public void DisplayInfoBox(Picture? icon, string text)
    {
        if (tokenHandle.Exists())
            tokenHandle.tooltip.SetText(text);
        else
            world.gameView.infoBox.Show(ref notificationHandle, "", text, icon);
    }

    public int GetNotificationHandle() => notificationHandle;

    public void SetNotificationHandle(int handle) => notificationHandle = handle;

    /// <summary>Outlines the zones that the token may go to and draws bars over the others, or hides both.</summary>
    public void UpdateZoneOutlines(bool forceHide)
    {
        var reach = GetReach();
        foreach (var candidate in world.zones)
        {
            // With forceHide no zone counts as allowed, so each one loses its outline here and its
            // bars below.
            bool allowed = !forceHide && MayGoTo(candidate, reach);
            candidate.zonerenderer.ShowOutline(allowed);
            if (allowed || forceHide)
                candidate.zonerenderer.HideBars();
            else
                candidate.zonerenderer.ShowBars();
        }
    }

    protected void HideInfoBox() => world.gameView.infoBox.Hide(ref notificationHandle, force: false);

    void DisplayStatus()
    {
        // Compares the exact type, so a class derived from GenericBuildingToken takes the other
        // branch.
        if (GetType() == typeof(GenericBuildingToken))
        {
            if (((GenericBuildingToken)this).GetGenericTopBarStatus() is (var picture, var description))
                DisplayInfoBox(picture, description);
        }
        else if (GetTopBarStatus() is (var icon, var text))
        {
            DisplayInfoBox(icon, text);
        }
    }

    void DragTo(Vector2 point, TouchEvent touch)
    {
        TryPlaceAt(point);
        var under = world.GetZoneAt(point, relaxed: false);
        // Since hover is null at first, nothing is reported until the token reaches a zone. Moves
        // within one zone also stop here.
        if (under == hover)
            return;

        var previous = hover;
        hover = under;
        // A refused zone still becomes hover, so the refusal is reported on entry and not again at
        // each move.
        bool refused = under != null && !CanMove(global, world, under);
        world.OnZoneHover(under, touch, refused ? UIToken.FailReason.CantHoverZone : UIToken.FailReason.None);
        if (!isHovering)
        {
            isHovering = true;
            OnHoverBegin();
        }
        OnHoverChange(previous, under);
    }

    void Tap()
    {
        if (zone == null)
            Log.Warning("A token click took place without a zone associated. Click is ignored.");
        else
            OnClick(global, world, zone);
    }

    void SetPointerOver(bool over)
    {
        isPointerOver = over;
        ToggleTokenHandleVisibility(world.tokens.ShouldTokenHandleShow());
    }
}
