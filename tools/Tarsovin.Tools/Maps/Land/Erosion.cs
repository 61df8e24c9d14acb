namespace Tarsovin.Tools;

/// <summary>
/// Simulates erosion: by streams, which form branching valleys, and by single drops, which form gullies.
/// </summary>
static class Erosion
{
    const int Ages = 14;
    const float MaxScreeSlope = 0.74f;

    /// <summary>
    /// A slope that drains fewer cells than this is a hillside; with more it is a stream bed, and flatter.
    /// </summary>
    const float HillsideCells = 22;

    const int Drops = 330_000;
    const int StepsPerDrop = 46;
    const float Inertia = 0.12f;
    const float Capacity = 1.6f;
    const float Cutting = 0.16f;
    const float Settling = 0.12f;
    const float Evaporation = 0.025f;

    static readonly float[] Brush = [0.25f, 0.5f, 0.25f];

    /// <summary>
    /// Alternates between uplift and stream erosion until the mountains are stable. A slope is steeper where the land
    /// rises faster, and flatter where more water runs down it.
    /// </summary>
    /// <param name="rise">How fast the land rises, 0 to about 1.</param>
    /// <param name="firstShape">Heights that decide which ways the first streams run.</param>
    /// <param name="shore">The distance to the nearest shore, negative in water.</param>
    public static Surface RaiseMountains(Surface rise, Surface firstShape, Surface shore, Random random)
    {
        var height = new Surface(Surface.Coarse);
        var guide = new Surface(Surface.Coarse);
        float[] settled = new float[height.Cells.Length];
        for (int age = 0; age < Ages; age++)
        {
            // Add noise. Otherwise, all streams on an even slope would follow the grid.
            foreach (int cell in height.Indices)
                guide.Cells[cell] =
                    height.Cells[cell]
                    + firstShape.Cells[cell] / (1 + age)
                    + random.Between(0, 1.6f) * rise.Cells[cell];
            var drainage = new Drainage(guide, shore);
            foreach (int cell in drainage.Uphill)
            {
                int below = drainage.Downstream[cell];
                float slope =
                    MaxScreeSlope
                    * rise.Cells[cell]
                    * MathF.Min(1, MathF.Sqrt(HillsideCells / drainage.Catchment[cell]));
                settled[cell] =
                    settled[below] + slope * Vector2.Distance(height.CentreOf(cell), height.CentreOf(below));
                height.Cells[cell] = float.Lerp(height.Cells[cell], settled[cell], 0.45f);
            }
            Slump(height, drainage.Uphill);
        }
        return height;
    }

    /// <summary>
    /// Thermal erosion: slopes that are too steep collapse, which widens the valleys and sharpens the crests.
    /// </summary>
    static void Slump(Surface height, List<int> cells)
    {
        foreach (int cell in cells)
        foreach (var step in Steps.Eight)
        {
            int other = height.Beside(cell, step);
            float highest = height.Cells[other] + MaxScreeSlope * Steps.Length(step) * height.CellSize;
            if (height.Cells[cell] > highest)
                height.Cells[cell] = float.Lerp(height.Cells[cell], highest, 0.6f);
        }
    }

    /// <summary>
    /// Hydraulic erosion by single drops, which take up silt on steep ground and deposit it on flat ground.
    /// </summary>
    public static void ErodeByDrops(Surface height, Surface ruggedness, Random random)
    {
        for (int drop = 0; drop < Drops; drop++)
        {
            var place = new Vector2(random.Between(2, height.Width - 3), random.Between(2, height.Height - 3));
            if (random.NextSingle() < 0.15f + 0.85f * ruggedness[height.CentreOf((int)place.X, (int)place.Y)])
                Run(height, place);
        }
    }

    static void Run(Surface height, Vector2 place)
    {
        var heading = Vector2.Zero;
        float water = 1;
        float silt = 0;
        var (level, slope) = Probe(height, place);
        for (int step = 0; step < StepsPerDrop; step++, water *= 1 - Evaporation)
        {
            heading = heading * Inertia * slope.Length() - slope * (1 - Inertia);
            if (heading.LengthSquared() < 1e-10f)
                return;
            heading = Vector2.Normalize(heading);
            var next = place + heading;
            if (next.X < 2 || next.Y < 2 || next.X >= height.Width - 3 || next.Y >= height.Height - 3)
                return;

            (float nextLevel, slope) = Probe(height, next);
            float fall = level - nextLevel;
            float room = MathF.Max(fall, 0) * water * Capacity - silt;
            float taken =
                fall < 0 ? -MathF.Min(silt, -fall)
                : room < 0 ? room * Settling
                : MathF.Min(room * Cutting, fall);
            silt += taken;
            Lower(height, place, taken);
            (place, level) = (next, nextLevel);
        }
    }

    static (float Level, Vector2 Slope) Probe(Surface height, Vector2 place)
    {
        int cell = (int)place.Y * height.Width + (int)place.X;
        var (u, v) = (place.X % 1, place.Y % 1);
        var (a, b) = (height.Cells[cell], height.Cells[cell + 1]);
        var (c, d) = (height.Cells[cell + height.Width], height.Cells[cell + height.Width + 1]);
        var slope = new Vector2(float.Lerp(b - a, d - c, v), float.Lerp(c - a, d - b, u));
        return (float.Lerp(float.Lerp(a, b, u), float.Lerp(c, d, u), v), slope);
    }

    static void Lower(Surface height, Vector2 place, float amount)
    {
        int corner = (int)(place.Y - 0.5f) * height.Width + (int)(place.X - 0.5f);
        for (int y = 0; y < 3; y++)
        for (int x = 0; x < 3; x++)
            height.Cells[corner + y * height.Width + x] -= amount * Brush[x] * Brush[y];
    }
}
