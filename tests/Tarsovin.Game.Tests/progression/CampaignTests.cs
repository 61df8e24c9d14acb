/*
 * Follows campaigns from their generation through five maps and checks their perks, exhaustion,
 * files and perk display. Generate creates a campaign that is also written to the save folder,
 * Load reads it back, and Resumed saves, loads and compares the two through Describe.
 * TakeOwedPerks makes the choices that are due between maps and reloads the campaign in the middle
 * of each player choice. Its callers must therefore go on with the campaign it returns, which may
 * be a different object from the one they passed.
 */
namespace Tarsovin.Game.Tests;

public class CampaignTests
{
    [Theory]
    [InlineData(Difficulty.Casual)]
    [InlineData(Difficulty.Normal)]
    [InlineData(Difficulty.Brutal)]
    [InlineData(Difficulty.MegaBrutal)]
    public void Every_perk_offer_has_three_valid_perks_and_is_the_same_after_a_restart(int difficulty)
    {
        using var game = TestGame.Boot(seed: difficulty);

        for (int run = 0; run < 25; run++)
        {
            var campaign = Resumed(Generate(difficulty));
            Assert.Equal(5, campaign.gauntlets.Select(stage => stage.launcher).Distinct().Count());
            Assert.All(campaign.gauntlets, stage => AssertMapFeatures(stage, difficulty));

            // Each number says how many stages can be chosen before that map: one at first, up to
            // three in the middle and one at the end.
            foreach (var choices in (int[])[1, 2, 3, 2, 1])
            {
                var playable = campaign.GetPlayableGauntlets();
                Assert.Equal(choices, playable.Length);
                campaign.SelectGauntlet(playable[^1]);
                campaign.incrementMap();
                // The campaign is reloaded before the perks are taken, so the choices that are
                // owed after a map have to survive in the file.
                campaign = TakeOwedPerks(Resumed(campaign));
            }

            Assert.Equal((4, 4), (campaign.playerUnlockedPerks.Count, campaign.rebelUnlockedPerks.Count));
        }
    }

    [Fact]
    public void Winning_five_maps_wins_the_campaign_and_exhausts_its_governor()
    {
        using var game = TestGame.Boot(seed: 3);
        var campaign = Generate(Difficulty.Normal);

        // Each number is the money lost to exhaustion at the start of that map. It is 0 for a
        // fresh governor, grows with the next three maps and stays at 58.09 for the fifth.
        foreach (var lostMoney in (float[])[0, 11.18f, 31.62f, 58.09f, 58.09f])
        {
            Assert.False(campaign.hasWon);
            var stage = campaign.GetPlayableGauntlets()[^1];
            // Remove the perk that prevents a governor's exhaustion.
            stage.perks.RemoveAll(perk => perk.bool_enable.Contains("disable_exhaustion"));
            campaign.SelectGauntlet(stage);
            // Saved after the perk is removed and the stage selected, because the game reloaded
            // below finds its campaign in this file.
            campaign.Save();
            var launch = campaign.CreateLaunchData(stage);
            launch.staff.Add(Staff.Pilot);
            game.Launch(launch).Driver.PlaceHeadquarters();
            Assert.Equal(lostMoney, campaign.exhaustion_dollar_currency_reduction, 0.01f);

            // The saved game refers to its campaign, which is stored in a separate file.
            Assert.True(game.PlayTurns(1).QuickSave());
            var resumed = game.Reload().World.launchdata;
            Assert.Equal((campaign.guid, stage.guid), (resumed.campaign?.guid, resumed.gauntlet?.guid));
            // The order counts too: the stage's perks come first, then the player's, then the
            // rebels'.
            Assert.Equal(
                [.. stage.perks, .. campaign.playerUnlockedPerks, .. campaign.rebelUnlockedPerks],
                resumed.perks
            );

            // A winning score card ends the game without playing it to its end.
            game.World.playerScoreCard = new ScoreCard(gameWin: true, game.Global, game.World);
            game.PlayUntil(() => game.World.IsGameOver, seconds: 30);
            // The finished game has stored its result in the file, so the object in memory is out
            // of date and is replaced.
            campaign = TakeOwedPerks(Load());
            // This perk would also prevent exhaustion.
            campaign.playerUnlockedPerks.RemoveAll(perk => perk.ident == Perk.NoExhaustion);
        }

        Assert.True(campaign.hasWon && campaign.HasStaff(Staff.Pilot));
        // Compared as sets, because the stages may use the presets in any order, but each preset
        // must have been used.
        Assert.Equal(
            campaign.presets.ToHashSet(),
            campaign.gauntlets.Select(stage => stage.presetUsed).OfType<Gauntlet.Preset>().ToHashSet()
        );
    }

