using Tarsovin.Hub.Protocol;

namespace vantor.engine;

// Packets and events of the lobby wait in this queue, in the order in which the hub has sent them, until a scene
// handles them. The local copy of the lobby only changes when they are handled. The queue is separate from the
// HubClient's, because leaderboards and statistics must not wait for such a scene.
public sealed partial class Lobbies
{
    const int MaxWaiting = 4 * HubLimits.UnreadMessages;

    /// <summary>If more items than this are waiting, invitations are dropped.</summary>
    const int MaxWaitingForInvitation = 16;

    readonly Queue<Item> inbox = [];

    // Packets and changes of the lobby's data are collected until the frame ends. Before one kind is collected, the
    // other is sent, so that they arrive in the order in which they were made.
    readonly List<byte[]> unsentPackets = [];

    /// <summary>The second parameter is the lobby, or 0 if the request has failed.</summary>
    public event Action<LobbyResult, ulong>? Created;

    /// <inheritdoc cref="Created"/>
    public event Action<LobbyResult, ulong>? Entered;

    /// <summary>
    /// The parameters are the lobby, the user and what has happened. If the connection to the hub is lost, the local
    /// user is reported as disconnected.
    /// </summary>
    public event Action<ulong, ulong, MemberChange>? MemberChanged;

    /// <summary>The parameters are the lobby, and whether its data could be read.</summary>
    public event Action<ulong, bool>? DataUpdated;

    /// <summary>The parameter is the number of lobbies in the list.</summary>
    public event Action<int>? ListReceived;

    /// <summary>The parameters are the lobby, and the user who has sent the invitation.</summary>
    public event Action<ulong, ulong>? Invited;

    /// <summary>Raised when one of the <see cref="Invitations"/> has been answered.</summary>
    public event Action? InvitationAnswered;

    /// <summary>Raised when the player has accepted an invitation. The parameter is the lobby.</summary>
    public event Action<ulong>? JoinRequested;

    /// <summary>Does nothing: players in the same lobby need no further session.</summary>
    public static void AcceptP2PSessionWithUser(ulong user) { }

    public static void CloseP2PSessionWithUser(ulong user) { }

    /// <summary>Returns false if the message is too large, or if the user is not in the current lobby.</summary>
    public bool SendP2PPacket(ulong user, byte[] message)
    {
        if (message.Length > HubLimits.PacketBytes || !MembersOf(Current).Any(member => member.Id == user))
            return false;
        if (user == hub.LocalId)
        {
            inbox.Enqueue(new(null, message, Current, user));
            return true;
        }
        SendLobbyData();
        // The recipient's id is not sent, because a lobby has only one other member.
        unsentPackets.Add(message);
        if (unsentPackets.Count == HubLimits.PacketsPerMessage)
            SendPackets();
        return true;
    }

    /// <summary>Returns false if nothing is waiting, or if the next item is an event.</summary>
    public bool ReadP2PPacket(out byte[] message, out ulong sender)
    {
        (message, sender) = ([], 0);
        if (Peek() is not { Packet: { } packet } item)
            return false;
        inbox.Dequeue();
        (message, sender) = (packet, item.Sender);
        return true;
    }

    /// <summary>Raises the waiting events up to the next unread packet.</summary>
    public void RunCallbacks()
    {
        while (Peek() is { Callback: { } callback })
        {
            inbox.Dequeue();
            callback();
        }
    }

    internal void OnCreated(int requestTicket, LobbyResult result, LobbyInfo? lobby) =>
        QueueAnswer(requestTicket, () => Enter(lobby, result, Created));

    internal void OnEntered(int requestTicket, LobbyResult result, LobbyInfo? lobby) =>
        QueueAnswer(requestTicket, () => Enter(lobby, result, Entered));

    internal void OnMemberChanged(ulong lobby, PlayerName member, MemberChange change) =>
        Queue(() =>
        {
            if (lobby != Current)
                return;
            var others = MembersOf(lobby).Where(other => other.Id != member.Id);
            Keep(known[lobby] with { Members = [.. change == MemberChange.Entered ? others.Append(member) : others] });
            MemberChanged?.Invoke(lobby, member.Id, change);
        });

