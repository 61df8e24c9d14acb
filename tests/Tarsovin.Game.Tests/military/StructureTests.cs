/*
 * Checks what stands in a zone: insurgent camps and caves, buildings such as minefields and
 * strongholds, and the projects of experts. The test of loading builds a war with many kinds of
 * objects, saves it twice and compares the text lines that Census makes of the world, with
 * Insurgents counting the people in each zone. The other tests place a few things in one zone, let
 * frames or turns pass where a change needs them, and check the flags, counters and messages that
 * follow.
 */
using Building = vantor.game.GenericBuildingToken.Type;

namespace Tarsovin.Game.Tests;

public class StructureTests
{
    [Fact]
    public void A_war_in_progress_is_the_same_after_loading_it_twice()
    {
        using var game = TestGame.Start(Launcher.AzureDam, seed: 7);
        var wilds = game.World.zones.First(zone => zone.StepsTo(game.Home) == 3).WithFullIntel();
        var camp = game.Place<RebelBase>(wilds, RebelBase.Template);
        var cave = game.Place<CaveToken>(wilds, CaveToken.Template);
        // These values are set by hand so that Census shows it if loading puts the camp back to
        // the state of a newly placed one.
        camp.level = 3;
        camp.turns_active = 170;
        camp.discovered = true;
        cave.discovered = true;
        foreach (var kind in new[] { Building.Stronghold, Building.ArmsFactory, Building.RogueOutpost })
            wilds.SpawnGenericBuilding(kind);
        game.Place<Expert>(game.Home, Expert.Template);
        game.SendConvoy();
        game.World.simulation.drones_additional_zones = 2;
        game.Send<Drone>(Drone.Template, game.Home);
        game.World.deployment.SpawnTrainee(2, Partisan.National, 90);
        game.PlayTurns(7);
        game.World.dotsystem.Add(wilds, 6, DotSystem.rebel_pop);
        var attack = game.ForceAttack(wilds);
        // The game is saved while insurgents are on their way, as this state is harder to restore
        // than one where everybody is at home.
        game.PlayUntil(() => attack.journeys.Count > 0);
        string[] before = Census(game.World);

        game.SaveAndReload();
        Assert.Equal(before, Census(game.World));
        // The second round saves what the first one has loaded. This finds effects that are
        // applied again with each load, such as a building that adds to the strength bucket once
        // more.
        game.SaveAndReload();
        Assert.Equal(before, Census(game.World));
        Assert.Equal(1, game.World.tokens.GetTokens<RebelBase>()[0].sprite.Color.A);
    }

    [Fact]
    public void The_uplink_shows_a_minefield_but_no_other_building_as_one()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        foreach (var kind in new[] { Building.MineField, Building.Tunnel, Building.OilDerrick })
            game.Home.SpawnGenericBuilding(kind);

