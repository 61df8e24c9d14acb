namespace vantor.game;

/// <summary>
/// The handle of a unit that the player can move. A drag or a tap picks the unit up, and a drop sends it to a zone.
/// </summary>
public abstract class UnitTokenHandle : TokenHandle
{
    /// <summary>Whether the current touch has already tried to pick the unit up.</summary>
    public bool isEngaged;
    public bool isDraggable = true;

    protected UnitTokenHandle(HandleFace face)
        : base(face)
    {
        useTokenEvents = false;
        graphicsParent = face.Badge;
    }

    /// <summary>Hidden while the unit is dragged.</summary>
    public readonly Node graphicsParent;

    protected UITokenZone? dragToken { get; private set; }

    protected abstract Picture? DragPicture { get; }

    protected virtual bool CanBePickedUp => isDraggable && token is { lockMovement: false, destroyAndDissipate: false };

    public override Outcome TouchBegin(TouchEvent touch)
    {
        isEngaged = false;
        return token.TouchBegin(touch);
    }

    public override Outcome TouchMove(TouchEvent touch)
    {
        if (!isEngaged)
        {
            isEngaged = true;
            BeginDragging(touch);
        }
        var outcome = base.TouchMove(touch);
        return isDraggable ? Outcome.Claim : outcome;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        base.TouchEnd(touch);
        if (!isEngaged)
            BeginDragging(touch);
        isEngaged = false;

        // Normally, the drop ends the token's touch. Without a picked-up unit there is no drop, so end it here.
        if (dragToken == null && token.isMoving)
            token.TouchEnd(touch);
    }

    public void BeginDragging(TouchEvent touch)
    {
        if (!CanBePickedUp || dragToken != null)
            return;
        token.SetPickupPosition(touch.world);
        touch.system.SetFirstResponder(SpawnToken(touch.screen));
    }

    public UITokenZone SpawnToken(Vector2 screen)
    {
        graphicsParent.Active = false;
        var drag = dragToken = UnitDrag.Create(world, screen, DragPicture, ((TravelToken)token).party);
        var accepts = DestinationTest();
        drag.IsApplicable += zone => accepts(zone);
        drag.TopbarStatus += (zone, failReason) => ("travel", ((TravelToken)token).DescribeDrop(zone, failReason));
        drag.OnHoverChanged += (current, previous) => UnitDrag.Hover(token, current, previous);
        drag.Ended += (touch, failReason) => Drop(drag, touch, failReason);
        return drag;
    }

    /// <summary>Returns a test for the zones that accept the unit. It is created once for each drag.</summary>
    protected abstract Func<ZoneController, bool> DestinationTest();

    void Drop(UITokenZone drag, TouchEvent touch, UIToken.FailReason failReason)
    {
        if (!drag.Exists() || !token.Exists())
            return;
        if (failReason == UIToken.FailReason.None && token.MoveTokenToZone(drag.current))
            Place(touch.world, token.boundZone);

        // This moves the token once more, but only within its zone. So each order calls OnMove twice.
        token.TouchEnd(touch);
        dragToken = null;
        UpdatePosition();
        graphicsParent.Active = true;
    }

    void Place(Vector2 point, ZoneController destination)
    {
        if (token.TryPlaceAt(point) == destination)
            return;
        Log.Info("Mouse moved outside of destination before token placed. Using zone centre instead.");
        token.TryPlaceAt(destination.position);
    }
}
