namespace Tarsovin.Hub.Protocol;

/// <summary>
/// The calls that a game makes. The hub handles those of one connection one at a time and in order. A returned value
/// could overtake packets. Where that matters, the call returns nothing, and the hub replies with a message of
/// <see cref="IHubCallbacks"/>.
/// </summary>
public partial interface IHubCalls
{
    Task<HubGreeting> Greet();

    /// <summary>Until this has succeeded, any other call but <see cref="Greet"/> closes the connection.</summary>
    Task<SignInReply> SignIn(Identity? identity, string name);

    /// <summary>Answered by <see cref="IHubCallbacks.Echoed"/>, after all messages that earlier calls caused.</summary>
    Task Echo();
}
