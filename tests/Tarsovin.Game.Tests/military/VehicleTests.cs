/*
 * Follows jets, drones, convoys and a helicopter from the moment they are sent until they have
 * done their work and are gone. Jets and drones are in the list of vehicles, and an empty list
 * means that the flight is over; a convoy is a token and ends with destroyAndDissipate. Some tests
 * run at two game speeds, since the work must be done once at either of them. The rest looks at
 * parts that vehicles use: loading, turning, the pool of copies and the sign of a convoy.
 */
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
        // Read after the optional reload, so that only strikes from here on count: a jet loaded in
        // flight must still strike, and only once.
        int strikesBefore = App.sharedSettings.cloud.airstrikes_called;

        game.PlayUntil(() => game.World.vehicles.vehicles.Count == 0);

        Assert.Equal(strikesBefore + 1, App.sharedSettings.cloud.airstrikes_called);
        Assert.True(game.World.zones[3].simulation.air_strike_last_turn >= 0);
    }

    [Fact]
    public void A_jet_that_misses_its_zone_is_retired()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var target = game.World.zones[3];
        game.Send<FighterJet>(FighterJet.Template, target);
        // The jet now flies away from its target and can't end its mission with a strike, so
        // something else has to take it off the list. A last turn below 0 means that the zone was
        // never struck.
        Assert.Single(game.World.vehicles.vehicles.OfType<FighterJet>()).direction *= -1;

        game.PlayUntil(() => game.World.vehicles.vehicles.Count == 0, seconds: 10);

        Assert.True(target.simulation.air_strike_last_turn < 0);
    }

    [Fact]
    public void Loading_accepts_a_vehicle_without_a_zone_but_not_an_unknown_type_of_vehicle()
    {
        using var game = TestGame.Start(Launcher.FloodPlains).ExpectError("Unable to load serialized Vehicle");
        var vehicles = game.World.vehicles;
        game.Send<FighterJet>(FighterJet.Template, game.World.zones[3]);

        new LoadContext(SaveAs(FighterJet.Template)).Serialize(vehicles);
        Assert.Equal(game.World.zones[0], vehicles.vehicles.Last().zone);
        Assert.Throws<InvalidDataException>(() => new LoadContext(SaveAs("../../jet")).Serialize(vehicles));

        // Writes a chapter with one vehicle in the order in which it is read: the count, the
        // template, the name of the zone, and the data of the vehicle itself. The data comes from
        // the first vehicle in the list, so one must have been sent before. No zone is called
        // Atlantis, and the loader then takes the first zone.
        SaveContext SaveAs(string template)
        {
            var save = new SaveContext(SerializationVersion.V39);
            save.Chapter("VehicleSystem");
            save.Write(1).Write(template).Write("Atlantis").Serialize(vehicles.vehicles.First());
            return save;
        }
    }

    [Fact]
    public void A_convoy_saved_without_a_route_has_arrived()
    {
        using var game = TestGame.Start(Launcher.AzureDam);
        game.SendConvoy().route = [];
        game.SaveAndReload();
        var convoy = Assert.Single(game.World.tokens.GetTokens<Convoy>());

        game.PlayTurns(7);

        Assert.True(convoy.destroyAndDissipate);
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
        // The drone has left by now, and the zone must not stay under surveillance without it.
        Assert.False(target.simulation.has_surveillance);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    public void A_drone_that_returns_can_leave_at_any_edge_of_the_map(float x, float y)
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        game.Send<Drone>(Drone.Template, game.Home);
        var drone = Assert.Single(game.World.vehicles.vehicles.OfType<Drone>());
        (drone.state, drone.direction) = (Drone.State.home, new Vector2(x, y));

        // The wait is the whole check: the drone has to leave the list within the time, whichever
        // way it flies.
        game.PlayUntil(() => game.World.vehicles.vehicles.Count == 0, seconds: 30);
    }

    [Theory]
    [InlineData(GameSpeed.Play)]
    [InlineData(GameSpeed.Uber)]
    public void A_convoy_follows_the_roads_and_its_delivery_increases_the_dams_progress(GameSpeed speed)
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
            // Keeps the health from the last look before the delivery. The final comparison then
            // shows the effect of the convoy, not the progress that the dam made during the whole
            // trip.
            healthBefore = dam.health;
            // Pairs each point of the road with the next one, so n points give n - 1 segments. The
            // convoy must be less than 1 away from at least one of them, and an empty road fails.
            var nearest = road.Zip(road.Skip(1), (a, b) => Utils.SegmentNearestPoint(convoy.position, a, b));
            Assert.Contains(nearest, point => Vector2.Distance(point, convoy.position) < 1);
            return false;
        });

        Assert.Equal(1, game.World.simulation.convoy_num_arrived);
        Assert.True(dam.health > healthBefore);
    }

    [Fact]
    public void A_helicopter_flies_from_headquarters_to_a_zone_and_back()
    {
        using var game = TestGame.Start(Launcher.FloodPlains);
        var (home, target) = (game.Home, game.Home.ConnectedZones.First());
        var (sprite, animator) = (new SpriteNode(), new Animator().Looping("HelicopterFly", 1, _ => { }));
        var helicopter = new Helicopter { spriteRenderer = sprite, animator = animator };
        Scenes.Add(sprite.With(animator).With(helicopter));

        helicopter.Dispatch(game.World, target);
        game.PlayUntil(() => IsOver(target), seconds: 15);
        helicopter.AbortMission();
        game.PlayUntil(() => !helicopter.Exists(), seconds: 15);

        Assert.True(IsOver(home));
        // The sprite can still be read after the helicopter has gone. Its opacity must have
        // dropped, so it fades out over headquarters and doesn't vanish at once.
        Assert.InRange(sprite.Color.A, 0, 0.9f);

        bool IsOver(ZoneController zone) => Vector2.Distance(sprite.Position.XY(), zone.position) < 15;
    }

    [Fact]
    public void A_vehicle_keeps_its_exact_direction_while_the_game_is_paused()
    {
        var vehicle = new Node("Vehicle");
        for (int heading = 0; heading < 360; heading++)
        {
            vehicle.Angle = heading;
            var rotation = vehicle.Rotation;
            for (int frame = 0; frame < 10; frame++)
                vehicle.TurnTowards(90, maxDegrees: 0);
            // The comparison is exact on purpose: with a turn of 0 degrees, converting the
            // rotation to an angle and back in each frame would add up small rounding errors.
            Assert.Equal(rotation, vehicle.Rotation);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pool_returns_its_unused_copies_in_turn(bool searches)
    {
        using var game = TestGame.Boot();
        var flocks = new VehicleController<Birds>(2, Birds.Template, searches, "Pool");

        (flocks.pool[0].Node.Active, flocks.pool[1].Node.Active) = (true, false);
        // The first copy is next in turn but in use. A pool that searches goes on to the second
        // copy, while one that doesn't returns null and keeps its place.
        Assert.Equal(searches ? flocks.pool[1] : null, flocks.Get());

        flocks.pool[0].Node.Active = false;
        // Both kinds of pool continue with the first copy: one has just given out the second, the
        // other hasn't moved. Get doesn't mark a copy as used, so the third call can return the
        // first one again.
        Assert.Equal(
            ["Flock - 0", "Flock - 1", "Flock - 0"],
            Enumerable.Range(0, 3).Select(_ => flocks.Get()?.Node.Name)
        );
        // A template that doesn't exist leaves the pool without copies, and Get must then return
        // null.
        Assert.Null(new VehicleController<Birds>(2, "prefabs/Roc", searches, "Empty pool").Get());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_sign_of_a_convoy_is_visible_for_a_short_time(bool touch)
    {
        using var game = TestGame.Start(Launcher.FloodPlains, touch: touch).PlayTurns(1);
        var sign = new ConvoyActivity();
        Assert.False(sign.effect.Active);

        sign.Play(game.Home.position.ToVector3(0));
        game.PlayTurns(1);
        // The sign isn't added to a scene here, so the test has to call Run itself after time has
        // passed.
        sign.Run();
        Assert.True(sign.effect.IsLive);

        game.PlayTurns(2);
        sign.Run();
        Assert.False(sign.effect.Active || sign.running);
    }
}
