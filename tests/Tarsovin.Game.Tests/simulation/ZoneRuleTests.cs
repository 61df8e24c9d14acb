/*
 * Tests the rules that run once per turn for a single zone: support, takeovers, fights and the
 * strength of soldiers, and at the end the geometry of its outline. Most tests set a few values on
 * the zone and the region, call RunZone and compare with a number worked out by hand. RunZone
 * leaves its results in the same fields that it reads, so tests that call it twice check what one
 * turn hands to the next.
 */
namespace Tarsovin.Game.Tests;

public class ZoneRuleTests : SimulationTest
{
    // (0.0684 + 0.1 x 0.05 x 2.4 + 0.1 x 1.3) x 0.9^4
    [Theory]
    [InlineData(0, 0.13804f)]
    [InlineData(1, 0.09663f)]
    public void A_garrison_lowers_the_support_that_a_zone_needs(int forts, float target)
    {
        // Without a garrison the sum is 0.0684 + 0.012 + 0.13 = 0.2104, and times 0.6561 this is
        // 0.13804. One garrison takes off 30 %.
        Zone.hostile_support_perc = 0.1f;
        Zone.zone_pop_perc = 0.05f;
        Zone.num_forts = forts;
        Global.average_zone_gov_supporter_perc = 0.1f;

        Assert.Equal(target, Zone.calculateGovControlTarget(Global), 1e-5f);
    }

    [Fact]
    public void Development_projects_win_supporters()
    {
        Zone.gov_perception_local_change = 10f;
        // Zone and region grow by the same factor, so the zone keeps its eighth. The large number
        // makes the rounding to whole people negligible.
        Zone.neutral_supporter.persons = 1_000_000;
        Global.neutral_supporter = 8_000_000;
        // Switches off two other influences on the perception and on the number of supporters.
        Zone.neutral_fixed_population_perc = Global.corruption_impact_gov_perception = 0f;

        RunZone();

        // 10 × 0.9 for publicity, plus 9^3.1 / 10000 for enthusiasm.
        Assert.Equal(9.0908f, Zone.modified_gov_perception, 1e-3f);
        // The decay grows with the distance: two steps from the headquarters it is 0.054 x 1.4 =
        // 0.0756.
        Assert.Equal(0.006f * 9f * (1f + 0.2f * World.StepsToHeadquarters(Place)), Zone.gov_perception_decay, 1e-4f);
        // 0.015% of the neutral people for each point, varying by up to 90%.
        Assert.InRange(Zone.gov_supporter.persons, 136, 2591);
    }

    [Fact]
    public void Fractions_of_people_and_fighters_are_carried_to_the_next_turn()
    {
        (int dead, int fighters) Turn()
        {
            // The rates are set anew before each run. The first 0.6 moves nobody, and the second
            // makes 1.2, of which one person moves and 0.2 stays in the bucket.
            Zone.n2d = Zone.r2rr = 0.6f;
            RunZone();
            return (Zone.dead_population.persons, Zone.rebel_rebel);
        }

        Assert.Equal((0, 0), Turn());
        Assert.Equal((1, 1), Turn());
        Assert.Equal(0.2f, Zone.r2rr_bucket, 1e-5f);
    }

    [Fact]
    public void Stabilising_a_zone_earns_reputation_and_losing_it_again_costs_some()
    {
        Global.num_zones = 27;
        Global.rebel_reduce_amount = 1f;
        Zone.stability = Zone.security_level_perc = 1f;

        // Full stability and security bring the zone under control in this run, even though it has
        // no supporters yet.
        RunZone();
        Assert.Equal(
            (true, 4f, -1f),
            (Zone.zone_gov_control, Zone.stab_change_pop_support, Global.rebel_max_strength_gov_sup)
        );

        // Without supporters, it cannot last.
        RunZone();
        Assert.Equal(
            (false, 0f, 0f),
            (Zone.zone_gov_control, Zone.stab_change_pop_support, Global.rebel_max_strength_gov_sup)
        );
    }

    // An eighth of the people costs 2, times the square of how often the zone has fallen, this time included.
    // The loss is at most 15 on Normal, and 10 on Casual.
    [Theory]
    [InlineData(2, 0, CoreZoneType.Rural, -2f)]
    [InlineData(2, 0, CoreZoneType.Urban, -3f)]
    [InlineData(2, 0, CoreZoneType.Remote, -1f)]
    [InlineData(2, 2, CoreZoneType.Rural, -18f)]
    [InlineData(1, 2, CoreZoneType.Rural, -15f)]
    [InlineData(0, 2, CoreZoneType.Rural, -10f)]
    public void Each_takeover_of_a_zone_costs_more_reputation(
        int difficulty,
        int fallenBefore,
        CoreZoneType type,
        float loss
    )
    {
        Global.difficulty = difficulty;
        Zone.times_overrun_by_rebels = fallenBefore;
        Place.core_zone_type = type;
        // No security and a few fighters are enough for the zone to fall within one run.
        Zone.security_level = Zone.security_level_perc = 0f;
        RaiseFighters(4);

        RunZone();

        Assert.True(Zone.zone_rebel_control && Zone.no_go_zone);
        // For the third fall, 2 x 3^2 = 18, which the limits cut to 15 or 10. An urban zone costs
        // one and a half times as much as a rural one, and a remote zone half.
        Assert.Equal(loss, Zone.stab_change_zone_takeover);
    }

