namespace vantor.game;

/// <summary>A gift's badge on the desktop map.</summary>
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
