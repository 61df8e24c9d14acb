namespace vantor.game;

/// <summary>
/// A settlement's market, with the same layout in both front ends. One row of stalls opens when the zone is secure, and
/// the other if most of its people are also supporters.
/// </summary>
public static class Market
{
    public const int Rows = 2;
    public const int StallsInARow = 4;

    /// <summary>The radius around the market's middle in which the stalls are.</summary>
    public const float Reach = 15;

    public static readonly Vector2 StallSize = new(5, 4.5f);

    const int SitesTried = 200;
    const float RoadMargin = 3;
    const float ClearOfTown = 40;

    static readonly Color[] Awnings =
    [
        Color.Hex("#E8B64C"),
        Color.Hex("#3F93B5"),
        Color.Hex("#F7F1E3"),
        Color.Hex("#9A6BB5"),
        Color.Hex("#E08A45"),
    ];

    /// <summary>The offsets are from the market's middle.</summary>
    public static IEnumerable<(Vector2 offset, Color awning)> Stalls(int row) =>
        Enumerable
            .Range(0, StallsInARow)
            .Select(i =>
                (
                    new Vector2(6.5f * (i - (StallsInARow - 1) / 2f), 10 * (row - (Rows - 1) / 2f)),
                    Awnings[(row * StallsInARow + i) % Awnings.Length]
                )
            );

    /// <summary>The nearest free place outside the town, or null if there is none nearby.</summary>
    public static Vector2? Site(ZoneController zone, BakedZone baked)
    {
        // Uses the baked outline, because the zone's own polygon may have been mirrored for this game already. The
        // positions of houses and trees and the curves of roads never are.
        var (roads, inland) = (zone.GetAllInChildren<Road>(), new SvgPolygon(Vector2.Zero, baked.Shrunk));
        for (int i = 0; i < SitesTried; i++)
        {
            var site =
                baked.Settlement + new Vector2(ClearOfTown + 6 * MathF.Sqrt(i), 0).Rotated(Maths.GoldenAngle * i);
            if (IsOpen(site))
                return site;
        }
        return null;

        bool IsOpen(Vector2 site) =>
            inland.Contains(site)
            && baked.Houses.All(house => Vector2.Distance(house.Position, site) > Reach)
            && baked.Trees.All(tree => Vector2.Distance(tree.Position, site) > Reach)
            && roads.All(road => road.curve.All(point => Vector2.Distance(point.XY(), site) > Reach + RoadMargin));
    }
}
