/*
 * Takes a finished game through one of three paths, chosen in Record: a won scenario only updates
 * the scenario progress, a game with cheats only updates the records of the cheat, and any other
 * game that counts goes through RecordProgress. That path reports the result, handles the high
 * score, and then records a win or a loss. The world and the score card are read throughout, and
 * the results go into the settings, the maps and the governors, which are saved at the end of a
 * path.
 */
namespace vantor.game;

/// <summary>Adds a finished game to the player's statistics, records, scores and achievements.</summary>
sealed partial class GameResultRecorder(WorldController world, ScoreCard card)
{
    readonly GameSettings settings = App.sharedSettings;
    readonly LaunchData launch = world.launchdata;
    readonly Launcher map = world.launchdata.meta;
    readonly Partner governor = world.partner;
    readonly WorldSimulation global = world.simulation;

    public void Record()
    {
        // Only a won scenario ends here. A lost one goes on like an ordinary game.
        if (card.gameWin && launch.isScenario)
        {
            RecordScenarioWin(launch.scenario.meta.officialScenario);
            return;
        }

        bool counts = launch.isChallengeCampaign || world.CanUnlock();
        // Comes before the check for cheats, so a win that counts raises these totals even if it
        // then goes to RecordCheatGame.
        if (counts && card.gameWin)
        {
            settings.cloud.games_won++;
            governor.gamesWon++;
            Session.games_won++;
        }
        // Does not depend on counts, so games with cheats are reported in any case.
        if (world.cheats.NumItems > 0)
            RecordCheatGame();
        else if (counts)
            RecordProgress();
    }

    void RecordScenarioWin(MetaVariables.OfficialScenario scenario)
    {
        // A scenario that is not an official one leaves no trace in the settings.
        if (scenario == MetaVariables.OfficialScenario.None)
            return;
        settings.UpdateScenarioProgress(scenario, launch.difficulty);
        settings.Save();
    }

    void RecordCheatGame()
    {
        Log.Info("DoUnlocks() cheats enabled");
        // With two or more cheats, the win could not be credited to a single one, so no record is
        // raised. With exactly one, the first set bit is its ordinal.
        if (card.gameWin && world.cheats.NumItems == 1)
            RecordWinWithCheat(world.cheats.FirstTrueBit());
        foreach (var cheat in world.cheats.Select(Cheat.FindByOrdinal).OfType<Cheat>())
            Analytics.Kibana("cheats", [card.gameWin ? "win" : "loss", cheat.ident]);
        settings.Save();
    }

    void RecordWinWithCheat(int ordinal)
    {
        if (Cheat.FindByOrdinal(ordinal) is not { } cheat)
        {
            Log.Error("Could not find instance for cheat at dynbitset index {0}", ordinal);
            return;
        }
        cheat.highestCompletedDifficulty = Raised(cheat.highestCompletedDifficulty);
        cheat.SetHighestForLevel(map, Raised(cheat.GetHighestForLevel(map)));
        cheat.SetHighestForPartner(governor, Raised(cheat.GetHighestForPartner(governor)));
    }

    void RecordProgress()
    {
        // Comes before RecordLoss, so that the "_prior" figures do not yet include this loss of
        // the map.
        ReportResult();
        RecordHighScore();
        if (launch.isCampaign)
            RecordCampaignAchievements(launch.campaign);
        if (card.gameWin)
            RecordWin();
        else if (world.Multiplayer is not { IsInMatch: true, referee.IsUndecided: true })
            RecordLoss();
        settings.Save();
    }

    void ReportResult()
    {
        // Returns an empty text instead of leaving the tag out, so that the later tags keep their
        // positions in the array.
        string Completed(Tutorial.Mode mode, string tag) =>
            settings.progress.completedTutorialModes.Contains((int)mode) ? tag : "";
        string result = card.gameWin ? "gamewon" : "gamelost";
        string[] player =
        [
            map.ident,
            governor.ident,
            Completed(Tutorial.Mode.Civilian, "tutorial_civilian"),
            Completed(Tutorial.Mode.Military, "tutorial_military"),
        ];
        string[] game = [.. player, world.staff.NumItems > 0 ? "has-staff" : "no-staff"];

        Analytics.Kibana(result, game, [global.gameturn, Maths.RoundToInt(card.score), card.difficulty]);
        Analytics.Kibana(
            "numevents_" + result,
            game,
            [global.gameturn, world.gameDecisions.numDecisionsMade, world.gameEvents.numEventsFired]
        );
        foreach (var adviser in world.staff.Select(Staff.FindByOrdinal).OfType<Staff>())
            Analytics.Kibana("staff", [result, adviser.name]);
        Analytics.Kibana(result + "_prior", player, [map.gamesStarted, map.gamesWon, map.gamesLost]);
    }

