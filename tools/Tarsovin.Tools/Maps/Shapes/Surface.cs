using System.Threading.Tasks;

namespace Tarsovin.Tools;

/// <summary>A number that varies smoothly over the ground, such as height or moisture.</summary>
public sealed class Surface(float cellSize) : Raster<float>(cellSize)
{
    /// <summary>The cell size for borders, roads and land cover.</summary>
    public const float Coarse = 3;

    /// <summary>The cell size for relief.</summary>
    public const float Fine = 1.5f;

    public static Surface Of(float cellSize, Func<Vector2, float> valueAt)
    {
        var surface = new Surface(cellSize);
        surface.Fill(valueAt);
        return surface;
    }

    public float At(Vector2 point)
    {
        var (x, y, u, v) = Locate(point);
        return float.Lerp(
            float.Lerp(this[x, y], this[x + 1, y], u),
            float.Lerp(this[x, y + 1], this[x + 1, y + 1], u),
            v
        );
    }

    /// <summary>
    /// Like <see cref="At"/>, but interpolates with splines. Under light, linear interpolation shows the edges of the
    /// cells.
    /// </summary>
    public float CurvedAt(Vector2 point)
    {
        var (x, y, u, v) = Locate(point);
        float Row(int row) => Polyline.Spline(this[x - 1, row], this[x, row], this[x + 1, row], this[x + 2, row], u);
        return Polyline.Spline(Row(y - 1), Row(y), Row(y + 1), Row(y + 2), v);
    }

    /// <summary>Points uphill; its length is the rise for each map unit.</summary>
    public Vector2 SlopeAt(Vector2 point)
    {
        var east = new Vector2(CellSize, 0);
        var north = new Vector2(0, CellSize);
        return new Vector2(At(point + east) - At(point - east), At(point + north) - At(point - north)) / (2 * CellSize);
    }

    public Surface Blurred(float radius)
    {
        int reach = Math.Max(1, (int)MathF.Round(radius / CellSize / 2));
        var result = new Surface(CellSize);
        var across = new float[Cells.Length];
        Cells.CopyTo(result.Cells, 0);
        // Three box blurs approximate a Gaussian blur.
        for (int pass = 0; pass < 3; pass++)
        {
            Parallel.For(0, Height, y => BoxBlur(result.Cells, across, y * Width, 1, Width, reach));
            Parallel.For(0, Width, x => BoxBlur(across, result.Cells, x, Width, Height, reach));
        }
        return result;
    }

    static void BoxBlur(float[] from, float[] to, int start, int stride, int count, int reach)
    {
        float Read(int place) => from[start + stride * Math.Clamp(place, 0, count - 1)];
        double sum = 0;
        for (int place = -reach; place <= reach; place++)
            sum += Read(place);
        for (int place = 0; place < count; place++)
        {
            to[start + stride * place] = (float)(sum / (2 * reach + 1));
            sum += Read(place + reach + 1) - Read(place - reach);
        }
    }

    /// <summary>For each coarse cell, the nearest cell that passes a test, and how far away it is.</summary>
    public static (Surface Distance, int[] Nearest) DistanceTo(Func<int, bool> isTarget)
    {
        var distance = new Surface(Coarse);
        int[] nearest = [.. distance.Indices.Select(cell => isTarget(cell) ? cell : -1)];
        foreach (int cell in distance.Indices)
            distance.Cells[cell] = nearest[cell] < 0 ? BakedMap.GroundSize.X : 0;
        // An approximate distance transform, in passes forwards, backwards and forwards again: each cell takes the
        // target of its neighbour if that is nearer than its own.
        foreach (int cell in distance.Indices.Concat(distance.Indices.Reverse()).Concat(distance.Indices))
        foreach (var step in Steps.Eight)
        {
            int other = distance.Beside(cell, step);
            if (other < 0 || nearest[other] < 0 || nearest[other] == nearest[cell])
                continue;
            float length = Vector2.Distance(distance.CentreOf(cell), distance.CentreOf(nearest[other]));
            if (length < distance.Cells[cell])
                (distance.Cells[cell], nearest[cell]) = (length, nearest[other]);
        }
        return (distance, nearest);
    }

    /// <summary>The distance to the nearest of some lines.</summary>
    public static Surface DistanceTo(IEnumerable<Vector2[]> lines)
    {
        var marked = new Raster<bool>(Coarse);
        foreach (var point in lines.SelectMany(line => Polyline.Resample(line, Coarse / 2)))
            marked.Cells[marked.IndexAt(point)] = true;
        return DistanceTo(cell => marked.Cells[cell]).Distance;
    }

    (int X, int Y, float U, float V) Locate(Vector2 point)
    {
        var place = (point + BakedMap.GroundSize / 2) / CellSize - new Vector2(0.5f);
        int x = (int)MathF.Floor(place.X);
        int y = (int)MathF.Floor(place.Y);
        return (x, y, place.X - x, place.Y - y);
    }
}
