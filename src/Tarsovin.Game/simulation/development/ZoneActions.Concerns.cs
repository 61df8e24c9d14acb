using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace vantor.game;

public partial class ZoneActions
{
    /// <summary>
    /// In about every other turn, one zone without a concern may raise one. Also ends concerns that have been met.
    /// </summary>
    public void ProcessPriorities(WorldSimulation global, WorldController world)
    {
        if (global.difficulty is < 0 or > 3)
            Log.Warning("Could not find valid difficulty, reverting to default difficulty settings, this is bad");

        if (Utils.Chance(0.5f) && PickContentedZone() is { } contented)
            MaybeRaiseConcern(contented);

        foreach (var zone in world.zones)
        {
            var concern = zone.actions.active_priority;
            if (concern != Sector.None && concern.actual >= concern.target)
                BeginPriority(zone, zone.actions.priority_none);
        }
    }

    public void BeginPriority(ZoneController zone, ZoneActionPriority priority)
    {
        active_priorities[zone.actions.active_priority.type] -= 1;
        zone.actions.active_priority = priority;
        active_priorities[priority.type] += 1;
    }

    /// <summary>Whether a project that answers the zone's concern is being built there, or can start now.</summary>
    public bool IsAnsweringConcern(ZoneController zone) =>
        actions.Exists(action =>
            MeetsConcern(action, zone)
            && (zone.actions.active.Exists(running => running.action == action) || action.IsApplicable(world, zone))
        );

    ZoneController? PickContentedZone()
    {
        var contented = new Reservoir<ZoneController>();
        foreach (var zone in world.zones)
            if (zone.actions.active_priority == Sector.None && !zone.local.IsErupting && !zone.local.force_gov_control)
                contented.Consider(zone);
        return contented.Get();
    }

    void MaybeRaiseConcern(ZoneController zone)
    {
        IPicker<ZoneActionPriority> needs = world.launchdata.isChallengeCampaign
            ? new RandomPicker<ZoneActionPriority>(rng)
            : new SortedPicker<ZoneActionPriority>(rng);
        foreach (var need in zone.actions.priorities)
            if (RollConcernWeight(zone, need) is > 0f and var weight && need.target >= 1f)
                needs.Add(need, weight);
        if (needs.Count == 0)
            return;

        var chosen = needs is SortedPicker<ZoneActionPriority> sorted ? sorted.PickFromTop(3) : needs.Pick();
        if (chosen != Sector.None && chosen.actual < chosen.target)
            BeginPriority(zone, chosen);
    }

    // A concern is more likely if neighbours have it too, above all those with a good link. (A link with a weight below
    // 0.25 makes it less likely.)
    static float RollConcernWeight(ZoneController zone, ZoneActionPriority need)
    {
        float weight = need.active_priority_picking_odds * (1f + 0.5f * need.priority_impact_weighting);
        foreach (var neighbour in zone.neighbours)
            if (
                need != Sector.None
                && neighbour.zone.actions.active_priority == need.type
                && Utils.Chance(neighbour.weight)
            )
                weight *= 4f * neighbour.weight;
        return weight;
    }
}
