/*
 * Checks what happens when a game ends: the rating, the result and statistics pages, the handling
 * of saves, the sound, sharing and playing again. Most tests start a game, play a few turns and
 * call End, which sets a score card, ends the game and returns the opened window. They then use
 * the window as a player would, by keys, buttons or its own methods, and look at texts, saved
 * files and scenes.
 */
namespace Tarsovin.Game.Tests;

public class GameOverTests
{
    /// <summary>
    /// The same 720 points earn fewer stars on a higher difficulty. A negative score gives none
    /// rather than a negative number, and a lost game gives none however high its score. The
    /// difficulty is a plain integer, so 7 can be passed without a named constant.
    /// </summary>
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
    public void The_end_screen_shows_how_the_game_ended_and_only_a_victory_deletes_the_save(
        bool won,
        ScoreCard.CustomReason reason,
        string title,
        string icon,
        string phrase
    )
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        // A save has to exist before the end, or its absence after a victory would prove nothing.
        game.QuickSave();

        var card = End(game, won, reason).endGameCard;

        Assert.True(card.Node.IsLive);
        Assert.Equal((title, icon), (card.result.Text, card.endGameIcon.currentState));
        Assert.Contains(phrase, card.resultMessage.Text);
        // A save outlives a defeat, whatever its reason.
        Assert.Equal(!won, App.HasSavedGame(Constants.QuickSaveFilename));
    }

    [Fact]
    public void Winning_a_campaign_map_deletes_its_own_save_and_not_the_standard_one()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        // This standard save is made first and has to survive the campaign victory below.
        game.QuickSave();
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        // The result is checked because the last assertion expects a missing file, which a failed
        // save would also produce.
        Assert.True(game.PlayTurns(2).QuickSave());

        End(game, won: true);

        Assert.True(App.HasSavedGame(Constants.QuickSaveFilename));
        Assert.False(App.HasSavedGame(Constants.QuickSaveCampaignFilename));
    }

    /// <summary>
    /// The last two names lead to a picture outside the scenario's own folder, one by a relative
    /// and one by an absolute path. Attributes take only constants, so {data} stands for the data
    /// folder and is replaced in the test.
    /// </summary>
    [Theory]
    [InlineData("own.png", true)]
    [InlineData("../../secret.png", false)]
    [InlineData("{data}/secret.png", false)]
    public void A_scenario_can_show_only_its_own_pictures_of_a_governor(string icon, bool isShown)
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        // The scenario is attached to the game already running, so that the end screen treats it
        // as the game's scenario.
        var scenario = game.World.launchdata.scenario = Scenario.CreateNew("scenario", root: Application.DataFolder);
        string pictures = Directory.CreateDirectory(scenario.GetImagesDirectory()).FullName;
        using var png = new SkiaSharp.SKBitmap(4, 4).Encode(SkiaSharp.SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(Path.Combine(pictures, "own.png"), png.ToArray());
        // A real picture is put outside the folder too, so a refusal cannot be explained by a
        // missing or unreadable file.
        File.WriteAllBytes(Path.Combine(Application.DataFolder, "secret.png"), png.ToArray());
        scenario.overview.scenario_governor_selection = Enum.GetValues<Governor.Type>()[1];
        scenario.overview.custom_gov_icon = icon.Replace("{data}", Application.DataFolder);

        string? shown = End(game, won: true).endStatsCard.governor.currentState;

        // If the picture is refused, the governor is shown with the partner's usual one.
        Assert.Equal(isShown ? "scenario_custom" : game.World.partner.ident, shown);
    }

    [Fact]
    public void The_music_remains_off_during_the_end_sound_even_if_a_window_was_closed()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        game.World.gameView.region.Open();

        // The region window has 30 frames to open before the game ends, and ending the game must
        // close it. Closing a window must not bring the music back while the end sound plays.
        var window = End(game.PlayFrames(30), won: true);

        Assert.False(game.World.gameView.region.IsOpen());
        Assert.Equal((true, 0), (window.endGameSound?.IsPlaying, SoundController.sharedInstance.bgm.Volume));
        // The silence is temporary: the music has to return to full volume within 30 seconds.
        game.PlayUntil(() => SoundController.sharedInstance.bgm.Volume >= 1, seconds: 30);
    }

    [Fact]
    public void The_return_key_continues_from_the_result_to_the_statistics_and_then_to_the_menu()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        var window = End(game, won: true);

        game.Host.Tap(Key.Return);
        // The first key press has to have its effect before the second one, or both could reach
        // the result page.
        game.PlayFrames(60);
        Assert.True(window.layout.Current(GameOverWindow.StatsPage));

        game.Host.Tap(Key.Return);
        Assert.True(game.PlayFrames(60).Host.StepUntil(() => Scenes.Find<DoZOR3d>() != null));
    }

    [Fact]
    public void The_lifetime_statistics_use_one_column_if_there_is_no_room_for_two()
    {
        using var game = TestGame.Boot();
        var panel = new MenuHighScoreStats3d();
        // A panel 300 wide is too narrow for two columns.
        Scenes.Add(new Canvas()).Add(new Widget(panel).AsStack().Size(300, 800).At(0, 0));
        game.PlayFrames(2);

        Assert.Equal((1, 21), (panel.columnCount, panel.GetNumberOfCells()));
        // In a single column every partner takes a row of its own, so the first cell is as high as
        // all partners together.
        Assert.Equal(Partner.All.Length * ListStatItem.CellSize.Y, panel.GetCellViewSize(0));
    }

    [Fact]
    public void A_window_opened_without_a_result_shows_a_loss_that_can_be_shared()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        var window = (GameOverWindow3d)game.World.gameView.gameOverWindow;

        // End is not used here, so no score card is set beforehand and the window has to cope with
        // that. It shows a loss.
        window.Open();
        game.PlayFrames(30);

        Assert.Same(window.scoreCard, game.World.playerScoreCard);
        Assert.Contains("failed to defeat the Insurgency", window.endStatsCard.social.description.Text);
    }

    /// <summary>
    /// A challenge counts towards the total of games started but not towards the games of its map.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Playing_again_passes_the_result_to_the_menu_and_uses_the_same_settings_and_counts_a_game(
        bool isChallenge,
        int gamesOnMap
    )
    {
        using var game = TestGame
            .Start(
                Launcher.FloodPlains,
                configure: launch => launch.challenge = isChallenge ? new(5, Difficulty.Normal, false) : null
            )
            .PlayTurns(2);
        var window = End(game, won: false);
        // Kept before replaying, so that the settings handed to the menu can be compared with
        // those of the finished game.
        var launch = game.World.launchdata;
        // The replay button is on the statistics page, so the result page has to be left first.
        window.OnContinue();
        Assert.True(window.endStatsCard.replayButton.IsLive);

        window.endStatsCard.GoReplay();

        // The order matters: the score card is passed first, then the launch data.
        Assert.Collection(
            ExitData.setup,
            exit => Assert.Same(window.scoreCard, exit.scoreCard),
            exit => Assert.Same(launch, exit.launchData)
        );
        Assert.Equal((1, gamesOnMap), (App.sharedSettings.cloud.games_started, Launcher.FloodPlains.gamesStarted));
    }

    [Fact]
    public void A_reused_row_of_maps_does_not_change_its_previous_map()
    {
        using var game = TestGame.Boot();
        var (row, area, pictures) = (new ListStatItemMap(), Scenes.Add(new Canvas()), new SpriteGenerator());
        area.Add(row.Node);
        var (first, second) = (Map(Launcher.Khost, "one"), Map(Launcher.Herat, "two"));
        row.InitWith(first, area, pictures, showDivider: false);
        // Expands the first map. This state belongs to the bundle and not to the row, which is
        // about to be reused.
        row.Toggle();

        row.InitWith(second, area, pictures, showDivider: false);
        // Must close only the second map. A row still tied to its previous bundle would collapse
        // the first one here.
        row.Close();
        game.PlayFrames(1);

        Assert.True(first.expanded);
        Assert.True(first.GetCellViewSize() > second.GetCellViewSize());
        // The statistics of the first map must be gone from the row, which leaves the single entry
        // of the second.
        Assert.Equal("two", Assert.Single(row.statRowParent.Children).Need<ListStatItem>().statValue.Text);

        // Creates a closed bundle with a single statistic, whose value tells the two maps apart.
        static MapStatBundle Map(Launcher map, string value) =>
            new(
                map.region_name,
                map,
                ListStatItemMap.ClosedHeight,
                [new SimpleStatBundle("Games Won", () => value, 56, StatBundle.Type.Standard)],
                StatBundle.Type.Map
            );
    }

    /// <summary>
    /// The link is a regular expression, hence the escaped question mark and \S+ for the encoded
    /// description. An empty one requires the text to end without any link.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData(
        "https://example.org",
        @" https://example.org/tarsovin/share/generic\?title=Tarsovin&description=My%20\S+&region=khost"
    )]
    public void Copying_the_result_includes_a_link_only_if_one_is_configured(string site, string link)
    {
        // Declared before the game, so it is disposed after it and the address applies for as long
        // as the game lasts.
        using var address = new TestAddress("SHARE_URL", site);
        using var game = TestGame.Start(Launcher.Khost).PlayTurns(2);
        End(game, won: true).GoStatsClack();
        var card = game.PlayFrames(2).World.gameView.gameOverWindow.GetInChildren<SocialShareCard>();

        List<string> copied = [];
        // Without a card the loop does not run, and the count of three popups below fails. The
        // clipboard is read after each click because the next one overwrites it.
        foreach (var button in card?.GetAllInChildren<Button>() ?? [])
        {
            button.Click();
            copied.Add(Application.Clipboard);
        }

        Assert.Equal(3, Scenes.FindAll<MenuPopup>().Count(popup => popup.title.Text == "Copied to the clipboard"));
        Assert.Matches($"President!{link}$", copied[0]);
        // The first text has no hashtag; the others have one between the message and the link.
        Assert.All(copied[1..], words => Assert.Matches($"President! #Tarsovin{link}$", words));
    }

    /// <summary>
    /// Ends the game with the given result and returns its window. The score card must be set
    /// before EndGame, so that the window finds the result there, and the 30 frames give the window
    /// time to open.
    /// </summary>
    static GameOverWindow3d End(TestGame game, bool won, ScoreCard.CustomReason reason = ScoreCard.CustomReason.None)
    {
        var world = game.World;
        world.playerScoreCard = new ScoreCard(won, world.simulation, world, 0, reason);
        world.EndGame();
        game.PlayFrames(30);
        return (GameOverWindow3d)world.gameView.gameOverWindow;
    }
}
