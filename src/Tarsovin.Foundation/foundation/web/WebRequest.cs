using System.Collections;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Runtime.CompilerServices;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>
/// A request to a web service. Yield <see cref="Send"/> in a routine, and then read the reply. If the routine is
/// stopped, the request is cancelled.
/// </summary>
public sealed class WebRequest(string url, HttpContent? body)
{
    public const string UnreadableReply = "The reply could not be read.";

    // For uploads, HttpClient waits this long for the server's permission. Then it sends the file anyway, and if the
    // server refuses it, that only shows as a connection error.
    static readonly Lazy<HttpClient> client = new(() =>
        new HttpClient(new SocketsHttpHandler { Expect100ContinueTimeout = TimeSpan.FromSeconds(20) })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        }
    );

    readonly CancellationTokenSource cancellation = new();
    string? text;

    // Not inlined: otherwise all callers would load the assembly of HttpClient, even if no address is configured.
    [MethodImpl(MethodImplOptions.NoInlining)]
    public WebRequest(string url)
        : this(url, null) { }

    public string Url => url;
    public HttpMethod Method
    {
        get => field ?? (body == null ? HttpMethod.Get : HttpMethod.Post);
        init;
    }

    /// <summary>The request fails if the reply is larger.</summary>
    public int MaxReplyBytes { get; init; } = 4 * 1024 * 1024;

    /// <summary>The request fails if the reply has begun, and then nothing more arrives for this long.</summary>
    public TimeSpan MaxSilence { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>The HTTP status; 0 if there was no complete reply.</summary>
    public long Status { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => text ??= Encoding.UTF8.GetString(Bytes);

    /// <summary>The error message; null on success.</summary>
    public string? Error { get; private set; }
    public bool IsNetworkError => Error != null && Status == 0;

    /// <summary>
    /// Converts the text of a successful reply, on another thread. If it returns null, the request fails.
    /// </summary>
    public Func<string, string?>? ReadReply { get; init; }

    /// <summary>
    /// Without a configured server, the URL is only a path. <see cref="Send"/> then fails without sending anything.
    /// </summary>
    public bool HasAddress =>
        url.StartsWith("https://", StringComparison.Ordinal) || url.StartsWith("http://", StringComparison.Ordinal);

    public static WebRequest Post(string url, string text = "", string? contentType = null) =>
        new(url, Labelled(new ByteArrayContent(Encoding.UTF8.GetBytes(text)), contentType));

    public static WebRequest PostForm(
        string url,
        Dictionary<string, string> fields,
        string contentType = "application/x-www-form-urlencoded"
    ) => new(url, Labelled(new FormUrlEncodedContent(fields), contentType));

    public static WebRequest PostFile(string url, string field, byte[] bytes) =>
        new(url, new MultipartFormDataContent { { new ByteArrayContent(bytes), field, field + ".dat" } });

    public static WebRequest Delete(string url) => new(url) { Method = HttpMethod.Delete };

    public IEnumerator Send()
    {
        if (!HasAddress)
        {
            Error = "No address is set for this service.";
            yield break;
        }
        var transfer = Task.Run(Transfer);
        Host.Current?.TrackRequest(transfer);
        yield return Wait.Until(() => transfer.IsCompleted, Abort);
    }

    /// <summary>Cancels the request if it is not finished. It then counts as failed.</summary>
    public void Abort() => _ = cancellation.CancelAsync();

    static HttpContent Labelled(HttpContent content, string? type)
    {
        content.Headers.ContentType = type == null ? null : new MediaTypeHeaderValue(type);
        return content;
    }

    async Task Transfer()
    {
        try
        {
            using var request = new HttpRequestMessage(Method, url) { Content = body };
            // Uploads ask for permission first, so that the server can refuse a file with a proper reply.
            request.Headers.ExpectContinue = body is MultipartContent;
            // Includes the time for sending the body. A large file takes long on a slow connection.
            using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancellation.Token);
            timeout.CancelAfter(body is MultipartContent ? TimeSpan.FromMinutes(30) : TimeSpan.FromSeconds(100));
            using var reply = await client.Value.SendAsync(
                request,
                HttpCompletionOption.ResponseHeadersRead,
                timeout.Token
            );
            Bytes = await Read(reply.Content, timeout);
            (Status, text) = ((long)reply.StatusCode, null);
            if (!reply.IsSuccessStatusCode)
                Error = $"HTTP {Status} {reply.ReasonPhrase}";
            else if (ReadReply != null)
            {
                text = ReadReply(Text);
                Error = text == null ? UnreadableReply : Error;
            }
        }
        catch (Exception exception)
            when (exception
                    is HttpRequestException
                        or IOException
                        or OperationCanceledException
                        or UriFormatException
                        or InvalidOperationException
            )
        {
            Error = exception.Message;
        }
    }

    async Task<byte[]> Read(HttpContent content, CancellationTokenSource timeout)
    {
        await using var stream = await content.ReadAsStreamAsync(timeout.Token);
        using var bytes = new MemoryStream();
        var buffer = new byte[64 * 1024];
        while (true)
        {
            timeout.CancelAfter(MaxSilence);
            int count = await stream.ReadAsync(buffer, timeout.Token);
            if (count == 0)
                return bytes.ToArray();
            if (bytes.Length + count > MaxReplyBytes)
                throw new IOException("The reply is too large.");
            bytes.Write(buffer, 0, count);
        }
    }
}
