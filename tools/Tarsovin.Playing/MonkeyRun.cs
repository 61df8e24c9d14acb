namespace Tarsovin.Playing;

/// <summary>
/// Runs a <see cref="Monkey"/> in each stage of the game, and checks after each run that the player is not stuck.
/// </summary>
public sealed class MonkeyRun(GameDriver game, int seed)
{
    const float SecondsBetweenChecks = 15;

    readonly Monkey monkey = new(game.Host, seed);
    readonly StuckCheck stuckCheck = new(game);
    readonly MenuPlayer player = new(game.Host);
    readonly Random random = new(seed);

    public string RecentActions => monkey.RecentActions;

    /// <summary>
    /// Plays at random for ten minutes, not counting the turns that a <see cref="SensiblePlayer"/> plays to reach a
    /// later stage.
    /// </summary>
    public void Play()
    {
        Scenes.Load(FrontEnd.SplashScene);
        PlayAtRandom(60);
        foreach (var unlock in Enum.GetValues<Unlockable>())
            UnlockManager.MakeAvailable(unlock);

        foreach (var mode in (Tutorial.Mode[])[Tutorial.Mode.Civilian, Tutorial.Mode.Military])
            PlayInTutorial(mode);

        game.Start(RandomGame());
        PlayAtRandom(75, mayLeave: false);

        game.Start(RandomGame());
        game.PlaceHeadquarters();
        foreach (var turns in (int[])[100, 120])
        {
            PlaySensibly(turns);
            PlayAtRandom(105, mayLeave: false);
        }

        // A score card ends the game, so the monkey also sees the end screens.
        if (App.GetWorld() is { } world)
            world.playerScoreCard ??= new ScoreCard(random.Next(2) == 0, world.simulation, world);
        PlayAtRandom(45);
        player.OpenMenu();
        PlayAtRandom(90);
    }

    /// <summary>Plays for a few seconds in each state of a campaign, and in the weekly challenge.</summary>
    public void PlayCampaignsAndChallenges()
    {
        CampaignPlayer.UnlockModes();
        var campaigns = new CampaignPlayer(game);
        Action<Campaign>[] stages =
        [
            campaign => campaign.incrementMap(),
            campaign =>
                campaign.needPlayerPerkMinor = campaign.needPlayerPerkMajor = campaign.gauntlets[0].completed = true,
            campaign => { },
            campaign =>
            {
                game.Start(campaign.CreateLaunchData(campaign.gauntlets[0]));
                game.PlaceHeadquarters();
                game.QuickSave();
            },
            campaign => campaign.Forfeit(),
        ];
        foreach (var prepare in stages)
        {
            // The monkey may have left a game running, which saves as it goes.
            player.OpenMenu();
            Campaign.DeleteSave(Constants.CampaignFilename);
            var campaign = new Campaign(Constants.CampaignFilename, Difficulty.Casual);
            campaign.GenerateGauntlets(Campaign.PresetSheet);
            prepare(campaign);
            campaign.Save();
            campaigns.Enter("Campaign");

            // Without a saved game, this screen only leads to the next choice.
            if (CampaignPlayer.Menu.Top is CampaignLoadPanel3d { containsQuickSave: false })
                player.Click("Continue");
            PlayAndCheck();
        }
        App.DeleteSavedGame(Constants.QuickSaveFilename);
        campaigns.Enter("Weekly Challenge");
        PlayAndCheck();

        void PlayAndCheck()
        {
            monkey.MayLeave = true;
            monkey.Play(5);
            stuckCheck.ReturnToGameOrHome();
        }
    }

    void PlayAtRandom(float seconds, bool mayLeave = true)
    {
        monkey.MayLeave = mayLeave;
        for (; seconds > 0; seconds -= SecondsBetweenChecks)
        {
            monkey.Play(SecondsBetweenChecks);
            stuckCheck.ReturnToGameOrHome();
        }
    }

    // The monkey alone would seldom complete a lesson, so the stuck check takes a step of the tutorial at intervals.
    void PlayInTutorial(Tutorial.Mode mode)
    {
        game.Start(new LaunchData(Launcher.Khost) { tutorialMode = mode, difficulty = Difficulty.Casual });
        monkey.MayLeave = false;
        for (int second = 0; second < 60 && Tutorial.IsActive; second++)
        {
            monkey.Play(1);
            stuckCheck.TakeStep();
        }
        stuckCheck.ReturnToGameOrHome();
    }

    LaunchData RandomGame()
    {
        var maps = Launcher.All.Where(map => map != Launcher.Eruption).ToArray();
        var launch = new LaunchData(Pick(maps))
        {
            difficulty = Pick([Difficulty.Casual, Difficulty.Casual, Difficulty.Normal, Difficulty.Brutal]),
            partner = Pick(Partner.All),
            isSpeedrun = random.Next(8) == 0,
        };
        foreach (var cheat in Cheat.All.Where(_ => random.Next(4) == 0))
            launch.cheats.Add(cheat.ordinal);
        return launch;
    }

    T Pick<T>(T[] items) => items[random.Next(items.Length)];

    void PlaySensibly(int turns)
    {
        var sensiblePlayer = new SensiblePlayer(game, null);
        for (; turns > 0 && App.GetWorld() is { playerScoreCard: null }; turns--)
        {
            sensiblePlayer.TakeTurn();
            game.PlayTurns(1);
        }
    }
}
