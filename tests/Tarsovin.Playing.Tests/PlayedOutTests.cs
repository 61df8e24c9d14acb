/*
 * Reaches a campaign map and a subscribed scenario through the menus, then hands over to PlayOut,
 * which places the headquarters, lets AutomaticGame finish the match and returns whether it was
 * won. Either outcome is accepted, so the campaign test derives its expectations from that value.
 */
namespace Tarsovin.Playing.Tests;

/// <summary>Plays the modes that are deep in the menu, from the menu to an actual result.</summary>
public class PlayedOutTests
{
    [Fact]
    public void A_campaign_map_is_played_to_its_end_and_counts_for_the_campaign()
    {
        using var game = TestGame.Boot();
        CampaignPlayer.UnlockModes();
        var general = new CampaignPlayer(game.Driver).Create("Casual").StartStage();

        bool won = PlayOut(game);
        var campaign = Campaign.LoadFromSave(Constants.CampaignFilename)!;
        general.ReturnToMenu();

        // A win must read (1, false), one map won and the campaign still open; a defeat must read
        // (0, true), since a single loss ends the campaign.
        Assert.Equal((won ? 1 : 0, !won), (campaign.GetNumWon(), campaign.IsOver));
        Assert.True(MenuPlayer.Sees(won ? "The Insurgents have adapted" : "Defeat"));
    }

    [Fact]
    public void A_scenario_from_a_hub_s_store_is_played_to_its_end()
    {
        using var hub = new LocalHub();
        using var game = TestGame.Boot();
        hub.AddScenarios(1);
        hub.SignIn("Reader");
        var player = new ScenarioPlayer(game.Driver).OpenBrowser().OpenTab("New").Choose(SampleHubContent.TitleOf(0));
        player.Menus.Click("Subscribe");

        Assert.Equal(SampleHubContent.TitleOf(0), player.Play().launchdata.scenario?.meta.title);
        PlayOut(game);
    }

    static bool PlayOut(TestGame game)
    {
        game.Driver.PlaceHeadquarters();
        new AutomaticGame(game.Driver, new GamePlan(game.World.launchdata.meta, Seed: 1)).PlayOn();
        // Gives the end screen 120 frames to open before it is checked.
        game.PlayFrames(120);

        Assert.True(game.World.gameView.gameOverWindow.IsOpen(), $"There is no end screen at turn {game.Turn}.");
        return game.World.playerScoreCard!.gameWin;
    }
}
