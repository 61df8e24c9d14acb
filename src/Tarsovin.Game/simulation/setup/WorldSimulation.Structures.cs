/*
 * Fills a picker with the zones that suit a structure, weighted by how well they suit it, and
 * draws sites until the wanted number is reached or the candidates run out. Only garrisons go on
 * after that, with any zone of the map. The wanted numbers were set in the Primary phase. The
 * methods share the simulation's random source and look at what earlier ones have built, so
 * reordering them, or adding a draw, changes the later sites as well.
 */
namespace vantor.game;

// Places garrisons, depots, caves, tunnels and oil derricks, once the headquarters stands.
public partial class WorldSimulation
{
    void PlaceGarrisons()
    {
        var candidates = new RandomPicker<ZoneController>(rand);
        foreach (var zone in world.zones)
            if (IsSafeSite(zone))
                candidates.Add(zone, GarrisonWeight(zone));

        for (int i = 0; i < num_forts_start; i++)
        {
            // When the safe sites run out, any zone will do, even one chosen before, so the number
            // of garrisons is always met.
            var site = candidates.Count > 0 ? candidates.Pop() : world.zones.Random(rand);
            site.local.intel = 1f;
            site.SpawnAt(ZonePositions.Type.Fort, Fort.Template);
            Announce(Locale.Text("Governor selected {0} for garrison.", site.DisplayName), NewsEntry.Priority.Medium);
        }
    }

    /// <summary>
    /// The additions come before the factors. A suitable zone beside a remote one and a fully known
    /// one weighs (101 + 100) * 10 = 2010. If it is remote itself, that drops to about 20, while a
    /// plain zone weighs 1.
    /// </summary>
    static float GarrisonWeight(ZoneController zone)
    {
        float weight = zone.tags.Contains("fort_suitable") ? 101f : 1f;
        if (zone.AnyConnected(other => other.core_zone_type == CoreZoneType.Remote))
            weight += 100f;
        if (zone.AnyConnected(other => other.local.full_intel))
            weight *= 10f;
        if (zone.core_zone_type == CoreZoneType.Remote)
            weight *= 0.01f;
        return weight;
    }

    void PlaceDepots()
    {
        // Both kinds of depot draw from this one picker, so no zone gets two. Tank depots go
        // first, and specialist depots may find too few zones left.
        var candidates = new RandomPicker<ZoneController>(rand, world.zones.Where(CanHoldDepot));
        for (int i = 0; i < num_tank_depos && candidates.Count > 0; i++)
            world.tokens.SpawnToken(candidates.Pop(), TankDepot.Template);
        for (int i = 0; i < num_specialist_depos && candidates.Count > 0; i++)
            world.tokens.SpawnToken(candidates.Pop(), SpecialistDepot.Template);
    }

    /// <summary>
    /// Outside challenges, a zone that is fully known from the start can't hold a depot. Zones that
    /// either side already controls are always left out.
    /// </summary>
    bool CanHoldDepot(ZoneController zone) =>
        (world.launchdata.isChallenge || !zone.local.full_intel)
        && !zone.tags.Contains("forest")
        && !zone.tags.Contains("mountain")
        && zone.local is { initial_rebel_control: false, force_gov_control: false };

    // In a challenge, every zone counts as unguarded, so that the map depends less on where the player has put the
    // headquarters.
    bool IsUnguarded(ZoneController zone) =>
        world.launchdata.isChallenge || zone.local is { has_militairy_hq: false, num_forts: < 1 };

    float WeightByIntel(ZoneController zone) => !world.launchdata.isChallenge && zone.local.full_intel ? 0.4f : 1f;

