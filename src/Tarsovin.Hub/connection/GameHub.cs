using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;

namespace Tarsovin.Hub;

/// <summary>
/// Handles the calls of the games. SignalR makes an instance for each call, and lets games call every public method.
/// Send to a game only through <see cref="Peer"/>, which keeps the order, and never through Clients.
/// </summary>
public sealed partial class GameHub(IServiceProvider services) : Hub<IHubCallbacks>, IHubCalls
{
    Peer Caller => Context.Features.GetRequiredFeature<Peer>();

    bool CallerIsBanned => IsBanned(Caller.Id);

    public Task<HubGreeting> Greet() =>
        Task.FromResult(new HubGreeting(HubGreeting.CurrentVersion, Service<Database>().HubId));

    public Task<SignInReply> SignIn(Identity? identity, string name)
    {
        if (Context.Features.Get<Peer>() != null)
            throw new HubException("This connection is signed in already.");
        name = PlayerName.Tidy(name);
        var reply = Identify(identity, name);
        if (reply.Identity is { } player)
        {
            var peer = new Peer(new(player.Id, name), Context, Clients.Caller);
            Context.Features.Set(peer);
            Service<Peers>().Add(peer);
            Service<Lobbies>().RemoveStaleConnection(peer);
            reply = reply with { IsFirstPlayer = Service<Players>().ClaimFirst(player.Id) };
        }
        return Task.FromResult(reply);
    }

    public Task Echo()
    {
        Caller.Reply(game => game.Echoed());
        return Task.CompletedTask;
    }

    /// <summary><see cref="FilteredProtocol"/> turns every invalid message into a call of this.</summary>
    public Task RejectMessage() => throw new HubException("The hub has no such call.");

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        if (Context.Features.Get<Peer>() is { } peer)
            Service<Peers>().Remove(peer);
        return Task.CompletedTask;
    }

    SignInReply Identify(Identity? identity, string name)
    {
        var players = Service<Players>();
        bool? isGenuine = identity == null ? null : players.IsGenuine(identity);
        if (identity != null && isGenuine == true)
        {
            if (!IsBanned(identity.Id))
                players.Rename(identity.Id, name);
            return new(SignInResult.Accepted, identity);
        }
        if (!Service<AttemptLimiter>().TryAcquire(Context.GetHttpContext()))
            return new(SignInResult.TooManyAttempts, null);
        if (isGenuine == false)
            return new(SignInResult.WrongToken, null);
        // A banned player whose data was removed keeps the id that the ban names, but gets no name.
        bool keepsId = identity != null && IsBanned(identity.Id) && players.TryAdd(identity, "");
        return new(SignInResult.Accepted, keepsId ? identity : players.Add(name));
    }

    bool IsBanned(ulong player) => Service<Bans>().Contains(player);

    T Service<T>()
        where T : notnull => services.GetRequiredService<T>();
}
