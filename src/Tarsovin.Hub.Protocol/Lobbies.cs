namespace Tarsovin.Hub.Protocol;

// A ticket is a number that the game chooses, but not 0. The reply repeats it, so that the game can recognise a late
// reply.
public partial interface IHubCalls
{
    Task CreateLobby(int ticket, bool isPublic);

    /// <summary>A host who is still alone leaves their own lobby, but only if they get into the other.</summary>
    Task JoinLobby(int ticket, ulong lobby);

    Task LeaveLobby();

    /// <summary>Ignored unless the caller owns the lobby.</summary>
    Task SetLobbyData(ulong lobby, Dictionary<string, string> keys);

    Task RequestLobbyData(int ticket, ulong lobby);

    Task RequestLobbyList(int ticket, LobbyFilter[] filters);

    /// <summary>The others on the hub who are not already playing with somebody.</summary>
    Task<PlayerName[]> ListInvitablePlayers();

    Task InviteToLobby(ulong player);

    Task AnswerInvitation(ulong lobby, InvitationAnswer answer);

    /// <summary>The newest lobby that the player is invited to and can still enter, or null.</summary>
    Task<LobbyInfo?> FindInvitation();

    /// <summary>
    /// For a game that was disconnected in a match, and cannot tell whether the hub or its own connection failed. Null
    /// while both players are in the lobby.
    /// </summary>
    Task<LobbyEnd?> AskWhatEnded(ulong lobby);

    /// <summary>Sent by the loser of a match, because the winner may be disconnected and never hear of it.</summary>
    Task ReportDefeat(ulong lobby);

    /// <summary>Sends packets to the other member of the lobby. The hub does not read them.</summary>
    Task SendPackets(ulong lobby, byte[][] packets);
}

public partial interface IHubCallbacks
{
    Task LobbyCreated(int ticket, LobbyResult result, LobbyInfo? lobby);

    Task LobbyEntered(int ticket, LobbyResult result, LobbyInfo? lobby);

    Task MemberChanged(ulong lobby, PlayerName member, MemberChange change);

    /// <summary>
    /// The reply to a data request or, with ticket 0, the notice that the owner has changed the data. The data is null
    /// if the lobby is gone or we may not read it.
    /// </summary>
    Task LobbyDataUpdated(int ticket, ulong lobby, LobbyInfo? data);

    Task LobbyListReceived(int ticket, LobbyInfo[] lobbies);

    Task Invited(LobbyInfo lobby, PlayerName inviter);

    Task InvitationAnswered(ulong lobby, PlayerName player, InvitationAnswer answer);

    Task PacketsReceived(ulong lobby, ulong sender, byte[][] packets);
}

public static partial class HubLimits
{
    public const int LobbyMembers = 2;
    public const int LobbyKeys = 32;

    /// <summary>The longest name and the longest value of a key.</summary>
    public const int LobbyTextLength = 128;
    public const int LobbyFilters = 16;

    /// <summary>The size of the largest packet that a game sends, including its encryption.</summary>
    public const int PacketBytes = 4112;
    public const int PacketsPerMessage = 200;
}

/// <param name="Members">The host is first.</param>
public sealed record LobbyInfo(ulong Id, PlayerName[] Members, Dictionary<string, string> Keys)
{
    /// <summary>A bit that is set in every lobby's id and in no player's.</summary>
    public const ulong Marker = 1UL << 56;
}

/// <param name="HubFailed">
/// Nobody has lost: the hub went down while both players were in the lobby, or it lost both of them at the same time.
/// </param>
/// <param name="OtherLostFirst">
/// The other player had lost, left or been disconnected before the caller was.
/// </param>
public sealed record LobbyEnd(bool HubFailed, bool OtherLostFirst = false);

public enum LobbyResult
{
    Ok,

    /// <summary>
    /// The lobby is gone, or was full once and stays closed, or the player was not invited and it is private or has no
    /// data yet.
    /// </summary>
    Unavailable,

    /// <summary>
    /// The player is in a lobby already, perhaps on another connection, and this call does not leave it.
    /// </summary>
    AlreadyInLobby,

    /// <summary>The hub's owner has banned the player.</summary>
    Banned,
}

/// <summary>There is no value for accepting: the player enters the lobby.</summary>
public enum InvitationAnswer
{
    Declined,

    /// <summary>The player is in a game of their own. The invitation stands until they are back.</summary>
    Playing,
}

public enum MemberChange
{
    Entered,
    Left,
    Disconnected,
}

public enum LobbyComparison
{
    Equal,
    EqualToOrGreaterThan,
    EqualToOrLessThan,
    GreaterThan,
    LessThan,

    /// <summary>Excludes no lobby, but sorts those with the nearest number first.</summary>
    Near,
}

/// <summary>Compares a lobby's key with a value: as text for Equal, and otherwise as a number.</summary>
public sealed record LobbyFilter(string Key, string Value, LobbyComparison Comparison);
