namespace Tarsovin.Tools;

/// <summary>
/// Small streams and dry stream beds. They are scenery, and zones' borders tend to follow them.
/// </summary>
public sealed class Streams
{
    // How many cells a stream drains, at least, where it ends and where it begins.
    const int MinCatchmentAtMouth = 1800;
    const int MinCatchmentAtSpring = 300;

    /// <summary>A stream from its spring to a larger one, the water or the edge of the ground.</summary>
    /// <param name="Catchment">How many cells it drains at its end.</param>
    public sealed record Run(Vector2[] Line, int Catchment);

    public List<Run> Runs { get; } = [];

    /// <summary>The distance to the nearest stream.</summary>
    public Surface Distance { get; }

    public Streams(MapSource source, Relief relief, Waterways water)
    {
        var noise = new Noise(source.Seed).Layer(30);
        var ground = Surface.Of(
            Surface.Coarse,
            point =>
                relief.Broad[point] + 0.012f * MathF.Min(water.Shore[point], 500) + 0.7f * noise.Fractal(point, 34, 2)
        );
        var drainage = new Drainage(ground, water.Shore);
        var (downstream, catchment) = (drainage.Downstream, drainage.Catchment);
        int[] mainFeeder = [.. ground.Indices.Select(_ => -1)];
        foreach (int cell in drainage.Uphill.OrderBy(cell => catchment[cell]))
            mainFeeder[downstream[cell]] = cell;

        foreach (int mouth in drainage.Uphill.Where(cell => catchment[cell] > MinCatchmentAtMouth))
        {
            int below = downstream[mouth];
            if (mainFeeder[below] == mouth && downstream[below] != below)
                continue;
            var line = new List<Vector2> { ground.CentreOf(below) };
            for (int cell = mouth; cell >= 0 && catchment[cell] > MinCatchmentAtSpring; cell = mainFeeder[cell])
                line.Insert(0, ground.CentreOf(cell));
            Runs.Add(
                new Run(
                    [.. Polyline.Smooth([.. line], 4).Select(point => noise.Warp(point, 16, 3.5f, 2))],
                    catchment[mouth]
                )
            );
        }
        Distance = Surface.DistanceTo(Runs.Select(run => run.Line));
    }
}
