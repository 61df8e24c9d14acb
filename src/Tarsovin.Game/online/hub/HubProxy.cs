using System.Reflection;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.SignalR.Client;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

/// <summary>Implements <see cref="IHubCalls"/>: each method sends the message with the same name.</summary>
class HubProxy : DispatchProxy
{
    static readonly MethodInfo ask = ((Delegate)Ask<object>).Method.GetGenericMethodDefinition();

    HubConnection? connection;
    CancellationToken closing;

    public static IHubCalls For(HubConnection connection, CancellationToken closing)
    {
        var hub = Create<IHubCalls, HubProxy>();
        var proxy = (HubProxy)hub;
        (proxy.connection, proxy.closing) = (connection, closing);
        return hub;
    }

    protected override object? Invoke(MethodInfo? call, object?[]? arguments)
    {
        ArgumentNullException.ThrowIfNull(call);
        ArgumentNullException.ThrowIfNull(connection);
        return call.ReturnType.GenericTypeArguments is [var answer]
            ? ask.MakeGenericMethod(answer).Invoke(null, [connection, call.Name, arguments ?? [], closing])
            : connection.SendCoreAsync(call.Name, arguments ?? [], closing);
    }

    // Limit the waiting time. The connection's keep-alive messages would otherwise keep it open even if the hub never
    // replies.
    static Task<T> Ask<T>(HubConnection connection, string name, object?[] arguments, CancellationToken closing) =>
        connection.InvokeCoreAsync<T>(name, arguments, closing).WaitAsync(HubLimits.Timeout);
}
