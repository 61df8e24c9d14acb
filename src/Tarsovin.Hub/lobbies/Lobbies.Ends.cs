using System.Security.Cryptography;

namespace Tarsovin.Hub;

// When a player leaves a full lobby, that is stored. So a lobby from before the last restart without such an entry was
// ended by the hub's crash.
public sealed partial class Lobbies
{
    /// <summary>
    /// Random, so that a game cannot take a new lobby for one that it knew before the hub restarted. The clock would
    /// not do: after a crash it may be behind.
    /// </summary>
    readonly ulong firstId = LobbyInfo.Marker | (ulong)RandomNumberGenerator.GetInt32(int.MaxValue) << 24;

    /// <summary>Whether the hub went down while both players were in that lobby.</summary>
    public bool HasFailed(ulong id)
    {
        lock (gate)
            if (id >= firstId && id <= lastId)
                return false;
        return !database.Find<bool>("SELECT EXISTS (SELECT * FROM departures WHERE lobby = @id)", new { id });
    }

    void StoreDeparture(ulong id) => database.Execute("INSERT OR IGNORE INTO departures VALUES (@id)", new { id });
}
