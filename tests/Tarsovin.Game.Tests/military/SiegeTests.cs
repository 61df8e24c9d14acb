/*
 * Checks what sieges, fights and cave clearing do to structures and insurgents. Most tests set the
 * fields of a zone by hand, call SimulateQ0 on one structure and compare its health or the
 * counters, which avoids waiting for the game to reach that state. Some then play frames so that
 * messages can appear or expire. One call is one step, so the number of calls matters wherever an
 * effect is spread over two of them.
 */
namespace Tarsovin.Game.Tests;

public class SiegeTests
{
    [Fact]
    public void The_health_of_structures_depends_on_the_state_of_their_zone()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var zone = game.Home.ConnectedZones.First().WithFullIntel();
        var local = zone.simulation;
        Token fort = game.Place<Fort>(zone, Fort.Template);
        Token embassy = game.Place<VIP>(zone, VIP.Template);
        Token camp = game.Place<RebelBase>(zone, RebelBase.Template);
        camp.discovered = true;
        // Puts two insurgents in the zone for all the cases, so that only control, fight and
        // progress differ between them.
        game.World.dotsystem.Add(zone, 2, DotSystem.rebel_pop);
        (Token structure, bool isOverrun, float? fight, float change)[] cases =
        [
            (fort, false, null, 0.01f),
            (fort, true, null, -0.1f),
            (fort, true, 0.2f, -0.032f),
            (fort, true, 0.3f, 0),
            (embassy, false, null, 0),
            (embassy, true, null, -0.03f),
            (embassy, true, 0.2f, -0.016f),
            (embassy, true, 0.25f, 0),
            (camp, true, null, 0.01f),
            (camp, true, 0.5f, -0.03f),
            (camp, true, 0, 0.005f),
        ];