    /// <summary>
    /// In the last row a third of the way from 4 to 20 is 9.333, and 0.35^1.1 x 9.333 x 2.1^2 =
    /// 12.97. The exponent remains that of national soldiers.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0, 0, 5.674f)] // 0.35^1.2 x 20
    [InlineData(1, 0, 1, 0, 25.024f)] // x 2.1^2 with a neighbour's support
    [InlineData(1, 0, 0, 1, 10.214f)] // x 1.8 with a garrison
    [InlineData(0, 1, 0, 0, 1.260f)] // 0.35^1.1 x 4
    [InlineData(0, 1, 1, 0, 12.970f)] // a third of the way to coalition quality, x 2.1^2
    public void Soldiers_are_stronger_together(int coalition, int national, int support, int forts, float strength)
    {
        Zone.num_int_soldiers = coalition;
        Zone.num_nat_soldiers = national;
        Zone.num_int_support = support;
        Zone.num_forts = forts;
        Zone.local_soldier_preparedness = 0.65f;
        Global.nat_soldier_strength_mult = 4f;

        RunZone();

        Assert.Equal(strength, Zone.total_soldier_strength, 2e-3f);
    }

    /// <summary>
    /// Progress rises by at most 0.12 and falls by at most 0.04 per turn. If neither side has any
    /// strength, it falls as well. In the last row 0.9 + 0.12 would pass 1, so it stops there and
    /// the fight counts as won.
    /// </summary>
    [Theory]
    [InlineData(1f, 0f, 0.5f, 0.62f, false)]
    [InlineData(0f, 1f, 0.5f, 0.46f, false)]
    [InlineData(0f, 0f, 0.5f, 0.46f, false)]
    [InlineData(1f, 0f, 0.9f, 1f, true)]
    public void A_fight_changes_a_zone_only_by_a_limited_amount_per_turn(
        float soldiers,
        float insurgents,
        float before,
        float after,
        bool won
    )
    {
        Global.soldier_strength_mod = soldiers;
        Zone.rebel_strength_mod = insurgents;
        Zone.fight_progress = before;
        Zone.num_int_soldiers = 1;
        RaiseFighters(4);

        RunZone();

        Assert.Equal(after, Zone.fight_progress, 1e-5f);
        Assert.Equal(won, Zone.victory_in_progress);
    }

    [Fact]
    public void Retreating_from_a_fight_strengthens_the_insurgents()
    {
        // The fight is under way, but the test puts no soldier into the zone, which is how a
        // retreat looks to the rule.
        Zone.fight_ready = Zone.fight_active = true;
        Zone.fight_progress = 0.3f;
        RaiseFighters(4);

        RunZone();

        Assert.Equal(2.1f, Global.rebel_battle_belief_mod, 1e-5f);
        Assert.Equal(-1f, Global.temp_negotiation_mod, 1e-5f);
        Assert.Equal(0.35f, Zone.fight_progress, 1e-5f);
        Assert.False(Zone.fight_active);
    }

    [Fact]
    public void An_island_without_hostile_people_has_finite_values()
    {
        // Without usable links and without hostile people at the start, there is nothing to
        // average over or to divide by. The results must then be 0 or at least finite.
        foreach (var link in Place.neighbours)
            link.connectionTerrain = Neighbour.TerrainWeight.None;
        Zone.zone_starting_hostile_sup_perc = 0f;

        RunZone();

        Assert.Equal((0f, 0f), (Zone.soldier_neighbours_perc, Zone.current_taliban_bias));
        Assert.True(float.IsFinite(Zone.modified_hostile_perception));
    }

    /// <summary>
    /// The three counts have to add up to 11. In the second row both shares claim everything, so
    /// the hexes are split 6 to 5. In the third, 3.3 and 1.1 are rounded to 3 and 1, and the other
    /// 7 get the middle colour.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 0, 11, 0)]
    [InlineData(1f, 1f, 6, 0, 5)]
    [InlineData(0.3f, 0.1f, 3, 7, 1)]
    public void Every_hex_gets_a_colour(float stable, float insecure, int first, int second, int third) =>
        Assert.Equal([first, second, third], ZoneController.ShareOutHexes(11, stable, insecure).counts);

    [Theory]
    [InlineData(50f, 50f)]
    [InlineData(4f, 10f)]
    public void A_safe_position_keeps_its_circle_inside_the_outline(float x, float safeX)
    {
        // With the polygon at the origin, its coordinates are also those of the map.
        Place.polygon.position = Vector2.Zero;
        Place.polygon.coordinates = [new(0, 0), new(100, 0), new(100, 100), new(0, 100)];

        var safe = Place.GetSafePosition(new Vector2(x, 50f), 10f, false);

        // At x = 4 a circle with radius 10 crosses the western edge, so its centre moves to x =
        // 10. In the middle of the square nothing changes.
        Assert.Equal(safeX, safe.X, 1e-3f);
        Assert.Equal(50f, safe.Y, 1e-3f);
    }

    // The circle only touches the western edge.
    [Fact]
    public void A_single_intersection_does_not_change_the_position()
    {
        // The numbers are powers of two, which floats hold exactly, so the circle meets the edge
        // in one point and the result can be compared without a tolerance.
        Place.polygon.position = Vector2.Zero;
        Place.polygon.coordinates = [new(0, 0), new(128, 0), new(128, 128), new(0, 128)];

        Assert.Equal(new Vector2(16f, 64f), Place.GetSafePosition(new Vector2(16f, 64f), 16f, false));
    }
}
