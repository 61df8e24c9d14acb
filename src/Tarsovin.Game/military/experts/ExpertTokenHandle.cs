namespace vantor.game;

/// <summary>The badge of an expert, whose parts the expert drives. It cannot be picked up in fort mode.</summary>
public class ExpertTokenHandle : UnitTokenHandle
{
    public FillImage fillPentagon
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public FillImage fillSquare
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite generalStatus
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite fortStatus
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public FlyingText flyingText
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public VisualProxy squareBackground
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public VisualProxy pentagonBackground
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>What follows the pointer while the expert is dragged.</summary>
    public UITokenZone? uiExpertToken => dragToken;

    protected override Picture? DragPicture => fillPentagon.toSprite;

    protected override bool CanBePickedUp => isDraggable && !fillSquare.Active;

    protected override Func<ZoneController, bool> DestinationTest() =>
        zone => token.CanMove(world.simulation, world, zone);
}
