namespace Tarsovin.Hub.Protocol;

/// <summary>
/// The calls that a game makes. The hub handles those of one connection one at a time and in order. A call whose reply
/// must stay in order with packets returns a plain task, and is answered by one of the <see cref="IHubCallbacks"/>.
/// </summary>
public partial interface IHubCalls
{
    Task<HubGreeting> Greet();

    /// <summary>Every call but <see cref="Greet"/> is refused until this has succeeded.</summary>
    Task<SignInReply> SignIn(Identity? identity, string name);

    /// <summary>Answered by <see cref="IHubCallbacks.Echoed"/>, after all messages that earlier calls caused.</summary>
    Task Echo();
}
