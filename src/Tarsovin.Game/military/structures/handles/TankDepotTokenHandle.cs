namespace vantor.game;

/// <summary>A tank depot's badge on the desktop map.</summary>
public class TankDepotTokenHandle(HandleFace face) : TokenHandle(face)
{
    public readonly FillImage fillObject = face.Fill;

    public required StateSprite stateSprite { get; init; }

    public TankDepot? tankDepot => token as TankDepot;
}
