/*
 * Brings the player's completed achievements and the platform's into agreement. Sync asks the hub
 * for the stats of the local player, and the answer arrives in OnUserStatsReceived, which starts
 * the comparison only on success. SyncAchievements then goes through the achievements and copies
 * each missing one to the side that lacks it.
 */
namespace vantor.engine;

/// <summary>
/// Synchronises the completed achievements in the settings with those of the <see cref="Platform"/>. Neither loses any.
/// </summary>
public class SteamStatSync
{
    public void Sync() => SteamManager.Hub.RequestUserStats(SteamManager.Hub.LocalId, OnUserStatsReceived);

    public void OnUserStatsReceived(bool success)
    {
        if (success)
            SyncAchievements();
        else
            Log.Debug("User Stats not recieved, progress will not be sync'd");
    }

    public void OnAchievementStored(string name) => Log.Debug("Achievement: {0} unlocked", name);

    public void SyncAchievements()
    {
        var completed = App.sharedSettings.progress.completedAchievements;
        foreach (var achievement in Achievement.GetAll())
        {
            bool isCompleted = completed.Contains(achievement.ordinalValue);
            // A null answer from the platform skips the achievement, as does agreement. Below this
            // line exactly one side has it.
            if (Platform.IsAchieved(achievement.playIdent) is not { } isAchieved || isAchieved == isCompleted)
                continue;
            if (isAchieved)
            {
                Log.Debug(
                    "Achievement {0} unlocked on Steam but not in progress completedAchievements, unlocking now!",
                    achievement.playIdent
                );
                completed.Add(achievement.ordinalValue);
            }
            else if (Platform.ReportAchievement(achievement.playIdent))
                OnAchievementStored(achievement.playIdent);
        }
    }
}
