/*
 * Handles the player's orders to move a soldier, from the hover over a target zone to the
 * departure. The hover methods preview the route and the status, and OnMove carries out the order.
 * It drops the current tasks, lets SetOut do the work of leaving when the zone really changes, and
 * refreshes the status image last, so that the image reflects the new state.
 */
namespace vantor.game;

public abstract partial class Soldier
{
    public override IReachableMap? GetReach() =>
        zone == null
            ? null
            : new ReachableMap(
                zone,
                world.zones,
                (to, origin, stepOrigin) => to.CanSoldierStepThroughHere(party, [attachment], origin, stepOrigin)
            );

    public override bool CanMove(WorldSimulation global, WorldController world, ZoneController to) =>
        !isWithdrawing && base.CanMove(global, world, to);

    public override void OnHoverBegin()
    {
        base.OnHoverBegin();
        SoundController.Play("audio/Soldier_Deploy_Tap-v6", vol: 0.5f);
        statusSprite?.SwitchState("traveling");
    }

    public override void OnHoverChange(ZoneController? previous, ZoneController? next)
    {
        helper.Play("initial");
        footprints.ClearRoute();
        base.OnHoverChange(previous, next);
    }

    public override void EvaluateZoneTravel(ZoneController target, (int turns, PathRoute<ZoneController> route) route)
    {
        // A taken zone gets the explanation in place of the usual travel evaluation, so no route
        // is evaluated for it.
        if (target.IsTaken)
            DisplayInfoBox("travel", Locale.Text("{0} - Invalid order\n(Other Soldiers already in zone)", GetName()));
        else
            base.EvaluateZoneTravel(target, route);
    }

    public override void OnMove(WorldSimulation global, WorldController world, ZoneController? from, ZoneController? to)
    {
        turnsSinceDeployed = ReminderOff;
        if (lastKnownZone != to)
            DropTasks();
        HideInfoBox();
        footprints.ClearRoute();
        // Dropping the unit on its own zone, or a move without a start or a target, skips SetOut
        // and with it the base class's OnMove.
        if (from != to && from != null && to != null)
            SetOut(from, to);
        ConfigureStatusImage();
    }

    public override void CouldNotMove(
        WorldSimulation global,
        WorldController world,
        ZoneController? from,
        ZoneController? candidate
    ) => UnitDrag.Refuse(world, candidate);

    void DropTasks()
    {
        isBuilding = isFighting = isCaveClearing = isOpiumClearing = false;
        isGatheringTankDepot = isGatheringSpecialistDepot = false;
    }

    void SetOut(ZoneController from, ZoneController to)
    {
        // The specialist counts for the target zone from the moment of departure. Both zones are
        // passed explicitly, so the result does not depend on which one the unit is bound to.
        UpdateLocalSepecialistBuffs(entering: true, to);
        UpdateLocalSepecialistBuffs(entering: false, from);
        DestroyDumbDots(); // The patrols that walk around in the zone
        isSearching = false;
        // A unit that is redirected while still travelling skips this, so the zone it leaves loses
        // no soldier for it.
        if (has_arrived)
            SoldierNumChange(from, -1);
        UpdateArrows();
        SoldierSupportLines();
        ClearInsurgentSupportLines();

        base.OnMove(global, world, from, to);
        PlayMarchSound();
        HideInfoBox();
        UpdateFill();
        background.alpha = CustomColors.SoldierMovementAlpha;
        LockForTutorial(to);
    }
}
