using System.Collections;
using System.Text.Json;

namespace vantor.engine;

/// <summary>Asks the hub whether a player is banned from multiplayer.</summary>
public static class BanListRequestHandler
{
    public static string SERVER_URL => Addresses.ServerRootURL + "/mpstats/banlist/check?type=steamid&id={0}";

    /// <summary>A coroutine, which the caller must start. It calls exactly one of the two callbacks.</summary>
    public static IEnumerator GetBanStatus(ulong steamID, Action<bool> onSuccess, Action<string> onFail)
    {
        var request = new WebRequest(SERVER_URL.Replace("{0}", $"{steamID}"));
        yield return request.Send();
        if (request.Error == null && Read(request.Text) is { } response)
            onSuccess(response.ban == "true");
        else
            onFail(request.Error ?? WebRequest.UnreadableReply);
    }

    static BanListGETResponse? Read(string reply)
    {
        try
        {
            return Json.FromJson<BanListGETResponse>(reply);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    [Serializable]
    public class BanListGETResponse
    {
        public string? ban;
    }
}
