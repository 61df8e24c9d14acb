namespace vantor.game;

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
