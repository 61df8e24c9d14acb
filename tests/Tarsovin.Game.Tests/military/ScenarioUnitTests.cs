/*
 * Checks units that depend on a scenario or on a vehicle: the garrison of the gunship, malaria,
 * and a plane that is saved in flight. Each test owns its game and disposes it. Where a scenario
 * matters, Start attaches it to the launch data of a game that is already running, and the test
 * then plays frames or turns until the effect shows.
 */
using static com.vantorstudios.foundation.MetaVariables;
using static vantor.game.Simulator;

namespace Tarsovin.Game.Tests;

public class ScenarioUnitTests
{
    [Theory]
    [InlineData(GameSpeed.Play)]
    [InlineData(GameSpeed.Uber)]
    public void The_gunship_moves_its_garrison_between_zones(GameSpeed speed)
    {
        using var game = Start(OfficialScenario.FlyingFortress);
        game.World.simulator.SetSpeedInterval(speed);
        var gunship = game.World.vehicles.Spawn<Drone>(Drone.HelicopterTemplate);
        Assert.NotNull(gunship);

        foreach (var zone in game.World.zones.Where(zone => zone != game.Home).Take(4))
        {
            gunship.Dispatch(zone, game.World);
            game.PlayUntil(() => zone.simulation.num_forts == 1, seconds: 30);
            // Single also proves that the fort of the previous zone is gone, so the garrison moves
            // and does not multiply.
            Assert.Equal(zone, Assert.Single(game.World.tokens.GetTokens<Fort>()).zone);
        }
    }

    [Fact]
    public void Malaria_weakens_a_soldier_until_it_is_treated_at_headquarters()
    {
        using var game = Start(OfficialScenario.SouthernTropics);
        var soldier = game.Place<IntSoldier>(game.Home, IntSoldier.Template);
        // Sets the timer directly, so that two turns are enough for the combat modifier to drop to
        // 0.1.
        soldier.scenario_southern_malaria_timer = 90;

        game.PlayTurns(2);
        Assert.Equal(0.1f, soldier.scenario_southern_malaria_combat_mod);
        game.World.simulation.scenario_southern_hq_treatment = true;
        game.PlayTurns(2);

        Assert.Equal((false, 1), (soldier.scenario_southern_has_malaria, soldier.scenario_southern_malaria_combat_mod));
    }

    [Fact]
    public void A_carrier_plane_saved_in_flight_still_drops_its_soldier()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        game.World.vehicles.Spawn<CarrierPlane>(CarrierPlane.Template)
            ?.Dispatch(game.World, game.Home, Partisan.National);
        // After 20 frames the plane is still on its way, so its cargo exists only in the saved
        // vehicle.
        game.PlayFrames(20).SaveAndReload();

        game.PlayUntil(() => game.World.vehicles.vehicles.Count == 0, seconds: 30);

        Assert.Equal(1, game.Home.simulation.num_nat_soldiers);
    }

    static TestGame Start(OfficialScenario official)
    {
        var game = TestGame.Start(Launcher.FloodPlains, seed: 7);
        var scenario = game.World.launchdata.scenario = Scenario.CreateNew("scenario", root: Application.DataFolder);
        scenario.meta.officialScenario = official;
        return game;
    }
}
