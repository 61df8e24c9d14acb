namespace vantor.engine;

/// <summary>The handle of a generic building, which drives its pieces.</summary>
public class GenericBuildingHandle : TokenHandle
{
    public FillImage fill
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Image glint
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite status
    {
        get => field ?? throw Unset.Link();
        set;
    }
}
