using System.Threading.Tasks;

namespace Tarsovin.Tools;

/// <summary>Square cells over the whole ground, row after row from the south.</summary>
public class Raster<T>
{
    public readonly float CellSize;
    public readonly int Width;
    public readonly int Height;
    public readonly T[] Cells;

    public Raster(float cellSize)
    {
        CellSize = cellSize;
        Width = (int)MathF.Round(BakedMap.GroundSize.X / cellSize);
        Height = (int)MathF.Round(BakedMap.GroundSize.Y / cellSize);
        Cells = new T[Width * Height];
    }

    /// <summary>Outside of the raster, this is the nearest cell on its edge.</summary>
    public T this[int x, int y] => Cells[IndexOf(x, y)];

    public T this[Vector2 point] => Cells[IndexAt(point)];

    public IEnumerable<int> Indices => Enumerable.Range(0, Cells.Length);

    public int IndexOf(int x, int y) => Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1);

    public int IndexAt(Vector2 point)
    {
        var place = (point + BakedMap.GroundSize / 2) / CellSize;
        return IndexOf((int)place.X, (int)place.Y);
    }

    public Vector2 CentreOf(int x, int y) => new Vector2(x + 0.5f, y + 0.5f) * CellSize - BakedMap.GroundSize / 2;

    public Vector2 CentreOf(int index) => CentreOf(index % Width, index / Width);

    /// <summary>The index of the cell that is one step away; -1 if that is outside of the raster.</summary>
    public int Beside(int index, (int X, int Y) step)
    {
        int x = index % Width + step.X;
        int y = index / Width + step.Y;
        return x < 0 || y < 0 || x >= Width || y >= Height ? -1 : y * Width + x;
    }

    /// <summary>Calls a function with the column and row of each cell, for several rows in parallel.</summary>
    public void ForEach(Action<int, int> visit) =>
        Parallel.For(
            0,
            Height,
            y =>
            {
                for (int x = 0; x < Width; x++)
                    visit(x, y);
            }
        );

    public void Fill(Func<Vector2, T> valueAt) => ForEach((x, y) => Cells[y * Width + x] = valueAt(CentreOf(x, y)));
}
