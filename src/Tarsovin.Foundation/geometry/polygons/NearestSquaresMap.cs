namespace com.vantorstudios.foundation;

/// <summary>
/// Assigns the squares of a grid to zones. It begins with the outermost squares, and then proceeds inward, one ring
/// after another. Not used.
/// </summary>
public class NearestSquaresMap
{
    public const int Unassigned = -1;

    static readonly (int x, int y)[] NeighbourSteps =
    [
        (0, 1),
        (0, -1),
        (1, 0),
        (-1, 0),
        (-1, 1),
        (-1, -1),
        (1, 1),
        (1, -1),
    ];

    /// <summary>The square in column w and row h of the grid.</summary>
    public class Square(int w, int h)
    {
        public int w = w;
        public int h = h;
        public int zone = Unassigned;
    }

    public readonly Square[,] grid;
    public readonly int numZones;
    public readonly Rand rng;

    public NearestSquaresMap(int w, int h, int numZones, int seed)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(numZones, 1);
        this.numZones = numZones;
        rng = new Rand(seed);
        grid = new Square[w, h];
        for (int x = 0; x < w; x++)
        {
            for (int y = 0; y < h; y++)
                Draw(grid[x, y] = new Square(x, y), Color.Red, 0.2f);
        }
        DoIt();
    }

    int Width => grid.GetLength(0);
    int Height => grid.GetLength(1);

    public void DoIt()
    {
        AssignOutline();
        AssignRings();
        foreach (var square in grid)
            Draw(square, Color.Hsv((float)square.zone / numZones, 1, 1), 2.5f);
    }

    /// <summary>
    /// The squares with this distance from the edge of the grid, counter-clockwise from the lower left.
    /// </summary>
    public List<Square> GetRing(int ring)
    {
        var (right, top) = (Width - 1 - ring, Height - 1 - ring);
        var across = Enumerable.Range(ring, Math.Max(0, right - ring + 1));
        var up = Enumerable.Range(ring + 1, Math.Max(0, top - ring - 1));
        return
        [
            .. across.Select(x => grid[x, ring]),
            .. up.Select(y => grid[right, y]),
            .. across.Reverse().Select(x => grid[x, top]),
            .. up.Reverse().Select(y => grid[ring, y]),
        ];
    }

    public void AssignOutline()
    {
        var rim = GetRing(0);
        var runs = Utils.DistributeRandom(numZones, rim.Count, avoidEmptyBuckets: true);
        int next = rng.RandomInt(0, rim.Count);
        foreach (var (zone, length) in runs.Index())
        {
            for (int i = 0; i < length; i++)
                rim.Around(next++).zone = zone;
        }
    }

    /// <summary>If the shorter side of the grid has an odd length, the squares in the middle stay unassigned.</summary>
    public void AssignRings()
    {
        for (int ring = 1; ring < Math.Min(Width, Height) / 2; ring++)
        {
            foreach (var square in GetRing(ring).Shuffle(rng))
            {
                var votes = new CountSet<int>();
                foreach (var neighbour in GetNeighbours(square).Where(neighbour => neighbour.zone != Unassigned))
                    votes[neighbour.zone] += rng.RandomInt(1, 10);
                square.zone = votes.MaxItems().Random();
            }
        }
    }

    public List<Square> GetNeighbours(Square center) =>
        [
            .. NeighbourSteps
                .Select(step => (x: center.w + step.x, y: center.h + step.y))
                .Where(at => at.x >= 0 && at.x < Width && at.y >= 0 && at.y < Height)
                .Select(at => grid[at.x, at.y]),
        ];

    public static void Draw(Square square, Color color, float scale) =>
        DebugGizmos.DrawCube("quorp", new Vector3(square.w + 10, square.h + 10, 10), color, scale * 10);
}
