namespace vantor.game;

/// <summary>A gift's badge on the desktop map.</summary>
public class GiftTokenHandle(HandleFace face) : TokenHandle(face)
{
    public readonly Node head = face.Badge;

    public required StateSprite typeSprite { get; init; }
}
