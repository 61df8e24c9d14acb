namespace vantor.game;

/// <summary>
/// The priority queue of one route search over cells or zones. It stores its data in the nodes, so two searches over
/// the same kind of node must not run at the same time.
/// </summary>
sealed class BestFirstSearch<T>
    where T : class
{
    readonly Func<T, PathAttributes<T>> recordOf;
    readonly int generation = ++PathAttributes<T>.Generation;

    // Among equal priorities, the lowest ticket comes first. A node whose priority improves is queued again with the
    // same ticket, and its old entry is skipped later.
    readonly PriorityQueue<T, (float priority, int ticket)> queue = new();
    readonly Dictionary<T, int> tickets = [];
    int allowance = 10000;

    public BestFirstSearch(T start, Func<T, PathAttributes<T>> recordOf)
    {
        this.recordOf = recordOf;
        Offer(start, null, 0, 0);
    }

    /// <summary>
    /// Takes the best waiting node, which has the lowest number as its priority; among equals, the one that was queued
    /// first.
    /// </summary>
    public bool TryTake([NotNullWhen(true)] out T? node)
    {
        while (queue.TryDequeue(out node, out _))
        {
            var record = recordOf(node);
            if (!record.inOpen)
                continue;
            record.inOpen = false;
            return true;
        }
        return false;
    }

    /// <summary>Counts one expanded node. Returns false when the search has reached its limit.</summary>
    public bool TryExpand() => allowance-- >= 0;

    /// <summary>
    /// Queues a node, unless it was already reached with the same or a better priority. A node that has been expanded
    /// is not queued again, but its cost and its parent still improve.
    /// </summary>
    public void Offer(T node, T? parent, float cost, float priority)
    {
        var record = recordOf(node);
        if (record.generation != generation)
        {
            tickets[node] = tickets.Count;
            record.inOpen = true;
        }
        else if (priority >= record.w)
        {
            return;
        }

        if (record.inOpen)
            queue.Enqueue(node, (priority, tickets[node]));
        record.generation = generation;
        record.w = priority;
        record.c = cost;
        record.parent = parent;
    }

    public PathRoute<T> RouteTo(T goal)
    {
        List<PathAttributes<T>> waypoints = [];
        for (var node = goal; node != null && recordOf(node).generation == generation; node = recordOf(node).parent)
            waypoints.Add(new PathAttributes<T>(recordOf(node)) { hex = node });
        waypoints.Reverse();
        return new PathRoute<T>(waypoints);
    }
}
