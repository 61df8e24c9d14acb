/*
 * Tests the rules that run once per turn for the whole region: income, payday, interest,
 * reputation, corruption and peace talks. The constructor puts money, reputation and corruption at
 * plain values, so that a test changes just what its rule depends on. Most tests then call
 * RunWorld once and compare the result with a value worked out by hand. The order matters, as
 * RunWorld reads what was set before it and clears some of it.
 */
namespace Tarsovin.Game.Tests;

public class WorldRuleTests : SimulationTest
{
    public WorldRuleTests()
    {
        Global.total_corruption_authority = Global.corruption = Global.corruption_max = 0f;
        Global.starting_authority = Global.max_authority = Global.lowest_authority = 80f;
        Global.dollar_currency = 20f;
        Global.dollar_currency_pot = 10f;
    }

    /// <summary>
    /// The percentage in the second row depends on the difficulty. On 0 it is 60 %, which gives
    /// 0.08 + 0.42 x 0.9 = 0.458, and on 2 it is 0 %, which gives 0.08 + 0.42 x 0.75 = 0.395.
    /// </summary>
    [Theory]
    [InlineData(1, 80, 80, 0.5f, 0.75f)] // 0.08 + 0.42 + 0.25 in tax
    [InlineData(1, 80, 40, 0f, 0.437f)] // 0.08 + 0.42 x (3/4 + 40 % of 1/4)
    [InlineData(0, 80, 40, 0f, 0.458f)]
    [InlineData(2, 80, 40, 0f, 0.395f)]
    [InlineData(1, 0, 80, 0f, 0.5f)] // the first turn, before there is a peak
    public void Income_follows_reputation_and_stability(
        int difficulty,
        float peak,
        float lowest,
        float stable,
        float income
    )
    {
        Global.difficulty = difficulty;
        Global.max_authority = peak;
        Global.lowest_authority = lowest;
        Global.stability_perc = stable;
        // Guards the set-up: these rows are computed for a game without losses.
        Assert.Equal(0f, Global.scale_of_loss);

        RunWorld();

        Assert.Equal(income, Global.pot_turn_increase, 1e-5f);
    }

    /// <summary>
    /// Turn 6 is a payday for the civil servant but not for the economist, who is paid in turn 72.
    /// On a payday the pot of 10 is added to the 20 coins.
    /// </summary>
    [Theory]
    [InlineData(false, 7, 10f, 0, 20)]
    [InlineData(false, 6, 10f, 0, 30)]
    [InlineData(false, 6, 0f, 0, 21)] // at least one coin
    [InlineData(false, 54, 0.5f, 50, 20)] // but none after the deadline
    [InlineData(true, 6, 10f, 0, 20)]
    [InlineData(true, 72, 10f, 0, 30)]
    public void Collected_money_is_paid_out_on_payday(bool economist, int turn, float pot, int deadline, float money)
    {
        World.partner = economist ? Partner.Economist : Partner.CivilServant;
        Simulator.gameturn = turn;
        Global.dollar_currency_pot = pot;
        Global.budget_deadline = deadline;

        RunWorld();

        Assert.Equal(money, Global.dollar_currency);
    }

    [Fact]
    public void A_bankers_interest_is_paid_out_one_coin_per_turn()
    {
        World.partner = Partner.Banker;
        Global.dollar_currency = 1000f;

        RunWorld();

        // No income is paid in this turn, so the extra coin is interest. With the 3.5 that stay in
        // the pot, the interest was 4.5.
        Assert.Equal(1001f, Global.dollar_currency);
        Assert.Equal(3.5f, Global.dollar_interest_pot, 1e-4f);
    }

