namespace vantor.game;

public abstract partial class Lattice
{
    /// <summary>
    /// A route between two cells, empty when there is none. The search is fast, and may not find the cheapest one.
    /// </summary>
    public virtual PathRoute<Hex> Path(Hex from, Hex to, PathHelper.CostMethod customCost)
    {
        using var timing = Bench.Single.Scoped("Lattice path");
        var search = new BestFirstSearch<Hex>(from, hex => hex.pathattributes);
        while (search.TryTake(out var current))
        {
            if (current == to)
                return search.RouteTo(to);
            if (!search.TryExpand())
            {
                Log.Error("A* timeout reached from hexes. Could not find a path. This error requires fixing!");
                break;
            }

            foreach (var next in current.Touching)
            {
                float cost = current.pathattributes.c + customCost(from, to, current, next);
                if (cost >= float.PositiveInfinity)
                    continue;
                // The estimate grows with the cost so far, so a long search heads more and more directly for the goal.
                search.Offer(next, current, cost, priority: cost + 1.1f * next.DistanceTo(to) * (cost + 1));
            }
        }
        return new PathRoute<Hex>();
    }
}
