namespace vantor.game;

/// <summary>
/// The grid of hexagonal cells over the map: look-ups, neighbourhoods, paths and a colour for each cell.
/// </summary>
public abstract partial class Lattice : Component, ISimulateQ0, Stretchable
{
    const float Sqrt3 = 1.7320508f;

    public HexZoneBundle[] perzone = [];

    /// <summary>The cells that belong to no zone.</summary>
    public Hex[] orphans = [];
    public Vector2 stretch = Vector2.One;

    /// <summary>The distance from a cell's centre to its corners, in map units.</summary>
    public int radius = 18;

    /// <summary>The number of columns and rows.</summary>
    public Size numhexes;

    /// <summary>The cells by row and column.</summary>
    protected Hex?[,] hexes = new Hex?[0, 0];

    /// <summary>The six corners of a cell round the origin, clockwise from the east.</summary>
    public static Vector3[] CreateHexCoordinates(float radius) =>
        [
            .. Enumerable
                .Range(0, 6)
                .Select(corner => 2 * MathF.PI - corner * MathF.PI / 3)
                .Select(angle => new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * radius),
        ];

    public abstract Rect GetLatticeBounds();

    public abstract void SimulateQ0(WorldSimulation global, WorldController world);

    public void Stretch(Vector2 stretch) => this.stretch = stretch;

    public virtual Hex[] GetHexes(ZoneController zone)
    {
        foreach (var bundle in perzone)
            if (bundle.ident == zone.ident)
                return bundle.hexes;
        Log.Debug("Could not determine which hexes belong to zone with ident '{0}'", zone.ident);
        return perzone.Length > 0 ? perzone[0].hexes : [];
    }

    /// <summary>The cell under a point, in constant time; null off the lattice.</summary>
    public virtual Hex? GetHexAt(Vector2 worldpos)
    {
        float columns = (worldpos.X / stretch.X + 0.75f * numhexes.width * radius - 0.5f * radius) / (1.5f * radius);
        float halfRows =
            (worldpos.Y / stretch.Y - radius + 0.5f * Sqrt3 * numhexes.height * radius) / (0.5f * Sqrt3 * radius);
        int col = Maths.RoundToInt(columns);
        int halfRow = Maths.RoundToInt(halfRows);
        int row = halfRow / 2;
        int otherCol = col + (columns - col >= 0 ? 1 : -1);
        int otherRow = row + (halfRows - halfRow >= 0 ? 1 : -1);

        // The rounded position may be that of a neighbour, so choose the nearest of four cells.
        Hex? nearest = null;
        float nearestDistance = 0;
        ReadOnlySpan<Hex?> candidates = [At(col, row), At(otherCol, otherRow), At(col, otherRow), At(otherCol, row)];
        foreach (var cell in candidates)
        {
            if (cell == null)
                continue;
            float distance = Vector2.DistanceSquared(cell.position, worldpos);
            if (nearest == null || distance < nearestDistance)
                (nearest, nearestDistance) = (cell, distance);
        }
        return nearest;
    }

    /// <summary>The cells exactly <paramref name="radius"/> steps from the centre.</summary>
    public virtual Hex[] GetRim(Hex center, int radius) => Surrounding(center, radius, radius);

    /// <summary>The cells within <paramref name="radius"/> steps of the centre, without the centre.</summary>
    public virtual Hex[] GetNeighbours(Hex center, int radius) => Surrounding(center, 1, radius);

    public virtual IEnumerable<Hex> GetHexIterator() => orphans.Concat(perzone.SelectMany(bundle => bundle.hexes));

    /// <summary>The cell whose cube coordinates are x + 1 and z - 1, not x and z. The game never calls this.</summary>
    public virtual Hex? Get(int x, int y, int z) => At(x + 1, z + (x + (x & 1)) / 2 - 1);

    /// <summary>Builds the look-up grid from the bundles and the orphans.</summary>
    public void SetupInternalHexLookupTable()
    {
        hexes = new Hex?[numhexes.height, numhexes.width];
        foreach (var hex in GetHexIterator())
            hexes[hex.row, hex.col] = hex;
    }

    Hex? At(int col, int row) =>
        col >= 0 && row >= 0 && col < hexes.GetLength(1) && row < hexes.GetLength(0) ? hexes[row, col] : null;

    // With equal costs, the path search prefers the cell that comes first, so this order affects routes.
    Hex[] Surrounding(Hex center, int nearest, int furthest)
    {
        List<Hex> cells = new(6);
        for (int dx = -furthest; dx <= furthest; dx++)
        for (int dy = Math.Max(-furthest, -dx - furthest); dy <= Math.Min(furthest, -dx + furthest); dy++)
        {
            int dz = -dx - dy;
            int distance = Math.Max(Math.Abs(dx), Math.Max(Math.Abs(dy), Math.Abs(dz)));
            if (distance == 0 || distance < nearest)
                continue;
            // The reverse of what the cell's constructor calculates.
            int col = center.hexCubeCoordinateX + dx;
            if (At(col, center.hexCubeCoordinateZ + dz + (col - (col & 1)) / 2) is { } cell)
                cells.Add(cell);
        }
        return [.. cells];
    }
}
