namespace vantor.game;

/// <summary>A tank depot's badge on the desktop map.</summary>
public class TankDepotTokenHandle : TokenHandle
{
    public FillImage fillObject
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite stateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public TankDepot? tankDepot => token as TankDepot;
}
