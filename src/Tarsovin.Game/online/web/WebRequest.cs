using System.Collections;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using System.Threading.Tasks;

namespace vantor.engine;

/// <summary>One exchange with a web service. Yield <see cref="Send"/> from a routine, then read the reply.</summary>
public sealed class WebRequest(string url, HttpContent? body = null)
{
    public const string UnreadableReply = "The reply could not be read.";

    static readonly Lazy<HttpClient> client = new(() => new HttpClient());

    public string Url => url;

    /// <summary>0 when no reply arrived.</summary>
    public long Status { get; private set; }
    public string Text { get; private set; } = "";

    /// <summary>Null when the exchange succeeded.</summary>
    public string? Error { get; private set; }
    public bool IsNetworkError => Error != null && Status == 0;

    /// <summary>Rewrites a successful reply. It answers null for one that is no good.</summary>
    public Func<string, string?> ReadReply { get; init; } = text => text;

    /// <summary>
    /// With no root set the address is only a path: then nothing is sent, and the request fails at once.
    /// </summary>
    public bool HasAddress =>
        url.StartsWith("https://", StringComparison.Ordinal) || url.StartsWith("http://", StringComparison.Ordinal);

    public static WebRequest Post(string url, string text, string? contentType = null)
    {
        var content = new ByteArrayContent(Encoding.UTF8.GetBytes(text));
        content.Headers.ContentType = contentType == null ? null : new MediaTypeHeaderValue(contentType);
        return new(url, content);
    }

    public static WebRequest PostForm(string url, Dictionary<string, string> fields) =>
        new(url, new FormUrlEncodedContent(fields));

    public IEnumerator Send()
    {
        if (!HasAddress)
        {
            Error = "No address is set for this service.";
            yield break;
        }
        var transfer = Task.Run(Transfer);
        Host.Current?.Expect(transfer);
        yield return Wait.Until(() => transfer.IsCompleted);
    }

    async Task Transfer()
    {
        try
        {
            using var request = new HttpRequestMessage(body == null ? HttpMethod.Get : HttpMethod.Post, url)
            {
                Content = body,
            };
            using var reply = await client.Value.SendAsync(request);
            Text = await reply.Content.ReadAsStringAsync();
            Status = (long)reply.StatusCode;
            if (!reply.IsSuccessStatusCode)
                Error = $"HTTP {Status} {reply.ReasonPhrase}";
            else if (ReadReply(Text) is { } text)
                Text = text;
            else
                Error = UnreadableReply;
        }
        catch (Exception exception)
            when (exception
                    is HttpRequestException
                        or TaskCanceledException
                        or UriFormatException
                        or InvalidOperationException
            )
        {
            Error = exception.Message;
        }
    }
}
