/*
 * Plays attack and flee missions in a running game, from the forced start of a mission to the
 * arrival, escape or death of its members. Tests place rebels in the zone farthest from the
 * headquarters, add soldiers or forts to steer the outcome, and let the game run until a condition
 * holds or the time limit passes. The later tests look at single rules without playing a whole
 * mission, such as the choice of a destination or the odds of a flight. Where groups have moved,
 * AssertNobodyIsAstray compares the travelling counts at the end.
 */
using static vantor.game.Simulator;

namespace Tarsovin.Game.Tests;

public sealed class MissionTests : IDisposable
{
    const int Rebels = DotSystem.rebel_pop;

    readonly TestGame game = TestGame.Start(Launcher.FloodPlains, seed: 7);
    readonly ZoneController origin;

    public MissionTests() => origin = World.zones.OrderBy(World.StepsToHeadquarters).Last();

    WorldController World => game.World;

    DotSystem Dots => World.dotsystem;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameSpeed.Play)]
    [InlineData(GameSpeed.Uber)]
    public void A_forced_attack_arrives_and_ends(GameSpeed speed)
    {
        // Running at both speeds shows that arrival does not depend on how much game time passes
        // per step.
        World.simulator.SetSpeedInterval(speed);
        Dots.Add(origin, 6, Rebels);
        var attack = game.ForceAttack(origin);

        game.PlayUntil(() => attack.journeys.Count > 0, seconds: 10);
        var march = attack.journeys[0];
        // Copied while the group is still marching, because the dots are needed after the journey
        // has ended and the list can be null.
        var marchers = march.dots?.ToList() ?? [];
        Assert.NotEmpty(marchers);
        game.PlayUntil(march.ShouldBeDeleted, seconds: 60);

        // A dot has arrived when it heads for a cell of the zone, which is a few steps before it reaches the cell.
        Assert.All(marchers, dot => Assert.Equal(attack.destination, dot.zone));
        game.PlayUntil(() => marchers.Exists(dot => World.GetZoneAt(dot.pos, relaxed: true) == dot.zone), seconds: 10);
        // The mission does not end at the moment of arrival; the turns give it time to settle its
        // outcome and leave the active list.
        game.PlayTurns(3);
        Assert.True(attack.token.outcomeSuccess);
        Assert.DoesNotContain(attack.token, World.missions.active);
        // The mission must also be gone from the zones' own lists, which are kept apart from the
        // active list.
        Assert.All(World.zones, zone => Assert.DoesNotContain(attack, zone.missions));
        AssertNobodyIsAstray();
    }

    [Theory]
    [InlineData(GameSpeed.Play, false)]
    [InlineData(GameSpeed.Uber, false)]
    [InlineData(GameSpeed.Play, true)]
    [InlineData(GameSpeed.Uber, true)]
    public void Beaten_insurgents_flee_unless_they_are_surrounded(GameSpeed speed, bool surrounded)
    {
        var global = World.simulation;
        game.Place<IntSoldier>(origin.WithFullIntel(), IntSoldier.Template);
        // Forts in all connected zones close each way out. In the other case the list is empty and
        // no fort is placed.
        foreach (var zone in surrounded ? origin.ConnectedZones : [])
            game.Place<Fort>(zone.WithFullIntel(), Fort.Template);
        World.simulator.SetSpeedInterval(speed);
        Dots.Add(origin, 3, Rebels);

        // Either counter may end the wait, so a wrong outcome fails at the assertions below and
        // not through a timeout.
        game.PlayUntil(() => global.total_rebel_flee_count + global.total_rebel_destroyed_count > 0, seconds: 120);
        // Those who fled are counted in no zone until they arrive, so the zone counts are read
        // only when nobody is travelling.
        game.PlayUntil(() => Dots.CountTravelingPopulation(Rebels) == 0, seconds: 60);

        Assert.Equal(0, origin.simulation.rebel_rebel);
        Assert.Equal(surrounded ? 1 : 0, global.total_rebel_destroyed_count);
        // Surrounded rebels must turn up in no connected zone; the others must turn up in at least
        // one.
        Assert.Equal(surrounded, origin.ConnectedZones.All(zone => zone.simulation.rebel_rebel == 0));
        AssertNobodyIsAstray();
        game.PlayUntil(() => !origin.simulation.fight_active, seconds: 10);
    }

    [Theory]
    [InlineData(3, "Insurgents escape to")]
    [InlineData(1, "Insurgents destroyed in")]
    public void The_first_flight_is_reported_from_where_it_ended(int insurgents, string report)
    {
        World.simulation.chance_of_flee_failure = 1000; // One dies as they set off.
        game.Place<IntSoldier>(origin.WithFullIntel(), IntSoldier.Template);
        Dots.Add(origin, insurgents, Rebels);

        game.PlayUntil(() => World.gameEvents.EventFired("taliban_flee_tip"), seconds: 120);

        // Of three insurgents two survive and sit together in one zone, which the report names. A
        // single insurgent dies at once, no zone holds rebels, and the report names origin.
        // SingleOrDefault throws if rebels are spread over several zones.
        var end = World.zones.SingleOrDefault(zone => zone.simulation.rebel_rebel > 0) ?? origin;
        Assert.Contains(game.Popups, popup => popup.title == $"{report} {end.DisplayName}");
    }

    [Fact]
    public void A_flight_across_a_river_is_explained()
    {
        World.simulation.rebels_flee_across_water = true;
        // The bank needs a neighbour without a connection, since that is the link across the
        // water. With forts in the connected zones, it is the only way left.
        var bank = World.zones.First(zone => zone.neighbours.Any(link => !link.IsConnected)).WithFullIntel();
        game.Place<IntSoldier>(bank, IntSoldier.Template);
        foreach (var zone in bank.ConnectedZones)
            game.Place<Fort>(zone.WithFullIntel(), Fort.Template);
        Dots.Add(bank, 3, Rebels);

        game.PlayUntil(() => World.gameEvents.EventFired("taliban_flee_river_tip"), seconds: 120);
    }

    [Fact]
    public void A_mission_whose_members_have_just_arrived_is_saved_and_cancelled_without_a_warning()
    {
        Dots.Add(origin, 6, Rebels);
        var attack = game.ForceAttack(origin);
        // Stops in the short phase in which a march has ended but its mission still refers to it,
        // which is the state to be saved and cancelled.
        game.PlayUntil(() => attack.journeys.Exists(march => march.ShouldBeDeleted()), seconds: 60);
        // Opened only now, so that warnings from the march itself do not count.
        using var log = new LogWatch();

        Assert.True(game.QuickSave());
        Assert.True(attack.token.Destroy());

        Assert.True(attack.IsAborting());
        Assert.Empty(log.Warnings);
        AssertNobodyIsAstray();
    }

    [Fact]
    public void A_group_that_is_killed_during_its_journey_is_not_counted_anywhere()
    {
        Dots.Add(origin, 6, Rebels);
        var attack = game.ForceAttack(origin);
        game.PlayUntil(() => attack.NumPersons() > 0, seconds: 10);

        // The group dies while it belongs to no zone's present population, so its travelling
        // entries have to be cleared as well.
        attack.KillAllDots();

        Assert.Equal(0, Dots.CountTravelingPopulation(Rebels));
        AssertNobodyIsAstray();
    }

    [Fact]
    public void A_long_distance_attack_does_nothing_but_wait()
    {
        // The security check is switched off so that the mission runs through its waiting steps.
        var kind = new LongDistanceAttack(0, "longdistance_attack") { halt_on_security_chance = false };
        var attack = Assert.Single(kind.CreateLocalMissions(World.missions, World, origin, wasForced: true));

        // Starts at 1 because the last call, which returns false, does not enter the loop body:
        // nine calls return true and the tenth ends the mission.
        int steps = 1;
        while (attack.Simulate(World.missions, World.simulation, World))
            steps++;

        Assert.Equal((10, "finished-stopping"), (steps, attack.phase));
        Assert.Equal((false, 0), (kind.CanBegin(World), kind.UrgeToBegin(World, origin)));
    }

    [Fact]
    public void Insurgents_who_prefer_garrisons_attack_the_one_in_the_next_zone()
    {
        World.simulation.rebel_forts_attack_focus = true;
        var garrisoned = origin.ConnectedZones.Last();
        game.Place<Fort>(garrisoned.WithFullIntel(), Fort.Template);
        Dots.Add(origin, 12, Rebels);
        var attack = game.ForceAttack(origin);

        // The destination is null until the mission has chosen one, so this waits for the choice
        // and not for the march.
        game.PlayUntil(() => attack.destination != null, seconds: 10);

        Assert.Equal(garrisoned, attack.destination);
    }

    [Fact]
    public void Soldiers_prevent_an_attack_before_it_begins()
    {
        Dots.Add(origin, 2, Rebels);
        var attack = game.ForceAttack(origin);
        // Placed after the mission was created but before a turn has passed, so the attack is
        // stopped while its destination is still null.
        game.Place<IntSoldier>(origin, IntSoldier.Template);

        game.PlayTurns(2);

        Assert.Equal((true, false, null), (attack.IsAborting(), attack.token.outcomeSuccess, attack.destination));
    }

    [Fact]
    public void A_group_flees_in_the_direction_it_came_from_and_avoids_the_zone_of_its_defeat()
    {
        // A refuge without a cave keeps caves from influencing the odds that are compared below.
        var (global, refuge) = (World.simulation, origin.ConnectedZones.First(zone => !zone.simulation.has_cave));
        refuge.simulation.internal_gov_travel = 0.5f;
        var record = origin.dotInfo;

        // Without any history the odds are 2, the base for the following steps, which change one
        // shared record in sequence.
        Assert.Equal((2f, false), Odds());
        (record.lastAdvanceOrigin[Rebels], record.lastAdvanceGameTurn[Rebels]) = (refuge, game.Turn - 29);
        // An advance from the refuge 29 turns ago multiplies the base by a million. A group
        // present for 4 turns may even flee into danger, one present for 5 may not.
        Assert.Equal((2e6f, true), Odds(turnsPresent: 4));
        Assert.Equal((2e6f, false), Odds(turnsPresent: 5));
        // After 20 turns in the zone the bonus is down to a factor of 20: 2 × 20 = 40.
        Assert.Equal((40f, false), Odds(turnsPresent: 20));
        // At 30 turns the advance no longer counts, while a retreat from the refuge 15 turns ago
        // divides the base by a thousand: 2 / 1000 = 0.002.
        record.lastAdvanceGameTurn[Rebels] = game.Turn - 30;
        (record.lastRetreatOrigin[Rebels], record.lastRetreatGameTurn[Rebels]) = (refuge, game.Turn - 15);
        Assert.Equal((0.002f, false), Odds());
        // A known fort in the refuge rules it out altogether.
        refuge.WithFullIntel().simulation.num_forts = 1;
        Assert.Equal((0f, false), Odds());

        (float, bool) Odds(float turnsPresent = 0)
        {
            // Written on each call, so a call without an argument resets the timer to 0 and does
            // not inherit the previous value.
            origin.simulation.rebel_present_timer = turnsPresent;
            var option = FleeMission.ComputeFleeOdds(global, World, origin, refuge, tunnel: false);
            return (option.odds, option.allow_flee_to_danger);
        }
    }

    /// <summary>
    /// The total counted by the dot system and the sum of the zones' own travelling records are
    /// kept separately and must agree; a difference means that somebody was lost or counted twice
    /// on the way.
    /// </summary>
    void AssertNobodyIsAstray()
    {
        Assert.False(Dots.RunSelfCheck("after the mission"));
        Assert.Equal(Dots.CountTravelingPopulation(Rebels), World.zones.Sum(zone => zone.dotInfo.traveling[Rebels]));
    }
}
