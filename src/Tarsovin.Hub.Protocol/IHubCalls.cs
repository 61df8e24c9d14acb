namespace Tarsovin.Hub.Protocol;

/// <summary>
/// What a game asks of the hub, which handles a connection's calls one at a time and in order. A call whose answer must
/// keep its place among packets returns a plain task, and is answered by one of the <see cref="IHubCallbacks"/>.
/// </summary>
public partial interface IHubCalls
{
    Task<HubGreeting> Greet();

    /// <summary>Every call but <see cref="Greet"/> is refused until this has succeeded.</summary>
    Task<SignInReply> SignIn(Identity? identity, string name);

    /// <summary>Answered by <see cref="IHubCallbacks.Echoed"/>, behind all that earlier calls caused.</summary>
    Task Echo();
}