    void PlaceCaves()
    {
        // This number also governs the caves in towns: when it is below 1, none are placed,
        // whatever num_caves_start_urban says.
        if (num_caves_start < 1)
            return;

        var mountains = new RandomPicker<ZoneController>(rand);
        var towns = new RandomPicker<ZoneController>(rand);
        foreach (var zone in world.zones.Where(zone => IsUnguarded(zone) && !zone.local.has_cave))
        {
            // An urban zone with the mountain tag counts as a town while urban caves are wanted,
            // and as a mountain otherwise, so it is never in both pickers.
            if (num_caves_start_urban >= 1 && zone.core_zone_type == CoreZoneType.Urban)
                towns.Add(zone, 1f);
            else if (zone.tags.Contains("mountain"))
                mountains.Add(zone, (zone.is_on_edge_of_map ? 0.8f : 1f) * WeightByIntel(zone));
        }

        for (int i = 0; i < num_caves_start && mountains.Count > 0; i++)
            mountains.Pop().SpawnCave();
        for (int i = 0; i < num_caves_start_urban && towns.Count > 0; i++)
            towns.Pop().SpawnCave();
    }

    void PlaceTunnels()
    {
        var candidates = new RandomPicker<ZoneController>(rand);
        foreach (var zone in world.zones)
        {
            // Caves are placed before this, so a zone that has just received one is skipped.
            if (!IsOutOfTheWay(zone) || zone.local.has_cave || zone.HasTunnel)
                continue;
            // The factors multiply: a rural zone on the edge of the map that is fully known weighs
            // 0.8 * 0.8 * 0.4 = 0.256, against 1 for a remote inland zone that is not.
            float weight = zone.core_zone_type == CoreZoneType.Rural ? 0.8f : 1f;
            candidates.Add(zone, weight * (zone.is_on_edge_of_map ? 0.8f : 1f) * WeightByIntel(zone));
        }

        for (int i = 0; i < num_tunnels_start && candidates.Count > 0; i++)
        {
            var site = candidates.Pop();
            // The candidates were checked before any of these tunnels existed, so the neighbours
            // must be taken out by hand, or two new tunnels could end up side by side.
            RuleOutNeighbours(site, candidates);
            site.SpawnGenericBuilding(GenericBuildingToken.Type.Tunnel);
        }
    }

    void PlaceOilDerricks()
    {
        var candidates = new SortedPicker<ZoneController>(rand);
        foreach (var zone in world.zones)
        {
            // Unlike tunnels, derricks stay out of zones that either side holds at the start.
            bool isClaimed = zone.local.initial_rebel_control || zone.local.force_gov_control;
            if (!IsOutOfTheWay(zone) || isClaimed || zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick))
                continue;
            // A remote desert zone reaches 1.5 * 1.2 = 1.8, or 0.72 when it is fully known outside
            // a challenge.
            float weight = zone.tags.Contains("desert") ? 1.5f : 1f;
            candidates.Add(
                zone,
                weight * (zone.core_zone_type == CoreZoneType.Remote ? 1.2f : 1f) * WeightByIntel(zone)
            );
        }

        for (int i = 0; i < num_oil_derricks && candidates.Count > 0; i++)
        {
            var site = candidates.PopFromTop(5);
            // The derrick makes its zone a more likely target, on top of any priority it had.
            site.local.attack_priority += 0.2f;
            RuleOutNeighbours(site, candidates);
            site.SpawnGenericBuilding(GenericBuildingToken.Type.OilDerrick);
        }
    }

    /// <summary>
    /// The check for a neighbouring headquarters also holds in challenges, where IsUnguarded
    /// accepts every zone.
    /// </summary>
    bool IsOutOfTheWay(ZoneController zone) =>
        IsUnguarded(zone)
        && zone.core_zone_type != CoreZoneType.Urban
        && !zone.AnyConnected(other => other.HasTunnel || other.local.has_militairy_hq);

    /// <summary>
    /// Neighbours across a closed connection stay in the picker. Remove is also called for zones
    /// that were never candidates.
    /// </summary>
    static void RuleOutNeighbours(ZoneController zone, IPicker<ZoneController> candidates)
    {
        foreach (var neighbour in zone.neighbours)
            if (neighbour.IsConnected)
                candidates.Remove(neighbour.zone);
    }
}
