/*
 * Plays campaigns through the menus of the desktop and touch front ends and checks screens, saved
 * files and shared settings. A test boots the game, prepares a campaign by clicking through the
 * menu or in code with NewCampaign, Owe or SaveAStage, and then enters the campaign screen.
 * Current is the campaign that the menu player reports, whereas Saved is loaded from disk at each
 * use, so what is shown can be told from what is kept. Tests restart the game where state must
 * come back from disk. LeaveTheEnd closes a finished campaign and checks that its files are gone.
 */
namespace Tarsovin.Game.Tests;

public sealed class CampaignScreenTests : IDisposable
{
    /// <summary>
    /// Stays null until a test boots the game. Boot must therefore come first, and Dispose relies
    /// on it too.
    /// </summary>
    TestGame game = null!;

    static DoZOR Menu => CampaignPlayer.Menu;
    static Campaign Current => CampaignPlayer.Campaign;
    static Campaign Saved => Campaign.LoadFromSave(Constants.CampaignFilename)!;
    static string QuickSavePath => Path.Combine(Constants.SaveLocation, Constants.QuickSaveCampaignFilename);

    /// <summary>
    /// Created anew at each use, because the host and the front end depend on the game that the
    /// test has booted.
    /// </summary>
    MenuPlayer Player => new(game.Host, byFinger: FrontEnd.IsTouch);
    CampaignPlayer Campaigns => new(game.Driver);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_desktop_campaign_button_shows_a_padlock_while_campaigns_are_locked()
    {
        // Boots without the helper below, which would unlock the campaigns at once.
        game = TestGame.Boot();
        Player.OpenMenu();
        var modes = ((DoZOR3d)Menu).singlePlayer;

        Player.Click("Single Player", "Campaign");
        Assert.True(modes.campaignPadlock.Active && !MenuPlayer.Sees("Create Campaign"));
        Player.Click("Back");
        Player.Press(Key.Escape);

        // One map completed at the lowest setting used here is enough, and the same clicks now
        // lead to the campaign menu.
        Launcher.FloodPlains.highestCompletedDifficulty = Difficulty.Casual;
        Player.Click("Single Player", "Campaign");
        Assert.True(!modes.campaignPadlock.Active && MenuPlayer.Sees("Create Campaign"));
    }

    [Fact]
    public void The_list_of_tactics_after_a_game_can_be_closed()
    {
        Boot(touch: false);
        Campaigns.Create().StartStage().Finish(won: true);

        Player.Click("Tactics", "Close");

        Assert.Null(Scenes.Find<PerkPopup>());
    }

