namespace com.vantorstudios.foundation;

/// <summary>The starting state of each zone of a scenario's region.</summary>
public class AllZonesVariables : ScenarioVariables
{
    public const string filename = "zones.json";

    /// <summary>No region has as many zones.</summary>
    const int MaxZones = 100;

    /// <summary>In the same order as the region's zones.</summary>
    public List<ZoneVariables> zones = [];

    public override string GetFilename() => filename;

    public override void AssignInitialValues(AttributeBundleGenerator generator)
    {
        base.AssignInitialValues(generator);
        zones.ForEach(zone => zone.AssignInitialValues(generator));
    }

    public override void SanitiseValues(AttributeBundleGenerator generator)
    {
        base.SanitiseValues(generator);
        Truncate(zones, MaxZones);
        zones.ForEach(zone => zone.SanitiseValues(generator));
    }

    public override List<object> GetSubVariables() => [.. zones];
}
