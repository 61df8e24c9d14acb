namespace vantor.game;

/// <summary>
/// A joint between two roads, as seen from <paramref name="origin"/>. The other road holds its mirror image.
/// </summary>
/// <param name="originCoordIndex">The control point of <paramref name="origin"/> at the joint.</param>
/// <param name="remoteCoordIndex">The control point of <paramref name="intersecting"/> at the joint.</param>
/// <param name="distance">The gap between these two points.</param>
public record RoadNeighbour(Road origin, Road intersecting, int originCoordIndex, int remoteCoordIndex, float distance)
{
    public Road? Other(Road road) =>
        road == origin ? intersecting
        : road == intersecting ? origin
        : null;

    public bool LeadsTo(Road road) => road == origin || road == intersecting;

    public RoadNeighbour Mirrored() => new(intersecting, origin, remoteCoordIndex, originCoordIndex, distance);
}
