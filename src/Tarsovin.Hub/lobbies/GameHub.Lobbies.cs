/*
 * Receives a game's lobby calls, tidies or rejects their arguments, and passes them with the
 * caller's connection to the shared Lobbies, which keeps the state and does the locking. Calls
 * that carry a ticket are answered by a separate reply with the same ticket, so a completed task
 * does not mean success. Bans are checked here for creating, joining and searching, because
 * Lobbies does not look at them there.
 */
namespace Tarsovin.Hub;

// Arguments come from the network, so they may be null whatever their type says.
public sealed partial class GameHub
{
    public Task CreateLobby(int ticket, bool isPublic)
    {
        if (CallerIsBanned)
            Caller.Reply(game => game.LobbyCreated(ticket, LobbyResult.Banned, null));
        else
            Service<Lobbies>().Create(Caller, ticket, isPublic);
        return Task.CompletedTask;
    }

    /// <summary>
    /// Join sends the reply itself and returns the host's id only if the player got in, so a
    /// refused attempt stores no meeting.
    /// </summary>
    public Task JoinLobby(int ticket, ulong lobby)
    {
        if (CallerIsBanned)
            Caller.Reply(game => game.LobbyEntered(ticket, LobbyResult.Banned, null));
        else if (Service<Lobbies>().Join(Caller, ticket, lobby) is { } host)
            Service<Players>().StoreMeeting(host, Caller.Id);
        return Task.CompletedTask;
    }

    public Task LeaveLobby() => InLobbies(lobbies => lobbies.Leave(Caller, MemberChange.Left));

    /// <summary>
    /// Null counts as no changes, but a host's call still releases the searches held for this
    /// lobby.
    /// </summary>
    public Task SetLobbyData(ulong lobby, Dictionary<string, string>? keys) =>
        InLobbies(lobbies => lobbies.SetData(Caller, lobby, keys ?? []));

    public Task RequestLobbyData(int ticket, ulong lobby) =>
        InLobbies(lobbies => lobbies.ReadData(Caller, ticket, lobby));

    public Task RequestLobbyList(int ticket, LobbyFilter?[]? filters)
    {
        if (CallerIsBanned)
        {
            // Answered without Lobbies, so a banned player's search cannot hold up those of
            // others.
            Caller.Reply(game => game.LobbyListReceived(ticket, []));
            return Task.CompletedTask;
        }
        // A null filter or key would throw when lobbies are matched. These are dropped before the
        // limit is applied, so they use up none of it.
        var valid = (filters ?? []).OfType<LobbyFilter>().Where(filter => filter.Key != null);
        return InLobbies(lobbies => lobbies.List(Caller, ticket, [.. valid.Take(HubLimits.LobbyFilters)]));
    }

    public Task<PlayerName[]> ListInvitablePlayers()
    {
        var banned = Service<Bans>().Of(Bans.Player);
        return Task.FromResult(Service<Lobbies>().Invitable(Caller).ExceptBy(banned, player => player.Id).ToArray());
    }

    // Not awaited: it may be delayed, and must not block the player's next call.
    public Task InviteToLobby(ulong player) => InLobbies(lobbies => _ = lobbies.Invite(Caller, player));

    public Task AnswerInvitation(ulong lobby, InvitationAnswer answer) =>
        InLobbies(lobbies => lobbies.AnswerInvitation(Caller, lobby, answer));

    public Task<LobbyInfo?> FindInvitation() => Task.FromResult(Service<Lobbies>().FindInvitation(Caller));

    public Task<LobbyEnd?> AskWhatEnded(ulong lobby) => Service<Lobbies>().EndOf(lobby, Caller);

    public Task ReportDefeat(ulong lobby) => InLobbies(lobbies => lobbies.ReportDefeat(Caller, lobby));

    public Task SendPackets(ulong lobby, byte[][]? packets)
    {
        // One null, empty or oversized packet discards the whole message, without a reply.
        if (
            packets is { Length: > 0 and <= HubLimits.PacketsPerMessage }
            && Array.TrueForAll(packets, packet => packet is { Length: > 0 and <= HubLimits.PacketBytes })
        )
            Service<Lobbies>().Relay(Caller, lobby, packets);
        return Task.CompletedTask;
    }

    Task InLobbies(Action<Lobbies> call)
    {
        call(Service<Lobbies>());
        return Task.CompletedTask;
    }
}
