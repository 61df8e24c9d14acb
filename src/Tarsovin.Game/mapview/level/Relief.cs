using Clipper2Lib;

namespace vantor.game;

/// <summary>
/// The heights of a map's ground on a coarse grid. Makes meshes of any part of the ground. There are no gaps between
/// zones and waters, because all are cut along the same grid.
/// </summary>
public sealed class Relief
{
    const float Cell = 16;
    const int CutPrecision = 3;

    static readonly Vector2 Origin = -BakedMap.GroundSize / 2;
    static readonly int Columns = (int)(BakedMap.GroundSize.X / Cell);
    static readonly int Rows = (int)(BakedMap.GroundSize.Y / Cell);

    readonly float[,] heights = new float[Columns + 1, Rows + 1];

    public Relief(BakedMap map)
    {
        for (int column = 0; column <= Columns; column++)
        for (int row = 0; row <= Rows; row++)
            heights[column, row] = map.HeightAt(Corner(column, row));
    }

    /// <summary>
    /// The z of the ground at a point of the baked map, which a game may mirror. The higher the ground, the lower is
    /// its z.
    /// </summary>
    public float DepthAt(Vector2 point)
    {
        var place = Vector2.Clamp(
            (point - Origin) / Cell,
            Vector2.Zero,
            new Vector2(Columns, Rows) - new Vector2(0.001f)
        );
        var (column, row) = ((int)place.X, (int)place.Y);
        float south = float.Lerp(heights[column, row], heights[column + 1, row], place.X - column);
        float north = float.Lerp(heights[column, row + 1], heights[column + 1, row + 1], place.X - column);
        return -float.Lerp(south, north, place.Y - row);
    }

    public Vector3 Drape(Vector2 point) => new(point, DepthAt(point));

    /// <summary>
    /// The ground inside an outline. Its texture coordinates are those of the ground's picture. The second ones say how
    /// deep in a hollow, and how much in a hill's shadow, each vertex is.
    /// </summary>
    public Mesh Surface(Vector2[] outline)
    {
        var inside = PathOf(outline);
        return Surface(row => Clipper.RectClip(row, inside, CutPrecision), stride: 1);
    }

    /// <summary>The ground outside an outline. It is only dark scenery, so it is cut much more coarsely.</summary>
    public Mesh Surround(Vector2[] outline)
    {
        PathsD inside = [PathOf(outline)];
        return Surface(row => Clipper.Difference([row.AsPath()], inside, FillRule.EvenOdd, CutPrecision), stride: 3);
    }

    Mesh Surface(Func<RectD, PathsD> stripOf, int stride)
    {
        var patch = new Patch();
        for (int row = 0; row < Rows; row += stride)
            AddRow(patch, stripOf(Box(Corner(0, row), Corner(Columns, row + stride))), row, stride);

        Vector2[] points = [.. patch.Points];
        return new Mesh
        {
            Vertices = Array.ConvertAll(points, Drape),
            Uvs = Array.ConvertAll(points, point => (point - Origin) / BakedMap.GroundSize),
            SecondUvs = Array.ConvertAll(points, point => new Vector2(Hollowness(point), Shadow(point))),
            Triangles = [.. patch.Triangles],
        };
    }

    static Vector2 Corner(int column, int row) => Origin + new Vector2(column, row) * Cell;

    static PathD PathOf(Vector2[] outline) => new(outline.Select(point => new PointD(point.X, point.Y)));

    static RectD Box(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X, max.Y);

    // Clipping is slow, so only the cells that the outline crosses are clipped.
    static void AddRow(Patch patch, PathsD strip, int row, int stride)
    {
        if (strip.Count == 0)
            return;
        var extent = Clipper.GetBounds(strip);
        var outline = new Crossings(strip, Corner(0, row).Y, Corner(0, row + stride).Y);
        int first = stride * (int)((extent.left - Origin.X) / (Cell * stride));
        for (int column = first; Corner(column, row).X < extent.right; column += stride)
        {
            var (min, max) = (Corner(column, row), Corner(column + stride, row + stride));
            if (outline.RunsBetween(min.X, max.X))
                foreach (var piece in Clipper.RectClip(Box(min, max), strip, CutPrecision))
                    AddPiece(patch, piece, min, max);
            else if (outline.Encloses(min.X))
                patch.AddCell(min, max);
        }
    }

