using System.Buffers;
using System.Diagnostics;
using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;

namespace Tarsovin.Hub;

/// <summary>
/// A connection's transport, whose received bytes wait for the rate limit. It lies between the socket and the web
/// server, because a limit in the hub's own code would not count empty WebSocket frames.
/// </summary>
sealed class ThrottledTransport(IDuplexPipe transport) : PipeReader, IDuplexPipe
{
    ReadOnlySequence<byte> read;

    /// <summary>When the current read began; 0 while the hub is busy with what the last one returned.</summary>
    long readingSince;

    /// <summary>Bytes that the last read returned and the caller did not consume. They were counted already.</summary>
    long unconsumed;

    /// <summary>
    /// Waits until the limit allows so many bytes. Null for web requests, which have limits of their own.
    /// </summary>
    public Func<int, ValueTask>? WaitFor { get; set; }

    /// <summary>For how long the hub has been reading without receiving anything.</summary>
    public TimeSpan Silence => readingSince == 0 ? TimeSpan.Zero : Stopwatch.GetElapsedTime(readingSince);

    public PipeReader Input => this;
    public PipeWriter Output => transport.Output;

    public static ConnectionDelegate Wrap(ConnectionDelegate next) =>
        connection =>
        {
            var throttled = new ThrottledTransport(connection.Transport);
            connection.Features.Set(throttled);
            connection.Transport = throttled;
            return next(connection);
        };

    public override async ValueTask<ReadResult> ReadAsync(CancellationToken cancellationToken = default)
    {
        readingSince = Stopwatch.GetTimestamp();
        var result = await transport.Input.ReadAsync(cancellationToken);
        readingSince = 0;
        read = result.Buffer;
        if (WaitFor != null)
            await WaitFor((int)(read.Length - unconsumed));
        return result;
    }

    // SignalR does not call this, but every PipeReader must have it.
    public override bool TryRead(out ReadResult result)
    {
        bool hasRead = transport.Input.TryRead(out result);
        if (hasRead)
            read = result.Buffer;
        return hasRead;
    }

    public override void AdvanceTo(SequencePosition consumed) => AdvanceTo(consumed, consumed);

    public override void AdvanceTo(SequencePosition consumed, SequencePosition examined)
    {
        unconsumed = read.Slice(consumed).Length;
        transport.Input.AdvanceTo(consumed, examined);
    }

    public override void CancelPendingRead() => transport.Input.CancelPendingRead();

    public override void Complete(Exception? exception = null) => transport.Input.Complete(exception);
}
