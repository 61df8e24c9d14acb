namespace Tarsovin.Playing;

/// <summary>
/// Plays as one who has won many times. Like the newcomer it knows only what the screen shows, but it has learnt what
/// each initiative is worth and how battles go.
/// </summary>
public sealed partial class CarefulPlayer(GameDriver game, TextWriter? diary, int seed)
    : SensiblePlayer(game, diary, seed)
{
    // Phrases on cards to which it gives another value than the veteran does.
    static readonly (string Phrase, float Worth)[] SecondThoughts =
    [
        ("Authorise construction", 4),
        ("begin negotiations", 1.5f),
        ("compromise on the issue", -5),
        ("increase Support Level", -1.3f),
    ];

    protected override bool IsVeteran => true;
    protected override float Randomness => 0;

    public override ZoneController? ChooseHeadquarters() =>
        World.zones.Where(zone => zone.CanHoldHeadquarters).MaxBy(WorthAsHeadquarters);

    // It backs the battles next door and bars a way of escape, and goodwill fades with the distance from it.
    float WorthAsHeadquarters(ZoneController site) =>
        ByType(site, rural: 0, urban: 0.7f, remote: -2)
        + site.ConnectedZones.Sum(next => ByType(next, rural: 0.2f, urban: 0.77f, remote: 0.34f))
        - 1.1f * (float)World.zones.Average(other => Math.Min(site.StepsTo(other), 8));

    protected override float WorthOf(string line) =>
        base.WorthOf(line)
        + SecondThoughts.Where(it => line.Contains(it.Phrase, StringComparison.OrdinalIgnoreCase)).Sum(it => it.Worth);

    protected override float WorthOfAUnit() =>
        Region.total_rebels == 0 ? 4.5f : 3.3f + 0.17f * Region.authority + 0.85f * Region.total_nat_soldiers;

    static float ByType(ZoneController zone, float rural, float urban, float remote) =>
        zone.core_zone_type switch
        {
            CoreZoneType.Urban => urban,
            CoreZoneType.Remote => remote,
            _ => rural,
        };
}