        // A null fight means that no soldier is there and no fight is active. Its progress is
        // still set to 0.5 and must not matter: the overrun fort then loses the full 0.1, whereas
        // in a real fight it loses 0.032 at 0.2 and nothing at 0.3.
        foreach (var (structure, isOverrun, fight, change) in cases)
        {
            (local.zone_rebel_control, local.fight_active) = (isOverrun, fight != null);
            (local.num_int_soldiers, local.fight_progress) = (fight == null ? 0 : 1, fight ?? 0.5f);
            // Starts each case from the middle, so that one step can go either way without
            // reaching 0 or 1. For the overrun fort at a progress of 0.2 the result is 0.468.
            structure.health = 0.5f;
            structure.SimulateQ0(game.World.simulation, game.World);
            Assert.Equal(change, structure.health - 0.5f, 4);
        }
    }

    [Fact]
    public void An_attack_on_the_headquarters_is_announced_although_another_card_is_open()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        const string notice = "Headquarters - Under attack";
        var (world, home) = (game.World, game.Home);
        world.gameView.eventPopup.Show("Meanwhile", "Body", "news");
        home.simulation.rebels_present = true;
        world.nexus?.SimulateQ0(game.Global, world);
        game.PlayFrames(10);
        Assert.EndsWith(notice, world.gameView.infoBox.notification.Text);

        Locale.SwitchLanguage(Locale.DE);
        // The notification that is already shown must change its language, without being sent
        // again.
        Assert.EndsWith("angegriffen", world.gameView.infoBox.notification.Text);
        // The language is static and would otherwise stay German for the tests that follow.
        Locale.SwitchLanguage(Locale.EN);

        home.simulation.rebels_present = false;
        world.nexus?.SimulateQ0(game.Global, world);
        game.PlayFrames(120);
        Assert.Empty(world.gameView.infoBox.queue);
    }

    [Fact]
    public void A_peace_deal_ends_the_siege_of_the_headquarters()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (world, local) = (game.World, game.Home.simulation);
        var headquarters = Assert.IsType<Headquarter>(world.nexus, exactMatch: false);
        (local.zone_rebel_control, local.rebels_present) = (true, true);
        headquarters.SimulateQ0(game.Global, world);
        float damaged = headquarters.health;
        Assert.True(damaged < 1);

        // The insurgents stay in control of the zone, so only the peace deal can explain why the
        // health rises in the next step.
        game.Global.peace_complete = true;
        headquarters.SimulateQ0(game.Global, world);
        game.PlayFrames(120);

        Assert.True(headquarters.health > damaged);
        Assert.Empty(world.gameView.infoBox.queue);
    }

    [Fact]
    public void An_outpost_kills_one_insurgent_when_it_is_destroyed_and_one_when_it_is_removed()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var zone = game.Home.ConnectedZones.First();
        zone.simulation.zone_rebel_control = true;
        Token[] posts = [game.Place<Fort>(zone, Fort.Template), game.Place<VIP>(zone, VIP.Template)];

        foreach (var post in posts)
        {
            (post.health, zone.simulation.r2rr) = (0.01f, 0);
            // At a health of 0.01 the first step destroys the post and takes one insurgent, but
            // the post is removed only in the second, which takes another. The counter therefore
            // goes from 0 to -1 and then to -2.
            post.SimulateQ0(game.Global, game.World);
            Assert.Equal((false, -1), (post.destroyAndDissipate, zone.simulation.r2rr));
            post.SimulateQ0(game.Global, game.World);
            Assert.Equal((true, -2), (post.destroyAndDissipate, zone.simulation.r2rr));
        }
    }

    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(0, false)]
    public void An_embassy_must_survive_its_siege_to_count_as_saved(float health, bool isSaved)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var embassy = game.Place<VIP>(game.Home.ConnectedZones.First(), VIP.Template);

        embassy.health = health;
        // The achievement is decided within this single step, from the health set just before it.
        embassy.SimulateQ0(game.Global, game.World);

        Assert.Equal(isSaved, App.sharedSettings.progress.completedAchievements[Achievement.dravek_wall.ordinalValue]);
    }

    [Fact]
    public void A_soldier_has_cleared_a_cave_when_the_points_reach_the_threshold()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (world, zone) = (game.World, game.Home);
        var cave = game.Place<CaveToken>(zone, CaveToken.Template);
        var soldier = game.Place<IntSoldier>(zone, IntSoldier.Template);
        world.dotsystem.Add(zone, 1, DotSystem.rebel_pop);
        // The insurgent is hidden after being added, so he counts as the occupant whom the soldier
        // has to clear out.
        world.dotsystem.Hide(zone, 1, DotSystem.rebel_pop);
        world.simulation.cave_limit = 0;

        game.PlayUntil(() => soldier.isCaveClearing, seconds: 10);
        Assert.Equal(0.3f, cave.clearing_points, 4);
        Assert.Equal(11 + zone.simulation.hostile_support_perc, cave.clearing_points_needed, 2);
        // Skips most of the work by setting the points by hand. The threshold is 11 plus the share
        // of hostile support, so 12 reaches it as long as that share is at most 1.
        cave.clearing_points = 12;
        game.PlayTurns(2);

        Assert.Equal((false, 1), (cave.isOccupied, world.simulation.total_rebels_killed));
    }

    [Fact]
    public void A_mined_garrison_kills_the_insurgents_around_it_when_it_falls()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var zone = game.Home.ConnectedZones.First();
        // Picks the zone of the fort, a neighbour and the zone farthest away. With two insurgents
        // in each, the blast must empty the first two and spare the third.
        ZoneController[] held = [zone, zone.neighbours[0].zone, game.World.zones.MaxBy(zone.StepsTo) ?? zone];
        var fort = game.Place<Fort>(zone, Fort.Template);
        Array.ForEach(held, place => game.World.dotsystem.Add(place, 2, DotSystem.rebel_pop));
        game.Global.forts_explode_on_death = true;

        fort.Destroy();

        Assert.Equal([0, 0, 2], held.Select(place => place.simulation.rebel_rebel));
    }
}
