using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// The game's side of the hub's lobbies. It outlives scenes, as the player's place in a lobby does. Reads answer from
/// our copy, and every request is answered by one of the events or by the loss of the hub.
/// </summary>
public sealed partial class Lobbies(HubClient hub)
{
    /// <summary>The lobby that we are in, and those that we were last shown.</summary>
    readonly Dictionary<ulong, LobbyInfo> known = [];
    readonly List<LobbyFilter> filters = [];
    Dictionary<string, string> unsentKeys = [];
    ulong[] listed = [];

    /// <summary>Changes with each leaving, after which the answers to earlier requests are of no interest.</summary>
    int ticket = 1;

    /// <summary>Something has been asked since we last left, so the hub may have us in a lobby.</summary>
    bool isEngaged;

    public static Lobbies Own => SteamManager.Hub.Lobbies;
    public static ulong LocalUser => SteamManager.Hub.LocalId;

    /// <summary>0 outside a lobby.</summary>
    public ulong Current { get; private set; }

    /// <summary>Whoever left our lobby last chose to, and was not cut off.</summary>
    public bool WasLeftByChoice { get; private set; }

    bool IsOwner => Current != 0 && GetLobbyOwner(Current) == hub.LocalId;

    /// <summary>Whom we have invited into our lobby, and their answer. Null while there is none.</summary>
    public Dictionary<ulong, InvitationAnswer?> Invitations { get; } = [];

    public static bool IsLobby(ulong id) => (id & LobbyInfo.Marker) != 0;

    public static string NameOf(ulong user) => SteamManager.Hub.NameOf(user);

    /// <summary>The owner is first.</summary>
    public IReadOnlyList<ulong> GetLobbyMembers(ulong lobby) => [.. MembersOf(lobby).Select(member => member.Id)];

    public int GetNumLobbyMembers(ulong lobby) => MembersOf(lobby).Length;

    public ulong GetLobbyOwner(ulong lobby) => MembersOf(lobby) is [var owner, ..] ? owner.Id : 0;

    public string GetLobbyData(ulong lobby, string key) =>
        known.GetValueOrDefault(lobby)?.Keys.GetValueOrDefault(key) ?? "";

    public ulong GetLobbyByIndex(int index) => listed.ElementAtOrDefault(index);

    public void CreateLobby(bool isPublic) => Request((calls, ticket) => calls.CreateLobby(ticket, isPublic));

    /// <summary>A host who is alone need not leave first, and keeps their lobby if they are refused.</summary>
    public void JoinLobby(ulong lobby) => Request((calls, ticket) => calls.JoinLobby(ticket, lobby));

    /// <summary>Also gives up whatever has been asked, and drops what has not been read.</summary>
    public void LeaveLobby()
    {
        if (isEngaged)
            Send(calls => calls.LeaveLobby());
        (Current, isEngaged, listed) = (0, false, []);
        ticket++;
        known.Clear();
        inbox.Clear();
        Invitations.Clear();
    }

    /// <summary>Only the owner may. It shows at once here, and goes out with the frame's other keys.</summary>
    public void SetLobbyData(ulong lobby, string key, string value)
    {
        if (lobby != Current || !IsOwner)
            return;
        SendPackets();
        known[lobby].Keys[key] = unsentKeys[key] = value;
    }

    public void RequestLobbyData(ulong lobby) => Request((calls, ticket) => calls.RequestLobbyData(ticket, lobby));

    /// <summary>For the next list only. Lobbies without a free slot are never listed.</summary>
    public void AddRequestLobbyListFilter(string key, string value, LobbyComparison comparison) =>
        filters.Add(new(key, value, comparison));

    public void RequestLobbyList()
    {
        var wanted = filters.ToArray();
        filters.Clear();
        Request((calls, ticket) => calls.RequestLobbyList(ticket, wanted));
    }

    /// <summary>The answer is null if the hub cannot be reached.</summary>
    public void ListInvitablePlayers(Action<PlayerName[]?> onAnswer) =>
        hub.Ask(calls => calls.ListInvitablePlayers(), onAnswer);

    public void Invite(ulong player)
    {
        Invitations[player] = null;
        Send(calls => calls.InviteToLobby(player));
    }

    /// <summary>Raises <see cref="Invited"/> if there is an invitation that we have not answered.</summary>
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

    /// <summary>Sends the packets or keys that have been gathered.</summary>
    public void Flush()
    {
        SendPackets();
        SendKeys();
    }

    PlayerName[] MembersOf(ulong lobby) => known.GetValueOrDefault(lobby)?.Members ?? [];

    void SendKeys()
    {
        if (unsentKeys.Count == 0)
            return;
        var (lobby, keys) = (Current, unsentKeys);
        unsentKeys = [];
        hub.Send(calls => calls.SetLobbyData(lobby, keys));
    }

    void Send(Func<IHubCalls, Task> call)
    {
        Flush();
        hub.Send(call);
    }

    void Answer(ulong lobby, InvitationAnswer answer) => Send(calls => calls.AnswerInvitation(lobby, answer));

    void Request(Func<IHubCalls, int, Task> call)
    {
        if (Current != 0 && !isEngaged)
            return;
        int asked = ticket;
        isEngaged = true;
        if (!hub.IsConnected && Current == 0)
            hub.Connect(fault =>
            {
                if (fault != HubFault.None && asked == ticket)
                    OnLost();
            });
        Send(calls => call(calls, asked));
    }
}