    // The minimum length is random, so that players cannot find out the shortest game that counts.
    void RecordHighScore()
    {
        // A game of 86 turns passes whichever limit is drawn, and one of 80 turns never does.
        bool isLongEnough = card.gameturn > Rand.Int(80, 85);
        var entry = new HighScoreEntry(
            Locale.Text("{operation_noquote}"),
            map.ident,
            card.score,
            Partner.GetPartnerLeaderboardID(governor.ident),
            launch.challenge?.seed ?? 0
        );

        if (launch.challenge is { } challenge)
        {
            // A challenge score is uploaded only after a win, but the telemetry below is sent for
            // each result.
            if (card.gameWin && isLongEnough)
                App.UploadScore(entry, challenge.leaderboardIdent);
            Analytics.Kibana(
                card.gameWin ? "challenge_win" : "challenge_lost",
                [map.ident, governor.ident, Difficulty.ByName(launch.difficulty), global.opname],
                [challenge.seed, (int)card.score, challenge.isCompleted.ToInt()]
            );
        }
        else if (isLongEnough && !launch.isCampaign && !launch.isScenario && !launch.isMultiplayer)
        {
            settings.progress.AddHighScore(entry);
            App.UploadScore(entry, map.playStoreHighScoreIdent);
        }
    }

    /// <summary>
    /// The order matters: AwardCompletion and AwardMastery read the records that RaiseRecords has
    /// just raised, and full_house must see the adviser that UnlockAnAdviser has just made
    /// available.
    /// </summary>
    void RecordWin()
    {
        Log.Info("DoUnlocks() win");
        if (!launch.isChallengeCampaign)
            RaiseRecords();
        AwardCompletion();
        AwardThisGame();
        if (launch.isChallenge)
            RecordChallengeWin(launch.challenge);
        AwardMastery();
        UnlockAnAdviser();
        Award(Achievement.full_house, Staff.All.All(adviser => UnlockManager.IsAvailable(adviser.unlockable)));
    }

    void RaiseRecords()
    {
        // A negative best means that there is no time yet. With 92 turns, a best of -1 becomes 92,
        // one of 100 becomes 92, and one of 80 stays. The result is at least 0, so it cannot be
        // mistaken for a missing time.
        int Fastest(int best) => Math.Max(0, best < 0 ? (int)card.gameturn : Math.Min((int)card.gameturn, best));

        map.highestCompletedDifficulty = Raised(map.highestCompletedDifficulty);
        governor.highestCompletedDifficulty = Raised(governor.highestCompletedDifficulty);
        // Matches do not count, because they can be won very quickly if the other player leaves.
        if (card.difficulty == Difficulty.Normal && launch.gauntlet == null && !launch.isMultiplayer)
        {
            map.bestSpeedrun = Fastest(map.bestSpeedrun);
            governor.SetBestSpeedrunForLevel(map, Fastest(governor.GetBestSpeedrunForLevel(map)));
        }
        governor.SetHighestForLevel(map, Raised(governor.GetHighestForLevel(map)));
    }

    /// <summary>
    /// Picks one adviser from those not yet available. If there are none, nothing is unlocked, and
    /// the exit data is queued only if MakeAvailable reports success.
    /// </summary>
    static void UnlockAnAdviser()
    {
        var reservoir = new Reservoir<Staff>();
        foreach (var candidate in Staff.All.Where(adviser => !UnlockManager.IsAvailable(adviser.unlockable)))
            reservoir.Consider(candidate);
        if (reservoir.Get() is { } adviser && UnlockManager.MakeAvailable(adviser.unlockable))
            App.EnqueueExitData(new ExitData(adviser));
    }

    void RecordLoss()
    {
        Log.Info("DoUnlocks() lost");
        settings.cloud.games_lost++;
        Session.games_lost++;
        // The governor's losses below are counted in a challenge campaign too, the map's are not.
        if (!launch.isChallengeCampaign)
            map.gamesLost++;
        governor.gamesLost++;
        Award(Achievement.first_lose);
    }

    /// <summary>
    /// Keeps the better of the old record and this game, so an easier win never lowers a record: a
    /// best of 3 stays 3 after a win at 2.
    /// </summary>
    int Raised(int bestDifficulty) => Math.Max(bestDifficulty, card.difficulty);
}
