namespace Tarsovin.Hub.Protocol;

/// <summary>What the hub tells a game. They arrive in the order in which the hub posted them.</summary>
public partial interface IHubCallbacks
{
    Task Echoed();
}
