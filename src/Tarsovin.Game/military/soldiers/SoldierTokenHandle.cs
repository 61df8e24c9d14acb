namespace vantor.game;

/// <summary>The badge of a soldier, whose parts the soldier drives.</summary>
public class SoldierTokenHandle : UnitTokenHandle
{
    public BattleBar battlebar
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public FillImage fillObject
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite statusSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite fromStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite toStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public VisualProxy background
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Node glow
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>What follows the pointer while the soldier is dragged.</summary>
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
