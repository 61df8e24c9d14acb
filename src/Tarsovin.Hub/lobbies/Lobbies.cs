using Microsoft.Extensions.Hosting;

namespace Tarsovin.Hub;

/// <summary>
/// The lobbies, which exist only in memory. Every change is made, and its messages queued, under one lock, so that both
/// members get the same order of events.
/// </summary>
public sealed partial class Lobbies
{
    const int MaxInvitations = 64;
    const int MaxPlayersListed = 200;

    /// <summary>Hosts report a match every 180 seconds, so one report may go missing.</summary>
    static readonly TimeSpan reportExpiry = TimeSpan.FromSeconds(400);

    /// <summary>The partner's game may reach the end of a match a little later than the host's.</summary>
    static readonly TimeSpan partnersDelay = TimeSpan.FromSeconds(10);

    readonly Lock gate = new();
    readonly Dictionary<ulong, Lobby> byId = [];

    /// <summary>Keyed by player, so that two connections of one player cannot both be in a lobby.</summary>
    readonly Dictionary<ulong, Lobby> byMember = [];
    readonly Peers peers;
    readonly RateLimits limits;
    readonly Database database;
    ulong lastId;

    public Lobbies(
        Peers peers,
        RateLimits limits,
        Database database,
        HubSettings settings,
        IHostApplicationLifetime lifetime
    )
    {
        longestHold = settings.SearchHold;
        (this.peers, this.limits, this.database) = (peers, limits, database);
        lastId = firstId;

        // Everybody is disconnected when the hub stops. That does not count as leaving the partner.
        peers.Left += peer =>
        {
            if (!lifetime.ApplicationStopping.IsCancellationRequested)
                Leave(peer, MemberChange.Disconnected);
        };
    }

    public void Create(Peer peer, int ticket, bool isPublic)
    {
        lock (gate)
        {
            if (byMember.ContainsKey(peer.Id))
            {
                peer.Reply(game => game.LobbyCreated(ticket, LobbyResult.AlreadyInLobby, null));
                // Other searches may be waiting for this player's new lobby, and there will be none.
                ReleaseSearchesWaitingFor(peer);
                return;
            }
            var lobby = new Lobby(++lastId, isPublic);
            lobby.Add(peer);
            byId[lobby.Id] = byMember[peer.Id] = lobby;
            var info = lobby.Describe();
            peer.Reply(game => game.LobbyCreated(ticket, LobbyResult.Ok, info));
            peer.Reply(game => game.LobbyEntered(ticket, LobbyResult.Ok, info));
        }
    }

    /// <summary>Returns the host, or null if the player did not get in.</summary>
    public ulong? Join(Peer peer, int ticket, ulong id)
    {
        lock (gate)
        {
            var lobby = byId.GetValueOrDefault(id);
            // A host who is still alone may leave for another lobby.
            bool isBound =
                byMember.TryGetValue(peer.Id, out var own) && (own == lobby || !own.Members.SequenceEqual([peer]));
            if (isBound || lobby?.IsOpenTo(peer) != true)
            {
                peer.Reply(game =>
                    game.LobbyEntered(ticket, isBound ? LobbyResult.AlreadyInLobby : LobbyResult.Unavailable, null)
                );
                return null;
            }
            Leave(peer, MemberChange.Left);
            lobby.Add(peer);
            byMember[peer.Id] = lobby;
            var info = lobby.Describe();
            peer.Reply(game => game.LobbyEntered(ticket, LobbyResult.Ok, info), lobby.Bytes);
            var host = lobby.Other(peer);
            host?.Notify(game => game.MemberChanged(id, peer.Player, MemberChange.Entered));
            return host?.Id;
        }
    }

    public void Leave(Peer peer, MemberChange how)
    {
        (ulong lobby, ulong loser)? end = null;
        lock (gate)
        {
            if (LobbyOf(peer) is { } lobby)
            {
                if (lobby.Other(peer) is { } other)
                {
                    ulong loser = FindLoser(lobby, peer, other, how);
                    if (how == MemberChange.Disconnected && FindDefeated(lobby) == null)
                        latestInterruption = StoreInterruption(lobby, loser);
                    else
                        end = (lobby.Id, loser);
                    if (loser == Nobody)
                        other.Close(); // It may be dead too. If not, that game would take the news for its victory.
                    else
                        other.Notify(game => game.MemberChanged(lobby.Id, peer.Player, how));
                }
                else if (how == MemberChange.Disconnected)
                    lobby.HasLostLastMember = true;
                lobby.Members.Remove(peer);
                byMember.Remove(peer.Id);
                if (lobby.Members.Count == 0)
                    byId.Remove(lobby.Id);
            }
            RemoveSearches(peer);
        }
        if (end is (var id, var lost))
            StoreEnd(id, lost);
    }

