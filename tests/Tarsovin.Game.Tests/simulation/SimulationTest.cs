namespace Tarsovin.Game.Tests;

/// <summary>
/// A game after one turn, with an ordinary zone that is not beside the headquarters. Tests set its values and run
/// single rules.
/// </summary>
public abstract class SimulationTest : IDisposable
{
    protected readonly TestGame Game = TestGame.Start(Launcher.FloodPlains, seed: 7);

    protected SimulationTest()
    {
        Game.PlayTurns(1);
        Place = World.zones.First(zone => !zone.local.has_militairy_hq && !zone.local.neighbour_has_fort);
        Place.core_zone_type = CoreZoneType.Rural;

        // 1000 neutral people, which is an eighth of the region.
        Zone.neutral_supporter.persons = 1000;
        Zone.gov_supporter.persons = Zone.hostile_supporter.persons = 0;
        Global.neutral_supporter = 8000;
        Global.gov_supporter = Global.hostile_supporter = 0;
        Zone.relative_zone_size = 1f;
        Zone.average_gov_terrain_mod = 0.25f;
        Zone.road_assessment = 0.1f;
        Zone.intel = 1.05f;
        Zone.full_intel = true;

        // Income is not paid in this turn.
        Simulator.gameturn = 7;
    }

    protected ZoneController Place { get; }
    protected WorldController World => Game.World;
    protected WorldSimulation Global => World.simulation;
    protected ZoneSimulate Zone => Place.local;

    public void Dispose() => Game.Dispose();

    protected void RunWorld() => Global.SimulateQ0(Global, World);

    protected void RunZone() => Zone.SimulateQ0(Global, World);

    /// <summary>
    /// Turns people of the zone into fighters. The zone's share of the region's people does not change.
    /// </summary>
    protected void RaiseFighters(int count)
    {
        Zone.neutral_supporter.persons -= count;
        World.dotsystem.Add(Place, count, 0);
    }

    /// <summary>Saves an object, calls <paramref name="between"/> to change it, and loads it again.</summary>
    protected static void SaveAndLoad(Serializable saved, Action between)
    {
        var save = new SaveContext(SerializationVersion.V39, false);
        save.Serialize(saved);
        between();
        using var load = new LoadContext(save);
        load.Serialize(saved);
    }
}
