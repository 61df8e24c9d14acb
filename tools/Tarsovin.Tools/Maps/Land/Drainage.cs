namespace Tarsovin.Tools;

/// <summary>Where rain flows from each coarse cell, down to the water or the edge of the ground.</summary>
sealed class Drainage
{
    /// <summary>The cell that each one drains into; an outlet drains into itself.</summary>
    public int[] Downstream { get; }

    /// <summary>How many cells drain through each one, itself included.</summary>
    public int[] Catchment { get; }

    /// <summary>All cells but the outlets, each after the one it drains into.</summary>
    public List<int> Uphill { get; } = [];

    /// <summary>
    /// The priority-flood algorithm: searches uphill from the outlets, the lowest cell first, so that every hollow
    /// drains.
    /// </summary>
    /// <param name="shore">The distance to the nearest shore, negative in water.</param>
    public Drainage(Surface ground, Surface shore)
    {
        Downstream = new int[ground.Cells.Length];
        Catchment = new int[ground.Cells.Length];
        var front = new PriorityQueue<int, float>();
        foreach (int cell in ground.Indices)
        {
            if (shore.Cells[cell] >= 0 && ground.Beside(cell, (1, 1)) >= 0 && ground.Beside(cell, (-1, -1)) >= 0)
                continue;
            Downstream[cell] = cell;
            Catchment[cell] = 1;
            front.Enqueue(cell, ground.Cells[cell]);
        }
        while (front.TryDequeue(out int cell, out _))
            foreach (var step in Steps.Eight)
            {
                int above = ground.Beside(cell, step);
                if (above < 0 || Catchment[above] > 0)
                    continue;
                Downstream[above] = cell;
                Catchment[above] = 1;
                Uphill.Add(above);
                front.Enqueue(above, ground.Cells[above]);
            }
        foreach (int cell in Enumerable.Reverse(Uphill))
            Catchment[Downstream[cell]] += Catchment[cell];
    }
}
