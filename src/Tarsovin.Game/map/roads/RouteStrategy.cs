namespace vantor.game;

/// <summary>
/// Places markers at even distances along a route, alternately to the right and left, like footprints.
/// </summary>
public class RouteStrategy(float perpLength = 6, float spacing = 100)
{
    /// <param name="flipped">Whether the marker is to the right of the route.</param>
    /// <param name="spawnCount">The number of markers before this one.</param>
    public delegate void Spawn(Vector3 position, Quaternion rotation, bool flipped, int spawnCount);

    /// <summary>The distance of each marker from the line.</summary>
    public float perpLength = perpLength;
    public float spacing = spacing;

    public void Route(IReadOnlyList<Vector2> points, Spawn spawn)
    {
        var line = CatmullRom.Interpolate([.. points], 5, CatmullRomType.Chordal);
        float step = spacing;
        int count = 0;
        for (int i = 0; i + 1 < line.Count; i++)
        {
            var end = line[i + 1];
            var position = line[i];
            var direction = (end - position).Normalized();
            var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(direction.Y, direction.X));
            float lengthSquared = Vector2.DistanceSquared(position, end);
            for (float run = step; run * run <= lengthSquared; run += step)
            {
                position += direction * step;
                var left = new Vector2(position.Y - end.Y, end.X - position.X).Normalized();
                bool onTheRight = count % 2 == 0;
                var marker = position + left * (onTheRight ? -perpLength : perpLength);
                spawn(marker.ToVector3(0), rotation, onTheRight, count++);
                step = spacing;
            }
            step -= Vector2.Distance(end, position);
        }
    }

    /// <summary>Places markers from zone centre to zone centre, through the middle of each shared border.</summary>
    public void Route(PathRoute<ZoneController> route, Spawn spawn)
    {
        if (route.Count < 2)
            return;

        List<Vector2> points = [route.waypoints[0].hex.position];
        for (int i = 1; i < route.Count; i++)
        {
            var from = route.waypoints[i - 1].hex;
            var to = route.waypoints[i].hex;
            points.Add(from.neighbours.First(neighbour => neighbour.zone == to).ComputeMidPoint(from));
            points.Add(to.position);
        }
        Route(points, spawn);
    }
}
