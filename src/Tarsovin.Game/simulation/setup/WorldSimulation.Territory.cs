/*
 * Decides how large the insurgency is and which zones each side holds at the start, and later
 * counts the population. In the SpawningPrimary phase, SizeInsurgentPool runs first and
 * MarkStartingTerritory second; CountStartingPopulation follows in the Secondary phase. Ownership
 * is kept in two flags of each zone, initial_rebel_control and force_gov_control. Territory grows
 * only into zones where both are false, so the side that is marked first limits the other.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class WorldSimulation
{
    /// <summary>
    /// Chooses zones that neither side controls. The first is the seed, the next two are each connected to one before,
    /// and the others can be anywhere on the map.
    /// </summary>
    public ZoneController[] GenZoneBlob(ZoneController seed, int num_zones, IRand rand)
    {
        var chosen = new List<ZoneController>();
        var frontier = new Set<ZoneController>();
        frontier.Add(seed);

        // Looks at the chosen list as it is at the time of the call, so a zone stops being free as
        // soon as it is picked.
        bool IsFree(ZoneController zone) =>
            zone.local is { force_gov_control: false, initial_rebel_control: false } && !chosen.Contains(zone);

        // Counts attempts, not zones. An attempt that finds nothing is skipped, so the result can
        // be shorter than num_zones, for example when the seed has no free neighbours.
        for (int i = 0; i < num_zones; i++)
        {
            ZoneController? next;
            // The chance is 0 for the first three zones, and 1 after them. A comparison would not do, because the
            // game's later random numbers depend on those that Chance draws here.
            if (Utils.Chance(chosen.Count - 2))
                next = world.zones.Filter(IsFree) is { Length: > 0 } free ? free.Random(rand) : null;
            else
                next = frontier.Count > 0 ? frontier.Random(rand) : null;
            if (next == null)
                continue;

            // Keeps a zone from being drawn a second time. As IsFree rejects chosen zones, the
            // loop below can't put it back.
            frontier.Remove(next);
            chosen.Add(next);
            foreach (var neighbour in next.neighbours)
                if (neighbour.IsConnected && IsFree(neighbour.zone))
                    frontier.Add(neighbour.zone);
        }
        return [.. chosen];
    }

    void SizeInsurgentPool()
    {
        int zones = world.zones.Length;
        rebel_graveyard = 0f;
        // The cast drops the fraction: 30 zones with a modifier of 1 give 19.5, so 19 insurgents,
        // and max_rebel_in_zone below becomes 9.
        starting_rebel_max = (int)(starting_rebel_mod * zones * 0.65f);
        rebel_max_strength_local = starting_rebel_max;
        rebel_reduce_amount = rebel_reduce_amount_mod * (rebel_max_strength_local / zones);
        max_rebel_in_zone = (int)(starting_rebel_max * 0.5f);
        // Added to, while the other fields are set anew, so a second call would count the pool
        // twice.
        total_rebels_potential += starting_rebel_max;
    }

    void MarkStartingTerritory()
    {
        // The flags are set only after the whole territory has been chosen. The insurgents go
        // first, and the government then grows around them.
        foreach (var zone in GrowTerritory(initial_rebel_zones, IsInsurgentFoothold))
        {
            zone.local.initial_rebel_control = true;
            zone.local.full_intel = true;
            if (IsScenario(OfficialScenario.DesolateFields))
                zone.local.r2rr += 1f;
        }

        foreach (var zone in GrowTerritory(initial_gov_zones, IsGovernmentFoothold))
            zone.local.force_gov_control = true;

        if (IsScenario(OfficialScenario.DaduduzodAzuv))
            HideLoneInsurgent();
    }

    /// <summary>
    /// Applies to the seed alone. The zones that grow from it can lie inland or have a VIP.
    /// </summary>
    static bool IsInsurgentFoothold(ZoneController zone) =>
        zone is { is_on_edge_of_map: true, local: { force_gov_control: false, has_vip: false } };

    static bool IsGovernmentFoothold(ZoneController zone) =>
        zone.local is { initial_rebel_control: false, has_rebel_base: false };

    /// <summary>
    /// Gives an empty territory when the size is below 1 or no zone can be the seed, so the
    /// callers' loops do nothing.
    /// </summary>
    ZoneController[] GrowTerritory(int size, Func<ZoneController, bool> canSeed) =>
        size >= 1 && world.zones.FindRandom(canSeed, rand) is { } seed ? GenZoneBlob(seed, size, rand) : [];

    void HideLoneInsurgent()
    {
        var candidates = new RandomPicker<ZoneController>(
            world.zones.Where(zone => zone.tags.Contains("road") && zone.core_zone_type != CoreZoneType.Urban)
        );
        if (candidates.Count == 0)
            Log.Warning("No valid zone was found Insurgents in DaduduzodAzuv scenario. Selecting first zone.");

        var hideout = candidates.Count > 0 ? candidates.Pop() : world.zones[0];
        // Unlike other insurgent zones, this one doesn't get full_intel, so the player isn't told
        // where it is.
        hideout.local.initial_rebel_control = true;
        hideout.local.r2rr += 1f;
    }

    void CountStartingPopulation()
    {
        // Starts from zero, so a repeated call doesn't add to the old sum.
        starting_population = 0;
        foreach (var controller in world.zones)
        {
            var zone = controller.local;
            // Insurgents on the move are not part of this sum. They go into rebel_rebel_traveling
            // below.
            starting_population +=
                zone.gov_supporter.persons
                + zone.neutral_supporter.persons
                + zone.hostile_supporter.persons
                + zone.rebel_rebel;
            AddPeopleOf(zone);
            rebel_rebel_traveling += zone.rebel_rebel_traveling;
        }
    }
}
