namespace Tarsovin.Game.Tests;

/// <summary>Prepares situations for military tests.</summary>
static class Battlefield
{
    public static ZoneController WithFullIntel(this ZoneController zone)
    {
        (zone.simulation.intel, zone.simulation.full_intel) = (2, true);
        return zone;
    }

    public static T Place<T>(this TestGame game, ZoneController zone, string template)
        where T : Token
    {
        var token = game.World.tokens.SpawnToken<T>(zone, template);
        Assert.NotNull(token);
        game.PlayFrames(2);
        return token;
    }

    public static void Send<T>(this TestGame game, string template, ZoneController zone)
        where T : Vehicle => game.World.vehicles.Spawn<T>(template)?.Dispatch(zone, game.World);

    public static Convoy SendConvoy(this TestGame game)
    {
        game.World.simulation.lip_started = true;
        var gate = game.World.zones.First(zone => zone.tags.Contains("hinterlands_access"));
        var convoy = game.Place<Convoy>(gate, Convoy.Template);
        Assert.NotNull(convoy.ChooseDestination<Infrastructure>(noLIP: false));
        return convoy;
    }

    /// <summary>
    /// Starts an attack that the police do not prevent. Also adds an insurgent to an adjacent zone, so that there is a
    /// possible target.
    /// </summary>
    public static LocalMission ForceAttack(this TestGame game, ZoneController origin)
    {
        var kind = Assert.Single(game.World.missions.missions.OfType<RebelAttackMission>());
        kind.halt_on_security_chance = false;
        game.World.dotsystem.Add(origin.ConnectedZones.First(zone => zone != game.Home), 1, DotSystem.rebel_pop);
        Assert.True(game.World.missions.InitialiseMission((origin, kind), wasForced: true));
        return origin.missions[^1];
    }

    /// <summary>Also runs the first frames of the loaded objects, before the game continues.</summary>
    public static void SaveAndReload(this TestGame game)
    {
        Assert.True(game.QuickSave());
        game.Reload();
        GlobalState.ForcedPause.Retain(nameof(SaveAndReload));
        game.PlayFrames(2);
        GlobalState.ForcedPause.Release(nameof(SaveAndReload));
    }
}
