namespace vantor.engine;

/// <summary>The game's side of the hub's lobbies and packet relay.</summary>
// TODO: connect to the hub.
public static class Lobbies
{
    public static ulong LocalUser => throw new NotImplementedException();

    public static bool IsLobby(ulong id) => throw new NotImplementedException();

    public static string NameOf(ulong user) => throw new NotImplementedException();

    public static ulong GetLobbyOwner(ulong lobby) => throw new NotImplementedException();

    public static void RunCallbacks() => throw new NotImplementedException();

    public static bool SendP2PPacket(ulong user, byte[] message) => throw new NotImplementedException();

    public static bool ReadP2PPacket(out byte[] message, out ulong sender) => throw new NotImplementedException();
}
