using System.Globalization;

namespace Tarsovin.Hub;

/// <summary>One lobby. It is only touched under the lock of <see cref="Lobbies"/>.</summary>
sealed class Lobby(ulong id, bool isPublic)
{
    const int BytesOfAKey = 100;

    readonly Dictionary<string, string> keys = [];

    public ulong Id => id;

    /// <summary>The host is first.</summary>
    public List<Peer> Members { get; } = [];
    public HashSet<ulong> Invited { get; } = [];

    /// <summary>The player who has lost the latest match in this lobby, and the time stamp of that.</summary>
    public (Peer loser, long time)? LastDefeat { get; set; }

    /// <summary>Whether the last member did not leave, but lost the connection.</summary>
    public bool HasLostLastMember { get; set; }

    /// <summary>
    /// Nobody can enter a lobby that was once full: whoever is in it is in a match, or about to leave.
    /// </summary>
    public bool WasFull { get; private set; }

    /// <summary>
    /// When the last match ended. During a match it lies ahead, and each report of the host postpones it.
    /// </summary>
    public DateTime MatchEnd { get; set; }
    public bool IsPlaying => Members.Count == HubLimits.LobbyMembers && DateTime.UtcNow < MatchEnd;
    public bool IsListed => isPublic && !WasFull && keys.Count > 0;

    /// <summary>Roughly what a description takes in memory.</summary>
    public int Bytes => keys.Sum(it => sizeof(char) * (it.Key.Length + it.Value.Length) + BytesOfAKey);

    public LobbyInfo Describe() => new(id, [.. Members.Select(member => member.Player)], new(keys));

    public Peer? Other(Peer member) => Members.Count < 2 ? null : Members[Members[0] == member ? 1 : 0];

    public bool IsOpenTo(Peer peer) => IsListed || (!WasFull && Invited.Contains(peer.Id));

    public void Add(Peer peer)
    {
        Members.Add(peer);
        WasFull |= Members.Count == HubLimits.LobbyMembers;
    }

    /// <summary>Ignores what exceeds a limit.</summary>
    public void Set(Dictionary<string, string> changes)
    {
        foreach (var (key, value) in changes)
            if (
                key.Length <= HubLimits.LobbyTextLength
                && value is { Length: <= HubLimits.LobbyTextLength }
                && (keys.Count < HubLimits.LobbyKeys || keys.ContainsKey(key))
            )
                keys[key] = value;
    }

    public bool Passes(LobbyFilter filter) =>
        filter.Comparison switch
        {
            LobbyComparison.Equal => keys.GetValueOrDefault(filter.Key, "") == filter.Value,
            LobbyComparison.EqualToOrGreaterThan => Excess(filter) >= 0,
            LobbyComparison.EqualToOrLessThan => Excess(filter) <= 0,
            LobbyComparison.GreaterThan => Excess(filter) > 0,
            LobbyComparison.LessThan => Excess(filter) < 0,
            _ => true,
        };

    public long DistanceFrom(LobbyFilter? near) =>
        near == null ? 0
        : Excess(near) is { } excess ? Math.Abs(excess)
        : long.MaxValue;

    static long? Number(string? text) =>
        int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : null;

    /// <summary>The lobby's number minus the filter's. Null unless both are numbers.</summary>
    long? Excess(LobbyFilter filter) => Number(keys.GetValueOrDefault(filter.Key)) - Number(filter.Value);
}