    [Fact]
    public void Each_cause_of_a_loss_reduces_the_reputation_by_its_own_amount()
    {
        Simulator.gameturn = 400;
        Global.corruption = Global.corruption_max = 0.5f;
        Global.dollar_currency = -50f;
        Global.average_zone_stability_progress = 0.2f;
        // The turn itself brings this to the 100 used below.
        Global.turns_since_zone_stabilised = 99.25f;
        Zone.stab_change_zone_takeover = -3f;
        Zone.stab_change_pop_support = 2f;

        RunWorld();

        Assert.Equal(-0.07695f, Global.total_corruption_authority, 1e-4f); // 0.5^3.7
        Assert.Equal(-0.13120f, Global.total_other_negative, 1e-4f); // 0.000004 x 50^2.2 x 6
        Assert.Equal(-0.24962f, Global.no_progress_auth, 1e-4f); // 0.000021 x 100^2.1 x 0.75
        // The sum of all causes: 80 - 0.077 - 0.131 - 0.250 - 3 + 2 = 78.542. The last two are the
        // changes of the zone.
        Assert.Equal(78.5422f, Global.authority, 1e-3f);
        // The change is cleared once it has been counted, or it would be charged again in the next
        // turn.
        Assert.Equal(0f, Zone.stab_change_zone_takeover);
    }

    /// <summary>
    /// The rate is that of all teams together. In the first row 0.1 x 0.02 = 0.002 is removed. In
    /// the second, a team's share of 0.03 is 0.01, doubled to 0.02, and 0.05 x 0.02 = 0.001.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1, 0.02f, 0.498f, true)] // one team works on a tenth
    [InlineData(0.05f, 3, 0.03f, 0.049f, false)] // two spare teams double the pace of the third
    [InlineData(0.5f, 0, 0.02f, 0.5f, false)]
    public void Anti_corruption_teams_reduce_the_maximum_corruption(
        float level,
        float teams,
        float rate,
        float ceiling,
        bool overworked
    )
    {
        Global.corruption = Global.corruption_max = level;
        Global.num_anti_corrupt_team = teams;
        Global.corruption_reduction_perc = rate;
        Global.corrupt_manage_mod = 0f;

        RunWorld();

        Assert.Equal(ceiling, Global.corruption_max, 1e-6f);
        Assert.Equal(overworked, Global.corr_team_need_help);
    }

    // With a tenth of the people as supporters, and 16 fighters in reserve, the strengths are 0.24 and 0.2.
    [Theory]
    [InlineData(0f, 0.04f, 0.08f, 0f)]
    [InlineData(0.5f, 0.24f, 0.48f, 0.46667f)]
    [InlineData(-0.1f, -0.06f, -0.03f, -0.08333f)]
    public void The_progress_of_peace_talks_depends_on_the_balance_of_power(
        float mood,
        float speed,
        float points,
        float moodAfter
    )
    {
        foreach (var zone in World.zones)
            zone.local.gov_support_perc = 0.1f;
        Global.rebel_max_strength_local = 16f;
        Global.taliban_negotiation_started = Global.taliban_open_to_peace = true;
        Global.temp_negotiation_mod = mood;
        Global.negotiation_modifier = 2f;
        Global.total_negotiation_points = 10f;

        RunWorld();

        // The speed is the difference of the strengths, 0.04, plus the effect of the mood: 0.4
        // times a good mood, but the whole of a bad one. The modifier of 2 doubles a gain, 0.24 to
        // 0.48, and halves a loss, -0.06 to -0.03. The mood itself moves towards zero, by 1/30
        // from above and by 1/60 from below.
        Assert.Equal(speed, Global.new_negotiation_speed, 1e-4f);
        Assert.Equal(10f + points, Global.total_negotiation_points, 1e-4f);
        Assert.Equal(moodAfter, Global.temp_negotiation_mod, 1e-4f);
    }

    [Fact]
    public void Without_any_losses_the_main_cause_has_a_share_of_zero()
    {
        // With all values at zero there is no total to take a share of, and the result must be 0
        // and not NaN.
        foreach (var bundle in World.gameView.region.bundles)
            bundle.lastValue = 0f;

        var tip = Global.GetLoseTip();

        Assert.Equal(("Insurgent Activity", true, 0f), (tip.lose_reason, tip.past_lose_tip, tip.proportion_of_loss));
    }

    [Fact]
    public void Stability_survives_a_save_during_a_clampdown()
    {
        Global.stability = 40f;
        Global.stability_clampdown = 5;

        // The tuple is assigned from left to right, so the clampdown ends before the stability is
        // overwritten.
        SaveAndLoad(Global, between: () => (Global.stability_clampdown, Global.stability) = (0, 0f));

        Assert.Equal((40f, 5), (Global.stability, Global.stability_clampdown));
    }
}
