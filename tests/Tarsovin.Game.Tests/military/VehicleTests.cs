using static vantor.game.Simulator;

namespace Tarsovin.Game.Tests;

public class VehicleTests
{
    [Theory]
    [InlineData(GameSpeed.Play, false)]
    [InlineData(GameSpeed.Uber, false)]
    [InlineData(GameSpeed.Play, true)]
    public void A_jet_strikes_once_and_leaves(GameSpeed speed, bool reloadInFlight)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        game.World.simulator.SetSpeedInterval(speed);
        game.Send<FighterJet>(FighterJet.Template, game.World.zones[3]);
        if (reloadInFlight)
            game.SaveAndReload();
        int strikesBefore = App.sharedSettings.cloud.airstrikes_called;

        game.PlayUntil(() => game.World.vehicles.vehicles.Count == 0);

        Assert.Equal(strikesBefore + 1, App.sharedSettings.cloud.airstrikes_called);
        Assert.True(game.World.zones[3].simulation.air_strike_last_turn >= 0);
    }

    [Theory]
    [InlineData(GameSpeed.Play)]
    [InlineData(GameSpeed.Uber)]
    public void A_drone_reveals_a_base_and_goes_home(GameSpeed speed)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var target = game.World.zones.First(zone => !zone.simulation.full_intel);
        var camp = game.Place<RebelBase>(target, RebelBase.Template);
        Assert.False(camp.discovered);
        game.World.simulator.SetSpeedInterval(speed);

        game.Send<Drone>(Drone.Template, target);
        game.PlayUntil(() => game.World.vehicles.vehicles.Count == 0);

        Assert.True(camp.discovered);
        Assert.False(target.simulation.has_surveillance);
    }

    [Theory]
    [InlineData(GameSpeed.Play)]
    [InlineData(GameSpeed.Uber)]
    public void A_convoy_keeps_to_the_roads_and_raises_the_dam(GameSpeed speed)
    {
        using var game = TestGame.Start(Launcher.AzureDam);
        var convoy = game.SendConvoy();
        var road = convoy.route ?? [];
        var dam = Assert.Single(game.World.tokens.GetTokens<Dam>());
        game.World.simulator.SetSpeedInterval(speed);

        float healthBefore = dam.health;
        game.PlayUntil(() =>
        {
            if (convoy.destroyAndDissipate)
                return true;
            healthBefore = dam.health;
            var nearest = road.Zip(road.Skip(1), (a, b) => Utils.SegmentNearestPoint(convoy.position, a, b));
            Assert.Contains(nearest, point => Vector2.Distance(point, convoy.position) < 1);
            return false;
        });

        Assert.Equal(1, game.World.simulation.convoy_num_arrived);
        Assert.True(dam.health > healthBefore);
    }
}
