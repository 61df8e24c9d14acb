/*
 * Checks how a finished campaign is scored and recorded, and how tactics are offered, taken,
 * cancelled and kept in a saved game. Played builds finished campaigns without playing them: it
 * completes one stage for each given number of turns and attaches a score card made from a
 * launched world. The tests of TacticDraft set the campaign's need flags by hand and watch which
 * of them are cleared. The last two tests play real turns to see an effect survive loading or stay
 * within its limits.
 */
namespace Tarsovin.Game.Tests;

public sealed class CampaignOutcomeTests : IDisposable
{
    readonly TestGame game = TestGame.Boot();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Difficulty.Normal, 5, 1200, true, 57_752, 2)]
    [InlineData(Difficulty.MegaBrutal, 5, 1200, true, 302_853, 4)]
    [InlineData(Difficulty.Casual, 2, 750, false, 3174, 0)]
    public void The_score_and_the_stars_depend_on_the_difficulty_and_the_turns(
        int difficulty,
        int stages,
        int turnsEach,
        bool won,
        int score,
        int stars
    )
    {
        var result = new CampaignResult(Played(difficulty, won, [.. Enumerable.Repeat(turnsEach, stages)]));

        // The tolerance is a ten-thousandth of the score, so about 5.8 points for 57,752.
        Assert.Equal(score, result.Score, tolerance: score / 10_000.0);
        Assert.Equal(stars, result.Stars);
        // All stages took equally long, so both properties must settle a tie in favour of the
        // first stage.
        Assert.Same(result.played[0], result.Fastest);
        Assert.Same(result.played[0], result.Slowest);
    }

    [Fact]
    public void Only_a_victory_earns_achievements_and_only_a_faster_one_is_a_new_record()
    {
        var brutal = Played(Difficulty.Brutal, won: true, [400, 400, 400, 400, 400]);
        brutal.the_art_of_war = brutal.arbitrary_deadline = false;
        var lost = Played(Difficulty.Brutal, won: false, [100]);

        Assert.Equal(
            [
                Achievement.mission_accomplished,
                Achievement.mission_improbable,
                Achievement.only_tolvar,
                Achievement.honesty_is_the_best_policy,
            ],
            new CampaignResult(brutal).Achievements
        );
        Assert.Equal([Achievement.you_are_not_prepared], new CampaignResult(lost).Achievements);

        // The lost campaign's 100 turns would be the best time if defeats counted. The casual
        // victory took 5 * 500 = 2500 turns, more than the 2000 already recorded, so it raises the
        // number of wins but leaves the record. The restart shows that both figures were stored.
        foreach (
            var campaign in new[] { brutal, lost, Played(Difficulty.Casual, won: true, [500, 500, 500, 500, 500]) }
        )
            new CampaignResult(campaign).Record();
        game.Restart();
        Assert.Equal((2, 2000), (App.sharedSettings.cloud.campaigns_won, App.sharedSettings.cloud.best_campaign_time));
    }

    [Fact]
    public void The_total_reputation_counts_whole_points_and_those_below_0_in_a_lost_region()
    {
        var result = new CampaignResult(Played(Difficulty.Normal, won: false, [100, 100, 100]));
        foreach (var (stage, reputation) in result.played.Zip([87.6f, 90.7f, -1.2f]))
            stage.scoreCard?.authority = reputation;

        // Each stage is cut off towards zero, which gives 176. Rounding down would turn -1.2 into
        // -2 and give 175, and cutting off only the sum of 177.1 would give 177.
        Assert.Equal(87 + 90 - 1, result.TotalReputation);
    }

    [Fact]
    public void An_offer_of_minor_perks_can_include_a_weak_major_perk_that_counts_as_a_minor_one()
    {
        var campaign = NewCampaign(Difficulty.Normal);
        var (draft, odds) = (new TacticDraft(campaign), campaign.perkOdds);
        campaign.needPlayerPerkMinor = campaign.needPlayerPerkMajor = true;
        // Whether a major perk comes last is up to chance, so the offer is redrawn. Each try
        // starts with an empty pool and a new copy of the odds, so that earlier draws cannot
        // change the chances of later ones. If 300 tries are not enough, the check of the stars
        // fails.
        for (int tries = 0; tries < 300 && campaign.playerPerkPool.LastOrDefault()?.IsMajor() != true; tries++)
        {
            campaign.playerPerkPool.Clear();
            campaign.perkOdds = [.. odds];
            draft.DrawOffer();
        }

        Assert.Equal([1, 1, 2], campaign.playerPerkPool.Select(perk => perk.stars));
        // The perk was offered as a minor one, so it settles only the minor choice, and the major
        // one is still owed.
        draft.Take(campaign.playerPerkPool[2]);
        Assert.Equal((false, true), (campaign.needPlayerPerkMinor, campaign.needPlayerPerkMajor));
    }

    [Fact]
    public void A_cancelled_tactic_is_never_drawn_again_and_an_empty_draw_adds_nothing()
    {
        var campaign = NewCampaign(Difficulty.Normal);
        var draft = new TacticDraft(campaign);
        campaign.rebelUnlockedPerks.AddRange(Perk.All.Where(perk => perk.perktype == PerkType.REBEL));
        Perk[] held = [.. campaign.rebelUnlockedPerks];
        campaign.needPlayerPerkMajor = campaign.needRebelPerk = true;

        // Cancelling hands back the tactic that was unlocked last. All others are still held, so
        // it is the only candidate for the next draw, which must find nothing rather than bring it
        // back.
        Assert.Same(held[^1], draft.Take(Perk.FindByIdent(Perk.CancelsRebelTactic)!));
        game.ExpectError("No perks to be selected from").ExpectError("empty RandomPicker");
        Assert.Null(draft.DrawRebelTactic());
        Assert.Equal(held[..^1], campaign.rebelUnlockedPerks);

        campaign.removedPlayerPerks.AddRange(Perk.All);
        // Set again to show that an empty draw clears the need as well; otherwise the campaign
        // would wait for a choice that cannot be offered.
        campaign.needPlayerPerkMajor = true;
        draft.DrawOffer();
        Assert.Empty(campaign.playerPerkPool);
        Assert.False(campaign.IsPlayerTacticDue || campaign.needRebelPerk);
    }

    [Fact]
    public void A_tactic_that_speeds_up_attacks_still_works_after_loading_a_game()
    {
        var campaign = NewCampaign(Difficulty.Normal);
        campaign.rebelUnlockedPerks.Add(Perk.All.Single(perk => perk.title == "No Respite"));
        game.Launch(campaign.CreateLaunchData(campaign.gauntlets[0])).Driver.PlaceHeadquarters();
        Assert.True(game.PlayTurns(1).QuickSave());

        var attacks = game.Reload().World.missions.missions.OfType<RebelAttackMission>().First();

        // 11 turns, plus 5 in a campaign, minus 3 for the tactic.
        Assert.Equal(13, attacks.delay_between_starting);
    }

    [Fact]
    public void A_tank_that_stays_in_a_zone_for_years_changes_its_opinion_only_within_limits()
    {
        game.Launch(new LaunchData(Launcher.FloodPlains)).Driver.PlaceHeadquarters();
        var world = game.World;
        var zone = world.nexus!.boundZone.neighbours[0].zone;
        world.deployment.SpawnTrainee(1, Partisan.National, 0, [TechVariables.AttachmentType.Tank]);
        game.PlayTurns(3);
        world.deployment.TryDeploy(world.deployment.GetTraineeForDeployment()!, zone);
        // Without the tank in the zone the 40 turns would prove nothing, so the game runs until it
        // has arrived.
        game.PlayUntil(() => zone.simulation.has_tank);
        zone.simulation.local_soldier_preparedness = 10;
        zone.simulation.soldier_bonus_anti_hostile_perception = 100;

        game.PlayTurns(40);

        // The lower limit is the value set above, so the opinion may rise up to tenfold but not
        // fall below its start.
        Assert.InRange(zone.simulation.soldier_bonus_anti_hostile_perception, 100, 1000);
    }

    static Campaign NewCampaign(int difficulty)
    {
        var campaign = new Campaign(Constants.CampaignFilename, difficulty);
        campaign.GenerateGauntlets(Campaign.PresetSheet);
        return campaign;
    }

    /// <summary>
    /// The score cards need a running world. One is launched only if there is none, so several
    /// calls in a test share it.
    /// </summary>
    Campaign Played(int difficulty, bool won, int[] turns)
    {
        if (App.GetWorld() == null)
            game.Launch(new LaunchData(Launcher.FloodPlains));
        var campaign = NewCampaign(difficulty);
        // Zip stops at the shorter list, so stages without a turn count stay as they were
        // generated.
        foreach (var (stage, turn) in campaign.gauntlets.Zip(turns))
            (stage.completed, stage.scoreCard) = (
                true,
                new(won, game.World.simulation, game.World) { gameturn = turn }
            );
        campaign.hasLost = !won;
        return campaign;
    }
}
