namespace vantor.game;

/// <summary>The result of a finished campaign: its score, stars, statistics and achievements.</summary>
public class CampaignResult(Campaign campaign)
{
    public const int MaxStars = 5;
    const float TurnsForUnfinishedStage = 10000;
    const float ScoreScale = 100000000;

    /// <summary>Indexed by difficulty.</summary>
    static readonly float[] StarDivisors = [10000, 55000, 150000, 300000];

    /// <summary>The maps with a score card, in the campaign's order.</summary>
    public readonly List<Gauntlet> played = campaign.gauntlets.FindAll(stage => stage.scoreCard != null);

    public int TotalTurns => played.Sum(TurnsOf);
    public int TotalReputation => played.Sum(stage => (int)(stage.scoreCard?.authority ?? 0));
    public Gauntlet? Fastest => played.MinBy(TurnsOf);
    public Gauntlet? Slowest => played.MaxBy(TurnsOf);

    /// <summary>The more turns, the lower the score. On higher difficulties, turns count less.</summary>
    public int Score
    {
        get
        {
            float turns =
                TotalTurns + TurnsForUnfinishedStage * (campaign.gauntlets.Count - campaign.GetNumCompleted());
            return (int)(ScoreScale / MathF.Pow(turns * turns, 1 / (campaign.difficulty / 3f + 2)));
        }
    }

    public int Stars =>
        campaign.hasWon
            ? Maths.Clamp(
                Maths.RoundToInt(Score * (campaign.difficulty + 1f) / StarDivisors[campaign.difficulty]),
                1,
                MaxStars
            )
            : 0;

    public IEnumerable<Achievement> Achievements
    {
        get
        {
            bool won = campaign.hasWon;
            (bool isEarned, Achievement achievement)[] table =
            [
                (campaign.hasLost, Achievement.you_are_not_prepared),
                (won, Achievement.mission_accomplished),
                (won && campaign.difficulty == Difficulty.Brutal, Achievement.mission_improbable),
                (won && campaign.difficulty == Difficulty.MegaBrutal, Achievement.mission_impossible),
                (won && campaign.only_halvesk, Achievement.only_tolvar), // Without advisers.
                (won && campaign.the_art_of_war, Achievement.the_art_of_war),
                (won && campaign.arbitrary_deadline, Achievement.arbitrary_deadline),
                (won && campaign.honesty_is_the_best_policy, Achievement.honesty_is_the_best_policy),
            ];
            return table.Where(row => row.isEarned).Select(row => row.achievement);
        }
    }

    public static int TurnsOf(Gauntlet stage) => (int)(stage.scoreCard?.gameturn ?? 0);

    /// <summary>
    /// Adds a win to the player's statistics and saves them, because the campaign's file will be deleted.
    /// </summary>
    public void Record()
    {
        if (!campaign.hasWon)
            return;
        var record = App.sharedSettings.cloud;
        record.campaigns_won++;
        if (TotalTurns > 0 && (TotalTurns < record.best_campaign_time || record.best_campaign_time < 1))
            record.best_campaign_time = TotalTurns;
        App.sharedSettings.Save();
    }
}
