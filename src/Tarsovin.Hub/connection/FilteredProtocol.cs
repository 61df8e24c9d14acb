using System.Buffers;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;

namespace Tarsovin.Hub;

/// <summary>
/// Turns whatever the hub cannot understand into a call of <see cref="GameHub.Misunderstand"/>, which has to pass the
/// <see cref="Gate"/>. The framework refuses it before any filter, at the price of an exception for every few bytes.
/// </summary>
sealed class GuardedProtocol(IHubProtocol protocol) : IHubProtocol
{
    public string Name => protocol.Name;
    public int Version => protocol.Version;
    public TransferFormat TransferFormat => protocol.TransferFormat;

    public bool TryParseMessage(
        ref ReadOnlySequence<byte> input,
        IInvocationBinder binder,
        [NotNullWhen(true)] out HubMessage? message
    )
    {
        if (!protocol.TryParseMessage(ref input, binder, out message))
            return false;
        if (message is not (InvocationMessage or PingMessage or CloseMessage))
            message = new InvocationMessage(
                (message as HubInvocationMessage)?.InvocationId,
                nameof(GameHub.Misunderstand),
                []
            );
        return true;
    }

    public void WriteMessage(HubMessage message, IBufferWriter<byte> output) => protocol.WriteMessage(message, output);

    public ReadOnlyMemory<byte> GetMessageBytes(HubMessage message) => protocol.GetMessageBytes(message);

    public bool IsVersionSupported(int version) => protocol.IsVersionSupported(version);
}
