namespace Tarsovin.Game.Tests;

public static class ScenarioSteps
{
    /// <summary>
    /// The desktop front end loads a named save from the list. The touch front end resumes the quick save.
    /// </summary>
    public static void SaveAndLoadThroughTheMenu(this TestGame game)
    {
        var player = new ScenarioPlayer(game.Driver);
        if (FrontEnd.IsTouch)
        {
            Assert.True(game.QuickSave());
            player.Menus.OpenMenu().Click("Play", "Load Game");
        }
        else
        {
            Assert.True(App.SaveGameWithMeta(new SaveMeta(game.World, autosave: false), game.World));
            player.Menus.OpenMenu().Click("Load Game").Click(player.Menus.Menu.load.loadSavePanel.action);
        }
        player.AwaitLoading();
        player.Menus.AwaitGame();
    }

    /// <summary>Places the headquarters, sets up a victory, and clicks through the final screens to the menu.</summary>
    public static void WinAndLeave(this TestGame game)
    {
        game.Driver.PlaceHeadquarters();
        game.World.playerScoreCard = new ScoreCard(gameWin: true, game.World.simulation, game.World);
        game.PlayUntil(() => game.World.IsGameOver);
        var menus = new ScenarioPlayer(game.Driver).Menus;
        for (int page = 0; page < 12 && Scenes.Find<DoZOR>() == null; page++)
        {
            game.PlayFrames(120);
            if ((MenuPlayer.Find("Continue") ?? MenuPlayer.Find("Main Menu")) is { } onwards)
                menus.Click(onwards);
        }
        menus.Settle();
    }
}