    /// <summary>
    /// Wins the first map, restarts while a tactic is still to be chosen, restarts again in the
    /// middle of the second map, and then wins the rest. Each restart checks that the campaign goes
    /// on from the same point.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_campaign_can_be_played_to_victory_with_restarts_in_between(bool touch)
    {
        Boot(touch);
        Campaigns.Create().StartStage().Finish(won: true).ReturnToMenu();
        var revealed = Assert.Single(Current.rebelUnlockedPerks);
        Assert.True(MenuPlayer.Sees(revealed.title));
        if (touch)
            Player.Click("Continue");
        // Copies the pool, so that the offer can be compared after the restart. The same three
        // tactics must return in the same order instead of being drawn again.
        Perk[] offer = [.. Current.playerPerkPool];

        game.Restart();
        Resume();
        Assert.Equal(3, offer.Length);
        Assert.Equal(offer.Select(perk => perk.title), Menu.perk.playerPerkButtons.Select(card => card.title.Text));
        Campaigns.TakeTactic(1);
        Player.Press(Key.Escape);
        Assert.True(Menu.Top is CampaignLoadPanel3d or MenuPlay, $"Back led to {Menu.Top}.");

        Resume().StartStage();
        // The second card was taken, so this tactic and the revealed insurgent one are active on
        // the next map, while the first card is not.
        Assert.True(game.World.perks.IsEnabled(revealed) && game.World.perks.IsEnabled(offer[1]));
        Assert.False(game.World.perks.IsEnabled(offer[0]));
        game.Driver.PlaceHeadquarters();
        game.PlayTurns(3);
        var (map, turn) = (game.World.launchdata.meta, game.Turn);
        Campaigns.SaveAndQuit();

        game.Restart();
        Campaigns.Enter("Campaign").Launch("Continue");
        Assert.Equal(map, game.World.launchdata.meta);
        Assert.InRange(game.Turn, turn, turn + 3);
        // One map is won before the loop and the second is being played when it begins, so each
        // pass ends with as many won maps as its number. The last pass starts the fifth map, which
        // is won after the loop.
        for (int stage = 2; stage < 5; stage++)
        {
            Campaigns.Finish(won: true).ReturnToMenu().TakeTactic();
            var zones = Menu.menuCampaignMinimap.minimaps.Single(layout => layout.Node.Active).zones;
            Assert.Equal(stage, zones.Count(zone => zone.isWon));
            Assert.Equal(Current.gauntlets.Select(it => it.IsWon), zones.Select(zone => zone.isWon));
            Campaigns.StartStage();
        }
        Campaigns.Finish(won: true).ReturnToMenu();
        Assert.True(MenuPlayer.Sees("Victory!") && MenuPlayer.Sees("Achievement Unlocked"));
        // The total must be read before the end screen is left, since that deletes the campaign.
        int turns = new CampaignResult(Current).TotalTurns;
        LeaveTheEnd();

        game.Restart();
        var record = App.sharedSettings;
        Assert.Equal((1, turns), (record.cloud.campaigns_won, record.cloud.best_campaign_time));
        Assert.True(record.progress.completedAchievements[Achievement.mission_accomplished.ordinalValue]);
    }

