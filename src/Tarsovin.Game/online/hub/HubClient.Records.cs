using System.Threading.Tasks;
using Tarsovin.Hub.Protocol;

namespace vantor.engine;

// Statistics and leaderboards.
public partial class HubClient
{
    readonly Dictionary<ulong, Dictionary<string, int>> statistics = [];

    /// <summary>The parameters are the player's id, and whether the request has succeeded.</summary>
    public event Action<ulong, bool>? UserStatsReceived;

    /// <summary>Downloads a player's statistics. Afterwards, <see cref="GetUserStat"/> can return them.</summary>
    public void RequestUserStats(ulong player, Action<bool>? onReceived = null) =>
        Ask(
            hub => hub.RequestUserStats(player),
            answer =>
            {
                if (answer != null)
                {
                    Remember(answer.Player);
                    statistics[player] = answer.Statistics;
                }
                onReceived?.Invoke(answer != null);
                UserStatsReceived?.Invoke(player, answer != null);
            }
        );

    /// <summary>Returns null if that player's statistics have not been downloaded.</summary>
    public int? GetUserStat(ulong player, string name) =>
        statistics.GetValueOrDefault(player)?.GetValueOrDefault(name, TrackedStats.DefaultOf(name));

    // The hub calls this when the player's game on another computer has stored something new.
    Task IHubCallbacks.StatsChanged()
    {
        AndroidSync.Download();
        Platform.SyncStatistics();
        return Task.CompletedTask;
    }

    public void UploadScores(BoardScore[] scores, Action<bool>? onUploaded = null) =>
        Ask(hub => hub.UploadScores(scores), receipt => onUploaded?.Invoke(receipt is { Accepted: true }));

    public void DownloadScores(Board board, int first, int last, Action<BoardPage?> onAnswer) =>
        Ask(
            hub => hub.DownloadScores(board, first, last),
            page =>
            {
                foreach (var entry in page?.Entries ?? [])
                {
                    Remember(entry.Player);
                    if (entry.Partner != null)
                        Remember(entry.Partner);
                }
                onAnswer(page);
            }
        );
}
