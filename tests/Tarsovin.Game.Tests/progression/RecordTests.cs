/*
 * Checks the records kept for governors, cheats, maps and advisers, both through their properties
 * and under the keys that the cloud settings store, and then the order in which governors follow
 * each other.
 */
namespace Tarsovin.Game.Tests;

public class RecordTests
{
    // The keys must not change, because players' settings files and the cloud contain them.
    [Fact]
    public void Records_start_empty_and_keep_their_keys()
    {
        using var game = TestGame.Boot();
        var (governor, map, cloud) = (Partner.DevelopmentDirector, Launcher.FloodPlains, App.sharedSettings.cloud);
        // A difficulty or speedrun that was never achieved reads as -1, which keeps it apart from
        // a real 0, while counters start at 0.
        Assert.Equal(
            [-1, -1, -1, 0],
            [
                governor.highestCompletedDifficulty,
                governor.GetBestSpeedrunForLevel(map),
                Cheat.Money.GetHighestForLevel(map),
                governor.gamesWon,
            ]
        );

        governor.IncreaseStartedForLevel(map);
        Cheat.Money.SetHighestForLevel(map, 2);
        Staff.Pilot.gamesStarted = 3;
        governor.campaignGamesStarted = 4;

        string[] keys =
        [
            $"p_PROJECTMANAGER_l_{map.ident}_started",
            $"c_money__{map.ident}_diff",
            "staff_27_started",
            "partner_PROJECTMANAGER_campaign_started",
        ];
        // Each key gets a different number, so two swapped keys would be noticed.
        Assert.Equal([1, 2, 3, 4], keys.Select(key => cloud.GetInt(key)));
        // A single start is enough to put the governor first for this map.
        Assert.Same(governor, Partner.OrderedByHighestPlayed(isCampaign: false, map)[0]);
        // One adviser is returned per category. Only the Pilot has been used, so the other five
        // entries are what a category without any record falls back to.
        Assert.Equal(
            [
                Staff.Journalist,
                Staff.ReligiousLeader,
                Staff.ArmchairArchitect,
                Staff.TaxCollector,
                Staff.Instructor,
                Staff.Pilot,
            ],
            Staff.MostUsedStaffPerCategory()
        );
    }

    [Fact]
    public void Each_governor_unlocks_the_next_one_and_matches_its_scenario_option()
    {
        // The last governor leads to null.
        Assert.Equal([.. Partner.All[1..], null], Partner.All.Select(Partner.LeadsToPc));
        // The enum needs one value before the governors, which finds none, and then the same order
        // as Partner.All. A governor added to only one of the two breaks this.
        Assert.Equal([null, .. Partner.All], Enum.GetValues<Governor.Type>().Select(Partner.Find));
    }
}
