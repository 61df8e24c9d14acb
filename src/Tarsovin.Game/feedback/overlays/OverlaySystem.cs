using static vantor.game.AbstractOverlay;

namespace vantor.game;

/// <summary>
/// Scenery that shows its zone's state. Each kind of scenery, or taxonomy, has a level that selects its look. A higher
/// level is not always a better one. An overlay receives the levels of all taxonomies, and ignores those that are not
/// its own.
/// </summary>
public abstract class AbstractOverlay : Component
{
    public enum Taxonomy
    {
        Unknown,
        Urban,
        Fields,
        Roads,
        Energy,
        Bridges,
        Widgets,
        LIP,
    }

    public abstract void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level);
}

/// <summary>
/// Calculates a level for each taxonomy, from the state of the zone or of the map's large project, and passes it to the
/// zone's overlays.
/// </summary>
public class OverlaySystem : Component
{
    public required ZoneController zone;
    public AbstractOverlay?[] overlays = [];

    public float ComputeLevel(Taxonomy subject)
    {
        float security = zone.simulation.security_level_perc;
        float support = zone.simulation.population_support_percentage;
        switch (subject)
        {
            case Taxonomy.Unknown:
                return 0;
            case Taxonomy.Urban:
                int damage =
                    security > 0.8f ? 0
                    : security > 0.4f ? 1
                    : 2;
                return 3 * damage + Tier(support, 0.4f, 0.8f);
            case Taxonomy.Fields:
                return Tier(support, 0.25f, 0.7f);
            case Taxonomy.Roads:
                return zone.simulation.road_assessment;
            case Taxonomy.Energy or Taxonomy.LIP:
                return ProjectLevel();
            case Taxonomy.Bridges or Taxonomy.Widgets:
                return security < 0.7f ? 0
                    : support > 0.5f ? 2
                    : 1;
            default:
                Log.Warning("Can't compute overlay level for {0} - unknown enum.", subject);
                return 0;
        }
    }

    public void ApplyLevel(Taxonomy subject)
    {
        float level = ComputeLevel(subject);
        for (int i = 0; i < overlays.Length; i++)
        {
            var overlay = overlays[i];
            if (overlay.Exists())
                overlay.ApplyLevel(zone.world, zone, subject, level);
            else
                Log.Warning("OverlaySystem has a null entry at index {0} for zone {1}", i, zone);
        }
    }

    public void ApplyAllLevels()
    {
        foreach (var subject in Enum.GetValues<Taxonomy>())
            ApplyLevel(subject);
    }

    /// <summary>Returns the zone's overlays of one class.</summary>
    public List<T> GetLevel<T>()
        where T : AbstractOverlay => [.. overlays.OfType<T>()];

    static int Tier(float value, float middling, float high) =>
        value > high ? 2
        : value > middling ? 1
        : 0;

    int ProjectLevel() =>
        zone.world.tokens.GetToken<Infrastructure>()?.health switch
        {
            <= 0 => 3,
            < 0.18f => 2,
            > 0.7f => 0,
            _ => 1,
        };
}

public class OverlaySystem2d : OverlaySystem;

public class OverlaySystem3d : OverlaySystem;
