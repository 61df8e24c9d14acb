using System.Collections;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Runtime.CompilerServices;
using System.Text;
using System.Threading;
using System.Threading.Tasks;

namespace com.vantorstudios.foundation;

/// <summary>
/// One exchange with a web service. Yield <see cref="Send"/> from a routine, then read the reply. Stopping the routine
/// cancels the transfer.
/// </summary>
public sealed class WebRequest(string url, HttpContent? body)
{
    public const string UnreadableReply = "The reply could not be read.";

    // A file goes up unasked when the wait for the server's leave runs out, and a refusal then comes as a broken line.
    static readonly Lazy<HttpClient> client = new(() =>
        new HttpClient(new SocketsHttpHandler { Expect100ContinueTimeout = TimeSpan.FromSeconds(20) })
    );

    readonly CancellationTokenSource cancellation = new();
    string? text;

    // Compiled into its callers, it would load the system's web client even where no address is set.
    [MethodImpl(MethodImplOptions.NoInlining)]
    public WebRequest(string url)
        : this(url, null) { }

    public string Url => url;
    public HttpMethod Method
    {
        get => field ?? (body == null ? HttpMethod.Get : HttpMethod.Post);
        init;
    }

    /// <summary>A longer reply is a failure.</summary>
    public int MostReplyBytes { get; init; } = 4 * 1024 * 1024;

    /// <summary>0 when no reply arrived.</summary>
    public long Status { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => text ??= Encoding.UTF8.GetString(Bytes);

    /// <summary>Null when the exchange succeeded.</summary>
    public string? Error { get; private set; }
    public bool IsNetworkError => Error != null && Status == 0;

    /// <summary>Rewrites a successful reply. It answers null for one that is no good.</summary>
    public Func<string, string?>? ReadReply { get; init; }

    /// <summary>
    /// With no root set the address is only a path: then nothing is sent, and the request fails at once.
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

    /// <summary>Ends the transfer as a failure, if it is still going.</summary>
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
            // Lets the server refuse a file before it is sent, and so be heard.
            request.Headers.ExpectContinue = body is MultipartContent;
            using var reply = await client.Value.SendAsync(
                request,
                HttpCompletionOption.ResponseHeadersRead,
                cancellation.Token
            );
            await reply.Content.LoadIntoBufferAsync(MostReplyBytes, cancellation.Token);
            Bytes = await reply.Content.ReadAsByteArrayAsync();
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
}
