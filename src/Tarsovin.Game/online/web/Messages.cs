/*
 * Defines the data exchanged with the game's web services. The news, seed and match-count messages
 * each build their own request, and Download then fills the same object from the JSON reply, so
 * their public fields must match the reply's keys. The match count arrives as plain text and is
 * turned into JSON first. PushToken works the other way: it gathers facts about the device when it
 * is constructed.
 */
namespace vantor.engine;

/// <summary>The news for the menu.</summary>
[Serializable]
public class VantorServerMessage : IDownloadable
{
    public List<News> news = [];
    public List<Scroller> scrollers = [];

    public WebRequest GetWebRequest()
    {
        // The order must match the placeholders below: the language is second, so it becomes {1}
        // in lang. Each value is escaped, since an & inside one would otherwise begin a new
        // parameter.
        string[] query =
        [
            NativeTools.GetBuild(),
            Locale.CurrentLanguage.ident,
            Utils.GetPlatform(),
            DovrexUtils.GetOsVersion(),
        ];
        return new(
            Addresses.ServerRootURL
                + string.Format(
                    "/dynamicnews/latest?build={0}&lang={1}&platform={2}&os={3}",
                    [.. query.Select(Utils.EscapeUrlParameters)]
                )
        );
    }

    [Serializable]
    public class News
    {
        public int id;
        public string title = "";
        public string content = "";
        public bool popup;
        public int priority;
        public string group = "";
        public string moreInfo = "";
        public bool enabled;
    }

    [Serializable]
    public class Scroller : News
    {
        public string scrollbar = "";
        public string button1 = "";
        public string button2 = "";
        public string button1Action = "";
        public string button2Action = "";
        public string forceshow = "";
    }
}

/// <summary>What the week's challenge is made from.</summary>
[Serializable]
public class SeedMessage : IDownloadable
{
    public int seedOffset;
    public int seedVersion;
    public long timestamp;
    public bool clientUpdateRequired;

    public static string GetBranch() => "public";

    /// <summary>
    /// The body is built anew on each call. No content type is passed, so the request goes out
    /// without that header.
    /// </summary>
    public WebRequest GetWebRequest() =>
        WebRequest.Post(Addresses.ServerRootURL + "/challenge/start", Json.ToJson(new RequestBody()));

    public class RequestBody
    {
        public string platform = Utils.GetPlatform();
        /// <summary>
        /// The build is text elsewhere but a number here: "1042" is sent as 1042, while "1042b" or
        /// an empty text is sent as 0.
        /// </summary>
        public int build = int.TryParse(NativeTools.GetBuild(), out var number) ? number : 0;
        public string branch = GetBranch();
        public string version = NativeTools.GetVersion();
    }

    public class ErrorResponse
    {
        public string error = "";
    }
}

/// <summary>How many matches are being played. The service answers with a bare number.</summary>
public class GamesInProgressMessage : IDownloadable
{
    public int numGames;

    public WebRequest GetWebRequest() =>
        new(Addresses.ServerRootURL + "/mpstats/activegames") { ReadReply = DownloadHandler };

    /// <summary>
    /// Runs on a worker thread, and only after a successful status. "57\n" becomes JSON with
    /// numGames 57; an empty or non-numeric reply gives null, which WebRequest turns into an error,
    /// so listeners get OnFail and not a count of 0.
    /// </summary>
    static string? DownloadHandler(string reply) =>
        int.TryParse(reply.Replace("\n", ""), out var count)
            ? Json.ToJson(new GamesInProgressMessage { numGames = count })
            : null;
}

/// <summary>What the service needs to know to send this device notifications.</summary>
public class PushToken(string token)
{
    public string token = token;
    /// <summary>
    /// Read once at construction, so a later change of language needs a new PushToken.
    /// </summary>
    public string ln = Locale.CurrentLanguage.ident;
    /// <summary>
    /// Only the hours part of the offset is kept: 5:30 ahead of UTC gives 5.
    /// </summary>
    public int tz = (Time.LocalNow - Time.UtcNow).Hours;
    public string uid = App.sharedSettings.cloud.uniqueid.ToString();
    public string os = Utils.GetPlatform();
    public string osVer = DovrexUtils.GetOsVersion();
    public string appVer = NativeTools.GetBuild();
    public int v = FeatureToggles.pushTokenVersion;
}
