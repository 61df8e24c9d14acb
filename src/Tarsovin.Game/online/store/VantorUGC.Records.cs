using System.Collections;

namespace vantor.game;

public partial class VantorUGC
{
    public enum ScenarioListType
    {
        Featured,
        All,
        New,
        Favourites,
        Recent,
    }

    public enum Visibility
    {
        Public,
        FriendsOnly,
        Private,
    }

    public delegate void OnScenarioQueryComplete(Error<List<ScenarioServerMeta>> result);
    public delegate void OnPreviewRequestComplete(Error<Picture> result);
    public delegate void OnScenarioDownloaded(Error<string> result);
    public delegate void OnScenarioUpdated(Error<ScenarioServerMeta> result);
    public delegate void OnScenarioDeleted(string publishId, Error result);

    /// <summary>The store's record of one scenario.</summary>
    [Serializable]
    public class ScenarioServerMeta
    {
        public string? author;
        public string? dateUpdated;
        public string? description;
        public string? iconUrl;

        /// <summary>A random number that the publisher's computer has chosen. Only the publisher uses it.</summary>
        public ulong id;

        /// <summary>The number that the store has assigned. Everyone else uses it.</summary>
        public long uniqId;

        /// <summary>The fraction of positive votes, from 0 to 1.</summary>
        public float score;
        public uint voteUps;
        public uint voteDowns;
        public string[]? tags;
        public string? title;
        public Visibility visibility;
        public int hidden;
        public int numPlayed;
        public int numDownloaded;
    }

    [Serializable]
    public class PostScenarioParameters
    {
        public ScenarioServerMeta[] scenarioMetaDataArray = [];
    }

    [Serializable]
    public class ScenarioMetaDataResponse
    {
        public int totalResults;
        public List<ScenarioServerMeta> scenarioMetaDataArray = [];
    }

    [Serializable]
    public class ScenarioDownloadRequestMeta
    {
        public string? downloadUrl;
        public string? dateUpdated;
    }

    [Serializable]
    public class DownloadResponse : VantorServer.Response
    {
        public string? downloadUrl;
        public string? dateUpdated;
    }

    [Serializable]
    public class ScenarioResponse : VantorServer.Response
    {
        public int updated;
        public int created;
        public int[] createdIds = [];
    }

    [Serializable]
    public class ScenarioInfoResponse : VantorServer.Response
    {
        public int maxPublishedScenarios;
        public int maxUnpublishedScenarios;
        public int numPublishedScenarios;
        public int numUnpublishedScenarios;
    }

    /// <summary>
    /// Yield this in a coroutine. Afterwards, its token is a whole parameter for an address, such as "sid=123".
    /// </summary>
    public abstract class GetSessionTokenParameter(Error<string> token) : IEnumerator
    {
        public Error<string> token = token;

        public object? Current => null;

        /// <summary>Returns true until the token has arrived.</summary>
        public abstract bool MoveNext();

        public void Reset() { }
    }

    public class GetVantorSessionTokenParameter(VantorUser? user)
        : GetSessionTokenParameter(
            user is { isLoggedIn: true }
                ? new(value: "sid=" + Utils.EscapeUrlParameters(user.sessionId))
                : new(
                    error: Locale.Text(
                        "Could not obtain session authentication token, current user session is not valid."
                    )
                )
        )
    {
        public override bool MoveNext() => false;
    }
}
