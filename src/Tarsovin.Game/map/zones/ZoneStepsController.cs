/*
 * Fills a table of step counts between zones by running a breadth-first search from each zone,
 * once per mode. SetUpZoneDistances must run before the table is read, as until then each entry is
 * Unreachable. The array passed to it must match the constructor's in length, and each zone's
 * index must be its position there, because rows and columns are addressed by both.
 */
namespace vantor.game;

/// <summary>
/// The distances between all zones in steps: by land and bridges only, and across water too. Worked out once when a
/// game loads.
/// </summary>
public class ZoneStepsController(ZoneController[] zoneControllers)
{
    /// <summary>One row for each zone, at the zone's index.</summary>
    public readonly ZoneSteps[] zones = [.. zoneControllers.Select(_ => new ZoneSteps(zoneControllers.Length))];

    public void SetUpZoneDistances(ZoneController[] zoneControllers)
    {
        using var timing = Bench.Load.Scoped("Zone Distances");
        BreadthFirstSearch(zoneControllers, ZoneSteps.Mode.standard, neighbour => neighbour.IsConnected);
        BreadthFirstSearch(zoneControllers, ZoneSteps.Mode.water, _ => true);
    }

    public void BreadthFirstSearch(ZoneController[] zoneControllers, ZoneSteps.Mode mode, Func<Neighbour, bool> test)
    {
        int modeIndex = (int)mode;
        if (modeIndex < 0 || modeIndex >= ZoneSteps.ModeCount)
        {
            Log.Error(
                "Mode index {0} ({1}) is out of bounds, exiting BreadthFirstSearch. Things will not work correctly :'(",
                modeIndex,
                mode
            );
            return;
        }

        for (int source = 0; source < zoneControllers.Length; source++)
        {
            bool[] visited = new bool[zoneControllers.Length];
            visited[source] = true;
            zones[source][modeIndex, source] = 0;
            Queue<ZoneController> queue = new([zoneControllers[source]]);
            while (queue.TryDequeue(out var zone))
            {
                foreach (var neighbour in zone.neighbours)
                {
                    int index = neighbour.zone.index;
                    // The first visit comes by the fewest steps, so later ones are ignored. Zones
                    // that are not reached keep Unreachable.
                    if (!test(neighbour) || visited[index])
                        continue;
                    visited[index] = true;
                    // Stored in the row of the zone reached, under the source's column. Along 0,
                    // 1, 2 from source 0, zone 2 gets 1 + 1 = 2. Since 255 means Unreachable, real
                    // distances must stay below it.
                    zones[index][modeIndex, source] = (byte)(zones[zone.index][modeIndex, source] + 1);
                    queue.Enqueue(neighbour.zone);
                }
            }
        }
    }
}
