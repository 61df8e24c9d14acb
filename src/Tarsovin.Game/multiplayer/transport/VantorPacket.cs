namespace vantor.game;

/// <summary>One message between the players of a match.</summary>
// TODO: encoding comes with multiplayer.
public class VantorPacket
{
    public enum Target
    {
        Host,
        AllPlayers,
        Player,
    }
}
