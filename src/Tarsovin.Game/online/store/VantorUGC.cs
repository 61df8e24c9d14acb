using System.Collections;
using System.Text.Json;
using System.Threading.Tasks;
using WebUtility = System.Net.WebUtility;

namespace vantor.game;

/// <summary>
/// The client for the store of players' scenarios. Methods that return a coroutine do not start it. Failures are passed
/// to the callback.
/// </summary>
public partial class VantorUGC(string rootURL, VantorUser? user)
{
    public const string scenariosPath = "/custom_scenarios/";
    const string UnreadableReply = "Exception when retrieving server response: ";

    public readonly string rootURL = rootURL;

    /// <summary>Only needed for publishing a scenario, and for deleting one from the store.</summary>
    public readonly VantorUser? user = user;

    public bool userSessionValid => user is { isLoggedIn: true };

    /// <summary>
    /// Pages start at 1. The parameters for the language, the date and the ids are not sent, because the store does not
    /// support them. It also ignores <paramref name="full"/>.
    /// </summary>
    public WebRequest CreateScenariosQuery(
        ScenarioListType listType,
        string? searchText,
        uint pageNumber,
        uint resultsPerPage,
        string? language = null,
        List<string>? tags = null,
        string? dateUpdated = null,
        List<string>? ids = null,
        bool full = false
    )
    {
        string url = $"{rootURL}/scenarios?count={resultsPerPage}";
        if (full)
            url += "&full=1";
        if (!string.IsNullOrEmpty(searchText))
            url += "&search=" + WebUtility.UrlEncode(searchText);
        if (pageNumber >= 2)
            url += $"&from={resultsPerPage * (pageNumber - 1)}";
        url += listType switch
        {
            ScenarioListType.Featured => "&tab=featured",
            ScenarioListType.All => "&tab=all",
            ScenarioListType.New => "&tab=new",
            _ => "",
        };
        if (string.Join(',', tags?.Where(tag => !string.IsNullOrEmpty(tag)) ?? []) is { Length: > 0 } category)
            url += "&category=" + WebUtility.UrlEncode(category);
        return new(url);
    }

    public IEnumerator QueryFilteredScenarios(
        ScenarioListType listType,
        string? searchText,
        uint pageNumber,
        uint resultsPerPage,
        string? language,
        List<string>? tags,
        string? dateUpdated,
        List<string>? ids,
        bool full,
        OnScenarioQueryComplete? onComplete
    )
    {
        var request = CreateScenariosQuery(
            listType,
            searchText,
            pageNumber,
            resultsPerPage,
            language,
            tags,
            dateUpdated,
            ids,
            full
        );
        yield return request.Send();
        var reply = ReadReply<ScenarioMetaDataResponse>(request);
        if (reply.TryGet(out var page))
            onComplete?.Invoke(page.scenarioMetaDataArray);
        else
            PropagateError(reply.GetLocalisedError(), onComplete);
    }

    public IEnumerator GetIcon(string? url, OnPreviewRequestComplete onComplete)
    {
        var request = new WebRequest(url ?? "");
        yield return request.Send();
        var decoding = Task.Run(() => request.Error == null ? Picture.DecodeThumbnail(request.Bytes) : null);
        PendingWork.Track(decoding);
        yield return Wait.Until(() => decoding.IsCompleted);
        onComplete(
            decoding.Result is { } icon ? icon : new Error<Picture>($"Was unable to get preview image at url {url}")
        );
    }

    /// <summary>Parses the reply to a request. Returns an error if the request or the parsing has failed.</summary>
    public static Error<T> ReadReply<T>(WebRequest request) =>
        request.Error is { } error ? new(error: error) : Parse<T>(request.Text);

    public static void PropagateError(string? errorMessage, Action<Error>? onResult) =>
        Report(errorMessage, onResult == null ? null : text => onResult(new Error(text)));

    public static void PropagateError(string? errorMessage, OnScenarioUpdated? onResult) =>
        Report(errorMessage, onResult == null ? null : text => onResult(new(error: text)));

    public static void PropagateError(string? errorMessage, OnScenarioDownloaded? onResult) =>
        Report(errorMessage, onResult == null ? null : text => onResult(new(error: text)));

    public static void PropagateError(string? errorMessage, OnScenarioQueryComplete? onResult) =>
        Report(errorMessage, onResult == null ? null : text => onResult(new(error: text)));

    static void Report(string? message, Action<string>? onError)
    {
        if (onError != null)
            onError(message ?? "");
        else
            Log.Error("{0}", message);
    }

    static Error<T> Parse<T>(string json)
    {
        try
        {
            return Json.FromJson<T>(json);
        }
        catch (JsonException exception)
        {
            return new(error: UnreadableReply + exception);
        }
    }

    static bool IsFileFault(Exception exception) =>
        exception is IOException or UnauthorizedAccessException or InvalidDataException;
}

/// <summary>A client without an account, which cannot publish or delete scenarios.</summary>
public class SteamShadowUGC(string rootURL) : VantorUGC(rootURL, null);
