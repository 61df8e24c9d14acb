namespace com.vantorstudios.foundation;

/// <summary>
/// A grid to find faces quickly. A face is stored in the cells that contain its corners. The size of a cell is rounded
/// down to an integer, so the grid may not cover its upper and right edges.
/// </summary>
public class TriangleGrid
{
    /// <summary>Indexed by column and row.</summary>
    public readonly List<List<List<Triangle>>> triangles;
    public readonly int width;
    public readonly int height;
    public readonly int numCellsX;
    public readonly int numCellsY;

    /// <summary>The lower left corner.</summary>
    public Vector2 offset;

    public TriangleGrid(int width, int height, int numCellsX, int numCellsY, float posx = 0, float posy = 0)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(width, numCellsX);
        ArgumentOutOfRangeException.ThrowIfLessThan(height, numCellsY);
        this.width = width;
        this.height = height;
        this.numCellsX = numCellsX;
        this.numCellsY = numCellsY;
        position = new Vector2(posx, posy);
        triangles =
        [
            .. Enumerable
                .Range(0, numCellsX)
                .Select(_ => Enumerable.Range(0, numCellsY).Select(_ => new List<Triangle>()).ToList()),
        ];
    }

    /// <summary>The number of faces in the grid.</summary>
    public int Count { get; private set; }

    /// <summary>The sum of the numbers of faces in all cells. A face can be in several cells.</summary>
    public int RefCount { get; private set; }

    /// <summary>The centre. Changing it does not move faces to other cells.</summary>
    public Vector2 position
    {
        get => offset + new Vector2(width, height) * 0.5f;
        set => offset = value - new Vector2(width, height) * 0.5f;
    }

    public (int x, int y)? GetCellCoordinatesAt(Vector2 p)
    {
        int x = Maths.FloorToInt(1f / (width / numCellsX) * (p.X - offset.X));
        int y = Maths.FloorToInt(1f / (height / numCellsY) * (p.Y - offset.Y));
        return HasCell(x, y) ? (x, y) : null;
    }

    public List<Triangle>? GetCell(int x, int y)
    {
        if (HasCell(x, y))
            return triangles[x][y];
        Log.Warning(
            "Attempted to retrieve non-existent cell [{0}, {1}] in TriangleGrid instance. Range = [0, 0] to [{2}, {3}]",
            x,
            y,
            numCellsX,
            numCellsY
        );
        return null;
    }

    public List<Triangle>? GetCellAt(Vector2 p) => GetCellCoordinatesAt(p) is (var x, var y) ? triangles[x][y] : null;

    /// <summary>The face that contains the point. It is only found if one of its corners is in the same cell.</summary>
    public Triangle? GetAt(Vector2 p) => GetCellAt(p)?.Find(triangle => triangle.Contains(p));

    /// <returns>False if all corners are outside of the grid.</returns>
    public bool Add(Triangle triangle)
    {
        int before = RefCount;
        foreach (var cell in CellsUnder(triangle).Where(cell => cell.LastOrDefault() != triangle))
        {
            cell.Add(triangle);
            RefCount++;
        }
        if (RefCount == before)
            return false;
        Count++;
        return true;
    }

    /// <returns>Always true.</returns>
    public bool Add(IEnumerable<Triangle> faces)
    {
        foreach (var triangle in faces)
            Add(triangle);
        return true;
    }

    public bool Remove(Triangle triangle)
    {
        int removed = CellsUnder(triangle).Count(cell => cell.Remove(triangle));
        if (removed == 0)
            return false;
        RefCount -= removed;
        Count--;
        return true;
    }

    public void Clear()
    {
        foreach (var cell in triangles.SelectMany(column => column))
            cell.Clear();
        Count = RefCount = 0;
    }

    bool HasCell(int x, int y) => x >= 0 && x < numCellsX && y >= 0 && y < numCellsY;

    IEnumerable<List<Triangle>> CellsUnder(Triangle triangle) =>
        triangle.vertices.Select(corner => GetCellAt(corner.Planar)).OfType<List<Triangle>>();
}
