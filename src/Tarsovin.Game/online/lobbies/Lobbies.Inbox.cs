using Tarsovin.Hub.Protocol;

namespace vantor.engine;

// Packets and news of the lobby wait here, in the hub's order, until a scene takes them. Our copy changes only as
// they are taken. They have a queue of their own so that boards and statistics do not wait for a scene with a lobby.
public sealed partial class Lobbies
{
    const int MostWaiting = 4 * HubLimits.UnreadMessages;

    /// <summary>Beyond this many things waiting, an invitation is not worth keeping.</summary>
    const int MostWaitingForAnInvitation = 16;

    readonly Queue<Item> inbox = [];
    readonly List<byte[]> unsentPackets = [];

    public event Action<LobbyResult, ulong>? Created;
    public event Action<LobbyResult, ulong>? Entered;

    /// <summary>The lobby, the user and what happened. The local user is disconnected when the hub is lost.</summary>
    public event Action<ulong, ulong, MemberChange>? MemberChanged;

    /// <summary>The lobby, and whether it could be read.</summary>
    public event Action<ulong, bool>? DataUpdated;
    public event Action<int>? ListReceived;

    /// <summary>The lobby, and who invites.</summary>
    public event Action<ulong, ulong>? Invited;

    /// <summary>One of our <see cref="Invitations"/>.</summary>
    public event Action? InvitationAnswered;
    public event Action<ulong>? JoinRequested;

    /// <summary>Being in one lobby is all the session that two players need, so there is none to open.</summary>
    public static void AcceptP2PSessionWithUser(ulong user) { }

    public static void CloseP2PSessionWithUser(ulong user) { }

    /// <summary>False if it is too large, or the user is not in our lobby.</summary>
    public bool SendP2PPacket(ulong user, byte[] message)
    {
        if (message.Length > HubLimits.PacketBytes || !MembersOf(Current).Any(member => member.Id == user))
            return false;
        if (user == hub.LocalId)
        {
            inbox.Enqueue(new(null, message, Current, user));
            return true;
        }
        SendKeys();
        unsentPackets.Add(message);
        if (unsentPackets.Count == HubLimits.PacketsPerMessage)
            SendPackets();
        return true;
    }

    /// <summary>False when nothing waits, or a callback is next.</summary>
    public bool ReadP2PPacket(out byte[] message, out ulong sender)
    {
        (message, sender) = ([], 0);
        if (Next() is not { Packet: { } packet } item)
            return false;
        inbox.Dequeue();
        (message, sender) = (packet, item.Sender);
        return true;
    }

    /// <summary>Raises the events that are due, as far as the next unread packet.</summary>
    public void RunCallbacks()
    {
        while (Next() is { Callback: { } callback })
        {
            inbox.Dequeue();
            callback();
        }
    }

    internal void OnCreated(int answered, LobbyResult result, LobbyInfo? lobby) =>
        QueueAnswer(answered, () => Enter(lobby, result, Created));

    internal void OnEntered(int answered, LobbyResult result, LobbyInfo? lobby) =>
        QueueAnswer(answered, () => Enter(lobby, result, Entered));

    internal void OnMemberChanged(ulong lobby, PlayerName member, MemberChange change) =>
        Queue(() =>
        {
            if (lobby != Current)
                return;
            var others = MembersOf(lobby).Where(other => other.Id != member.Id);
            Keep(known[lobby] with { Members = [.. change == MemberChange.Entered ? others.Append(member) : others] });
            WasLeftByChoice = change == MemberChange.Left;
            MemberChanged?.Invoke(lobby, member.Id, change);
        });

    internal void OnDataUpdated(int answered, ulong lobby, LobbyInfo? data) =>
        Queue(() =>
        {
            if (answered != ticket && lobby != Current)
                return;
            // The owner's copy is ahead of the hub's.
            if (data != null && !(lobby == Current && IsOwner))
                Keep(data);
            DataUpdated?.Invoke(lobby, data != null);
        });

    internal void OnListReceived(int answered, LobbyInfo[] lobbies) =>
        QueueAnswer(
            answered,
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
        if (inbox.Count > MostWaitingForAnInvitation)
            return;
        // Only the menu can show it, and looks for it when it opens.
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
        if (inbox.Count > MostWaiting)
            hub.Close();
        else
            foreach (var packet in packets)
                inbox.Enqueue(new(null, packet, lobby, sender));
    }

    /// <summary>What is left is a lobby with only us in it, as if the other player had gone, until we leave it.</summary>
    internal void OnLost() =>
        QueueAnswer(
            ticket,
            () =>
            {
                if (!isEngaged)
                    return;
                isEngaged = false;
                if (Current != 0)
                    known[Current] = known[Current] with { Members = [new(hub.LocalId, hub.LocalName)] };
                MemberChanged?.Invoke(Current, hub.LocalId, MemberChange.Disconnected);
            }
        );

    void Enter(LobbyInfo? lobby, LobbyResult result, Action<LobbyResult, ulong>? tell)
    {
        if (lobby != null && lobby.Id != Current)
        {
            Flush();
            known.Clear();
            Invitations.Clear();
            Keep(lobby);
            Current = lobby.Id;
        }
        tell?.Invoke(result, lobby?.Id ?? 0);
    }

    void Keep(LobbyInfo lobby)
    {
        known[lobby.Id] = lobby;
        Array.ForEach(lobby.Members, hub.Remember);
    }

    void Queue(Action callback) => inbox.Enqueue(new(callback, null, 0, 0));

    void QueueAnswer(int answered, Action callback)
    {
        if (answered == ticket)
            Queue(callback);
    }

    /// <summary>Packets from a lobby that we have left are passed over.</summary>
    Item? Next()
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
