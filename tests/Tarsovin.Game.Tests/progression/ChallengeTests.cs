/*
 * Checks that weekly challenges depend on their seed and not on the device, that the server time
 * or a cached seed decides the week, and that the picks within a game agree. Each test boots a
 * game first and then drives the manager, which leaves its result in weeklyChallenges. Generate
 * reads that array back, AssertPicksAgree examines one game of it, and Describe turns a game into
 * text so that runs with two device seeds can be compared.
 */
namespace Tarsovin.Game.Tests;

public class ChallengeTests
{
    // Wednesday at noon. The weeks are counted from 0.
    const long StartOfWeek3 = 946_468_800 + 21 * 86_400;

    /// <summary>
    /// xUnit creates the class anew for each test case, so weeklyChallenges cannot carry over
    /// between cases. Within a case the same manager serves both device seeds. It is constructed
    /// before the test boots a game, so its constructor must not need a running one.
    /// </summary>
    readonly ChallengeManager manager = new(["Iron", "Quiet", "Amber"], ["Well", "Harvest", "Bridge"]);

    static ChallengeSettings Records => App.sharedSettings.challengeSettings;

    [Fact]
    public void The_challenges_of_ten_years_are_valid_and_do_not_depend_on_the_device()
    {
        var weeks = Weeks(deviceSeed: 1);

        Assert.Equal(weeks, Weeks(deviceSeed: 2));
        // 520 weeks with two games each must give 1,040 different descriptions.
        Assert.Distinct(weeks);

        List<string> Weeks(int deviceSeed)
        {
            using var game = TestGame.Boot(deviceSeed);
            List<string> described = [];
            for (int week = 1400; week < 1920; week++)
            {
                var games = Generate(100 * week);
                Assert.Equal([Difficulty.Normal, Difficulty.Brutal], games.Select(launch => launch.difficulty));
                // Appending the two maps to the list proves that neither game is played on them,
                // besides proving that the games use different maps.
                Assert.Distinct(
                    games.Select(launch => launch.meta).Append(Launcher.OpiumTrail).Append(Launcher.BlackGold)
                );
                Assert.Distinct(games.Select(launch => launch.partner));
                Assert.All(games, AssertPicksAgree);
                described.AddRange(games.Select(Describe));
            }
            return described;
        }
    }

    [Theory]
    [InlineData(140_900, 0)]
    [InlineData(141_000, 1)]
    public void A_seed_starts_the_same_game_on_every_device(int seed, int index)
    {
        Assert.Equal(Opening(deviceSeed: 1), Opening(deviceSeed: 2));

        // Token names are sorted, so their order within a zone does not matter, while the order of
        // the zones does.
        string[] Opening(int deviceSeed)
        {
            using var game = TestGame.Boot(deviceSeed);
            game.Launch(Generate(seed)[index]).Driver.PlaceHeadquarters();
            var world = game.PlayTurns(2).World;
            return
            [
                Describe(world.launchdata),
                $"{game.Global.dollar_currency} {game.Global.invasion_shock} {game.Global.authority} {game.Global.total_rebels}",
                .. world.zones.Select(zone =>
                    $"{zone.ident} {zone.local.gov_support_perc} intel {zone.local.full_intel} held {zone.local.zone_rebel_control} "
                    + string.Join(',', zone.tokens.GetTokens<Token>().Select(token => token.GetType().Name).Order())
                ),
            ];
        }
    }

    /// <summary>
    /// The seed is 100 times the week plus the offset 5: week 3 gives 305, and a minute earlier it
    /// is still week 2, which gives 205. A timestamp beyond the range of dates must raise the
    /// failure event and leave no cached seed. The second game takes the next seed, 306 or 206.
    /// </summary>
    [Theory]
    [InlineData(StartOfWeek3, 305)]
    [InlineData(StartOfWeek3 - 60, 205)]
    [InlineData(long.MaxValue, null)]
    public void The_server_time_determines_the_week(long timestamp, int? seed)
    {
        using var game = BootWithCanvas();
        bool hasFailed = false;
        manager.onChallengeDataRetrievalFailed += () => hasFailed = true;
        Records.lastCompletedNormalChallengeSeed = 305;

        manager.OnChallengeDataRetrieved(new SeedMessage { seedOffset = 5, timestamp = timestamp });

        Assert.Equal((seed == null, seed == null), (hasFailed, Records.challengeSeedCache == null));
        Assert.Equal(
            seed is { } normal ? [(normal, normal == 305), (normal + 1, false)] : [],
            (manager.weeklyChallenges ?? [])
                .Select(launch => launch.challenge)
                .OfType<Challenge>()
                .Select(it => (it.seed, it.isCompleted))
        );
    }

