namespace Tarsovin.Hub.Protocol;

// A ticket is any number that the game chooses. It comes back with the answer, so that a late one can be told apart.
public partial interface IHubCalls
{
    Task CreateLobby(int ticket, bool isPublic);

    /// <summary>A host who is still alone moves in one step, and keeps their own lobby if they are refused.</summary>
    Task JoinLobby(int ticket, ulong lobby);

    Task LeaveLobby();

    /// <summary>Only the owner's are taken.</summary>
    Task SetLobbyData(ulong lobby, Dictionary<string, string> keys);

    Task RequestLobbyData(int ticket, ulong lobby);

    Task RequestLobbyList(int ticket, LobbyFilter[] filters);

    /// <summary>The others on the hub who are not already playing with somebody.</summary>
    Task<PlayerName[]> ListInvitablePlayers();

    Task InviteToLobby(ulong player);

    Task AnswerInvitation(ulong lobby, InvitationAnswer answer);

    /// <summary>The latest lobby into which the player is invited and can still come, or null.</summary>
    Task<LobbyInfo?> FindInvitation();

    /// <summary>For a game that lost touch in a match, and cannot tell the hub's failure from its own.</summary>
    Task<LobbyEnd> AskWhatEnded(ulong lobby);

    /// <summary>To the other member of the lobby. The hub does not open them.</summary>
    Task SendPackets(ulong lobby, byte[][] packets);
}

public partial interface IHubCallbacks
{
    Task LobbyCreated(int ticket, LobbyResult result, LobbyInfo? lobby);

    Task LobbyEntered(int ticket, LobbyResult result, LobbyInfo? lobby);

    Task MemberChanged(ulong lobby, PlayerName member, MemberChange change);

    /// <summary>An answer, or with ticket 0 the owner's change. Null for a lobby that is gone or not ours to read.</summary>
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

    /// <summary>Of a key's name, and of its value.</summary>
    public const int LobbyTextLength = 128;
    public const int LobbyFilters = 16;
    public const int PacketBytes = 4112;
    public const int PacketsPerMessage = 200;
}

/// <param name="Members">The owner is first.</param>
public sealed record LobbyInfo(ulong Id, PlayerName[] Members, Dictionary<string, string> Keys)
{
    /// <summary>Set in every lobby's id and in no player's.</summary>
    public const ulong Marker = 1UL << 56;
}

/// <param name="HubFailed">The hub went down while both players were in the lobby.</param>
public sealed record LobbyEnd(bool HubFailed);

public enum LobbyResult
{
    Ok,

    /// <summary>It is gone or full, or the player was not invited.</summary>
    Unavailable,

    /// <summary>The player is in a lobby that they cannot leave by this call, perhaps on another connection.</summary>
    AlreadyInLobby,

    /// <summary>The hub's owner has shut the player out.</summary>
    Banned,
}

/// <summary>Whoever accepts an invitation just enters the lobby.</summary>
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

    /// <summary>Lets every lobby pass, and puts those with the nearest number first.</summary>
    Near,
}

/// <summary>How a lobby's key must compare with a value: as text if it is to be equal, and otherwise as a number.</summary>
public sealed record LobbyFilter(string Key, string Value, LobbyComparison Comparison);