    static void AddPiece(Patch patch, PathD piece, Vector2 min, Vector2 max)
    {
        Vector2[] loop = [.. piece.Select(point => new Vector2((float)point.x, (float)point.y))];
        if (Math.Abs(Clipper.Area(piece)) > (max.X - min.X) * (max.Y - min.Y) - 0.001)
            patch.AddCell(min, max);
        else
            patch.Add(loop, Fan(loop) ?? new MeshTool2d(loop).GenerateMesh().triangles);
    }

    /// <summary>
    /// Triangulates an anticlockwise loop as a fan, with clockwise triangles. Returns null if no corner can see all
    /// others, which is rare.
    /// </summary>
    static int[]? Fan(Vector2[] loop)
    {
        var triangles = new int[3 * (loop.Length - 2)];
        for (int hub = 0; hub < loop.Length; hub++)
        {
            int made = 0;
            for (int step = 1; step < loop.Length - 1; step++)
            {
                var (from, to) = ((hub + step) % loop.Length, (hub + step + 1) % loop.Length);
                if (Vector2.Cross(loop[from] - loop[hub], loop[to] - loop[hub]) <= 0)
                    break;
                (triangles[made++], triangles[made++], triangles[made++]) = (hub, to, from);
            }
            if (made == triangles.Length)
                return triangles;
        }
        return null;
    }

    float Hollowness(Vector2 point)
    {
        const int Samples = 6;
        const float DeepestHollow = 7;
        float around = 0;
        for (int i = 0; i < Samples; i++)
            around += DepthAt(point + new Vector2(2 * Cell, 0).Rotated(i * 360f / Samples));
        return Maths.Clamp01((DepthAt(point) - around / Samples) / DeepestHollow);
    }

    // The sun is lower here than in the ground's picture, because hills this gentle would cast no shadow otherwise.
    float Shadow(Vector2 point)
    {
        const float SunSlope = 0.2f;
        const float HeightOfDarkestShadow = 10;
        var towardsSun = Vector2.Normalize(new(-1, 1));
        float here = DepthAt(point);
        float above = 0;
        for (float distance = Cell; distance <= 6 * Cell; distance += Cell)
            above = MathF.Max(above, here - DepthAt(point + towardsSun * distance) - distance * SunSlope);
        return Maths.Clamp01(above / HeightOfDarkestShadow);
    }

    /// <summary>The edges of one clipped grid row, without those along its top and bottom.</summary>
    sealed class Crossings
    {
        readonly List<(double left, double right, bool spansMiddle)> edges = [];

        public Crossings(PathsD strip, float bottom, float top)
        {
            float middle = (bottom + top) / 2;
            foreach (var loop in strip)
                for (int i = 0; i < loop.Count; i++)
                {
                    var (a, b) = (loop[i], loop.Around(i + 1));
                    if (Math.Max(a.y, b.y) > bottom && Math.Min(a.y, b.y) < top)
                        edges.Add((Math.Min(a.x, b.x), Math.Max(a.x, b.x), a.y > middle != b.y > middle));
                }
        }

        public bool RunsBetween(float left, float right) => edges.Exists(it => it.right >= left && it.left <= right);

        public bool Encloses(float x) => edges.Count(it => it.spansMiddle && it.right < x) % 2 == 1;
    }

    sealed class Patch
    {
        readonly Dictionary<Vector2, int> indexOf = [];

        public List<Vector2> Points { get; } = [];
        public List<int> Triangles { get; } = [];

        public void AddCell(Vector2 min, Vector2 max) =>
            Add([min, min.WithY(max.Y), max, min.WithX(max.X)], [0, 1, 2, 2, 3, 0]);

        public void Add(ReadOnlySpan<Vector2> corners, ReadOnlySpan<int> triangles)
        {
            foreach (int corner in triangles)
            {
                if (indexOf.TryAdd(corners[corner], Points.Count))
                    Points.Add(corners[corner]);
                Triangles.Add(indexOf[corners[corner]]);
            }
        }
    }
}
