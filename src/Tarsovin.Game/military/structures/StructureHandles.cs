/*
 * Groups the visual parts that the tokens' badges expose, with one handle class for each kind of
 * token. A link that was never set throws when it is read, so a missing part shows up at its first
 * use and not as a null further on. The typed getters cast the inherited token and give null if it
 * is of another kind.
 */
namespace vantor.game;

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

public class TankDepotTokenHandle : TokenHandle
{
    /// <summary>
    /// TankDepot.UseHandle reads this and stateSprite right after spawning the handle, so both must
    /// be set by then.
    /// </summary>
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

public class GiftTokenHandle : TokenHandle
{
    public StateSprite typeSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Node head
    {
        get => field ?? throw Unset.Link();
        set;
    }
}
