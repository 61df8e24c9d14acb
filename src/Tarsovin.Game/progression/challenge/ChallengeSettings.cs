namespace vantor.game;

[Serializable]
public class ChallengeHighScore
{
    public int score;
    public int seed;
}

/// <summary>The data about challenges in the settings file.</summary>
[Serializable]
public class ChallengeSettings
{
    public int lastCompletedNormalChallengeSeed = -1;
    public int lastCompletedBrutalChallengeSeed = -1;

    /// <summary>When the player last opened the challenges of the week, in UTC ticks.</summary>
    public long challengeNotificationDismissedServerTicks = -1;

    /// <summary>Not used, but the settings file contains it.</summary>
    public bool challengeNotEnglish;
    public SeedMessage? challengeSeedCache;
    public ChallengeHighScore? normalChallengeHighScore;
    public ChallengeHighScore? brutalChallengeHighScore;
    public bool hasDismissedChallengeNotificationsPopup;
    public bool hasEnabledNotifications;
}
