using Dapper;
using Microsoft.Data.Sqlite;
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
        link.Open().Wait();
        foreach (var score in scores)
            Introduce(id, Boards.PartnerIn(score.Details));
        Receipt? receipt = null;
        link.Ask(hub => hub.UploadScores(scores), answer => receipt = answer).Wait();
        link.Close();
        return receipt is { Accepted: true } ? id : throw new IOException("The hub did not take the scores.");
    }

    /// <summary>Lets the two name each other on the co-op boards, as if they had been in a lobby together.</summary>
    public void Introduce(ulong player, ulong partner)
    {
        using var database = new SqliteConnection(
            $"Data Source={Path.Combine(DataFolder, Hub.Database.FileName)};Pooling=False"
        );
        database.Execute(
            "INSERT OR IGNORE INTO meetings VALUES (@low, @high)",
            new { low = (long)Math.Min(player, partner), high = (long)Math.Max(player, partner) }
        );
    }
}
