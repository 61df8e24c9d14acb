namespace vantor.game;

/// <summary>The result of a request to the workshop.</summary>
public enum EResult
{
    OK,
    Fail,
    NoConnection,
    FileNotFound,
}

/// <summary>
/// The scenario store, as the desktop front end uses it. The id of an item is the uniqId of its record.
/// </summary>
public class SteamWorkshop
{
    public readonly SteamUGCHandler steamUGCHandler = new();

    /// <summary>One page of search results.</summary>
    public class QueryData(
        EResult response,
        int page,
        int totalResultsAvailable,
        List<VantorUGC.ScenarioServerMeta> meta
    )
    {
        public readonly EResult response = response;

        /// <summary>The number of results up to the end of this page.</summary>
        public readonly int pagingProgress = (page - 1) * SteamUGCHandler.MaxResultsPerQuery + meta.Count;
        public readonly int totalResultsAvailable = totalResultsAvailable;
        public readonly int page = page;
        public readonly Body body = new(meta);
        public readonly List<VantorUGC.ScenarioServerMeta> meta = meta;
    }

    /// <summary>The results on the page. All arrays have the same order.</summary>
    public class Body(List<VantorUGC.ScenarioServerMeta> items)
    {
        public readonly int total = items.Count;
        public readonly ulong[] ids = [.. items.Select(item => (ulong)item.uniqId)];

        /// <summary>The tags of each item, separated by commas.</summary>
        public readonly string[] tags = [.. items.Select(item => string.Join(',', item.tags ?? []))];
        public readonly string[] titles = [.. items.Select(item => item.title ?? "")];
        public readonly string[] descriptions = [.. items.Select(item => item.description ?? "")];

        /// <summary>The fraction of positive votes, from 0 to 1.</summary>
        public readonly float[] scores = [.. items.Select(item => item.score)];
    }
}
