/*
 * Scores the grid cells of one zone to pick its centre and the spots for its tokens. Centre has to
 * run first, because Points takes its result as the first occupied place. Points then picks
 * greedily: each choice joins a shared list that pushes later ones away, so the order of the picks
 * affects the result.
 */
namespace Tarsovin.Tools;

/// <summary>Chooses where in a zone its centre and its fixed tokens go.</summary>
public sealed class Placements(Landscape land, Territories territories, RoadPlanner roads)
{
    /// <summary>Tokens this far apart do not cover each other.</summary>
    const float TokenSpacing = 52;

    /// <summary>Near the middle of the zone's area, but away from its edges.</summary>
    public Vector2 Centre(int zone)
    {
        var labels = territories.Labels;
        var points = labels
            .Indices.Where(cell => labels.Cells[cell] == zone)
            .Select(cell => labels.CentreOf(cell))
            .ToList();
        // The zone needs at least one cell, as Aggregate without a seed throws on an empty list.
        var middle = points.Aggregate(Vector2.Add) / points.Count;
        // Depth counts only up to 70. A point 70 deep and 40 from the middle scores 50 and beats
        // one 30 deep right on it.
        return points.MaxBy(point => MathF.Min(territories.Depth[point], 70) - 0.5f * Vector2.Distance(point, middle));
    }

    public BakedPoints Points(int zone, Vector2[] shrunk, Vector2 centre)
    {
        var labels = territories.Labels;
        var spots = labels
            .Indices.Where(cell => labels.Cells[cell] == zone && territories.Depth.Cells[cell] > BakedZone.ShrunkInset)
            .Select(cell => labels.CentreOf(cell))
            .Where(point => Polyline.Encloses(shrunk, point))
            .ToList();
        if (spots.Count == 0)
            throw land.Source.Fault(zone, "is too narrow to hold its tokens");

        var taken = new List<Vector2> { centre };
        Vector2 Take(Func<Vector2, float> merit)
        {
            // Crowding costs merit but is not forbidden: 42 units from the nearest taken place
            // earns 168 instead of the full 208.
            taken.Add(
                spots.MaxBy(spot =>
                    merit(spot) + 4 * MathF.Min(TokenSpacing, taken.Min(other => Vector2.Distance(spot, other)))
                )
            );
            return taken[^1];
        }
        float FromTown(Vector2 spot) => Vector2.Distance(spot, roads.Crossroads[zone]);
        float Steepness(Vector2 spot) => land.Relief.Steepness[spot];

        // By a dam the lip is chosen first, so only the centre can push it away; otherwise it is
        // chosen last, in the return statement.
        var lip =
            land.Water.Dam is (var from, var to) && land.Source.Zones[zone].Has(ZoneTags.Project)
                ? Take(spot => -Vector2.Distance(spot, (from + to) / 2))
                : (Vector2?)null;
        var fort = Take(spot => -0.3f * FromTown(spot) - 30 * Steepness(spot));
        var rebelBase = Take(spot => 0.3f * FromTown(spot) + 0.5f * land.Relief.Broad[spot]);
        var cave = Take(spot => 50 * Steepness(spot) + 0.1f * FromTown(spot));
        var opium = Take(spot => -70 * Steepness(spot) + 0.1f * FromTown(spot));
        return new BakedPoints(rebelBase, fort, cave, lip ?? Take(spot => -70 * Steepness(spot)), opium);
    }
}
