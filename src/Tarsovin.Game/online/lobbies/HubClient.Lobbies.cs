/*
 * Forwards the hub's lobby callbacks to one Lobbies object, along with the end of each frame and
 * the loss of the connection. The handlers mostly queue what they get, so the game sees it only
 * when it calls RunCallbacks or ReadP2PPacket.
 */
using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

public sealed partial class HubClient
{
    public Lobbies Lobbies => field ??= new(this);

    Task IHubCallbacks.LobbyCreated(int ticket, LobbyResult result, LobbyInfo? lobby) =>
        Pass(() => Lobbies.OnCreated(ticket, result, lobby));

    Task IHubCallbacks.LobbyEntered(int ticket, LobbyResult result, LobbyInfo? lobby) =>
        Pass(() => Lobbies.OnEntered(ticket, result, lobby));

    Task IHubCallbacks.MemberChanged(ulong lobby, PlayerName member, MemberChange change) =>
        Pass(() => Lobbies.OnMemberChanged(lobby, member, change));

    Task IHubCallbacks.LobbyDataUpdated(int ticket, ulong lobby, LobbyInfo? data) =>
        Pass(() => Lobbies.OnDataUpdated(ticket, lobby, data));

    Task IHubCallbacks.LobbyListReceived(int ticket, LobbyInfo[] lobbies) =>
        Pass(() => Lobbies.OnListReceived(ticket, lobbies));

    Task IHubCallbacks.Invited(LobbyInfo lobby, PlayerName inviter) => Pass(() => Lobbies.OnInvited(lobby, inviter));

    Task IHubCallbacks.InvitationAnswered(ulong lobby, PlayerName player, InvitationAnswer answer) =>
        Pass(() => Lobbies.OnInvitationAnswered(lobby, player, answer));

    Task IHubCallbacks.PacketsReceived(ulong lobby, ulong sender, byte[][] packets) =>
        Pass(() => Lobbies.OnPackets(lobby, sender, packets));

    /// <summary>
    /// Runs the handler before returning, so an exception from it reaches the caller directly and
    /// not through the task.
    /// </summary>
    static Task Pass(Action toLobbies)
    {
        toLobbies();
        return Task.CompletedTask;
    }

    partial void WhenFrameEnds() => Lobbies.Flush();

    /// <summary>
    /// The loss is queued behind the items that already wait, so earlier packets can still be read
    /// first.
    /// </summary>
    partial void WhenConnectionLost() => Lobbies.OnLost();
}
