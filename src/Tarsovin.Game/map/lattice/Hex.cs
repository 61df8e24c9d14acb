namespace vantor.game;

/// <summary>One flat-topped cell of the lattice. Odd columns sit half a cell towards the higher rows.</summary>
public class Hex
{
    public enum Terrain
    {
        Default,
        Unknown,
        Road,
        Farm,
        Water,
        Desert,
        Mountainous,
        Forest,
        Urban,
    }

    /// <summary>What walking onto each terrain costs; 0 is impassable.</summary>
    public static readonly float[] TerrainWeights = [1, 1, 0.5f, 1, 0, 1, 2, 1, 1];

    public readonly Lattice lattice;
    public readonly int col;
    public readonly int row;
    public readonly int hexCubeCoordinateX;
    public readonly int hexCubeCoordinateY;
    public readonly int hexCubeCoordinateZ;
    public readonly PathAttributes<Hex> pathattributes = new();

    Hex[]? touching;

    /// <summary>
    /// The adjacent cells. They are cached at the first call, so the lattice must be complete by then.
    /// </summary>
    public ReadOnlySpan<Hex> Touching => touching ??= lattice.GetNeighbours(this, 1);

    /// <summary>The cell's texel in the lattice's colour texture.</summary>
    public int index;
    public ZoneController? zone;

    /// <summary>Whether the cell's centre lies inside its zone's outline.</summary>
    public bool isInsideZone;

    /// <summary>Whether a zone's outline crosses the cell.</summary>
    public bool isBorder;
    public Terrain terrain;

    /// <summary>
    /// Whether the cell is shown as stable (0), neutral (1) or insecure (2). An index into
    /// <see cref="Lattice.hexColors"/>, or -1 if the cell is in no zone.
    /// </summary>
    public int popIndex = -1;
    public int prevPopIndex;
    public Color color;
    Vector2 _position;

    public Hex(Lattice lattice, int col, int row)
    {
        this.lattice = lattice;
        this.col = col;
        this.row = row;
        hexCubeCoordinateX = col;
        hexCubeCoordinateZ = row - (col - (col & 1)) / 2;
        hexCubeCoordinateY = -hexCubeCoordinateX - hexCubeCoordinateZ;
    }

    /// <summary>The centre on the stretched map. The setter takes it unstretched.</summary>
    public Vector2 position
    {
        get => _position * lattice.stretch;
        set => _position = value;
    }

    public Hex[] GetNeighbours(int radius) => lattice.GetNeighbours(this, radius);

    public bool IsNeighbourOf(Hex other)
    {
        int rise = other.row - row;
        return Math.Abs(other.col - col) switch
        {
            0 => Math.Abs(rise) == 1,
            1 => rise == 0 || rise == ((col & 1) == 1 ? 1 : -1),
            _ => false,
        };
    }

    /// <summary>The number of steps between two cells over open ground.</summary>
    public int DistanceTo(Hex other) =>
        Math.Max(
            Math.Abs(other.hexCubeCoordinateX - hexCubeCoordinateX),
            Math.Max(
                Math.Abs(other.hexCubeCoordinateY - hexCubeCoordinateY),
                Math.Abs(other.hexCubeCoordinateZ - hexCubeCoordinateZ)
            )
        );

    public void SetColor(Color color)
    {
        if (color == this.color)
            return;
        this.color = color;
        lattice.SetColor(this, color);
    }

    public void SetInvisible() => SetColor(color.WithAlpha(0));

    /// <param name="consider_outside_zone">Makes water passable, for people who may leave the zones.</param>
    public float RebelTerrainWeight(bool consider_outside_zone) =>
        consider_outside_zone && terrain == Terrain.Water ? 1 : TerrainWeights[(int)terrain];

    public float SoldierTerrainWeight() => TerrainWeights[(int)terrain];

    public Color GetTerrainColor() =>
        terrain switch
        {
            Terrain.Default => Colors.Red,
            Terrain.Road => Colors.Cyan,
            Terrain.Farm => Colors.Yellow,
            Terrain.Water => Colors.Blue,
            Terrain.Desert => Colors.White,
            Terrain.Mountainous => Colors.Gray,
            Terrain.Forest => new Color(0, 1, 0, 1),
            Terrain.Urban => Colors.Brown,
            _ => Colors.Pink,
        };

    public override string ToString() => $"[Hex: r:{row} c:{col} index:{index}]";
}
