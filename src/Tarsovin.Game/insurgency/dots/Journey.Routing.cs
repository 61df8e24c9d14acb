namespace vantor.game;

public partial class Journey
{
    /// <summary>
    /// The cost of a step for a group. It avoids borders and zones with soldiers and, unless
    /// <paramref name="considerOutsideZone"/> is set, leaves the zones only on roads.
    /// </summary>
    /// <param name="twoZones">
    /// Whether the group goes to an adjacent zone, and must not pass through a third one.
    /// </param>
    public static PathHelper.CostMethod JourneyHeuristic(bool twoZones, bool considerOutsideZone) =>
        (start, end, current, next) =>
        {
            bool isInZoneOrOnRoad = next.isInsideZone || next.terrain == Hex.Terrain.Road;
            bool isDetour = twoZones && next.zone != null && next.zone != start.zone && next.zone != end.zone;
            float cost = next.RebelTerrainWeight(considerOutsideZone);
            bool isPassable = cost > 0 || next == start || next == end;
            if (!(isInZoneOrOnRoad || considerOutsideZone) || isDetour || !isPassable)
                return float.PositiveInfinity;

            bool changesZone = current.zone != next.zone;
            if (changesZone)
                cost *= 1.5f;
            if (next.isBorder)
                cost *= 3;
            if (changesZone && next.zone?.simulation.num_soldiers >= 1)
                cost *= 4;
            return cost;
        };

    /// <summary>
    /// Routes every dot to the centre of <paramref name="to"/>. A dot outside <paramref name="from"/> first goes to the
    /// centre of that zone.
    /// </summary>
    [MemberNotNull(nameof(from), nameof(to))]
    public void MoveTo(ZoneController from, ZoneController to)
    {
        this.from = from;
        this.to = to;
        dots_arrived = 0;
        if (lattice.GetHexAt(to.position) is not { } goal)
        {
            Log.Warning("Journey goal == null. You now have a problem.");
            return;
        }

        foreach (var dot in dots ?? [])
        {
            var start = FindStart(dot);
            var route = FindRoute(start, goal);
            if (route.Count == 0)
            {
                Log.Error(
                    "... still wasn't able to move there. This is bad. Will attempt to release the journey now - hopefully that mitigates the issue."
                );
                Release();
                return;
            }
            Enlist(dot, start);
            dot.Route(route);
            ListZonesAlong(route);
        }
    }

    Hex FindStart(Dot dot)
    {
        var start = dot.GetRouteHex() ?? lattice.GetHexAt(dot.Node.WorldPosition.XY());
        if (start?.zone == from)
            return start;
        Log.Verbose(
            debugid
                + "] The dot is at a hex which does not lie in {0}. It's in '{1}'. This is fixed by using the center hex in the 'from' zone - route will look a bit dodgy. Journey spans between {2} to {3}",
            from,
            start?.zone,
            from,
            to
        );

        start = lattice.GetHexAt(from.position);
        if (start?.zone == from)
            return start;
        Log.Warning("and even that failed. Last resort, picking a random hex from the 'from' zone.");

        start = from.hexes[Rand.Int(0, from.hexes.Length)];
        if (start.zone != from)
            Log.Warning(
                "and picking a random hex also failed. This is highly indicative of lattice failure (e.g., hexes are not associated with correct zones)."
            );
        return start;
    }

    PathRoute<Hex> FindRoute(Hex start, Hex goal)
    {
        bool twoZones = from.StepsTo(to) == 1;
        var route = lattice.Path(start, goal, JourneyHeuristic(twoZones, considerOutsideZone));
        if (route.Count > 0)
            return route;
        Log.Warning(
            "Unable to plot journey from {0} ({2}) to {1} ({3}). Trying again, ignoring terrain. TwoZones: {4}",
            start,
            goal,
            start.zone,
            goal.zone,
            twoZones
        );
        return lattice.Path(start, goal, (_, _, _, _) => 1);
    }

    // The dot counts as travelling in the zone where its new route starts, even if it was in another one.
    void Enlist(Dot dot, Hex start)
    {
        dot.newjourney = this;
        Uncount(dot, "MoveTo()");
        if (start.zone == null)
            Log.Debug("99 bottles, put one on the table, one falls off, 99 bottles left.");
        else
            Count(dot, start.zone, "MoveTo()");
    }

    void ListZonesAlong(PathRoute<Hex> route)
    {
        zonesAlongJourney.Clear();
        foreach (var waypoint in route.waypoints)
            if (waypoint.hex.zone is { } zone && zone != zonesAlongJourney.LastOrDefault())
                zonesAlongJourney.Add(zone);
    }
}
