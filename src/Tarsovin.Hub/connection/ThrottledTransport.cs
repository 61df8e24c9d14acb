using System.Buffers;
using System.IO.Pipelines;
using Microsoft.AspNetCore.Connections;

namespace Tarsovin.Hub;

/// <summary>
/// A connection's two directions, of which the incoming one waits until its bytes have been paid for. It lies below the
/// web server, since frames with nothing in them never come any higher.
/// </summary>
sealed class MeteredLine(IDuplexPipe line) : PipeReader, IDuplexPipe
{
    ReadOnlySequence<byte> read;

    /// <summary>What the last read left for the next one, which has been paid for.</summary>
    long left;

    /// <summary>Null while the line carries web requests, which have limits of their own.</summary>
    public Func<int, ValueTask>? Pay { get; set; }

    public PipeReader Input => this;
    public PipeWriter Output => line.Output;

    public static ConnectionDelegate Wrap(ConnectionDelegate next) =>
        connection =>
        {
            var line = new MeteredLine(connection.Transport);
            connection.Features.Set(line);
            connection.Transport = line;
            return next(connection);
        };

    public override async ValueTask<ReadResult> ReadAsync(CancellationToken cancellationToken = default)
    {
        var result = await line.Input.ReadAsync(cancellationToken);
        read = result.Buffer;
        if (Pay != null)
            await Pay((int)(read.Length - left));
        return result;
    }

    public override bool TryRead(out ReadResult result)
    {
        bool hasRead = line.Input.TryRead(out result);
        if (hasRead)
            read = result.Buffer;
        return hasRead;
    }

    public override void AdvanceTo(SequencePosition consumed) => AdvanceTo(consumed, consumed);

    public override void AdvanceTo(SequencePosition consumed, SequencePosition examined)
    {
        left = read.Slice(consumed).Length;
        line.Input.AdvanceTo(consumed, examined);
    }

    public override void CancelPendingRead() => line.Input.CancelPendingRead();

    public override void Complete(Exception? exception = null) => line.Input.Complete(exception);
}
