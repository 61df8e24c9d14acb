namespace vantor.engine;

/// <summary>A handle with a progress fill and a status picture, both driven by its token.</summary>
public class FillStatusHandle : TokenHandle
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
}
