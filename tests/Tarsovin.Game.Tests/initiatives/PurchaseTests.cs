/*
 * Tests the rules of buying and applying initiatives without the window: prices, inflation,
 * refusals, grants and the differences between governors. Small tests set the simulation's numbers
 * by hand and buy techs made by Civilian, so that results can be calculated. The tests of saving
 * go through AssertSurvivesLoad, which buys a few initiatives, saves, reloads and compares two
 * lists of strings from Snapshot. TryBuy follows the purchase rules, while Apply with isFree skips
 * the payment and tests effects alone.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace Tarsovin.Game.Tests;

public class PurchaseTests
{
    [Fact]
    public void Prices_include_discounts_and_inflation_and_each_quick_purchase_increases_inflation_further()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (card, global) = (game.World.techs, game.World.simulation);
        // Each figure that enters the price is set here, because the sums below hold for exactly
        // these values. With the count of recent purchases at zero, the first one has the smallest
        // effect on inflation.
        global.civ_temp_inflation = 0;
        global.civ_base_inflation = 0;
        global.recent_num_civ_tech = 0;
        (global.gov_temp_inflation, global.gov_base_inflation) = (3, 0);
        (global.mil_temp_inflation, global.mil_base_inflation) = (0, 0);
        (global.civilian_tech_time_discount, global.civilian_tech_time_discount_num_change) = (-0.2f, -1);
        (global.inflation_multiplier, global.dollar_currency) = (1, 20);

        // 10 - 1 - 1.8, plus 1.5 for inflation.
        Assert.True(card.TryBuy(Civilian(cost: 10)));
        // The fixed discount of 1 comes first, then 20% of the remaining 9, which is 1.8. The sum
        // is 8.7 and 9 is charged, leaving 11 of 20.
        Assert.Equal(11, global.dollar_currency);
        Assert.Equal(0.09f, global.civ_temp_inflation, 4);

        Assert.True(card.TryBuy(Civilian(cost: 10)));
        // The second purchase adds 0.36, four times as much as the first, and now the base
        // inflation moves too.
        Assert.Equal(0.09f + 0.36f, global.civ_temp_inflation, 4);
        Assert.Equal(0.009f, global.civ_base_inflation, 4);

        var third = Civilian(cost: 10);
        // The second purchase also cost 9, so 2 is left and the third cannot be paid. With
        // overdraft allowed it goes through and leaves 2 - 9 = -7.
        Assert.Equal(TechCard.Refusal.TooDear, card.RefusalOf(third));
        global.allow_funds_overdraft = true;
        Assert.True(card.TryBuy(third));
        Assert.Equal(-7, global.dollar_currency);
        Assert.Equal(TechCard.Refusal.AlreadyApplied, card.RefusalOf(third));
    }

    [Fact]
    public void Purchases_never_lower_inflation_however_many_measures_are_taken_against_it()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, configure: launch => launch.partner = Partner.Economist);
        var (card, global) = (game.World.techs, game.Global);
        global.inflation_multiplier = 0.6f * 0.67f; // Casual, with the tactic Stable Currency
        // The measures are applied without scaling inflation, so that only their own effects
        // count, and the total is read after them.
        foreach (string measure in (string[])["cold_stores", "central_bank", "price_controls"])
            card.Apply(card.lookup[measure], dir: 1, isFree: true, scaleInflation: false);
        float before = global.total_inflation;

        for (int i = 0; i < 3; i++)
            card.Apply(Civilian(cost: 1), dir: 1, isFree: true, scaleInflation: true);

        // Strict equality: the purchases may not push the total down, and here they do not raise
        // it either.
        Assert.Equal(before, global.total_inflation);
    }

    [Fact]
    public void An_initiative_with_a_perk_requires_reputation_but_does_not_reduce_it()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (card, global) = (game.World.techs, game.World.simulation);
        var perk = new Tech
        {
            ident = "perk",
            sub_classification = "perktech",
            support_cost_to_do = 10,
            dollar_cost_to_do = 50,
        };
        global.supportCostDiscount = 9;
        var before = (global.dollar_currency, global.auth_change_other);

        // The discount of 9 would leave 1 of the 10, but the price asked is 2. The 50 in money
        // plays no part for a tech of this class.
        Assert.Equal(2, card.GetCostToDo(perk));
        Assert.True(card.TryBuy(perk));
        // Money and reputation are compared together, since the purchase may take neither.
        Assert.Equal(before, (global.dollar_currency, global.auth_change_other));
    }

    [Fact]
    public void An_initiative_that_cuts_corruption_by_more_than_half_leaves_reputation_and_money_intact()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).PlayTurns(2);
        var global = game.Global;
        // The cut of 0.9 is larger than the whole corruption of 0.5. The turns played afterwards
        // give any wrong follow-up effects time to reach reputation and money.
        global.corruption = global.corruption_max = 0.5f;

        game.World.techs.Apply(
            new Tech { ident = "purge", corruption_change_perc = -0.9f },
            dir: 1,
            isFree: true,
            scaleInflation: false
        );
        game.PlayTurns(7);

        Assert.InRange(global.authority, 1, 100);
        Assert.InRange(global.dollar_currency, 1, 100);
    }

    [Fact]
    public void Initiatives_that_grant_themselves_or_each_other_are_applied_only_once()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var card = game.World.techs;
        // Garrisons grants itself, while airstrikes and surveillance_drones grant each other.
        // Applying airstrikes first applies surveillance_drones, which would call for airstrikes
        // again; that circle has to stop. A granted initiative enters the history before the one
        // that granted it, hence the expected order.
        card.lookup["garrisons"].custom_command = CustomCommandType.coop_garrison_role;
        card.lookup["airstrikes"].custom_command = CustomCommandType.coop_drone_role;
        card.lookup["surveillance_drones"].custom_command = CustomCommandType.coop_airstrike_role;
        // Entries from the start of the game would spoil the comparison.
        card.history.Clear();

        card.Apply(card.lookup["garrisons"], 1, isFree: true, scaleInflation: false);
        card.Apply(card.lookup["airstrikes"], 1, isFree: true, scaleInflation: false);

        Assert.Equal(
            ["garrisons", "surveillance_drones", "airstrikes"],
            card.history.Select(entry => entry.tech.ident)
        );
    }

    [Fact]
    public void Funding_more_anti_corruption_teams_than_exist_creates_only_four()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var world = game.World;
        world.simulation.preevolve_ac_teams = 9;

        // Setup is run again for this phase, so that it meets the raised number of teams.
        world.techs.Setup(world.simulation, world, LoadPhase.SpawningPrimary);

        Assert.Equal(
            4,
            world.techs.lookup.Values.Count(tech => tech.preevolve && tech.ident.StartsWith("anti-corruption_"))
        );
    }

    [Theory]
    [MemberData(nameof(TestGame.Governors), MemberType = typeof(TestGame))]
    public void Prices_and_effects_are_the_same_after_a_load(string governor) =>
        AssertSurvivesLoad(launch => launch.partner = Partner.GetByIdent(governor));

    /// <summary>
    /// The snapshot includes grid locations, so a tree shuffled differently on loading would be
    /// noticed.
    /// </summary>
    [Fact]
    public void A_shuffled_initiative_tree_with_free_airstrikes_is_the_same_after_loading() =>
        AssertSurvivesLoad(launch => launch.cheats.Add([Cheat.Reshuffle.ordinal, Cheat.Airstrike.ordinal]));

    [Fact]
    public void Governors_change_prices_by_their_own_rules()
    {
        using var game = TestGame.Boot();
        // These prices are the baseline. Each case adds its change to them, and the negated price
        // for the Warlord means that the initiative becomes free.
        var listed = PricesUnder(Partner.CivilServant, Difficulty.Normal);
        (Partner governor, int difficulty, string ident, float change)[] cases =
        [
            (Partner.General, Difficulty.Normal, "procurement_team", 4),
            (Partner.Smuggler, Difficulty.Normal, "corruption_purge_2", 3),
            (Partner.Warlord, Difficulty.Normal, "deploy_national_soldiers_4", -listed["deploy_national_soldiers_4"]),
            (Partner.TankCommander, Difficulty.Casual, "airstrikes", 1),
            (Partner.TankCommander, Difficulty.MegaBrutal, "airstrikes", 5),
            (Partner.DevelopmentDirector, Difficulty.Normal, "deploy_coalition_soldiers_3", 6),
        ];

        Assert.All(
            cases,
            it => Assert.Equal(listed[it.ident] + it.change, PricesUnder(it.governor, it.difficulty)[it.ident])
        );

        // Each call launches a new game in place of the last, so the prices are copied into a
        // dictionary at once. They are the listed costs, without inflation.
        Dictionary<string, float> PricesUnder(Partner governor, int difficulty) =>
            game.Launch(new LaunchData(Launcher.FloodPlains) { partner = governor, difficulty = difficulty })
                .World.techs.lookup.ToDictionary(row => row.Key, row => row.Value.dollar_cost_to_do);
    }

    [Fact]
    public void Schools_without_corruption_stay_so_after_loading()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        // Only the flag is set and no initiative is applied, so the expected value must be derived
        // from the saved flag during loading.
        game.World.simulation.edu_removes_corruption = true;
        Assert.True(game.QuickSave());

        Assert.Equal(-0.075f, game.Reload().World.techs.lookup["literacy_drive"].base_corruption_change);
    }

    // On Brutal, the governors' surcharges differ from those on the default difficulty.
    static void AssertSurvivesLoad(Action<LaunchData> configure)
    {
        // The difficulty is set before configure runs, so a caller could still override it.
        using var game = TestGame.Start(
            Launcher.AzureDam,
            configure: launch =>
            {
                launch.difficulty = Difficulty.Brutal;
                configure(launch);
            }
        );
        var card = game.World.techs;
        game.World.simulation.dollar_currency = 200;
        // The first initiative that can be bought is looked up anew each time, because a purchase
        // changes what is available and what it costs. First throws if nothing qualifies.
        for (int i = 0; i < 4; i++)
            Assert.True(card.TryBuy(card.lookup.Values.First(card.CanBuy)));
        // The snapshot consists of finished strings, so it keeps the old state after the reload.
        var before = Snapshot(game.World);
        Assert.True(game.QuickSave());

        Assert.Equal(before, Snapshot(game.Reload().World));
    }

    // Compares the listed prices, because inflation changes the actual ones all the time.
    static string[] Snapshot(WorldController world) =>
        [
            .. world.techs.lookup.Values.Select(tech =>
                $"{tech.ident} {tech.name} {tech.grid_location} {world.techs.GetCostToDo(tech, withInflation: false)} "
                + $"{tech.give_attachments} {tech.base_corruption_change} {tech.is_applied} {tech.padlock} {tech.can_be_researched}"
            ),
            .. world.techs.history.Select(entry => $"{entry.turn} {entry.tech.name}"),
            .. world.techs.init_group_1.Select(group => $"{group}"),
            $"builders {string.Join(',', world.zoneactions.global_builder_pool)}",
            $"corruption {world.simulation.corruption_max}, airstrikes {world.simulation.airstrike_strength}",
            $"headquarters {world.gameView.commandWindow.commandWorld?.progress}",
        ];

    /// <summary>
    /// Returns a new object on each call. The techs share an ident, yet each can be bought once,
    /// because being applied is recorded on the object.
    /// </summary>
    static Tech Civilian(float cost) =>
        new()
        {
            ident = "test",
            tab_classification = TechVariables.Tab.Civilian,
            dollar_cost_to_do = cost,
            inflation_sensitivity = 0.5f,
        };
}