    /// <summary>
    /// The week's bounds are exclusive: a seed stamped exactly at the last refresh is not served,
    /// but one stamped a second later is. A stamp after the next refresh is not served either, yet
    /// a dismissal at that moment still counts as seen.
    /// </summary>
    [Theory]
    [InlineData(-7 * 86_400, false, false)]
    [InlineData(-7 * 86_400 + 1, true, true)]
    [InlineData(1, false, true)]
    public void A_cached_seed_is_used_only_in_its_own_week(int secondsAfterNextRefresh, bool isServed, bool isSeen)
    {
        using var game = BootWithCanvas();
        var refresh = ChallengeManager.GetNextFrefreshDateTime();
        var moment = refresh.AddSeconds(secondsAfterNextRefresh);
        Records.challengeSeedCache = new SeedMessage { timestamp = new DateTimeOffset(moment).ToUnixTimeSeconds() };
        Records.challengeNotificationDismissedServerTicks = moment.Ticks;

        manager.FetchWeek(0);

        Assert.Equal((DayOfWeek.Wednesday, TimeSpan.FromHours(12)), (refresh.DayOfWeek, refresh.TimeOfDay));
        Assert.Equal(
            (isServed, isSeen),
            (manager.weeklyChallenges != null, ChallengeManager.HasSeenLatestChallenges())
        );
    }

    [Fact]
    public void The_week_is_available_immediately_if_no_server_is_configured()
    {
        using var game = BootWithCanvas();

        manager.GetLatestChallengeData(0.8f);

        Assert.Equal(2, manager.weeklyChallenges?.Length);
        Assert.Null(Scenes.Find<MenuPopup>());
    }

    /// <summary>
    /// Adds a widget with the popup's root tag, for the tests whose path may lead to a MenuPopup.
    /// The caller must dispose the game.
    /// </summary>
    static TestGame BootWithCanvas()
    {
        var game = TestGame.Boot();
        Scenes.Add(new Widget { Tag = MenuPopup.RootTag });
        return game;
    }

    LaunchData[] Generate(int seed)
    {
        manager.GenerateNewChallengeLaunchData(seed);
        return Assert.IsType<LaunchData[]>(manager.weeklyChallenges);
    }

    static void AssertPicksAgree(LaunchData launch)
    {
        var advisers = Staff.All.Where(adviser => launch.staff.Contains(adviser)).ToList();
        Assert.Distinct(advisers.Select(Staff.FindCategory));
        Assert.NotEmpty(launch.perks);
        // Families and blocked names share one list, so a perk that blocks another's family fails
        // as a duplicate: families a and b with a blocking b give a, b, b.
        Assert.Distinct(
            launch.perks.Select(perk => perk.family).Concat(launch.perks.SelectMany(perk => perk.perk_block_challenge))
        );
        Assert.DoesNotContain(
            launch.perks,
            perk => perk.disable || perk.disable_in_challenge || perk.staff_conflict_idents.Exists(advisers.Contains)
        );
    }

    /// <summary>
    /// Only what is written here takes part in the comparisons, so a new random pick has to be
    /// added to be covered.
    /// </summary>
    static string Describe(LaunchData launch) =>
        $"{launch.meta.ident} {launch.flipMap} {launch.challenge?.region_name} {launch.operationName} {launch.partner} "
        + $"{launch.challenge?.initialPlayerZonesControlled}:{launch.challenge?.initialEnemyZonesControlled} "
        + $"{launch.challenge?.numCaves} {launch.challenge?.numTankDepos} {launch.challenge?.numSpecialistDepos} "
        + $"{string.Join(',', launch.staff)} {string.Join(',', launch.perks.Select(perk => perk.ident))}";
}
