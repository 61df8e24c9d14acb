namespace vantor.game;

/// <summary>How a request to the workshop ended.</summary>
public enum EResult
{
    OK,
    Fail,
    NoConnection,
    FileNotFound,
}

/// <summary>The scenario store as the desktop sees it. An item's id is its record's uniqId.</summary>
public class SteamWorkshop
{
    public readonly SteamUGCHandler steamUGCHandler = new();

    /// <summary>One page of a query.</summary>
    public class QueryData(
        EResult response,
        int page,
        int totalResultsAvailable,
        List<VantorUGC.ScenarioServerMeta> meta
    )
    {
        public readonly EResult response = response;

        /// <summary>The number of results on this page and the ones before it.</summary>
        public readonly int pagingProgress = (page - 1) * SteamUGCHandler.MaxResultsPerQuery + meta.Count;
        public readonly int totalResultsAvailable = totalResultsAvailable;
        public readonly int page = page;
        public readonly Body body = new(meta);
        public readonly List<VantorUGC.ScenarioServerMeta> meta = meta;
    }

    /// <summary>The page's results, in arrays side by side.</summary>
    public class Body(List<VantorUGC.ScenarioServerMeta> items)
    {
        public readonly int total = items.Count;
        public readonly ulong[] ids = [.. items.Select(item => (ulong)item.uniqId)];

        /// <summary>Each item's, joined by commas.</summary>
        public readonly string[] tags = [.. items.Select(item => string.Join(',', item.tags ?? []))];
        public readonly string[] titles = [.. items.Select(item => item.title ?? "")];
        public readonly string[] descriptions = [.. items.Select(item => item.description ?? "")];

        /// <summary>The share of up votes, from 0 to 1.</summary>
        public readonly float[] scores = [.. items.Select(item => item.score)];
    }
}
