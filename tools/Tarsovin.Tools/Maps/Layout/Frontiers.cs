namespace Tarsovin.Tools;

/// <summary>The outline of every zone and body of water, and which of them touch.</summary>
public sealed class Frontiers
{
    /// <summary>Zones with a shorter common border only meet at a corner, with no cell to walk across.</summary>
    const float MinBorder = 30;

    readonly List<Outlines.Border>[] borders;
    readonly Dictionary<(int, int), float> facing;

    public Vector2[] Region { get; }
    public Vector2[][] Zones { get; }

    /// <summary>The bodies of water that lie in the region, each with its shore zones.</summary>
    public List<(Waterways.Body Body, Vector2[] Outline, int[] Shores)> Waters { get; } = [];

    public Frontiers(Landscape land, Territories territories)
    {
        var outlines = new Outlines(territories, land.Source.Seed);
        borders = [.. land.Source.Zones.Select((_, zone) => outlines.Around(label => label == zone))];
        if (Array.FindIndex(borders, found => found.Count == 0) is >= 0 and var squeezed)
            throw land.Source.Fault(squeezed, "has no room; move its site away from the others");
        Zones = [.. borders.Select(Outlines.Ring)];
        Region = Outlines.Ring(outlines.Around(label => label != Territories.Outside));
        facing = territories.FacingShores();

        foreach (var (index, body) in land.Water.Bodies.Index())
        {
            var banks = outlines.Around(label => label == Zones.Length + index);
            if (banks.Count > 0)
                Waters.Add(
                    (
                        body,
                        Outlines.Ring(banks),
                        [.. banks.Select(bank => bank.Beyond).Where(territories.IsZone).Distinct().Order()]
                    )
                );
        }
    }

    /// <summary>
    /// The longest border that two zones share, counter-clockwise round the first; empty if there is none.
    /// </summary>
    public Vector2[] Border(int zone, int other) =>
        borders[zone].Where(border => border.Beyond == other).Select(border => border.Points).MaxBy(Polyline.Length)
        ?? [];

    public float BorderLength(int a, int b) => Polyline.Length(Border(Math.Min(a, b), Math.Max(a, b)));

    public bool ShareLand(int a, int b) => BorderLength(a, b) >= MinBorder;

    public bool FaceAcrossWater(int a, int b) =>
        facing.GetValueOrDefault((Math.Min(a, b), Math.Max(a, b))) >= MinBorder;

    public IEnumerable<int> NeighboursOf(int zone) =>
        Enumerable.Range(0, Zones.Length).Where(other => ShareLand(zone, other) || FaceAcrossWater(zone, other));

    public bool IsOnEdge(int zone) => Border(zone, Territories.Outside).Length > 0;
}
