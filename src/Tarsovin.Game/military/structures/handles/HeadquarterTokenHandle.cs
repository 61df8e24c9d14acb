namespace vantor.game;

/// <summary>The headquarters' badge on the desktop map.</summary>
public class HeadquarterTokenHandle : TokenHandle
{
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

    public StateSprite healthStatus
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Headquarter? headquarter => token as Headquarter;
}
