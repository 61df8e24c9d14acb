using System.Buffers;
using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.AspNetCore.SignalR.Protocol;
using Microsoft.Extensions.DependencyInjection;
using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

/// <summary>An attacker: a client that has signed in, and calls the hub more often than it accepts.</summary>
public sealed class HostileClient : IAsyncDisposable
{
    /// <summary>
    /// The command that starts many hostile clients in a separate process. Its arguments are the hub's root and their
    /// number.
    /// </summary>
    public const string CrowdVerb = "crowd";

    /// <summary>With 8 KB or more each time, this is three times what the hub accepts.</summary>
    static readonly TimeSpan SendInterval = TimeSpan.FromMilliseconds(10);

    readonly RepeatingProtocol protocol = new();
    readonly HubConnection connection;
    readonly TaskCompletionSource<ulong> entered = new(TaskCreationOptions.RunContinuationsAsynchronously);

    HostileClient(string root)
    {
        var builder = new HubConnectionBuilder().WithUrl(
            root + HubAddress.ConnectionPath,
            HttpTransportType.WebSockets,
            http => http.CloseTimeout = TimeSpan.FromMilliseconds(100)
        );
        builder.Services.AddSingleton<IHubProtocol>(protocol);
        connection = builder.Build();
        connection.On(
            nameof(IHubCallbacks.LobbyEntered),
            (int _, LobbyResult _, LobbyInfo? lobby) => entered.TrySetResult(lobby?.Id ?? 0)
        );
    }

    public Identity Identity { get; private set; } = new(0, "");
    public bool IsCutOff => connection.State == HubConnectionState.Disconnected;

    /// <summary>The id of the first lobby that the client has entered, or 0 if it was refused.</summary>
    public Task<ulong> Lobby => entered.Task;

    /// <param name="identity">An existing player, who may be signed in already. Null makes a new one.</param>
    public static async Task<HostileClient> SignIn(string root, Identity? identity = null)
    {
        var client = new HostileClient(root);
        await client.connection.StartAsync();
        var reply = await client.Ask<SignInReply>(nameof(IHubCalls.SignIn), identity, "Rude");
        client.Identity = reply.Identity ?? throw new IOException($"The hub refused the sign-in: {reply.Result}");
        return client;
    }

    public Task<T> Ask<T>(string call, params object?[] arguments) => connection.InvokeCoreAsync<T>(call, arguments);

    /// <summary>Sends a call without waiting for the reply.</summary>
    public Task Send(string call, params object?[] arguments) => connection.SendCoreAsync(call, arguments);

    /// <summary>
    /// Repeats a call every <see cref="SendInterval"/>, until the time is up or the hub closes the connection.
    /// </summary>
    public async Task Repeat(TimeSpan time, string call, params object?[] arguments)
    {
        using var timeout = new CancellationTokenSource(time);
        protocol.IsOn = true;
        try
        {
            while (!IsCutOff && !timeout.IsCancellationRequested)
            {
                await connection.SendCoreAsync(call, arguments, timeout.Token);
                await Task.Delay(SendInterval, timeout.Token);
            }
        }
        catch (Exception fault) when (fault is OperationCanceledException or InvalidOperationException or IOException)
        {
            // The time is up, or the hub has closed the connection.
        }
        protocol.IsOn = false;
    }

    public ValueTask DisposeAsync() => connection.DisposeAsync();

    /// <summary>The entry point of the process that <see cref="CrowdVerb"/> starts.</summary>
    public static int RunCrowd(string root, int count)
    {
        for (int i = 0; i < count; i++)
            _ = AttackRepeatedly(root, i);
        Console.OpenStandardInput().CopyTo(Stream.Null); // Returns when the parent process ends.
        return 0;
    }

    // Repeats one kind of call, which depends on the index. If the hub closes the connection, signs in as a new player.
    static async Task AttackRepeatedly(string root, int index)
    {
        while (true)
        {
            try
            {
                await using var client = await SignIn(root);
                await using var partner = await SignIn(root);
                await client.Send(nameof(IHubCalls.CreateLobby), 1, true);
                ulong lobby = await client.Lobby;
                await client.Send(
                    nameof(IHubCalls.SetLobbyData),
                    lobby,
                    new Dictionary<string, string> { ["a"] = "b" }
                );
                await client.Ask<PlayerName[]>(nameof(IHubCalls.ListInvitablePlayers));
                await partner.Send(nameof(IHubCalls.JoinLobby), 1, lobby);
                (string call, object?[] arguments)[] attacks =
                [
                    (nameof(IHubCalls.SendPackets), [lobby, Enumerable.Repeat(new byte[4000], 200).ToArray()]),
                    (nameof(IHubCalls.SendPackets), [lobby, new[] { new byte[16] }]),
                    (nameof(IHubCalls.RequestLobbyList), [1, Array.Empty<LobbyFilter>()]),
                    (nameof(IHubCalls.UploadScores), [new[] { new BoardScore("scores_khost", 1, []) }]),
                    ("NoSuchCall", []),
                ];
                var attack = attacks[index % attacks.Length];
                await client.Repeat(TimeSpan.FromHours(1), attack.call, attack.arguments);
            }
            catch (Exception fault)
            {
                Console.Error.WriteLine(fault.Message);
            }
            await Task.Delay(100);
        }
    }

    /// <summary>
    /// Sends each serialised message many times over, in blocks of 8 KB. Serialising every call anew would take
    /// processor time from the hub and the players on the same machine, which an attacker on another one cannot do.
    /// </summary>
    sealed class RepeatingProtocol : MessagePackHubProtocol, IHubProtocol
    {
        const int BytesInABlock = 8 * 1024;

        public bool IsOn { get; set; }

        public new void WriteMessage(HubMessage message, IBufferWriter<byte> output)
        {
            var bytes = GetMessageBytes(message).Span;
            int sent = 0;
            do
            {
                output.Write(bytes);
                sent += bytes.Length;
            } while (IsOn && sent < BytesInABlock);
        }
    }
}

/// <summary>Many hostile clients in a separate process, so that they do not slow down the one that measures.</summary>
public sealed class CrowdProcess : IDisposable
{
    readonly Process process;

    public CrowdProcess(string root, int count)
    {
        var start = new ProcessStartInfo(
            Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet",
            [typeof(HostileClient).Assembly.Location, HostileClient.CrowdVerb, root, $"{count}"]
        )
        {
            RedirectStandardInput = true,
        };
        LocalHub.ReduceProcessorUse(start);
        process = Process.Start(start) ?? throw new IOException("The crowd did not start.");
    }

    public void Dispose()
    {
        process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