    /// <summary>
    /// A game that reconnects has lost its previous connection. That one leaves its lobby now, not when it times out.
    /// </summary>
    public void RemoveStaleConnection(Peer peer)
    {
        Peer? previous;
        lock (gate)
            previous = byMember.GetValueOrDefault(peer.Id)?.Members.Find(member => member.Id == peer.Id);
        if (previous != null && peer.InstanceId != "" && previous.InstanceId == peer.InstanceId)
            Leave(previous, MemberChange.Disconnected);
    }

    /// <summary>Disconnects those of the players who are in a lobby but not in a match.</summary>
    public void DisconnectWaiting(IEnumerable<ulong> players)
    {
        lock (gate)
            foreach (ulong id in players)
                if (byMember.GetValueOrDefault(id) is { } lobby && DateTime.UtcNow > lobby.MatchEnd + partnersDelay)
                    lobby.Members.Find(member => member.Id == id)?.Close();
    }

    public void SetData(Peer peer, ulong id, Dictionary<string, string> keys)
    {
        lock (gate)
        {
            if (LobbyOf(peer) is not { } lobby || lobby.Id != id || lobby.Members[0] != peer)
                return;
            lobby.Set(keys);
            var info = lobby.Describe();
            lobby.Other(peer)?.Notify(game => game.LobbyDataUpdated(0, id, info), lobby.Bytes);
            ReleaseSearchesWaitingFor(peer);
        }
    }

    public void ReadData(Peer peer, int ticket, ulong id)
    {
        lock (gate)
        {
            var lobby = byId.GetValueOrDefault(id);
            var info =
                lobby != null && (lobby.Members.Contains(peer) || lobby.IsOpenTo(peer)) ? lobby.Describe() : null;
            peer.Reply(game => game.LobbyDataUpdated(ticket, id, info), info == null ? 0 : lobby?.Bytes ?? 0);
        }
    }

    public PlayerName[] Invitable(Peer peer)
    {
        lock (gate)
            return
            [
                .. peers
                    .All.Select(other => other.Player)
                    .Where(player => player.Id != peer.Id && IsFree(player.Id))
                    .DistinctBy(player => player.Id)
                    .OrderBy(player => player.Name, StringComparer.OrdinalIgnoreCase)
                    .Take(MaxPlayersListed),
            ];
    }

    /// <summary>
    /// Sends an invitation. A second one to the same player within 5 seconds is delayed, and any others are dropped.
    /// </summary>
    public async Task Invite(Peer peer, ulong player)
    {
        ulong? lobbyId;
        lock (gate)
            lobbyId = LobbyOf(peer)?.Id;
        if (player == peer.Id || !await limits.WaitForInvitation(peer.Id, player))
            return;
        lock (gate)
        {
            if (
                LobbyOf(peer) is not { WasFull: false, Invited.Count: < MaxInvitations } lobby
                || lobby.Id != lobbyId
                || !IsFree(player)
            )
                return;
            lobby.Invited.Add(player);
            var info = lobby.Describe();
            foreach (var invited in peers.All.Where(other => other.Id == player && other.Notifications.HasRoom))
                invited.Notify(game => game.Invited(info, peer.Player), lobby.Bytes);
        }
    }

    public void AnswerInvitation(Peer peer, ulong id, InvitationAnswer answer)
    {
        lock (gate)
        {
            if (byId.GetValueOrDefault(id) is not { } lobby || !lobby.Invited.Contains(peer.Id))
                return;
            if (answer == InvitationAnswer.Declined)
                lobby.Invited.Remove(peer.Id);
            lobby.Members[0].Notify(game => game.InvitationAnswered(id, peer.Player, answer));
        }
    }

    public LobbyInfo? FindInvitation(Peer peer)
    {
        lock (gate)
            return byId
                .Values.Where(lobby => lobby is { WasFull: false } && lobby.Invited.Contains(peer.Id))
                .MaxBy(lobby => lobby.Id)
                ?.Describe();
    }

    public void Relay(Peer peer, ulong id, byte[][] packets)
    {
        lock (gate)
            if (LobbyOf(peer) is { } lobby && lobby.Id == id)
                lobby.Other(peer)?.NotifyPackets(id, peer.Id, packets);
    }

    /// <summary>The other member of the player's lobby.</summary>
    public Peer? PartnerOf(Peer peer)
    {
        lock (gate)
            return LobbyOf(peer)?.Other(peer);
    }

    public void ReportMatch(ulong id, ulong host, bool isPlaying)
    {
        lock (gate)
            if (byId.GetValueOrDefault(id) is { Members: [{ } first, _] } lobby && first.Id == host)
                lobby.MatchEnd = DateTime.UtcNow + (isPlaying ? reportExpiry : default);
    }

    public int CountMatches()
    {
        lock (gate)
            return byId.Values.Count(lobby => lobby.IsPlaying);
    }

    bool IsFree(ulong player) => byMember.GetValueOrDefault(player) is not { WasFull: true };

    Lobby? LobbyOf(Peer peer) =>
        byMember.TryGetValue(peer.Id, out var lobby) && lobby.Members.Contains(peer) ? lobby : null;
}
