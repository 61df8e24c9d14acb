using System.Threading.Tasks;

namespace vantor.game;

/// <summary>The ground of one map, divided into its zones and waters, with the lines and plots on it.</summary>
public sealed class MapMeshes
{
    static readonly Vector2[] PlotUvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
    static (string ident, Task<MapMeshes> meshes)? latest;

    MapMeshes(BakedMap map)
    {
        Map = map;
        Relief = new Relief(map);
        Zones = new Mesh[map.Zones.Length];
        Parallel.For(0, Zones.Length, i => Zones[i] = Relief.Surface(map.Zones[i].Outline));
        Waters = Array.ConvertAll(map.Waters, water => Relief.Surface(water.Outline));
        Surround = Relief.Surround(map.Outline);
    }

    public BakedMap Map { get; }
    public Relief Relief { get; }
    public Mesh[] Zones { get; }
    public Mesh[] Waters { get; }

    /// <summary>The land outside the region.</summary>
    public Mesh Surround { get; }

    public static MapMeshes Of(string ident) => Prepare(ident).GetAwaiter().GetResult();

    /// <summary>
    /// Starts to create a map's meshes. They stay cached for a load, until <see cref="Forget"/> is called or another map
    /// is prepared.
    /// </summary>
    public static Task<MapMeshes> Prepare(string ident)
    {
        if (latest is not { } known || !ident.Equals(known.ident, StringComparison.OrdinalIgnoreCase))
            latest = known = (ident, Task.Run(() => new MapMeshes(BakedMap.Load(ident))));
        return known.meshes;
    }

    public static void Forget() => latest = null;

    public Mesh Line(Vector2[] points, bool closed) => Line(points, closed, Relief.Drape);

    /// <summary>The outlines of all zones. A border between two zones is included only once.</summary>
    public Mesh Borders()
    {
        HashSet<(Vector2, Vector2)> drawn = [];
        List<List<Vector2>> lines = [];
        foreach (var outline in Map.Zones.Select(zone => zone.Outline))
            for (int i = 0; i < outline.Length; i++)
            {
                // The neighbour's outline has the same segment in the opposite direction.
                var (from, to) = (outline[i], outline.Around(i + 1));
                if (drawn.Contains((to, from)))
                    continue;
                drawn.Add((from, to));
                if (lines is not [.., [.., var end]] || end != from)
                    lines.Add([from]);
                lines[^1].Add(to);
            }
        return Mesh.Combine(lines.Select(line => Line([.. line], closed: false)));
    }

    public Mesh Beds(IEnumerable<Road> roads) =>
        Mesh.Combine(roads.Select(road => Line(Array.ConvertAll(road.curve, point => point.XY()), closed: false)));

    /// <summary>
    /// A line of zero width, which shaders such as "edge" widen. The uv has the length so far and the side; the second
    /// uv has the direction across the line.
    /// </summary>
    public static Mesh Line(Vector2[] points, bool closed, Func<Vector2, Vector3> place)
    {
        if (points.Length < 2)
            return new Mesh();
        int segments = closed ? points.Length : points.Length - 1;
        Vector2 At(int index) => closed ? points.Around(index) : points[Maths.Clamp(index, 0, segments)];
        Vector2 Across(int index) =>
            ((At(index) - At(index - 1)).Normalized() + (At(index + 1) - At(index)).Normalized())
                .Normalized()
                .Perpendicular();

        var lengths = new float[segments + 1];
        for (int i = 1; i <= segments; i++)
            lengths[i] = lengths[i - 1] + Vector2.Distance(At(i - 1), At(i));

        var sides = Enumerable.Range(0, 2 * (segments + 1)).ToArray();
        return new Mesh
        {
            Vertices = Array.ConvertAll(sides, i => place(At(i / 2))),
            Uvs = Array.ConvertAll(sides, i => new Vector2(lengths[i / 2], i % 2)),
            SecondUvs = Array.ConvertAll(sides, i => Across(i / 2)),
            Triangles =
            [
                .. Enumerable
                    .Range(0, segments)
                    .SelectMany(i => new[] { 2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 3, 2 * i + 2, 2 * i }),
            ],
        };
    }

    /// <summary>
    /// A quad for each plot. Its second uv has the number of furrows and a value from 0 to 1 for variety.
    /// </summary>
    public Mesh Plots(IEnumerable<BakedField> fields) => Mesh.Combine(fields.Select(Plot));

    /// <summary>
    /// Returns the same pseudo-random number from 0 to 1 for the same point. Varies scenery without using the game's
    /// random source.
    /// </summary>
    public static float StableRandom(Vector2 point) => Maths.Repeat(point.X * 7.137f + point.Y * 3.719f, 1);

    public static Vector2[] Corners(BakedField field) =>
        Array.ConvertAll(PlotUvs, uv => field.Position + ((uv - new Vector2(0.5f)) * field.Size).Rotated(field.Angle));

    Mesh Plot(BakedField field)
    {
        const float FurrowSpacing = 2.2f;
        return new Mesh
        {
            Vertices = Array.ConvertAll(Corners(field), Relief.Drape),
            Uvs = PlotUvs,
            SecondUvs =
            [
                .. PlotUvs.Select(_ => new Vector2(
                    MathF.Round(field.Size.Y / FurrowSpacing),
                    StableRandom(field.Position)
                )),
            ],
            Triangles = [0, 1, 2, 2, 3, 0],
        };
    }
}
