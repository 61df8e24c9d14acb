namespace vantor.engine;

/// <summary>The handle of a large project, which drives its pieces.</summary>
public class InfrastructureTokenHandle : TokenHandle
{
    public FillImage fillImage
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public VisualProxy overlay
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public StateSprite stateSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Infrastructure? project => token as Infrastructure;

    public override Outcome TouchBegin(TouchEvent touch) => project?.TouchBegin(touch) ?? Outcome.Ignored;

    public override void TouchEnd(TouchEvent touch) => project?.TouchEnd(touch);
}
