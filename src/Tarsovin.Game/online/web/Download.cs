/*
 * Fetches a JSON message from a web service once for many listeners and hands the result out
 * through events. A caller subscribes through the static methods, then calls BeginDownload, which
 * runs Fetch as a routine; Fetch asks the message for its request, sends it, fills the message
 * from the reply and raises OnComplete or OnFail. Each subclass has its own shared instance and
 * its own isDownloading flag, so different kinds of message can download at the same time.
 */
using System.Collections;
using System.Text.Json;

namespace vantor.engine;

/// <summary>A message that can create its own request.</summary>
public interface IDownloadable
{
    WebRequest GetWebRequest();
}

/// <summary>
/// Downloads one kind of message for all screens that need it, with one request at a time. It is not part of a scene.
/// </summary>
public abstract class Download<TMessage, TSelf> : Component
    where TMessage : IDownloadable, new()
    where TSelf : Download<TMessage, TSelf>, new()
{
    static TSelf? _sharedInstance;

    public event Action<TMessage>? OnComplete;
    public event Action<WebRequest>? OnFail;

    /// <summary>
    /// Subscriptions belong to the instance, so one created here after the old one is gone starts
    /// without the earlier listeners.
    /// </summary>
    public static TSelf sharedInstance =>
        _sharedInstance.Exists()
            ? _sharedInstance
            : _sharedInstance = Scenes.Find<TSelf>() ?? Scenes.KeepAlive(new Node("Downloader")).Attach(new TSelf());

    public bool isDownloading { get; private set; }

    public static void SubscribeSuccessCallback(Action<TMessage> callback) => sharedInstance.OnComplete += callback;

    public static void SubscribeFailCallback(Action<WebRequest> callback) => sharedInstance.OnFail += callback;

    /// <summary>
    /// Reads the field and not the property, because the property would create a downloader just to
    /// remove a callback from it.
    /// </summary>
    public static void Unsubscribe(Action<TMessage> callback) => _sharedInstance?.OnComplete -= callback;

    public static void Unsubscribe(Action<WebRequest> callback) => _sharedInstance?.OnFail -= callback;

    /// <summary>
    /// While a download is running, a further call starts nothing and returns true; its delay is
    /// ignored and the caller gets the running download's result through the events.
    /// </summary>
    public bool BeginDownload(float minimumDelaySeconds = 0)
    {
        if (!isDownloading)
            StartRoutine(Fetch(new TMessage(), minimumDelaySeconds));
        return isDownloading;
    }

    IEnumerator Fetch(TMessage message, float minimumDelaySeconds)
    {
        isDownloading = true;
        var request = message.GetWebRequest();
        // Without an address the request fails at once, so the minimum delay is dropped too.
        var delay = Wait.RealSeconds(request.HasAddress ? minimumDelaySeconds : 0);
        Log.Debug("Downloading from {0}", request.Url);
        yield return request.Send();
        yield return delay;
        // Cleared before the events are raised, so that a handler can call BeginDownload again at
        // once.
        isDownloading = false;

        if (request.Error == null && TryFill(message, request))
            OnComplete?.Invoke(message);
        else
            OnFail?.Invoke(request);
    }

    /// <summary>
    /// On malformed JSON this returns false while request.Error stays null, so OnFail handlers
    /// can't rely on an error text.
    /// </summary>
    static bool TryFill(TMessage message, WebRequest request)
    {
        try
        {
            Json.FromJsonOverwrite(request.Text, message);
            return true;
        }
        catch (JsonException exception)
        {
            Log.Warning("Failed to parse JSON from {0}, exception {1}", request.Url, exception);
            return false;
        }
    }
}

public class DownloadComms : Download<VantorServerMessage, DownloadComms>;

public class DownloadSeed : Download<SeedMessage, DownloadSeed>;

public class DownloadGamesInProgress : Download<GamesInProgressMessage, DownloadGamesInProgress>
{
    /// <summary>
    /// A missing address is not logged, so running without a server root leaves the log quiet.
    /// </summary>
    protected override void WhenCreated() =>
        OnFail += request =>
        {
            if (request.HasAddress)
                Log.Error("{0}", request.Error);
        };
}
