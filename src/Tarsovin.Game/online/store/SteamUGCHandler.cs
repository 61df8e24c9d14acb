using System.Collections;
using Tarsovin.Hub.Protocol;
using static vantor.game.VantorUGC;

namespace vantor.game;

/// <summary>
/// Searches the workshop, downloads its items and votes on them. No callback is called before the method has returned,
/// even after a failure.
/// </summary>
public partial class SteamUGCHandler
{
    public const int MaxResultsPerQuery = HubLimits.ScenariosInAPage;

    public enum QueryType
    {
        RankedByVote,
        RankedByPublicationDate,
        RankedByTrend,
    }

    // The last record of each item that the store has sent.
    readonly Dictionary<ulong, ScenarioServerMeta> listed = [];

    static SteamShadowUGC Store => new(Addresses.ServerRootURL);
    static EResult HubFailure => SteamManager.Hub.IsConnected ? EResult.FileNotFound : EResult.NoConnection;

    /// <summary>Pages start at 1. Only items that have all the tags are returned.</summary>
    public void QueryAllUGCContent(
        QueryType queryType,
        Action<SteamWorkshop.QueryData> onResult,
        int pageNumber,
        List<string>? tagTexts = null,
        string? searchText = null
    )
    {
        var list = queryType switch
        {
            QueryType.RankedByVote => ScenarioListType.Featured,
            QueryType.RankedByPublicationDate => ScenarioListType.New,
            _ => ScenarioListType.All,
        };
        Fetch(
            Store.CreateScenariosQuery(list, searchText, (uint)pageNumber, MaxResultsPerQuery, tags: tagTexts),
            request =>
            {
                if (!ReadReply<ScenarioMetaDataResponse>(request).TryGet(out var reply))
                {
                    onResult(new(request.IsNetworkError ? EResult.NoConnection : EResult.Fail, pageNumber, 0, []));
                    return;
                }
                foreach (var item in reply.scenarioMetaDataArray)
                    listed[(ulong)item.uniqId] = item;
                onResult(new(EResult.OK, pageNumber, reply.totalResults, reply.scenarioMetaDataArray));
            }
        );
    }

    /// <summary>
    /// Calls <paramref name="onComplete"/> with the picture's data, the item and whether it was successful. The data is
    /// empty if the item has no picture.
    /// </summary>
    public void DownloadPreviewFile(ulong publishID, Action<byte[], ulong, bool> onComplete)
    {
        if (ReadInstalledPreview(publishID) is { } bytes)
            MainThread.Post(() => onComplete(bytes, publishID, true));
        else
            Fetch(
                new(GetRecord(publishID)?.iconUrl ?? ""),
                request =>
                    onComplete(
                        request.Error == null ? request.Bytes : [],
                        publishID,
                        request.Error == null || !request.HasAddress
                    )
            );
    }

    public void GetCachedUGCFileAuthorName(ulong publishID, Action<string?, ulong> onComplete) =>
        MainThread.Post(() => onComplete(GetRecord(publishID)?.author, publishID));

    /// <summary>Calls <paramref name="onComplete"/> with the player's own vote: 1, -1, or 0 if there is none.</summary>
    public void GetUGCUserPublishedItemVoteType(ulong publishID, Action<int, ulong, EResult> onComplete) =>
        SteamManager.Hub.Ask(
            hub => hub.GetVote((long)publishID),
            vote => onComplete(vote?.Value ?? 0, publishID, vote == null ? HubFailure : EResult.OK)
        );

    public void SetItemVote(ulong publishID, int vote, Action<bool>? onComplete = null) =>
        SteamManager.Hub.Ask(hub => hub.SetVote((long)publishID, new(vote)), cast => onComplete?.Invoke(cast != null));

    /// <summary>Returns null if the item is not installed and no search has returned it.</summary>
    public ScenarioServerMeta? GetRecord(ulong publishID) =>
        listed.GetValueOrDefault(publishID) ?? ReadInstalledRecord(publishID);

    static void Fetch(WebRequest request, Action<WebRequest> onFinished)
    {
        Coroutines.Start(Run());

        IEnumerator Run()
        {
            yield return null;
            yield return request.Send();
            onFinished(request);
        }
    }
}
