namespace vantor.game;

public abstract partial class Road
{
    public CatmullRomType curveType = CatmullRomType.Chordal;
    public float textureShift;
    public bool textureFlip;
    public int verticesPerSegment = 5;

    /// <summary>The length of road that one repeat of its texture covers.</summary>
    public float deckingStretch = 128;

    /// <summary>Half the road's width.</summary>
    public float roadThickness = 8;

    /// <summary>Whether both ends are lengthened, so that the road overlaps those it joins.</summary>
    public bool useExtensions = true;

    /// <summary>By default, the road's own node.</summary>
    public MeshNode meshRenderer
    {
        get => field ??= Need<MeshNode>();
        set;
    }

    /// <summary>
    /// Places points evenly along every segment of a line. The start of each segment is included twice.
    /// </summary>
    public static List<Vector2> QuantiseCurvePoints(IReadOnlyList<Vector2> points, int sampleLevel)
    {
        List<Vector2> samples = [];
        for (int i = 0; i + 1 < points.Count; i++)
        {
            samples.Add(points[i]);
            for (int step = 0; step <= sampleLevel; step++)
                samples.Add(Vector2.Lerp(points[i], points[i + 1], step / (float)Math.Max(1, sampleLevel)));
        }
        return samples;
    }

    public abstract ShaderMaterial GetMaterial(bool showCars);

    /// <summary>Creates the curve and the mesh from the control points.</summary>
    public virtual void RecreateMesh() { }

    public List<Vector2> GetCurvedPoints() =>
        CatmullRom.Interpolate([.. coordinates.Select((_, i) => WorldPoint(i))], verticesPerSegment, curveType);

    /// <summary>
    /// A flat ribbon through the waypoints, four vertices to a segment. Its centre line becomes the curve.
    /// </summary>
    /// <param name="scaleFactor">Divides the road's width, its extensions and the length of its texture.</param>
    public Mesh CreateRoadMesh(IReadOnlyList<Vector2> waypoints, float scaleFactor)
    {
        if (waypoints.Count < 2)
        {
            Log.Verbose(
                "Can't construct a road with fewer than 2 waypoints, received {0} waypoint(s). Things may now visually explode.",
                waypoints.Count
            );
            return new Mesh();
        }

        var line = CatmullRom.Interpolate([.. Extended(waypoints, scaleFactor)], verticesPerSegment, curveType);
        curve = [.. line.Select(point => point.ToVector3(0))];
        var (left, right) = textureFlip ? (0, 1) : (1, 0);
        var ribbon = new QuadStrip();
        float repeat = deckingStretch / scaleFactor;
        float run = textureShift;
        for (int i = 0; i + 1 < line.Count; i++)
        {
            var toEdge = (RightOf(line, i) * roadThickness / scaleFactor).ToVector3(0);
            var toNextEdge = (RightOf(line, i + 1) * roadThickness / scaleFactor).ToVector3(0);
            float from = run / repeat;
            run += Vector2.Distance(line[i], line[i + 1]);
            float to = run / repeat;
            ribbon.Add(
                [curve[i] - toEdge, curve[i + 1] + toNextEdge, curve[i] + toEdge, curve[i + 1] - toNextEdge],
                [new(from, left), new(to, right), new(from, right), new(to, left)],
                QuadStrip.Surface
            );
        }
        return ribbon.ToMesh();
    }

    // The direction to the right of the line. At a bend it is the mitre, which is longer the sharper the bend.
    static Vector2 RightOf(List<Vector2> line, int index)
    {
        bool isLast = index == line.Count - 1;
        var ahead = (isLast ? line[index] - line[index - 1] : line[index + 1] - line[index]).Normalized();
        var perpendicular = new Vector2(ahead.Y, -ahead.X);
        if (index == 0 || isLast)
            return perpendicular;
        var bisector = (ahead + (line[index - 1] - line[index]).Normalized()).Normalized();
        float cosine = Vector2.Dot(perpendicular, bisector);
        return cosine == 0 ? perpendicular : bisector / cosine;
    }

    IReadOnlyList<Vector2> Extended(IReadOnlyList<Vector2> points, float scaleFactor)
    {
        if (!useExtensions)
            return points;
        var back = (points[0] - points[1]).Normalized() / scaleFactor;
        var ahead = (points[^1] - points[^2]).Normalized() / scaleFactor;
        return [points[0] + 6 * back, points[0] + 2 * back, .. points, points[^1] + 2 * ahead, points[^1] + 6 * ahead];
    }

    /// <summary>Gathers textured quads into a mesh.</summary>
    protected sealed class QuadStrip
    {
        /// <summary>The two triangles of a piece of road surface.</summary>
        public static readonly int[] Surface = [0, 1, 2, 3, 1, 0];

        readonly List<Vector3> vertices = [];
        readonly List<Vector2> uvs = [];
        readonly List<int> triangles = [];

        public void Add(ReadOnlySpan<Vector3> corners, ReadOnlySpan<Vector2> cornerUvs, ReadOnlySpan<int> order)
        {
            foreach (int corner in order)
                triangles.Add(vertices.Count + corner);
            vertices.AddRange(corners);
            uvs.AddRange(cornerUvs);
        }

        public Mesh ToMesh() =>
            new()
            {
                Vertices = [.. vertices],
                Uvs = [.. uvs],
                Triangles = [.. triangles],
            };
    }
}
