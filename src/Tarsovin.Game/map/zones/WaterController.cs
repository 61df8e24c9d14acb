namespace vantor.game;

/// <summary>
/// A lake, river or wetland. It is shaded for the side that controls its whole shore, and can be flooded.
/// </summary>
public class WaterController : Component, ISimulateQ3, ISimulationSetup, Stretchable
{
    const int NoGroup = -1;

    public required SvgPolygon polygon;
    public required WaterRenderer waterrenderer;

    /// <summary>Whether the water is outside the region, where neither side can control it.</summary>
    public bool hinterland;

    /// <summary>Whether this is dry land that only appears as water after a flood.</summary>
    public bool floodland;
    public WaterNeighbour[] neighbours = [];
    public List<BorderVertex> borderVertices = [];

    /// <summary>The index of the water's group in <see cref="WorldController.group"/>, or -1.</summary>
    public int group = NoGroup;

    public bool isFlooded { get; private set; }

    public void ApplyFlood(bool toApply)
    {
        isFlooded = toApply;
        waterrenderer.ApplyFlood(toApply);
    }

    public void SimulateQ3(WorldSimulation global, WorldController world) => ShadeByControl(world);

    public void ShadeByControl(WorldController world)
    {
        if (floodland)
            return;

        waterrenderer.ApplyGrayscale(neighbours.All(shore => shore.zone.grayScale));
        int insurgentShores = hinterland ? 0 : neighbours.Count(shore => shore.zone.simulation.zone_rebel_control);
        int governmentShores = hinterland ? 0 : neighbours.Count(shore => shore.zone.simulation.zone_gov_control);
        if (insurgentShores == neighbours.Length)
            Join(world, ZoneGroup.Insurgent, leaving: ZoneGroup.Government);
        else if (governmentShores == neighbours.Length)
            Join(world, ZoneGroup.Government, leaving: ZoneGroup.Insurgent);
        else
            LeaveGroup(world);
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase != LoadPhase.SpawningPrimary || !world.launchdata.flipMap)
            return;
        for (int i = 0; i < borderVertices.Count; i++)
            borderVertices[i] = borderVertices[i].Mirrored();
    }

    public void Stretch(Vector2 stretch) => polygon.Stretch(stretch);

    protected override void WhenStarted() => waterrenderer.ApplyFlood(isFlooded);

    void Join(WorldController world, int holder, int leaving)
    {
        world.group[leaving]?.Remove(this);
        world.group[holder]?.Add(this);
        group = holder;
    }

    void LeaveGroup(WorldController world)
    {
        if (group != NoGroup)
            world.group[group]?.Remove(this);
        group = NoGroup;
    }
}

/// <summary>A zone on the shore of a water body.</summary>
public record WaterNeighbour(WaterController water, ZoneController zone);
