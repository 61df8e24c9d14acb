namespace Tarsovin.Hub.Protocol;

/// <summary>The limits that the hub and the game share.</summary>
public static partial class HubLimits
{
    public const int MessageBytes = 1024 * 1024;

    /// <summary>
    /// A connection that sends nothing for this long, not even its keep-alive, is lost. Signing in, receiving a message
    /// and waiting for a reply may not take longer either.
    /// </summary>
    public static readonly TimeSpan Timeout = TimeSpan.FromSeconds(30);
    public static readonly TimeSpan KeepAlive = TimeSpan.FromSeconds(5);

    /// <summary>A game with more unread messages than this disconnects from the hub.</summary>
    public const int UnreadMessages = 16_384;
}
