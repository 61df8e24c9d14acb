/*
 * Plays soldiers through a running game and checks what they leave behind in the counters of their
 * zones and of the world. Each test starts its own game and disposes it at the end. Some let time
 * pass with PlayTurns, PlayFrames or PlayUntil, so that an order takes its normal course; others
 * call SimulateQ0 or OnSimulate directly to look at a single step. Several checks concern a count
 * that must change once when a soldier arrives, withdraws or dies.
 */
using AttachmentType = com.vantorstudios.foundation.TechVariables.AttachmentType;

namespace Tarsovin.Game.Tests;

public class SoldierTests
{
    [Fact]
    public void A_soldier_is_trained_deployed_moved_supported_and_sent_home()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var (world, home) = (game.World, game.Home);
        world.deployment.SpawnTrainee(1, Partisan.International, 5);
        var trainee = Assert.Single(world.deployment.trainees);
        // A trainee that is still training can't be deployed: TryDeploy returns null, and the same
        // call gives the soldier once isTraining is false.
        Assert.Null(world.deployment.TryDeploy(trainee, home));

        game.PlayUntil(() => !trainee.isTraining);
        var soldier = Assert.IsType<IntSoldier>(world.deployment.TryDeploy(trainee, home));
        game.PlayUntil(() => home.simulation.num_int_soldiers == 1);

        var front = home.ConnectedZones.First().WithFullIntel();
        soldier.OnHoverChange(home, front);
        // Hovering works out the route, so its turns are read here, before the order, to compare
        // them with the turns that really pass. Without a route this is 0.
        int previewed = soldier.lastKnownRoute?.turns ?? 0;
        int orderedOn = game.Turn;
        Assert.True(soldier.MoveTokenToZone(front));
        game.PlayUntil(() => soldier.has_arrived);
        Assert.Equal(previewed, game.Turn - orderedOn);
        Assert.Equal((0, 1), (home.simulation.num_soldiers, front.simulation.num_soldiers));

        var comrade = game.Place<NatSoldier>(home, NatSoldier.Template);
        world.dotsystem.Add(front, 4, DotSystem.rebel_pop);
        game.PlayUntil(() => soldier.isFighting);
        Assert.Equal(1, front.simulation.num_nat_support);
        Assert.Equal([front.index], comrade.GetZonesSupporting());

