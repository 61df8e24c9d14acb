namespace Tarsovin.Game.Tests;

public class GameOverTests
{
    [Theory]
    [InlineData(true, 720, Difficulty.Normal, 2)]
    [InlineData(true, 720, Difficulty.Brutal, 1)]
    [InlineData(true, 1200, Difficulty.Normal, 5)]
    [InlineData(true, -5000, Difficulty.Casual, 0)]
    [InlineData(true, 13500, 7, 3)]
    [InlineData(false, 5000, Difficulty.Casual, 0)]
    public void Stars_rate_the_score_against_the_difficulty(bool won, float score, int difficulty, int stars) =>
        Assert.Equal(stars, EndStatsCard.StarsEarned(won, score, difficulty));

    [Theory]
    [InlineData(true, ScoreCard.CustomReason.None, "Victory", "win", "defeated the Insurgents")]
    [InlineData(false, ScoreCard.CustomReason.None, "Defeat", "lose", "unfortunately lost the region")]
    [InlineData(false, ScoreCard.CustomReason.DamDestroyedNotStarted, "Dam Destroyed", "lose dam", "start repairs")]
    [InlineData(false, ScoreCard.CustomReason.CampaignForfeit, "Region Lost", "lose", "forfeiting")]
    public void The_end_card_says_how_the_game_ended_and_only_a_win_costs_the_save(
        bool won,
        ScoreCard.CustomReason reason,
        string title,
        string icon,
        string phrase
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.QuickSave();

        var card = End(game, won, reason).endGameCard;

        Assert.True(card.Node.IsLive);
        Assert.Equal((title, icon), (card.result.Text, card.endGameIcon.currentState));
        Assert.Contains(phrase, card.resultMessage.Text);
        Assert.Equal(!won, App.HasSavedGame(Constants.QuickSaveFilename));
    }

    [Fact]
    public void A_window_opened_without_a_result_shows_a_loss_that_can_be_shared()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        var window = (GameOverWindow3d)game.World.gameView.gameOverWindow;

        window.Open();
        game.PlayFrames(30);

        Assert.Same(window.scoreCard, game.World.playerScoreCard);
        Assert.Contains("failed to defeat the Insurgency", window.endStatsCard.social.description.Text);
    }

    [Fact]
    public void Playing_again_leaves_the_menu_the_result_and_then_the_same_set_up()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        var window = End(game, won: false);
        var launch = game.World.launchdata;
        window.OnContinue();
        Assert.True(window.endStatsCard.replayButton.IsLive);

        window.endStatsCard.GoReplay();

        Assert.Collection(
            ExitData.setup,
            exit => Assert.Same(window.scoreCard, exit.scoreCard),
            exit => Assert.Same(launch, exit.launchData)
        );
    }

    [Fact]
    public void A_recycled_map_row_leaves_its_previous_map_as_it_was()
    {
        using var game = TestGame.Boot();
        var (row, area, pictures) = (new ListStatItemMap(), Scenes.Add(new Canvas()), new SpriteGenerator());
        area.Add(row.Node);
        var (first, second) = (Map(Launcher.Khost, "one"), Map(Launcher.Herat, "two"));
        row.InitWith(first, area, pictures, showDivider: false);
        row.Toggle();

        row.InitWith(second, area, pictures, showDivider: false);
        row.Close();
        game.PlayFrames(1);

        Assert.True(first.expanded);
        Assert.True(first.GetCellViewSize() > second.GetCellViewSize());
        Assert.Equal("two", Assert.Single(row.statRowParent.Children).Need<ListStatItem>().statValue.Text);

        static MapStatBundle Map(Launcher map, string value) =>
            new(
                map.region_name,
                map,
                ListStatItemMap.ClosedHeight,
                [new SimpleStatBundle("Games Won", () => value, 56, StatBundle.Type.Standard)],
                StatBundle.Type.Map
            );
    }

    static GameOverWindow3d End(TestGame game, bool won, ScoreCard.CustomReason reason = ScoreCard.CustomReason.None)
    {
        var world = game.World;
        GlobalState.ForcedPause.Retain();
        world.playerScoreCard = new ScoreCard(won, world.simulation, world, 0, reason);
        world.gameView.gameOverWindow.Open();
        game.PlayFrames(30);
        return (GameOverWindow3d)world.gameView.gameOverWindow;
    }
}
