namespace Tarsovin.Hub.Protocol;

/// <summary>The messages that the hub sends to a game. They arrive in the order in which the hub queued them.</summary>
public partial interface IHubCallbacks
{
    /// <summary>The reply to <see cref="IHubCalls.Echo"/>.</summary>
    Task Echoed();
}
