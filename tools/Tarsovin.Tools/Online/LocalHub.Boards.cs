using Tarsovin.Hub.Protocol;

namespace Tarsovin.Tools;

public partial class LocalHub
{
    /// <summary>Signs in as a new player, uploads the scores, and signs out again. Returns the player's id.</summary>
    public ulong UploadScores(string name, params BoardScore[] scores)
    {
        TextWatch.WrittenByPlayers.Add(name);
        ulong id = 0;
        var link = new HubLink
        {
            Root = Root,
            Name = name,
            OnSignedIn = (_, identity) => id = identity.Id,
            OnCallback = (_, _) => { },
        };
        link.Open();
        Receipt? receipt = null;
        link.Ask(hub => hub.UploadScores(scores), answer => receipt = answer).Wait();
        link.Close();
        return receipt is { Accepted: true } ? id : throw new IOException("The hub did not take the scores.");
    }
}