    /// <summary>
    /// Makes the settings file impossible to write and checks that ending the campaign then keeps
    /// both the victory screen and the save. Once the file can be written, the same button records
    /// the victory and removes the campaign.
    /// </summary>
    [Fact]
    public void A_won_campaign_stays_until_its_victory_is_written()
    {
        Boot(touch: false);
        game.Launch(new LaunchData(Launcher.FloodPlains));
        var campaign = NewCampaign();
        // Five maps with 90 turns each give the campaign time of 450 that is expected at the end.
        foreach (var stage in campaign.gauntlets)
            (stage.completed, stage.scoreCard) = (true, new(true, game.World.simulation, game.World) { gameturn = 90 });
        campaign.Save();
        Campaigns.Enter("Campaign");
        // Writes that are still pending must finish first, or they could put the file back after
        // it is deleted.
        PendingWork.Flush();
        string file = Path.Combine(Application.DataFolder, Constants.GameSettingsFile);
        File.Delete(file);
        // A directory with the name of the settings file makes writing that file fail.
        Directory.CreateDirectory(file);
        game.ExpectError("line 133");

        Player.Click("End Campaign").Settle();
        Assert.True(MenuPlayer.Sees("Progress not saved"));
        Player.Click("OK");
        Assert.True(MenuPlayer.Sees("Victory!") && App.HasSavedGame(Constants.CampaignFilename));

        Directory.Delete(file);
        Player.Click("End Campaign").Settle();
        Assert.False(App.HasSavedGame(Constants.CampaignFilename));
        var record = App.sharedSettings.cloud;
        Assert.Equal((1, 450), (record.campaigns_won, record.best_campaign_time));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_defeat_that_is_due_cannot_be_avoided_by_leaving_the_game(bool touch)
    {
        Boot(touch);
        SaveAStage();
        Campaigns.Enter("Campaign").Launch("Continue");
        // Sets a lost score card directly. The game ends only after a timer, and the player leaves
        // while that timer is running.
        game.World.playerScoreCard = new(
            false,
            game.World.simulation,
            game.World,
            4,
            ScoreCard.CustomReason.VipDestroyed
        );
        game.PlayUntil(() => game.World.endGameTimer.running);

        Campaigns.SaveAndQuit().Enter("Campaign").Launch("Continue");
        // Nothing sets the defeat again after loading, so the game can only end here if the
        // pending result was saved with it.
        game.PlayUntil(() => game.World.IsGameOver);

        Assert.True(Saved.hasLost);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_loss_and_a_forfeit_end_in_defeat(bool touch, bool forfeits)
    {
        Boot(touch);
        if (forfeits)
        {
            SaveAStage();
            Campaigns.Enter("Campaign");
            // Cancelling must leave the quick save untouched, and only the second attempt gives up
            // the campaign.
            Player.Click("Forfeit", "Cancel");
            Assert.True(CampaignQuickSave.Exists);
            Player.Click("Forfeit", "Forfeit");
            Assert.True(MenuPlayer.Sees("Defeat!"));
            // After the restart the defeat can only come from disk.
            game.Restart();
            Campaigns.Enter("Campaign");
        }
        else
            Campaigns.Create().StartStage().Finish(won: false).ReturnToMenu();

        Assert.True(MenuPlayer.Sees("Defeat!"));
        Assert.Equal(6, Menu.campaignEnd.campaignStats.Count);
        Assert.Equal(forfeits, Menu.campaignEnd.campaignStats[3].value.Text == "Not Available");
        if (Menu.campaignEnd is MenuCampaignEnd2d pages)
        {
            Player.Click("Next", "Next");
            // The same two clicks end one page further after a forfeit, so one page is passed over
            // in that case.
            Assert.Equal(forfeits ? 3 : 2, pages.index);
        }
        LeaveTheEnd();
        Assert.Equal(0, App.sharedSettings.cloud.campaigns_won);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_minor_and_a_major_perk_are_offered_one_after_the_other(bool touch)
    {
        Boot(touch);
        // Both choices are due after the same map, so the minor tactic is offered first and the
        // major one must follow without a new visit.
        Owe(new() { player_perk_minor = true, player_perk_major = true });
        Resume();
        Assert.Equal("Select a Tactic", Menu.perk.title.Text);
        Assert.NotEmpty(Current.gauntlets[0].perks);
        Assert.False(MenuPlayer.Sees("Tactics"), "There is a button for an empty list.");
        // No card is selected yet, so the button must not take a tactic.
        Player.Click("Select");
        Assert.Empty(Saved.playerUnlockedPerks);

        Player.Click(Menu.perk.playerPerkButtons[0].toggle).Click("Select");
        game.PlayFrames(180);
        Assert.Equal("Select a Major Tactic", Menu.perk.title.Text);
        Campaigns.TakeTactic();

        // Reading from disk shows that both choices were saved, in the order in which they were
        // made.
        Assert.Equal(
            [PerkType.PLAYER_MINOR, PerkType.PLAYER_MAJOR],
            Saved.playerUnlockedPerks.Select(it => it.perktype)
        );
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_insurgent_tactic_alone_is_followed_by_no_offer(bool touch)
    {
        Boot(touch);
        // Only an insurgent tactic is due. Once the player has seen it, the map selection follows
        // and the pool of offers is empty.
        Owe(new() { rebel_perk = true });
        Resume();
        Assert.True(MenuPlayer.Sees(Saved.rebelUnlockedPerks.Single().description));

        // If the player goes back or closes the game, the screen is shown again next time.
        Player.Press(Key.Escape);
        if (touch)
            game.Restart();
        Resume();
        Assert.True(MenuPlayer.Sees(Saved.rebelUnlockedPerks.Single().description));

        Player.Click("Continue");

        Assert.True(Menu.Top is MenuMapSelect3d or CampaignMapSelect);
        Assert.Empty(Saved.playerPerkPool);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_damaged_quick_save_is_renamed_and_its_region_begins_again(bool touch, bool onlyItsWorld)
    {
        Boot(touch);
        SaveAStage();
        var saved = File.ReadAllBytes(QuickSavePath);
        // Twenty bytes are too few even for the description at the start of the save, so the
        // damage is found on entering the menu. With half of the file the description can be read
        // but the world cannot, so the error appears only when the map is launched.
        File.WriteAllBytes(QuickSavePath, onlyItsWorld ? saved[..(saved.Length / 2)] : saved[..20]);
        game.ExpectError(onlyItsWorld ? "Loading exception" : "Couldn't load save game meta");

        Campaigns.Enter("Campaign");
        if (onlyItsWorld)
            Campaigns.Launch("Continue");
        Assert.True(MenuPlayer.Sees(CampaignQuickSave.DamagedText));
        Player.Click(onlyItsWorld ? "New Game" : "Okay");

        // The damaged file is kept under another extension, which is why it no longer counts as a
        // quick save.
        Assert.Single(Directory.GetFiles(Constants.SaveLocation, "*campaign*.unreadable"));
        Assert.False(CampaignQuickSave.Exists);
        if (!touch)
            Player.Click("Continue");
        Campaigns.StartStage();
        Assert.True(game.World.launchdata.isCampaign);
    }

    [Fact]
    public void The_screen_behind_the_campaigns_result_slides_away_in_the_shorter_direction()
    {
        Boot(touch: true);
        NewCampaign().Forfeit();
        var menu = Player.OpenMenu().Click("Play").TouchMenu;

        menu.play.GoCampaign();

        Assert.Equal(menu.campaignEnd, menu.Top);
        // The position is stored before the next frame is played, so each pass compares two
        // successive frames. X may stay or fall but never rise until the screen is inactive.
        for (float x = 0; menu.play.Node.Active; x = menu.play.rectTransform.Position.X, game.PlayFrames(1))
            Assert.True(menu.play.rectTransform.Position.X <= x, "It swept across the verdict.");
    }

    [Fact]
    public void The_load_screen_creates_resumes_and_forfeits_a_campaign()
    {
        Boot(touch: false);
        Player.OpenMenu().Menu.home.GoLoad();
        var screen = Player.Settle().Click("Create Campaign", "Next", "Mega Brutal").Menu.difficultySelect;
        screen.GoNext();
        // The switch is touched right after the screen was told to go on and before another frame
        // is played. The saved difficulty shows that this late touch changed nothing.
        game.Host.Poke(screen.megabrutalSwitch.ScreenRect.Center, false);
        game.PlayFrames(180);
        Assert.IsType<MenuMapSelect3d>(Menu.Top);
        Assert.Equal(Difficulty.MegaBrutal, Saved.difficulty);

        Player.OpenMenu().Click("Load Game");
        Assert.Equal(MenuPictures.Map(Current.gauntlets[0].launcher), Player.Menu.load.previewImage.Picture);
        // In a new campaign the next gauntlet is the second one, while the picture on the load
        // screen shows the first.
        Assert.Equal(Current.gauntlets[1], Current.GetNextGauntlet());
        Player.Click("Load Campaign");
        Assert.IsType<MenuMapSelect3d>(Menu.Top);

        Player.Press(Key.Escape).Click("Forfeit", "Forfeit");
        Assert.True(MenuPlayer.Sees("Defeat!"));

        Player.OpenMenu().Click("Load Game");
        // After the forfeit no region is waiting, and loading the campaign leads to the defeat
        // instead of a map.
        Assert.False(MenuPlayer.Sees("The next region is waiting."));
        Player.Click("Load Campaign");
        Assert.True(MenuPlayer.Sees("Defeat!"));
        LeaveTheEnd();
    }

    [Fact]
    public void The_load_screen_does_not_ignore_a_damaged_quick_save()
    {
        Boot(touch: false);
        NewCampaign();
        File.WriteAllText(QuickSavePath, "not a saved game");
        // The damaged file is reported twice on the way to the message, and both errors have to be
        // announced beforehand.
        game.ExpectError("Couldn't load save game meta").ExpectError("Unable to load");

        Player.OpenMenu().Click("Load Game", "Load Campaign");

        Assert.True(MenuPlayer.Sees("Loading failure"));
    }

    [Fact]
    public void A_copy_of_the_quick_save_with_another_extension_is_not_used()
    {
        Boot(touch: false);
        NewCampaign();
        // The name begins like that of the quick save, so a loose search by pattern would find it.
        // Going straight to the map selection shows that it was not taken for one.
        File.WriteAllText(QuickSavePath + ".bak", "");

        Campaigns.Enter("Campaign");

        Assert.IsType<MenuMapSelect3d>(Menu.Top);
    }

    [Fact]
    public void In_the_touch_front_end_a_campaign_map_can_be_restarted_and_left_before_it_is_saved()
    {
        Boot(touch: true);
        var stage = SaveAStage().gauntlets[0];
        Campaigns.Enter("Campaign");
        Player.Click("Restart Region", "Continue", Partner.CivilServant.title);
        Campaigns.Launch("Next");
        // Restarting uses the same gauntlet again and does not generate another, so the identifier
        // stays the same.
        Assert.Equal(stage.guid, game.World.launchdata.gauntlet?.guid);

        // Without the quick save there is no map to resume, and the way back from the game must
        // lead to the map selection.
        CampaignQuickSave.Delete();
        App.LoadMenu(new ExitData(ExitData.Command.ShowCampaignLoad, fromCampaign: true));
        Player.Settle();

        Assert.IsType<CampaignMapSelect>(Menu.Top);
    }

    [Fact]
    public void The_list_of_tactics_begins_with_the_major_ones_and_their_icons_appear_after_going_back()
    {
        Boot(touch: false);
        Owe(new());
        Campaigns.Enter("Campaign");
        Assert.False(MenuPlayer.Sees("Rebel Tactics"));
        var campaign = Current;
        var (minor, major, rebel) = (First(PerkType.PLAYER_MINOR), First(PerkType.PLAYER_MAJOR), First(PerkType.REBEL));
        // The tactics are added while the campaign screen is already open, with the minor one
        // first. The list has to sort them itself, and the icons have to be refreshed when the
        // player returns.
        campaign.playerUnlockedPerks.AddRange([minor, major]);
        campaign.rebelUnlockedPerks.Add(rebel);

        Player.Click("Continue", "Tactics");
        // Each null stands before a group: the first before the player's tactics, the second
        // before those of the rebels.
        Assert.Equal([null, major, minor, null, rebel], Menu.Top.perkPopup!.allEnabledPerks);
        Assert.True(MenuPlayer.Sees("<b>Rebel Tactics</b>"));
        Player.Press(Key.Escape).Press(Key.Escape);

        Assert.True(Player.Menu.loadCampaign.rebelIcons.activePerkIcons.Single().Node.IsLive);

        static Perk First(PerkType type) => Perk.All.First(perk => perk.perktype == type);
    }

    [Fact]
    public void The_tactics_are_visible_beside_the_governors_and_the_advisers()
    {
        Boot(touch: false);
        NewCampaign();
        Campaigns.Enter("Campaign");
        Assert.Equal("1/5", Player.Menu.mapSelect.progress.progressText.Text);
        // Marks the first adviser of the first category as used, which makes them exhausted on the
        // adviser screen.
        Current.staffPlayed.Add(Staff.Categories[0][0]);

        Player.Click("Next");
        Inspect(Player.Menu.partnerSelect.scrollRect);
        Player.Click("Next");
        var slot = Player.Menu.staffSelect.buttons[0];
        Inspect(slot.toggle);

        var tired = Player.Click(slot.toggle).Menu.staffSelect.hexes[0][0];
        Player.Click(tired.toggle);
        Assert.Equal(
            (Staff.Categories[0][0].name, "This advisor is exhausted. They cannot be used again"),
            (slot.title.Text, slot.description.Text)
        );
        // The click shows the name and the reason, but the golden border of a selection must not
        // appear.
        Assert.NotEqual(Theme.Gold, tired.toggle.BorderColor);

        // The list of tactics may cover neither the choices nor the button that leads on. The last
        // screen has a start button in place of the next button, so that one is used when the
        // first is not found.
        void Inspect(Widget list)
        {
            var next = MenuPlayer.Find("Next") ?? MenuPlayer.Need("Start Game");
            var tactics = Menu.Top.perkPopup!.parentRectTransform.ScreenRect;
            Assert.False(tactics.Overlaps(list.ScreenRect) || tactics.Overlaps(next.ScreenRect));
        }
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_warning_of_exhaustion_appears_only_on_maps_where_it_has_an_effect(bool touch, bool hasMountainAir)
    {
        Boot(touch);
        var campaign = NewCampaign();
        var perks = campaign.gauntlets[0].perks;
        // A generated map may already have this perk, so it is removed first and then added only
        // in the cases that need it.
        perks.RemoveAll(perk => perk.title == "Mountain Air");
        if (hasMountainAir)
            perks.Add(Perk.All.Single(perk => perk.title == "Mountain Air"));
        // Counts the governor as used, which leaves them exhausted, and the campaign is saved so
        // that the menu loads this state.
        campaign.SetPartnerCount(Partner.All[0]);
        campaign.Save();
        Campaigns.Enter("Campaign");
        Player.Click(campaign.gauntlets[0].gauntletName, touch ? "Continue" : "Next");
        const string Warning = "Using them while exhausted";

        // Only the desktop screen shows the hint before the governor is confirmed. Both front ends
        // show a warning afterwards, unless the perk takes the effect away.
        if (!touch)
            Assert.Equal(!hasMountainAir, MenuPlayer.Sees(Warning));
        Player.Click(touch ? Partner.All[0].title : "Next");

        // Either the warning stops the player or the adviser screen opens, but not both.
        Assert.Equal(
            (!hasMountainAir, hasMountainAir),
            (MenuPlayer.Sees("Warning!"), Menu.Top is MenuStaff or MenuStaff3d)
        );
    }

    [Fact]
    public void Every_minimap_consists_of_five_zones_that_form_one_country()
    {
        Boot(touch: false);
        var layouts = Player.OpenMenu().Menu.menuCampaignMinimap.minimaps;

        Assert.Equal(["River Provinces", "Highlands", "Borderlands"], layouts.Select(layout => layout.Node.Name));
        foreach (var zones in layouts.Select(layout => layout.zones.Select(zone => zone.svgPolygon).ToList()))
        {
            Assert.Equal(5, zones.Count);
            // Merging gives a single outline only if the five zones touch each other without a
            // gap. The identity matrices leave the zones where they are.
            Assert.Single(SvgPolygon.Merge(zones, zones.ConvertAll(_ => Matrix4x4.Identity)));
        }
    }

    [Fact]
    public void The_minimap_shows_a_lost_map_as_an_outline()
    {
        Boot(touch: false);
        var (campaign, minimap) = (NewCampaign(), Player.OpenMenu().Menu.menuCampaignMinimap);
        // A completed map without a winning score card counts as lost: it is neither won nor
        // locked, and it loses its fill.
        campaign.gauntlets[0].completed = true;

        minimap.ConfigureWithCampaign(campaign);

        var zone = minimap.minimaps.Single(layout => layout.Node.Active).zones[0];
        Assert.Equal((false, false, false), (zone.fill.Active, zone.isWon, zone.isLocked));
        Assert.Equal(
            (true, false),
            (minimap.zoneGroupLost.sharedMesh != null, minimap.zoneGroupWon.sharedMesh != null)
        );
    }

    [Theory]
    [InlineData("OPIUM", false)]
    [InlineData("KHOST", true)]
    public void The_touch_screen_of_a_region_promises_nothing_that_campaigns_leave_out(string map, bool isDescribed)
    {
        Boot(touch: true);
        var campaign = NewCampaign();
        // The generated map is replaced by a known one, because the description appears on some
        // maps and not on others.
        campaign.gauntlets[0].launcher = Launcher.GetByIdent(map)!;
        campaign.Save();

        Campaigns.Enter("Campaign");
        Player.Click(campaign.gauntlets[0].gauntletName);

        Assert.Equal(isDescribed, MenuPlayer.Sees(campaign.gauntlets[0].launcher.description));
        Assert.Equal(isDescribed, Player.TouchMenu.campaign.preview.description.Active);
    }

    /// <summary>
    /// Each way ends with the same confirmation and leaves the text of the result on the clipboard.
    /// </summary>
    [Theory]
    [InlineData("Facebook")]
    [InlineData("Twitter")]
    [InlineData("Share")]
    public void The_result_of_a_campaign_can_be_shared_in_all_ways(string way)
    {
        Boot(touch: true);
        Owe(new());
        Campaigns.Enter("Campaign");

        Player.Click("Forfeit", "Forfeit", "Next", "Next", way, "OK");

        Assert.Contains("was unsuccessful", Application.Clipboard);
    }

    /// <summary>
    /// Generates a campaign from the preset sheet and fails at once if that does not succeed. A
    /// caller that changes the result must save it before the menu can load the change.
    /// </summary>
    static Campaign NewCampaign()
    {
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        return campaign;
    }

    /// <summary>
    /// Saves a campaign whose first map is completed, and in which the choices of the preset are due.
    /// </summary>
    static void Owe(Gauntlet.Preset preset)
    {
        var campaign = NewCampaign();
        // The preset is replaced before the map is counted as completed, so that the choices of
        // this preset become due and not the generated ones.
        campaign.presets[0] = preset;
        campaign.incrementMap();
        campaign.Save();
    }

    [Fact]
    public void Closing_the_window_during_a_campaign_map_keeps_it_for_resuming()
    {
        Boot(touch: false);
        Campaigns.Create().StartStage();
        game.Driver.PlaceHeadquarters();
        int turn = game.PlayTurns(3).Turn;

        // Marks the host as quitting before the restart, as when the window is closed. The test
        // never saves by itself, so the turn found afterwards was saved on the way out.
        game.Host.IsQuitting = true;
        game.Restart();
        Campaigns.Enter("Campaign").Launch("Continue");

        Assert.Equal((true, turn), (game.World.launchdata.isCampaign, game.World.lastTurnGameSaved));
    }

    void Boot(bool touch)
    {
        game = TestGame.Boot(touch: touch);
        // Campaigns are locked in a new profile, so they have to be unlocked before a test can
        // enter them.
        CampaignPlayer.UnlockModes();
    }

    /// <summary>
    /// Launches the first map directly, places the headquarters, plays a turn and makes a quick
    /// save. The result is a campaign that can be continued in the middle of a map.
    /// </summary>
    Campaign SaveAStage()
    {
        var campaign = NewCampaign();
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        Assert.True(game.PlayTurns(1).QuickSave());
        return campaign;
    }

    CampaignPlayer Resume()
    {
        Campaigns.Enter("Campaign");
        // The desktop shows a load screen first and needs one more click, while the touch front
        // end goes directly to the campaign.
        if (!FrontEnd.IsTouch)
            Player.Click("Continue");
        return Campaigns;
    }

    void LeaveTheEnd()
    {
        Player.Press(Key.Escape);
        // Leaving the end screen must not make it possible to return to it, and the pattern covers
        // the campaign, its quick save and renamed damaged copies.
        Assert.False(Menu.CanGoBack());
        Assert.Empty(Directory.GetFiles(Constants.SaveLocation, "*campaign*"));
    }
}