    internal void OnDataUpdated(int requestTicket, ulong lobby, LobbyInfo? data) =>
        Queue(() =>
        {
            if (requestTicket != ticket && lobby != Current)
                return;
            // The owner's copy is newer than the hub's.
            if (data != null && !(lobby == Current && IsOwner))
                Keep(data);
            DataUpdated?.Invoke(lobby, data != null);
        });

    internal void OnListReceived(int requestTicket, LobbyInfo[] lobbies) =>
        QueueAnswer(
            requestTicket,
            () =>
            {
                foreach (var lobby in lobbies.Where(lobby => lobby.Id != Current))
                    Keep(lobby);
                listed = [.. lobbies.Select(lobby => lobby.Id)];
                ListReceived?.Invoke(listed.Length);
            }
        );

    internal void OnInvited(LobbyInfo lobby, PlayerName inviter)
    {
        if (inbox.Count > MaxWaitingForInvitation)
            return;
        // Only the menu can show invitations. It will ask for them when it opens.
        if (Invited == null)
        {
            Answer(lobby.Id, InvitationAnswer.Playing);
            return;
        }
        hub.Remember(inviter);
        Queue(() =>
        {
            if (lobby.Id != Current)
                Keep(lobby);
            Invited?.Invoke(lobby.Id, inviter.Id);
        });
    }

    internal void OnInvitationAnswered(ulong lobby, PlayerName player, InvitationAnswer answer) =>
        Queue(() =>
        {
            if (lobby != Current)
                return;
            Invitations[player.Id] = answer;
            InvitationAnswered?.Invoke();
        });

    internal void OnPackets(ulong lobby, ulong sender, byte[][] packets)
    {
        if (inbox.Count > MaxWaiting)
            hub.Close();
        else
            foreach (var packet in packets)
                inbox.Enqueue(new(null, packet, lobby, sender));
    }

    /// <summary>Keeps the current lobby with only the local player in it, as if the other player had left.</summary>
    internal void OnLost() =>
        Queue(() =>
        {
            if (!hasRequested)
                return;
            (hasRequested, WasLost) = (false, true);
            if (Current != 0)
                known[Current] = known[Current] with { Members = [new(hub.LocalId, hub.LocalName)] };
            MemberChanged?.Invoke(Current, hub.LocalId, MemberChange.Disconnected);
        });

    void Enter(LobbyInfo? lobby, LobbyResult result, Action<LobbyResult, ulong>? raise)
    {
        if (lobby != null && lobby.Id != Current)
        {
            Flush();
            known.Clear();
            Invitations.Clear();
            Keep(lobby);
            (Current, WasLost) = (lobby.Id, false);
        }
        raise?.Invoke(result, lobby?.Id ?? 0);
    }

    void Keep(LobbyInfo lobby)
    {
        known[lobby.Id] = lobby;
        Array.ForEach(lobby.Members, hub.Remember);
    }

    void Queue(Action callback) => inbox.Enqueue(new(callback, null, 0, 0));

    void QueueAnswer(int requestTicket, Action callback)
    {
        if (requestTicket == ticket)
            Queue(callback);
    }

    /// <summary>
    /// Returns the next item without removing it. Discards packets from lobbies that the player has left.
    /// </summary>
    Item? Peek()
    {
        while (inbox.TryPeek(out var item))
        {
            if (item.Packet == null || item.Lobby == Current)
                return item;
            inbox.Dequeue();
        }
        return null;
    }

    void SendPackets()
    {
        if (unsentPackets.Count == 0)
            return;
        var (lobby, packets) = (Current, unsentPackets.ToArray());
        unsentPackets.Clear();
        hub.Send(calls => calls.SendPackets(lobby, packets));
    }

    readonly record struct Item(Action? Callback, byte[]? Packet, ulong Lobby, ulong Sender);
}
