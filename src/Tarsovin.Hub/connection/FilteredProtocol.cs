using System.Buffers;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Protocol;

namespace Tarsovin.Hub;

/// <summary>
/// Turns every invalid message into a call of <see cref="GameHub.RejectMessage"/>, which is throttled like all others.
/// SignalR itself would reject it before any filter, with an expensive exception.
/// </summary>
sealed class FilteredProtocol(IHubProtocol protocol) : IHubProtocol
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
                nameof(GameHub.RejectMessage),
                []
            );
        return true;
    }

    public void WriteMessage(HubMessage message, IBufferWriter<byte> output) => protocol.WriteMessage(message, output);

    public ReadOnlyMemory<byte> GetMessageBytes(HubMessage message) => protocol.GetMessageBytes(message);

    public bool IsVersionSupported(int version) => protocol.IsVersionSupported(version);
}