        soldier.Withdraw();
        // The second call must change nothing. The first leaves the comrade as the only soldier in
        // the total and nobody at the front, so taking the soldier off twice would give 0 and -1
        // instead of 1 and 0.
        soldier.Withdraw();
        Assert.Equal((1, 0), (world.simulation.total_soldiers, front.simulation.num_soldiers));
        game.PlayTurns(6);
        Assert.False(world.tokens.HasToken<IntSoldier>());
        Assert.Equal(0, home.simulation.num_int_support);
    }

    [Fact]
    public void A_soldier_that_gets_a_new_order_on_its_way_arrives_when_the_status_line_says()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var next = game.Home.ConnectedZones.First().WithFullIntel();
        var last = next.ConnectedZones.First(zone => game.Home.StepsTo(zone) == 2).WithFullIntel();
        var soldier = game.Place<NatSoldier>(game.Home, NatSoldier.Template);
        Assert.True(soldier.MoveTokenToZone(next));

        // The text is taken while the soldier is still heading for the first zone. The number in
        // it must be the travelTurns that the soldier has after it was redirected.
        string promise = soldier.DescribeDrop(last, UIToken.FailReason.None);
        soldier.OnHoverChange(next, last);
        Assert.True(soldier.MoveTokenToZone(last));

        Assert.Contains($"(logistics: {soldier.travelTurns})", promise);
    }

    [Fact]
    public void A_soldier_on_its_way_is_called_back_by_dragging_it_to_where_it_came_from()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var next = game.Home.ConnectedZones.First().WithFullIntel();
        var soldier = game.Place<NatSoldier>(game.Home, NatSoldier.Template);
        // A soldier that stands still gets the bare words for its own zone. The time of arrival
        // follows them only while it is on its way, as the last check shows.
        Assert.EndsWith("Cancel movement", soldier.DescribeDrop(game.Home, UIToken.FailReason.None));
        Assert.True(soldier.MoveTokenToZone(next));

        Assert.Contains("Moving to", soldier.DescribeDrop(next, UIToken.FailReason.None));
        Assert.Contains("Moving to", soldier.DescribeDrop(null, UIToken.FailReason.UI));
        Assert.Contains("Cancel movement - arrives in", soldier.DescribeDrop(game.Home, UIToken.FailReason.None));
    }

    [Fact]
    public void A_soldier_can_be_sent_to_replace_one_that_is_going_home_and_is_told_so()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var next = game.Home.ConnectedZones.First().WithFullIntel();
        var (veteran, soldier) = (
            game.Place<IntSoldier>(next, IntSoldier.Template),
            game.Place<NatSoldier>(game.Home, NatSoldier.Template)
        );
        soldier.OnHoverChange(game.Home, next);
        Assert.Contains("Invalid order", soldier.tokenHandle?.tooltip.tooltip_Text);

        veteran.Withdraw();
        // No time passes between Withdraw and this hover, so the place has to be free as soon as
        // the veteran has its order, not when it gets home.
        soldier.OnHoverChange(game.Home, next);

        Assert.Contains("Move to", soldier.tokenHandle?.tooltip.tooltip_Text);
        Assert.True(soldier.MoveTokenToZone(next));
    }

    [Fact]
    public void A_soldier_helps_to_build_after_the_initiative_for_this_has_been_bought()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var (world, home) = (game.World, game.Home.WithFullIntel());
        game.Place<IntSoldier>(home, IntSoldier.Template);
        var project = world.zoneactions.StartAction(world.zoneactions.actions[0], home, default, -1, -1000);

        float ProgressOfTurn()
        {
            // Two turns pass unmeasured, so that a switch set just before the call can take
            // effect, and only the third one is measured.
            game.PlayTurns(2);
            float before = project.build_points;
            game.PlayTurns(1);
            return project.build_points - before;
        }

        float alone = ProgressOfTurn();
        world.simulation.soldier_build_ability_active = world.simulation.soldier_advanced_build_active = true;
        // The project's own progress is part of both rates and cancels out, which leaves what the
        // soldier adds in a turn.
        Assert.InRange(ProgressOfTurn() - alone, 0.3f, 0.6f);
    }

    /// <summary>
    /// A National unit starts from 0.6 and loses 0.1 for each other unit in the queue: three units
    /// get 0.6 - 0.2 = 0.4. With twelve the result would be -0.5, but the rate stops at 0.1. The
    /// parties differ, as three International units still reach 0.6.
    /// </summary>
    [Theory]
    [InlineData(Partisan.National, 1, 0.6f)]
    [InlineData(Partisan.National, 3, 0.4f)]
    [InlineData(Partisan.National, 12, 0.1f)]
    [InlineData(Partisan.International, 3, 0.6f)]
    [InlineData(Partisan.Expert, 1, 1.2f)]
    public void Training_is_slower_if_the_queue_is_long(Partisan party, int count, float rate)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (global, queue) = (game.World.simulation, game.World.deployment);
        (global.mult_training_penalty_mod, global.unit_int_to_nat) = (0, false);
        queue.SpawnTrainee(count, party, 50);

        queue.SimulateQ0(global, game.World);

        Assert.All(queue.trainees, trainee => Assert.Equal(rate, trainee.progress, 4));
    }

    [Fact]
    public void The_stated_training_time_of_a_unit_is_the_one_that_it_gets()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var queue = game.World.deployment;
        game.World.simulation.mult_training_penalty_mod = 0;
        queue.SpawnTrainee(1, Partisan.National, 54);
        // One unit is in the queue when this is asked, and the answer has to count the new one as
        // well. 54 / 0.5 gives 108 turns, stated as 18 months, so six turns make a month.
        int stated = queue.MonthsToTrain(Partisan.National, 54);

        queue.SpawnTrainee(1, Partisan.National, 54);

        // 54 turns at half the speed, which is 0.6 without coalition soldiers, minus 0.1 for the other unit.
        Assert.Equal(18, stated);
        // The first unit's chip has to change too: alone it would need 54 / 0.6 = 90 turns, or 15
        // months, until the second one joins and slows it down.
        Assert.All(queue.trainees, trainee => Assert.Equal("18M", trainee.chip.text?.Text));
        // A Warlord with training camps needs less than no time.
        Assert.Equal(0, queue.MonthsToTrain(Partisan.National, -20));
    }

    [Fact]
    public void A_specialists_effect_on_the_opinion_is_added_once_and_removed_completely()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var farmland = game.World.zones.First(zone => zone.core_zone_type == CoreZoneType.Rural);
        float before = farmland.simulation.gov_perception_local_mod;
        var soldier = game.World.tokens.SpawnToken<IntSoldier>(farmland, IntSoldier.Template);
        Assert.NotNull(soldier);

        soldier.AddAttachment(AttachmentType.RuralSpecialist);
        // Two frames are played because an effect that is added in each frame would then be before
        // + 4.
        game.PlayFrames(2);
        Assert.Equal(before + 2, farmland.simulation.gov_perception_local_mod, 3);

        soldier.Destroy();
        Assert.Equal(before, farmland.simulation.gov_perception_local_mod, 3);
        Assert.Equal(0, game.World.simulation.total_int_soldier_rural);
    }

    [Fact]
    public void A_specialist_who_leaves_does_not_take_away_the_effect_of_the_next_one()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var specialists = new[] { 1, 2 }.Select(_ => game.Place<IntSoldier>(game.Home, IntSoldier.Template)).ToList();
        specialists.ForEach(unit => unit.AddAttachment(AttachmentType.UrbanSpecialist));

        // The zone holds one flag for both specialists, so it may be cleared only when the last of
        // them is gone.
        specialists[0].Destroy();
        Assert.True(game.Home.simulation.has_urban_specialist);

        specialists[1].Destroy();
        Assert.False(game.Home.simulation.has_urban_specialist);
    }

    [Fact]
    public void A_soldier_who_arrives_before_its_first_frame_is_counted_once()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var front = game.Home.ConnectedZones.First();
        var soldier = game.World.tokens.SpawnToken<IntSoldier>(front, IntSoldier.Template);
        Assert.NotNull(soldier);
        soldier.SetOrigin(game.Home, (1, new PathRoute<ZoneController>()));

        // This step completes the trip of one turn before a frame has been played. The frames that
        // follow must not add the soldier to the zone a second time.
        soldier.SimulateQ0(game.World.simulation, game.World);
        game.PlayFrames(2);

        Assert.Equal((1, front), (front.simulation.num_soldiers, soldier.lastKnownZone));
    }

    [Fact]
    public void A_dead_soldier_no_longer_supports_other_zones()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (global, home) = (game.World.simulation, game.Home);
        // Support during a fight is switched on, so that the zones lose it through the death of
        // the soldier and not because it is fighting.
        global.rebel_lethal = global.soldiers_support_while_fighting = true;
        var soldier = game.Place<NatSoldier>(home, NatSoldier.Template);
        (home.simulation.fight_active, home.simulation.fight_progress) = (true, 0.01f);

        soldier.SimulateQ0(global, game.World);

        Assert.Equal(0, global.total_nat_soldiers);
        Assert.All(home.ConnectedZones, zone => Assert.Equal(0, zone.simulation.num_support));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void A_tank_runs_over_insurgents_only_where_there_are_some(int insurgents, bool isReported)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (world, front) = (game.World, game.Home.ConnectedZones.First());
        var soldier = game.Place<IntSoldier>(front, IntSoldier.Template);
        soldier.AddAttachment(AttachmentType.Tank);
        world.dotsystem.Add(front, insurgents, DotSystem.rebel_pop);
        game.Global.tank_arrival_casualties = 1;

        soldier.OnSimulate(game.Global, world, front);

        var achieved = App.sharedSettings.progress.completedAchievements;
        // Without insurgents the achievement must still be open, so this relies on a new game
        // starting with fresh progress, even if the other case has run before.
        Assert.Equal(isReported, achieved[Achievement.the_subtle_approach.ordinalValue]);
        Assert.Equal(isReported, world.gameEvents.Find("tank_squash_explain") != null);
    }

    [Fact]
    public void Soldiers_in_the_same_zone_can_be_arranged_without_overlapping()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var zone = game.Home.ConnectedZones.First();
        Soldier[] pair = [.. Enumerable.Range(0, 2).Select(_ => game.Place<IntSoldier>(zone, IntSoldier.Template))];

        zone.tokens.ApplyTriforceLayout();

        Assert.Equal([-30, 30], pair.Select(soldier => MathF.Round(soldier.position.X - zone.position.X)));
    }
}
