using System.Collections.Concurrent;
using System.Reflection;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>
/// One connection to a hub, from its opening to its loss. It knows nothing of frames: any thread may call it, calls
/// leave in the order in which they were made, and what arrives is reported on the network's thread.
/// </summary>
public sealed class HubLink
{
    readonly Channel<Func<IHubCalls?, Task>> outbox = Channel.CreateUnbounded<Func<IHubCalls?, Task>>();
    readonly ConcurrentQueue<TaskCompletionSource> echoes = [];
    readonly CancellationTokenSource closing = new();
    readonly TaskCompletionSource opened = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Tools raise it, since their hub has only just started and may share a busy machine with them.</summary>
    public static TimeSpan ConnectPatience { get; set; } = TimeSpan.FromSeconds(15);

    public required string Root { get; init; }
    public required string Name { get; init; }

    /// <summary>The same for all connections of one running game, of which only the latest is alive.</summary>
    public Guid InstanceId { get; init; } = Guid.NewGuid();

    /// <summary>The identity to show to the hub with that id, if we have one.</summary>
    public Func<string, Identity?> FindIdentity { get; init; } = _ => null;

    /// <summary>Whether the hub has known nobody longer. Set once signed in.</summary>
    public bool IsFirstPlayer { get; private set; }

    /// <summary>Given the hub's id and our identity there, before any callback.</summary>
    public Action<string, Identity> OnSignedIn { get; init; } = (_, _) => { };

    /// <summary>Given each of the <see cref="IHubCallbacks"/> and its arguments, in the hub's order.</summary>
    public required Action<MethodInfo, object?[]> OnCallback { get; init; }

    /// <summary>Called once, whether the link never opened, was lost or was closed.</summary>
    public Action<HubFault> OnEnded { get; init; } = _ => { };

    /// <summary>Calls may be made at once; they wait their turn. The task ends when the link is open or has failed.</summary>
    public Task Open()
    {
        Task.Run(Run);
        return opened.Task;
    }

    /// <summary>Closes after sending what is queued, or at once.</summary>
    public void Close(bool atOnce = false)
    {
        outbox.Writer.TryComplete();
        if (atOnce || !opened.Task.IsCompleted)
            _ = closing.CancelAsync();
    }

    public void Send(Func<IHubCalls, Task> call) =>
        outbox.Writer.TryWrite(hub => hub == null ? Task.CompletedTask : call(hub));

    /// <summary>The answer is null if the hub refuses the call or cannot be reached.</summary>
    public Task Ask<T>(Func<IHubCalls, Task<T>> call, Action<T?> onAnswer)
        where T : class?
    {
        var answered = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Queue(async hub =>
        {
            T? answer = default;
            try
            {
                answer = hub == null ? default : await call(hub);
            }
            catch (HubException refusal)
            {
                Log.Warning("The hub refused a call: {0}", refusal.Message);
            }
            onAnswer(answer);
            answered.SetResult();
        });
        return answered.Task;
    }

    /// <summary>Ends when the hub has handled every earlier call and what it told us has arrived, or the link has ended.</summary>
    public Task Echo()
    {
        var echo = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        Queue(hub =>
        {
            if (hub == null)
                echo.TrySetResult();
            else
                echoes.Enqueue(echo);
            return hub?.Echo() ?? Task.CompletedTask;
        });
        return echo.Task;
    }

    // A job is given null in place of the hub once the link has ended.
    void Queue(Func<IHubCalls?, Task> job)
    {
        if (!outbox.Writer.TryWrite(job))
            job(null);
    }

    async Task Run()
    {
        var connection = Build();
        var hub = HubProxy.For(connection, closing.Token);
        var fault = await SignIn(connection, hub);
        if (fault == HubFault.None)
        {
            opened.SetResult();
            await SendUntilClosed(hub);
        }
        outbox.Writer.TryComplete();
        OnEnded(fault == HubFault.None ? HubFault.Lost : fault);
        while (outbox.Reader.TryRead(out var job))
            await job(null);
        while (echoes.TryDequeue(out var echo))
            echo.TrySetResult();
        opened.TrySetResult();
        await connection.DisposeAsync();
    }

    HubConnection Build()
    {
        var connection = new HubConnectionBuilder()
            .WithUrl(
                $"{Root}{HubAddress.ConnectionPath}?{HubAddress.InstanceKey}={InstanceId}",
                HttpTransportType.WebSockets,
                http => http.SkipNegotiation = true
            )
            .WithServerTimeout(HubLimits.Timeout)
            .WithKeepAliveInterval(HubLimits.KeepAlive)
            .AddMessagePackProtocol()
            .Build();
        connection.HandshakeTimeout = ConnectPatience;
        foreach (var callback in typeof(IHubCallbacks).GetMethods())
            connection.On(
                callback.Name,
                [.. callback.GetParameters().Select(parameter => parameter.ParameterType)],
                arguments => Receive(callback, arguments)
            );
        connection.Closed += _ => closing.CancelAsync();
        return connection;
    }

    async Task Receive(MethodInfo callback, object?[] arguments)
    {
        await opened.Task;
        if (callback.Name != nameof(IHubCallbacks.Echoed))
            OnCallback(callback, arguments);
        else if (echoes.TryDequeue(out var echo))
            echo.TrySetResult();
    }

    async Task<HubFault> SignIn(HubConnection connection, IHubCalls hub)
    {
        try
        {
            closing.CancelAfter(ConnectPatience);
            await connection.StartAsync(closing.Token);
            var greeting = await hub.Greet();
            if (greeting.Version != HubGreeting.CurrentVersion)
                return HubFault.OtherVersion;
            var reply = await hub.SignIn(FindIdentity(greeting.HubId), Name);
            if (reply.Identity == null)
                return HubFaults.From(reply.Result);
            closing.CancelAfter(Timeout.InfiniteTimeSpan);
            IsFirstPlayer = reply.IsFirstPlayer;
            OnSignedIn(greeting.HubId, reply.Identity);
            return HubFault.None;
        }
        catch (Exception exception)
        {
            return HubFaults.From(exception);
        }
    }

    // A job leaves the outbox only once it is done, so one that the loss cuts short is answered behind the news of it.
    async Task SendUntilClosed(IHubCalls hub)
    {
        try
        {
            while (await outbox.Reader.WaitToReadAsync(closing.Token) && outbox.Reader.TryPeek(out var job))
            {
                await job(hub);
                outbox.Reader.TryRead(out _);
            }
        }
        catch (Exception exception)
        {
            Log.Debug("The connection to the hub ended: {0}", exception.Message);
        }
    }
}
