namespace vantor.engine;

/// <summary>The data from which the week's challenges are generated.</summary>
[Serializable]
public class SeedMessage : IDownloadable
{
    public int seedOffset;
    public int seedVersion;

    /// <summary>When the server sent this, in seconds since 1970 (UTC).</summary>
    public long timestamp;
    public bool clientUpdateRequired;

    public static string GetBranch() => "public";

    public WebRequest GetWebRequest() =>
        WebRequest.Post(Addresses.ServerRootURL + "/challenge/start", Json.ToJson(new RequestBody()));

    public class RequestBody
    {
        public string platform = Utils.GetPlatform();
        public int build = int.TryParse(NativeTools.GetBuild(), out var number) ? number : 0;
        public string branch = GetBranch();
        public string version = NativeTools.GetVersion();
    }

    public class ErrorResponse
    {
        public string error = "";
    }
}
