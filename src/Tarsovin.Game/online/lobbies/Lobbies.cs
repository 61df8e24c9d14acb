using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The game's client for the hub's lobbies. It is not part of a scene, because the player can stay in a lobby when the
/// scene changes. Getters return local copies. Every request is followed by one of the events, or by the loss of the
/// connection.
/// </summary>
public sealed partial class Lobbies(HubClient hub)
{
    /// <summary>Every lobby that the hub has described since the player last entered or left one.</summary>
    readonly Dictionary<ulong, LobbyInfo> known = [];
    readonly List<LobbyFilter> filters = [];
    Dictionary<string, string> unsentData = [];
    ulong[] listed = [];

    /// <summary>
    /// Sent with each request. It changes when the player leaves a lobby, so that replies to earlier requests are
    /// ignored.
    /// </summary>
    int ticket = 1;

    /// <summary>
    /// Whether a request has been sent since the player last left a lobby or lost the connection. The hub may then have
    /// put the player into a lobby.
    /// </summary>
    bool hasRequested;

    public static Lobbies Instance => SteamManager.Hub.Lobbies;
    public static ulong LocalUser => SteamManager.Hub.LocalId;

    /// <summary>0 if the player is in no lobby.</summary>
    public ulong Current { get; private set; }

    /// <summary>
    /// Whether the last lobby was lost with the connection to the hub. There may be a new connection by now.
    /// </summary>
    public bool WasLost { get; private set; }

    bool IsOwner => Current != 0 && GetLobbyOwner(Current) == hub.LocalId;

    /// <summary>
    /// The players who have been invited into the current lobby, with their answers. Null means no answer yet.
    /// </summary>
    public Dictionary<ulong, InvitationAnswer?> Invitations { get; } = [];

    public static bool IsLobby(ulong id) => (id & LobbyInfo.Marker) != 0;

    public static string NameOf(ulong user) => SteamManager.Hub.NameOf(user);

    /// <summary>The first one is the owner.</summary>
    public IReadOnlyList<ulong> GetLobbyMembers(ulong lobby) => [.. MembersOf(lobby).Select(member => member.Id)];

    public int GetNumLobbyMembers(ulong lobby) => MembersOf(lobby).Length;

    public ulong GetLobbyOwner(ulong lobby) => MembersOf(lobby) is [var owner, ..] ? owner.Id : 0;

    public string GetLobbyData(ulong lobby, string key) =>
        known.GetValueOrDefault(lobby)?.Keys.GetValueOrDefault(key) ?? "";

    public ulong GetLobbyByIndex(int index) => listed.ElementAtOrDefault(index);

    public void CreateLobby(bool isPublic) => Request((calls, ticket) => calls.CreateLobby(ticket, isPublic));

    /// <summary>
    /// A player who is alone in a lobby does not have to leave it first. If the request is refused, they stay in it.
    /// </summary>
    public void JoinLobby(ulong lobby) => Request((calls, ticket) => calls.JoinLobby(ticket, lobby));

    /// <summary>Also cancels all requests, and discards unread packets and events.</summary>
    public void LeaveLobby()
    {
        if (hasRequested)
            Send(calls => calls.LeaveLobby());
        (Current, hasRequested, listed) = (0, false, []);
        ticket++;
        known.Clear();
        inbox.Clear();
        Invitations.Clear();
    }

    /// <summary>
    /// Does nothing unless the player is the owner. The local copy changes immediately. The hub gets the change at the
    /// end of the frame, or before the next packet.
    /// </summary>
    public void SetLobbyData(ulong lobby, string key, string value)
    {
        if (lobby != Current || !IsOwner)
            return;
        // Packets from before the change must also arrive before it.
        SendPackets();
        known[lobby].Keys[key] = unsentData[key] = value;
    }

    public void RequestLobbyData(ulong lobby) => Request((calls, ticket) => calls.RequestLobbyData(ticket, lobby));

    /// <summary>Applies to the next request for a list only. Full lobbies are never listed.</summary>
    public void AddRequestLobbyListFilter(string key, string value, LobbyComparison comparison) =>
        filters.Add(new(key, value, comparison));

    public void RequestLobbyList()
    {
        var wanted = filters.ToArray();
        filters.Clear();
        Request((calls, ticket) => calls.RequestLobbyList(ticket, wanted));
    }

    /// <summary>Calls <paramref name="onAnswer"/> with null if the hub cannot be reached.</summary>
    public void ListInvitablePlayers(Action<PlayerName[]?> onAnswer) =>
        hub.Ask(calls => calls.ListInvitablePlayers(), onAnswer);

    public void Invite(ulong player)
    {
        Invitations[player] = null;
        Send(calls => calls.InviteToLobby(player));
    }

    /// <summary>Raises <see cref="Invited"/> for the newest invitation that the player can still accept.</summary>
    public void FindInvitation() =>
        hub.Ask(
            calls => calls.FindInvitation(),
            lobby =>
            {
                if (lobby is { Members: [var inviter, ..] })
                    OnInvited(lobby, inviter);
            }
        );

    public void DeclineInvitation(ulong lobby) => Answer(lobby, InvitationAnswer.Declined);

    public void AcceptInvitation(ulong lobby) => Queue(() => JoinRequested?.Invoke(lobby));

    /// <summary>Sends the collected packets and data.</summary>
    public void Flush()
    {
        SendPackets();
        SendLobbyData();
    }

    PlayerName[] MembersOf(ulong lobby) => known.GetValueOrDefault(lobby)?.Members ?? [];

    void SendLobbyData()
    {
        if (unsentData.Count == 0)
            return;
        var (lobby, data) = (Current, unsentData);
        unsentData = [];
        hub.Send(calls => calls.SetLobbyData(lobby, data));
    }

    void Send(Func<IHubCalls, Task> call)
    {
        Flush();
        hub.Send(call);
    }

    void Answer(ulong lobby, InvitationAnswer answer) => Send(calls => calls.AnswerInvitation(lobby, answer));

    void Request(Func<IHubCalls, int, Task> call)
    {
        // The current lobby was lost with the connection. The player has to leave it first.
        if (Current != 0 && !hasRequested)
            return;
        int requestTicket = ticket;
        hasRequested = true;
        if (!hub.IsConnected && Current == 0)
            hub.Connect(fault =>
            {
                if (fault != HubFault.None && requestTicket == ticket)
                    OnLost();
            });
        Send(calls => call(calls, requestTicket));
    }
}
