namespace Tarsovin.Playing;

/// <summary>
/// Plays like an expert. Like the sensible player, it knows only what the screen shows, but its values for initiatives
/// and battles come from many games.
/// </summary>
public sealed partial class CarefulPlayer(GameDriver game, TextWriter? diary, int seed)
    : SensiblePlayer(game, diary, seed)
{
    // Added to the values that the base class gives to these phrases.
    static readonly (string Phrase, float Value)[] ValueCorrections =
    [
        ("Authorise construction", 4),
        ("begin negotiations", 1.5f),
        ("compromise on the issue", -5),
        ("increase Support Level", -1.3f),
    ];

    protected override bool IsVeteran => true;
    protected override float Randomness => 0;

    public override ZoneController? ChooseHeadquarters() =>
        World.zones.Where(zone => zone.CanHoldHeadquarters).MaxBy(ValueAsHeadquarters);

    // The headquarters helps in battles next to it and blocks an escape route, and support decreases with the distance.
    float ValueAsHeadquarters(ZoneController site) =>
        ByType(site, rural: 0, urban: 0.7f, remote: -2)
        + site.ConnectedZones.Sum(next => ByType(next, rural: 0.2f, urban: 0.77f, remote: 0.34f))
        - 1.1f * (float)World.zones.Average(other => Math.Min(site.StepsTo(other), 8));

    protected override float ValueOf(string line) =>
        base.ValueOf(line)
        + ValueCorrections
            .Where(it => line.Contains(it.Phrase, StringComparison.OrdinalIgnoreCase))
            .Sum(it => it.Value);

    protected override float ValueOfUnit() =>
        Region.total_rebels == 0 ? 4.5f : 3.3f + 0.17f * Region.authority + 0.85f * Region.total_nat_soldiers;

    static float ByType(ZoneController zone, float rural, float urban, float remote) =>
        zone.core_zone_type switch
        {
            CoreZoneType.Urban => urban,
            CoreZoneType.Remote => remote,
            _ => rural,
        };
}
