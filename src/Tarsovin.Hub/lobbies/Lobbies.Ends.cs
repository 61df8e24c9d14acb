namespace Tarsovin.Hub;

// A lobby that has had both players ends when one leaves it, and that is written down. So one from before the last start
// that was never written down was cut off by the hub itself.
public sealed partial class Lobbies
{
    static readonly TimeSpan longestAbsence = TimeSpan.FromDays(90);

    readonly ulong firstId;

    /// <summary>Whether the hub went down while both players were in that lobby.</summary>
    public bool HasFailed(ulong id) =>
        id < firstId
        && id >= IdAt(DateTimeOffset.UtcNow - longestAbsence)
        && !database.Find<bool>("SELECT EXISTS (SELECT * FROM departures WHERE lobby = @id)", new { id });

    // From the clock, so that a game cannot take a new lobby for one that it knew before the hub restarted.
    static ulong IdAt(DateTimeOffset time) => LobbyInfo.Marker | (ulong)time.ToUnixTimeMilliseconds() << 8;

    void NoteDeparture(ulong id) => database.Execute("INSERT OR IGNORE INTO departures VALUES (@id)", new { id });

    void ForgetOldDepartures() =>
        database.Execute(
            "DELETE FROM departures WHERE lobby < @oldest",
            new { oldest = IdAt(DateTimeOffset.UtcNow - longestAbsence) }
        );
}
