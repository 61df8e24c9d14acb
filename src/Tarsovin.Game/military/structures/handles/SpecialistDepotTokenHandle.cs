namespace vantor.game;

/// <summary>A specialist depot's badge on the desktop map.</summary>
public class SpecialistDepotTokenHandle : TokenHandle
{
    public FillImage fillObject
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite toStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite fromStateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public SpecialistDepot? specialist => token as SpecialistDepot;
}
