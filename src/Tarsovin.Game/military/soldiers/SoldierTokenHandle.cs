namespace vantor.game;

/// <summary>The badge of a soldier, controlled by the soldier's code.</summary>
public class SoldierTokenHandle(HandleFace face) : UnitTokenHandle(face)
{
    public readonly FillImage fillObject = face.Fill;
    public readonly StateSprite statusSprite = face.Status;

    public required BattleBar battlebar { get; init; }

    /// <summary>The icon of the unit's kind. <see cref="toStateSprite"/> is the same sprite.</summary>
    public required StateSprite fromStateSprite { get; init; }
    public required StateSprite toStateSprite { get; init; }
    public required VisualProxy background { get; init; }
    public required Node glow { get; init; }

    /// <summary>The picture that follows the pointer while the soldier is dragged.</summary>
    public UITokenZone? uiSoldierToken => dragToken;

    public Soldier? soldier => token as Soldier;

    protected override Picture? DragPicture => fillObject.toSprite;

    public override Outcome HoverBegin(TouchEvent touch)
    {
        glow.Active = true;
        return base.HoverBegin(touch);
    }

    public override void HoverEnd(TouchEvent touch)
    {
        glow.Active = false;
        base.HoverEnd(touch);
    }

    protected override Func<ZoneController, bool> DestinationTest()
    {
        var unit = soldier ?? throw Unset.Link();
        var reach = unit.GetReach();
        return zone =>
            zone == unit.zone
            || (zone.CanSoldierMoveHere(unit.party, [unit.attachment], unit.zone) && reach?.CanMove(zone) == true);
    }
}
