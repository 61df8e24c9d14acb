/*
 * Decides which achievements a finished game has earned, from the world's final state, the score
 * card and the records kept for maps and governors. RecordProgress calls
 * RecordCampaignAchievements after a win or a loss, while RecordWin calls the other Award and
 * Record methods after a win. AwardCompletion and AwardMastery read the stored records, so these
 * must be raised before. Each condition ends in Award, which hands it to TryUnlock.
 */
namespace vantor.game;

sealed partial class GameResultRecorder
{
    /// <summary>
    /// Also true for difficulties above Brutal.
    /// </summary>
    bool IsBrutal => launch.difficulty >= Difficulty.Brutal;

    void Award(Achievement achievement, bool isEarned = true) => world.achievements.TryUnlock(isEarned, achievement);

    /// <summary>
    /// Runs after each recorded campaign game, also a lost one. The campaign's flags are only
    /// cleared here, so one game that breaks a rule rules out the achievement for the rest of the
    /// campaign.
    /// </summary>
    void RecordCampaignAchievements(Campaign campaign)
    {
        if (world.staff.NumItems > 0)
        {
            Log.Info("Advisers were hired, so this campaign cannot be won without staff.");
            campaign.only_halvesk = false;
        }
        // A game that ends in December 2014 still keeps the flag, one that ends in January 2015
        // loses it.
        if (world.simulator.GetDate().year > 2014)
        {
            Log.Info("Year is greater than 2014. Arbitrary Deadline Achievement is disabled");
            campaign.arbitrary_deadline = false;
        }
        if (global.peace_complete)
        {
            Log.Info("Peace Achieved. The Art of War Achievement is disabled");
            campaign.the_art_of_war = false;
        }
        // Needs a win and a count of at least three for this governor.
        Award(Achievement.insomniac, card.gameWin && campaign.GetPartnerCount(governor) > 2);
        Award(Achievement.strong_and_stable, card.gameWin && global.authority < 20);
    }

    void AwardCompletion()
    {
        // Min throws on an empty list, so there must be at least one map and one governor of the
        // Standard tier.
        var maps = Launcher.All.Where(it => it.contentTier == ContentTier.Standard).ToList();
        var governors = Partner.All.Where(it => it.contentTier == ContentTier.Standard).ToList();
        int lowestMap = maps.Min(it => it.highestCompletedDifficulty);
        // The weakest result over all pairs of map and governor. If each pair is at Brutal but one
        // is at Casual, this is Casual, so casual_win is earned, but normal_win and brutal_win are
        // not.
        int lowestPair = Math.Min(lowestMap, maps.Min(it => governors.Min(other => other.GetHighestForLevel(it))));

        Award(Achievement.all_governors, governors.All(it => it.highestCompletedDifficulty >= Difficulty.Casual));
        Award(Achievement.all_maps, lowestMap >= Difficulty.Casual);
        Award(Achievement.casual_win, lowestPair >= Difficulty.Casual);
        Award(Achievement.normal_win, lowestPair >= Difficulty.Normal);
        Award(Achievement.brutal_win, lowestPair >= Difficulty.Brutal);
    }

    void AwardThisGame()
    {
        void AwardPair(bool isEarned, Achievement onAny, Achievement onBrutal)
        {
            Award(onAny, isEarned);
            Award(onBrutal, isEarned && IsBrutal);
        }
        // Also true if the initiative cannot be found in this game.
        bool HasNotUsed(string initiative) => world.techs.Find(initiative) is not { is_applied: true };

        Award(Achievement.first_win);
        AwardPair(map == Launcher.Asadabad, Achievement.caves, Achievement.caves_brutal);
        AwardPair(governor == Partner.TankCommander, Achievement.tanks, Achievement.tanks_brutal);
        Award(Achievement.reputation_high, global.authority > 100);
        Award(Achievement.no_peace_win, !global.peace_complete);
        Award(
            Achievement.no_national_soldiers,
            global.total_nat_soldiers <= 0 && HasNotUsed("deploy_national_soldiers_1")
        );
        Award(Achievement.foreign_power, global.num_forts <= 0 && HasNotUsed("garrisons"));
        // Only a win dated January 2013 counts, not an earlier one.
        Award(Achievement.morbalt_victory, world.simulator.GetDate() is { year: 2013, month: 1 });
        AwardPair(map == Launcher.AzureDam, Achievement.azure_were, Achievement.azure_like_it);
        AwardPair(map == Launcher.OpiumTrail, Achievement.drug_control, Achievement.drug_enforcement);
        AwardPair(map == Launcher.BlackGold, Achievement.slick_win, Achievement.black_gold);
        Award(Achievement.ulterior_motive, map == Launcher.BlackGold && !global.has_withdrawn_any_coalition_soldier);

        // What follows is about the convoy and the dam, so it is left out on other maps, and in a
        // challenge campaign whose region does not have the lip flag.
        if (map != Launcher.AzureDam || (launch.isChallengeCampaign && !global.region_has_lip))
            return;
        Award(Achievement.perfect_haul, global.convoy_num_trucks_destroyed_total == 0);
        // Not earned if there is no dam token, because the pattern does not match null.
        Award(Achievement.dont_give_a_dam, world.tokens.GetToken<Dam>() is { health: < 1 });
    }

    // A second win in the same week's challenge does not count.
    void RecordChallengeWin(Challenge challenge)
    {
        bool isBrutal = challenge.difficulty == Difficulty.Brutal;
        Award(isBrutal ? Achievement.challenge_brutal_win : Achievement.challenge_normal_win);

        var cloud = settings.cloud;
        // WasWon has to be read before the seed is stored below, as the stored seed serves to tell
        // that this challenge was won.
        if (!challenge.WasWon && isBrutal)
            cloud.challenges_won_brutal++;
        else if (!challenge.WasWon)
            cloud.challenges_won_normal++;
        // For WasWon on the player's other computers
        cloud.SetInt(challenge.leaderboardIdent, Math.Max(challenge.seed, cloud.GetInt(challenge.leaderboardIdent)));
        // Normal and brutal wins are added up, so seven and three are enough.
        Award(Achievement.challenge_ten_wins, cloud.challenges_won_normal + cloud.challenges_won_brutal > 9);
    }

    /// <summary>
    /// Uses records strictly above Brutal, and needs at least seven governors or maps. Unlike
    /// AwardCompletion, it counts content of all tiers.
    /// </summary>
    void AwardMastery()
    {
        Award(
            Achievement.hell_is_for_heroes,
            Partner.All.Count(it => it.highestCompletedDifficulty > Difficulty.Brutal) > 6
        );
        Award(
            Achievement.seventh_heaven,
            Launcher.All.Count(it => it.highestCompletedDifficulty > Difficulty.Brutal) > 6
        );
        Award(Achievement.much_harder_than_it_looks, launch.difficulty > Difficulty.Brutal);
        Award(Achievement.uncivil, !world.techs.GetTab(TechVariables.Tab.Civilian).techs.Any(tech => tech.is_applied));
    }
}