    [Fact]
    public void A_region_that_is_partly_held_by_insurgents_shows_that_before_the_game()
    {
        using var game = TestGame.Boot(seed: 3);
        var campaign = Generate(Difficulty.Normal);
        var stage = campaign.GetPlayableGauntlets()[^1];
        stage.perks.Clear();
        stage.perks.Add(Perk.All.Single(perk => perk.title == "Late Arrival"));
        campaign.SelectGauntlet(stage);
        // Read before the launch, since it has to predict what the world will contain. On a map
        // with 30 zones it would be 3 / 30 = 0.1.
        float told = stage.RebelShareAtStart(campaign.GetPresetToPlay());

        game.Launch(campaign.CreateLaunchData(stage));

        var zones = game.World.zones;
        Assert.Equal(3, zones.Count(zone => zone.simulation.zone_rebel_control));
        Assert.Equal(3f / zones.Length, told, 1e-4f);
    }

    [Fact]
    public void The_mountain_air_perk_prevents_exhaustion_but_the_victory_still_counts()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var campaign = Generate(Difficulty.Normal);
        game.Global.disable_exhaustion = true;
        campaign.SetPartnerCount(Partner.Banker);

        campaign.UpdateGovernorExhaustion(game.Global, Partner.Banker);

        // The flag holds back only the exhaustion; the banker's own count must still be 1.
        Assert.Equal((0, 1), (campaign.exhaustionCount, campaign.GetPartnerCount(Partner.Banker)));
    }

    [Fact]
    public void Drawing_a_perk_reduces_the_probability_of_its_family_to_a_quarter()
    {
        using var game = TestGame.Boot();
        var campaign = Generate(Difficulty.Normal);
        var family = Perk.All.Where(perk => perk.family == "significantconcern").ToList();
        // Starting from 1 makes the expected value exactly 0.25, which a float holds without
        // rounding, so it can be compared with ==. The search covers all perks, so one outside the
        // family whose odds fell to the same value would be noticed.
        Array.Fill(campaign.perkOdds, 1);

        campaign.perkSelector.PickRandomPerk(PerkType.MAP_MINOR, [], [.. family]);

        Assert.Equal(family, Perk.All.Where(perk => campaign.perkOdds[perk.ident] == 0.25f));
    }

    [Fact]
    public void The_perks_can_be_hidden_again_after_another_tab_was_open()
    {
        using var game = TestGame.Boot();
        var campaign = Generate(Difficulty.Normal);
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        new MapPlayer(game.Driver).AwaitClearView();
        var window = game.World.gameView.commandWindow;
        var player = new MenuPlayer(game.Host).Press(Key.Q);

        player.Click(window.perksButton);
        Assert.False(window.buff.Node.IsLive);
        // Coming back to the overview shows the perks again, and the button has to know that. If
        // it still took them for hidden, the next click would show them instead of hiding them.
        player.Click(window.tabCivilian).Click(window.tabOverview);
        Assert.True(window.buff.Node.IsLive);
        player.Click(window.perksButton);
        Assert.False(window.buff.Node.IsLive);
    }

    [Fact]
    public void A_campaign_needs_a_sheet_with_stages_and_cannot_be_created_twice()
    {
        using var game = TestGame.Boot().ExpectError("generated/Nowhere");
        var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Normal);

        Assert.False(campaign.GenerateGauntlets("generated/Nowhere"));
        // A campaign without stages has none left to complete, which must not be mistaken for a
        // victory.
        Assert.False(campaign.hasWon);

        campaign.GenerateGauntlets(Campaign.PresetSheet);
        // The second call must not add to the first, or there would be 10 stages instead of 5.
        campaign.GenerateGauntlets(Campaign.PresetSheet);
        Assert.Equal((5, 5), (campaign.presets.Count, campaign.gauntlets.Count));

        // Any sheet with more rows than there are maps.
        campaign.GenerateGauntlets(Perk.Sheet);
        // The number of stages is capped at the number of maps, however many rows the sheet has.
        Assert.Equal(Launcher.All.Length, campaign.gauntlets.Count);
    }

    [Fact]
    public void An_unreadable_campaign_file_is_renamed_before_it_could_be_deleted()
    {
        using var game = TestGame.Boot().ExpectError("Could not load the campaign");
        Generate(Difficulty.Normal);
        string file = Path.Combine(Constants.SaveLocation, Constants.CampaignFilename);
        // Without its last eight bytes the file still exists but can no longer be loaded.
        var damaged = File.ReadAllBytes(file)[..^8];
        File.WriteAllBytes(file, damaged);

        // Loading has to move the damaged file aside at once. DeleteSave then no longer reaches it
        // under the old name, and the one file that is left must hold the same bytes.
        Assert.Null(Campaign.LoadFromSave(Constants.CampaignFilename));
        Campaign.DeleteSave(Constants.CampaignFilename);

        Assert.Equal(
            damaged,
            File.ReadAllBytes(Assert.Single(Directory.GetFiles(Constants.SaveLocation, "campaign*")))
        );
    }

    [Fact]
    public void A_new_campaign_keeps_copies_of_what_is_left_of_an_unread_one_and_does_not_continue_its_saved_game()
    {
        using var game = TestGame.Boot();
        string[] files = [Constants.CampaignFilename, Constants.QuickSaveCampaignFilename];
        foreach (string file in files)
            File.WriteAllText(Path.Combine(Constants.SaveLocation, file), "the old " + file);

        // Nothing has tried to load the old files yet, so creating the campaign must itself move
        // them aside before it writes under the same name.
        Generate(Difficulty.Normal);

        Assert.False(CampaignQuickSave.Exists);
        Assert.Equal(Difficulty.Normal, Load().difficulty);
        foreach (string file in files)
            Assert.Equal(
                "the old " + file,
                File.ReadAllText(Assert.Single(Directory.GetFiles(Constants.SaveLocation, file + "*.unreadable")))
            );
    }

    /// <summary>
    /// The campaign is on disk when this returns: several tests read its file without calling Save
    /// first.
    /// </summary>
    static Campaign Generate(int difficulty)
    {
        var campaign = new Campaign(Constants.CampaignFilename, difficulty);
        Assert.True(campaign.GenerateGauntlets(Campaign.PresetSheet));
        return campaign;
    }

    static Campaign Load() => Assert.IsType<Campaign>(Campaign.LoadFromSave(Constants.CampaignFilename));

    /// <summary>
    /// Hands back the loaded object rather than the given one, so that later steps build on what
    /// the file really held.
    /// </summary>
    static Campaign Resumed(Campaign campaign)
    {
        Assert.True(campaign.Save());
        var loaded = Load();
        Assert.Equal(Describe(campaign), Describe(loaded));
        return loaded;
    }

    /// <summary>
    /// Turns the state into text so that two separate objects can be compared. Perks are listed by
    /// ident and in order. A field that is missing here could be lost in saving without Resumed
    /// noticing.
    /// </summary>
    static string[] Describe(Campaign it) =>
        [
            $"{it.guid} {it.difficulty} {it.gauntlet?.guid} {it.needPlayerPerkMinor} {it.needPlayerPerkMajor} {it.needRebelPerk}",
            $"{it.d_narrative_enabled} {it.d_narrative_map} {it.d_narrative_size} {it.e_narrative_enabled} {it.e_narrative_map}",
            $"{Idents(it.playerPerkPool)} | {Idents(it.playerUnlockedPerks)} | {Idents(it.rebelUnlockedPerks)}",
            string.Join(' ', it.perkOdds),
            .. it.gauntlets.Select(stage =>
                $"{stage.launcher.ident} {stage.gauntletName} {stage.flip_map} {stage.random_variation} {stage.completed} "
                + $"{stage.presetUsed?.map_number} {Idents(stage.perks)}"
            ),
        ];

    static string Idents(List<Perk> perks) => string.Join(',', perks.Select(perk => perk.ident));

    static void AssertMapFeatures(Gauntlet stage, int difficulty)
    {
        Assert.Equal(
            [PerkType.MAP_MAJOR, PerkType.MAP_MINOR, PerkType.MAP_MINOR, PerkType.MAP_MINOR],
            stage.perks.Select(perk => perk.perktype)
        );
        // The help perk takes the place of the last minor one on Casual, and must not stand there
        // on any other difficulty.
        Assert.Equal(difficulty == Difficulty.Casual, stage.perks[^1].ident == Perk.CasualCampaignHelp);
        Assert.Distinct(stage.perks.Select(perk => perk.family));
    }

    // Does what the perk screens do between two maps.
    static Campaign TakeOwedPerks(Campaign campaign)
    {
        if (campaign.needRebelPerk)
        {
            // This is the campaign's own list, not a copy, so adding to it unlocks the tactic.
            var taken = campaign.rebelUnlockedPerks;
            var tactic = campaign.perkSelector.PickRandomPerk(PerkType.REBEL, taken, Untaken(PerkType.REBEL, taken));
            taken.Add(Assert.IsType<Perk>(tactic));
            campaign.needRebelPerk = false;
        }
        // Runs at most twice: a minor choice comes before a major one, and each pass clears only
        // its own flag.
        while (campaign.needPlayerPerkMinor || campaign.needPlayerPerkMajor)
        {
            var type = campaign.needPlayerPerkMinor ? PerkType.PLAYER_MINOR : PerkType.PLAYER_MAJOR;
            var taken = campaign.playerUnlockedPerks;
            var offer = campaign.perkSelector.PickRandomPerks(type, taken, 3, Untaken(type, taken), toSelect: true);
            Assert.Equal(3, offer.DistinctBy(perk => perk.family).Count());
            // An offered perk must have the requested type, be enabled, be allowed on this
            // difficulty, and be neither held already nor blocked by one that is held.
            Assert.All(
                offer,
                perk =>
                    Assert.False(
                        perk.perktype != type
                            || perk.disable
                            || perk.difficulty_block.Contains(campaign.difficulty)
                            || taken.Exists(held => held == perk || perk.perk_block.Contains($"{held.ident}")),
                        $"{perk.title} was offered"
                    )
            );

            campaign.playerPerkPool.AddRange(offer);
            // Reloading while the offer is open shows that it is saved as well. From here on
            // campaign is a new object, while taken still belongs to the old one, so the choice
            // must not be added to taken.
            campaign = Resumed(campaign);
            campaign.playerUnlockedPerks.Add(campaign.playerPerkPool[0]);
            // If the pool were not emptied, the next offer would be appended to this one and the
            // same first perk would be taken again.
            campaign.playerPerkPool.Clear();
            (type == PerkType.PLAYER_MINOR ? ref campaign.needPlayerPerkMinor : ref campaign.needPlayerPerkMajor) =
                false;
        }
        return campaign;
    }

    /// <summary>
    /// Removes only what is already held. Disabled and blocked perks stay in the list, so the
    /// selector itself has to pass over them.
    /// </summary>
    static List<Perk> Untaken(PerkType type, List<Perk> taken) =>
        [.. Perk.All.Where(perk => perk.perktype == type).Except(taken)];
}
