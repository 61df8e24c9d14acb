namespace Tarsovin.Playing;

/// <summary>
/// Plays campaigns and challenges through the menus by clicks, but sets the results of the games itself.
/// </summary>
/// <param name="onScreen">Is called with the name of each screen that appears.</param>
public sealed class CampaignPlayer(GameDriver game, Action<string>? onScreen = null)
{
    readonly MenuPlayer player = new(game.Host, byFinger: FrontEnd.IsTouch);

    public static DoZOR Menu => Scenes.Find<DoZOR>() ?? throw new InvalidOperationException("The menu is not open.");
    public static Campaign Campaign =>
        Menu.activeCampaign ?? throw new InvalidOperationException("No campaign is loaded.");

    /// <summary>Gives the player's profile everything that is needed to unlock these modes.</summary>
    public static void UnlockModes()
    {
        foreach (var unlock in Enum.GetValues<Unlockable>())
            UnlockManager.MakeAvailable(unlock);
        var record = App.sharedSettings;
        record.numberWins = 2;
        record.firstTimeCampaign = record.askedToPlayTutorial = true;
        record.Save();
    }

    /// <summary>Loads the menu, and clicks an entry of its single-player hub.</summary>
    public CampaignPlayer Enter(string entry)
    {
        player.OpenMenu().Click(FrontEnd.IsTouch ? "Play" : "Single Player");
        onScreen?.Invoke("hub");
        player.Click(entry);
        return this;
    }

    /// <summary>Creates a campaign, and stops at the choice of the first region.</summary>
    public CampaignPlayer Create(string difficulty = "Normal")
    {
        Enter("Campaign");
        onScreen?.Invoke("name");
        player.Click("Next", difficulty);
        if (!FrontEnd.IsTouch)
            player.Click("Create Campaign");
        return AwaitRegions();
    }

    /// <summary>Starts the last region on offer with an unused governor.</summary>
    public CampaignPlayer StartStage()
    {
        onScreen?.Invoke("regions");
        player.Click(Campaign.GetPlayableGauntlets()[^1].gauntletName);
        onScreen?.Invoke("region chosen");
        player.Click(FrontEnd.IsTouch ? "Continue" : "Next");
        onScreen?.Invoke("governor");

        player.Click(Partner.All.First(it => Campaign.GetPartnerCount(it) == 0).title);
        if (!FrontEnd.IsTouch)
            player.Click("Next");
        onScreen?.Invoke("advisers");
        return Launch(FrontEnd.IsTouch ? "Next" : "Start Game");
    }

    public CampaignPlayer Launch(string button)
    {
        player.Click(button).AwaitGame();
        return this;
    }

    /// <summary>Ends the running game with this result, and stops at the page after the result.</summary>
    public CampaignPlayer Finish(bool won)
    {
        var world = game.World;
        game.PlayUntil("a clear map", world.gameView.CanShowDialog);
        if (!world.nexus.Exists())
            game.PlaceHeadquarters();
        game.PlayTurns(2);
        if (!won)
            world.simulation.no_progress_auth -= world.simulation.authority + 1;
        world.playerScoreCard ??= new ScoreCard(won, world.simulation, world, 1);
        game.PlayUntil("the end", () => world.IsGameOver);
        player.Settle().Settle().Click("Continue");
        return this;
    }

    /// <summary>Leaves a finished game, and closes the pop-ups that the menu greets it with.</summary>
    public CampaignPlayer ReturnToMenu()
    {
        while (App.GetWorld() != null)
            player.Click(MenuPlayer.Find("Main Menu") ?? MenuPlayer.Need("Continue"));
        return DismissPopups();
    }

    public CampaignPlayer SaveAndQuit()
    {
        game.PlayUntil("a clear map", game.World.gameView.CanShowDialog);
        player.Settle().Press(Key.Escape).Click(FrontEnd.IsTouch ? "Quit" : "Save and Quit", "Save and Quit").Settle();
        return this;
    }

    /// <summary>Chooses a tactic, and stops at the choice of a region.</summary>
    public CampaignPlayer TakeTactic(int index = 0)
    {
        if (MenuPlayer.Sees("The Insurgents have adapted"))
        {
            onScreen?.Invoke("insurgent tactic");
            player.Click("Continue");
        }
        player.Click(Menu.perk.playerPerkButtons[index].toggle);
        onScreen?.Invoke("offer");
        player.Click("Select");
        return AwaitRegions();
    }

    CampaignPlayer AwaitRegions()
    {
        game.Await("the regions", () => Menu.Top is MenuMapSelect3d or CampaignMapSelect);
        return DismissPopups();
    }

    CampaignPlayer DismissPopups()
    {
        player.Settle();
        while (Scenes.Find<MenuPopup>() != null)
            player.Press(Key.Escape);
        return this;
    }
}
