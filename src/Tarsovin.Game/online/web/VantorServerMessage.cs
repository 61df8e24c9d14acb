namespace vantor.engine;

/// <summary>The news for the menu.</summary>
[Serializable]
public class VantorServerMessage : IDownloadable
{
    public List<News> news = [];
    public List<Scroller> scrollers = [];

    public WebRequest GetWebRequest()
    {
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

        /// <summary>Whether a click on the news bar opens the content in a pop-up.</summary>
        public bool popup;
        public int priority;
        public string group = "";
        public string moreInfo = "";
        public bool enabled;
    }

    [Serializable]
    public class Scroller : News
    {
        /// <summary>The text that scrolls through the news bar.</summary>
        public string scrollbar = "";
        public string button1 = "";
        public string button2 = "";
        public string button1Action = "";
        public string button2Action = "";

        /// <summary>
        /// If set, the pop-up opens without a click: with "always", once in every run of the program; with any other
        /// text, only if none with the same text has opened before.
        /// </summary>
        public string forceshow = "";
    }
}
