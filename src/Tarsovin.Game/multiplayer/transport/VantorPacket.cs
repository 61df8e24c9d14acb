namespace vantor.game;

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