        // Sorting by type makes the result independent of the order of the tokens, so the expected
        // list follows the order of the enum and not that of the loop above.
        Assert.Equal(
            [MinimapToken.TokenType.Mines, MinimapToken.TokenType.Tunnel, MinimapToken.TokenType.None],
            game.Home.tokens.GetTokens<GenericBuildingToken>()
                .OrderBy(building => building.info.buildingType)
                .Select(building => building.GetMinimapTokenType())
        );
    }

    [Fact]
    public void By_touch_the_sign_of_an_undiscovered_camp_says_what_it_is()
    {
        using var game = TestGame.Start(Launcher.FloodPlains, seed: 7, touch: true);
        var camp = game.Place<RebelBase>(game.World.zones[0].WithFullIntel(), RebelBase.Template);
        new MapPlayer(game.Driver, byFinger: true).AwaitClearView();
        // The clock stops before the timer and the opacity are set, so that no turn passes between
        // this and the tap. Frames still run, and the tap needs them.
        game.WithClockStopped();
        camp.undiscoveredTimer.time = 0;
        camp.SetUndiscoveredOpacity(0.6f);
        game.PlayFrames(10);

        game.Host.Tap(MapPlayer.OnScreen(camp));
        game.PlayFrames(60);

        Assert.Contains(Scenes.FindAll<Label>(), label => label.Text == "Unknown activity");
    }

    [Fact]
    public void An_expert_who_fortifies_a_zone_keeps_the_project_that_has_just_been_finished()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var expert = game.Place<Expert>(game.Home.WithFullIntel(), Expert.Template);
        game.World.simulation.dollar_currency = 100;
        var project = expert.ExecuteAction(game.Home, tryHard: true, extraAction: false).action ?? throw Unset.Link();
        project.build_points = float.MaxValue;
        game.PlayUntil(() => project.state == LocalZoneAction.State.Completed);
        // The expert must still track the finished project here, or the change of mode would have
        // nothing to stop and the test would prove nothing.
        Assert.Contains(expert.actions, tracked => tracked.action == project);

        expert.SetFortMode(true);

        Assert.Equal(LocalZoneAction.State.Completed, project.state);
        Assert.DoesNotContain(
            game.World.notifications.notifications,
            it => it.gameObject.rect.Need<Label>().Text.StartsWith('-')
        );
    }

    [Fact]
    public void An_expert_whose_zone_has_fallen_stops_its_project_only_once()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var expert = game.Place<Expert>(game.Home.WithFullIntel(), Expert.Template);
        game.World.simulation.dollar_currency = 100;
        Assert.NotNull(expert.ExecuteAction(game.Home, tryHard: true, extraAction: false).action);
        game.Home.simulation.zone_rebel_control = true;
        game.World.zoneactions.GiveBuildPoints(game.World.simulation, game.World);
        // The pass above has already stopped the project in the fallen zone. The watch starts only
        // now, so that a warning can come from nothing but a second stop in SetFortMode.
        using var log = new LogWatch();

        expert.SetFortMode(true);

        Assert.Empty(log.Warnings);
    }

    [Fact]
    public void A_cleared_minefield_is_removed_even_if_the_zone_has_another_building()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var home = game.Home;
        home.SpawnGenericBuilding(Building.MineField);
        home.SpawnGenericBuilding(Building.Tunnel);
        game.PlayFrames(2);

        // The minefield was placed first and the tunnel after it, so the removal has to search by
        // type and can't just look at one building of the zone.
        home.RemoveGenericBuilding(Building.MineField);

        Assert.False(home.HasGenericBuilding(Building.MineField));
        Assert.True(home.HasGenericBuilding(Building.Tunnel));
    }

    [Fact]
    public void Insurgents_can_flee_only_when_the_last_building_that_prevents_it_is_gone()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        Building[] barriers = [Building.Stronghold, Building.FanaticalOutpost, Building.Blockade];
        foreach (var barrier in barriers)
            game.Home.SpawnGenericBuilding(barrier);
        game.PlayFrames(2);

        foreach (var barrier in barriers)
        {
            // The flag is checked before each removal: it must hold with three, two and one
            // barriers left, and fall only after the third has gone.
            Assert.True(game.Home.simulation.no_rebel_flee);
            game.Home.RemoveGenericBuilding(barrier);
        }
        Assert.False(game.Home.simulation.no_rebel_flee);
    }

    [Fact]
    public void A_captured_base_is_counted_only_once()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var camp = game.Place<RebelBase>(game.Home, RebelBase.Template);
        game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        // This is a running total outside the world of the game, so the test compares the
        // difference and not the number.
        int before = App.sharedSettings.cloud.insurgent_camps_destroyed;

        game.PlayUntil(() => camp.destroyAndDissipate);

        Assert.Equal(before + 1, App.sharedSettings.cloud.insurgent_camps_destroyed);
    }

    /// <summary>
    /// Adds up those who live in the zone, travel or hide, so a change from one of these states to
    /// another within the zone makes no difference to the census.
    /// </summary>
    static int Insurgents(DotSystem.ZoneDots people) =>
        people.num_rebels[DotSystem.rebel_pop]
        + people.traveling[DotSystem.rebel_pop]
        + people.hiding[DotSystem.rebel_pop];

    /// <summary>
    /// Turns the state into lines of text, so that two worlds can be compared although loading
    /// creates new objects. The order of the lines counts too. Tokens that aren't serializable are
    /// left out, as a load need not bring them back. A value that is missing here can be lost in
    /// loading without a test failing in this class.
    /// </summary>
    static string[] Census(WorldController world) =>
        [
            $"{world.simulation.rebel_strength_mod_bucket} {world.simulation.num_rogue_outposts}",
            .. world
                .zones.Select(zone => zone.simulation)
                .Select(local => $"{local.rebel_strength_mod_bucket} {local.neighbour_num_experts}"),
            .. world.zones.Select(zone => $"{Insurgents(zone.dotInfo)} insurgents in {zone.ident}"),
            .. world.missions.missions.Select(kind => $"{kind.ident} every {kind.delay_between_starting} turns"),
            $"{world.zones.Sum(zone => zone.actions.active.Count)} projects",
            .. world
                .tokens.Where(token => token.IsSerializable)
                .Select(token => $"{token.prefabname} {token.zone?.ident} {token.discovered} {token.health}"),
            .. world.tokens.GetTokens<RebelBase>().Select(camp => $"{camp.level} {camp.turns_active}"),
            .. world.tokens.GetTokens<Convoy>().Select(convoy => $"{convoy.units.Count} {convoy.route?.Count}"),
            .. world.vehicles.vehicles.OfType<Drone>().Select(drone => string.Join(",", drone.neighbouringZones)),
            .. world.deployment.trainees.Select(trainee => $"{trainee.progress}/{trainee.duration}"),
        ];
}
