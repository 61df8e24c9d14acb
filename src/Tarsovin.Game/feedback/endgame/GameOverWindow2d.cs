namespace vantor.ui;

/// <summary>The touch front end's game-over window.</summary>
public partial class GameOverWindow2d : GameOverWindow
{
    public required Label mapname;
    public required EndStatsCard endStatsCard;
    public required SocialShareCard socialShareCard;
    public required Confetti challengeParticles;

    public override void InitWithScoreCard(ScoreCard card)
    {
        var launch = world.launchdata;
        SetScoreCard(card);
        mapname.English = "{region}";
        challengeParticles.Active = false;
        if (card.gameWin && launch.isChallenge)
            Celebrate(launch.difficulty);

        endGameCard.InitWithScoreCard(card);
        endStatsCard.InitWithScoreCard(card);
        socialShareCard.InitWithScoreCard(card);
        perkBox.ShowIfUsed();
        RecordResult(card);
    }

    /// <summary>Goes forward from the result, with the click sound. A campaign skips the page for sharing.</summary>
    public void GoSocialClick() => ClickTo(world.launchdata.isCampaign ? StatsPage : SocialPage);

    /// <summary>Goes back from the statistics, with the sound for closing.</summary>
    public void GoSocialClack() => ClackTo(world.launchdata.isCampaign ? EndPage : SocialPage);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Log.Debug("Awake GameOverWindow2d");
        SetUpPages(endStatsCard, socialShareCard);
        fader.OnWillShow += OnWillShow;
    }

    void Celebrate(int difficulty)
    {
        if (difficulty == Difficulty.Brutal)
            challengeParticles.Color = Confetti.Brutal;
        challengeParticles.Play(alreadyFalling: true);
    }
}
