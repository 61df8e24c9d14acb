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
/// One connection to a hub, which cannot be reopened. It is thread-safe and does not depend on frames. Calls are sent
/// in the order in which they were made, and callbacks run on the network's thread.
/// </summary>
public sealed class HubLink
{
    readonly Channel<Func<IHubCalls?, Task>> outbox = Channel.CreateUnbounded<Func<IHubCalls?, Task>>();
    readonly ConcurrentQueue<TaskCompletionSource> echoes = [];
    readonly CancellationTokenSource closing = new();
    readonly TaskCompletionSource opened = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>
    /// Tools set a longer time, because their hub has only just been started, and the machine may be busy.
    /// </summary>
    public static TimeSpan ConnectTimeout { get; set; } = TimeSpan.FromSeconds(15);

    public required string Root { get; init; }
    public required string Name { get; init; }

    /// <summary>
    /// Identifies the running game. All its connections use the same id, and only the latest one is alive.
    /// </summary>
    public Guid InstanceId { get; init; } = Guid.NewGuid();

    /// <summary>Returns the identity to use for the hub with this id, or null if there is none.</summary>
    public Func<string, Identity?> FindIdentity { get; init; } = _ => null;

    /// <summary>Whether this player was the first who ever signed in to the hub. Set after signing in.</summary>
    public bool IsFirstPlayer { get; private set; }

    /// <summary>Called with the hub's id and the player's identity, before any callback.</summary>
    public Action<string, Identity> OnSignedIn { get; init; } = (_, _) => { };

    /// <summary>
    /// Called for each of the <see cref="IHubCallbacks"/> with its arguments, in the order in which the hub has sent
    /// them.
    /// </summary>
    public required Action<MethodInfo, object?[]> OnCallback { get; init; }

    /// <summary>Called once, when the connection could not be opened, has been lost or has been closed.</summary>
    public Action<HubFault> OnEnded { get; init; } = _ => { };

    /// <summary>
    /// Opens the connection. Calls that are made before it is open are queued. The task completes when the connection
    /// is open or has failed.
    /// </summary>
    public Task Open()
    {
        Task.Run(Run);
        return opened.Task;
    }

    /// <summary>
    /// Closes the connection after sending all queued calls. They are not sent if the connection is not open yet, or
    /// has to close <paramref name="atOnce"/>.
    /// </summary>
    public void Close(bool atOnce = false)
    {
        outbox.Writer.TryComplete();
        if (atOnce || !opened.Task.IsCompleted)
            _ = closing.CancelAsync();
    }

    public void Send(Func<IHubCalls, Task> call) =>
        outbox.Writer.TryWrite(hub => hub == null ? Task.CompletedTask : call(hub));

    /// <summary>Calls <paramref name="onAnswer"/> with null if the hub refuses the call or cannot be reached.</summary>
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

    /// <summary>
    /// The task completes when the hub has handled all earlier calls and its messages have arrived, or when the
    /// connection has ended.
    /// </summary>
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

    // A job that is added after Close, or that has not finished when the connection ends, is called with null instead
    // of the hub.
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
        connection.HandshakeTimeout = ConnectTimeout;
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
            closing.CancelAfter(ConnectTimeout);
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

    // Remove a job from the queue only when it has finished. If the connection is lost meanwhile, the job is called
    // again with null, after OnEnded.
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
