using Sector = com.vantorstudios.foundation.TechVariables.ZoneActionPriorityType;

namespace vantor.game;

/// <summary>What has been built in a zone, what is being built or destroyed, and what its people ask for.</summary>
public partial class LocalActions : Serializable
{
    /// <summary>Indexed by <see cref="ZoneAction.index"/>.</summary>
    public readonly DynBitSet completed = new();
    public readonly DynBitSet destroyed_previously = new();
    public readonly List<LocalZoneAction> active = [];

    /// <summary>The families of the completed actions.</summary>
    public readonly Set<string> families = new();

    /// <summary>
    /// One entry for each completion; <c>forced</c> if an expert built it. If the action is destroyed, <c>completed</c>
    /// becomes false, and <c>turn</c> the current turn.
    /// </summary>
    public readonly List<(int turn, ZoneAction action, bool completed, bool forced)> history = [];
    public readonly ZoneController zone;

    /// <summary>One record for each sector, indexed by the sector's number.</summary>
    public readonly ZoneActionPriority[] priorities =
    [
        Need(Sector.None, "None", "techicons/military_airstrikes", "techicons/military_airstrikes", 4f),
        Need(Sector.Water, "Water/Sanitation", "techicons/civilian_water_off", "techicons/Civilian_Water", 4f),
        Need(Sector.Education, "Education", "techicons/civilian_school_off", "techicons/Civilian_School", 4f),
        Need(Sector.Health, "Health", "techicons/civilian_healthcare_off", "techicons/Civilian_Healthcare", 4f),
        Need(Sector.Telecom, "Telecoms", "techicons/civilian_telecoms_off", "techicons/Civilian_Telecoms", 2f),
        Need(
            Sector.Electric,
            "Electricity",
            "techicons/civilian_electricity_off",
            "techicons/Civilian_Electricity",
            2f
        ),
        Need(Sector.Jobs, "Jobs", "techicons/civilian_development_off", "techicons/civilian_development", 3.75f),
        Need(
            Sector.Minor_roads,
            "Trail Infrastructure",
            "techicons/civilian_dirtRoads_off",
            "techicons/civilian_dirtRoads",
            1f
        ),
        Need(
            Sector.Main_roads,
            "Road Infrastructure",
            "techicons/civilian_mainRoads_off",
            "techicons/Civilian_MainRoads",
            1f
        ),
        Need(
            Sector.Highway,
            "Highway Infrastructure",
            "techicons/civilian_highways_off",
            "techicons/Civilian_Highways",
            1f
        ),
        Need(Sector.Security, "Security", "techicons/government_police_off", "techicons/government_police", 2f),
    ];

    public ZoneActionPriority active_priority;

    public LocalActions(ZoneController zone)
    {
        this.zone = zone;
        active_priority = priority_none;
        priority_none.target = 5f;
        priority_none.active_priority_picking_odds = 3f;
    }

    public ZoneActionPriority priority_none => this[Sector.None];
    public ZoneActionPriority priority_jobs => this[Sector.Jobs];
    public ZoneActionPriority priority_water => this[Sector.Water];
    public ZoneActionPriority priority_education => this[Sector.Education];
    public ZoneActionPriority priority_health => this[Sector.Health];
    public ZoneActionPriority priority_telecom => this[Sector.Telecom];
    public ZoneActionPriority priority_electric => this[Sector.Electric];
    public ZoneActionPriority priority_minor_road => this[Sector.Minor_roads];
    public ZoneActionPriority priority_main_road => this[Sector.Main_roads];
    public ZoneActionPriority priority_highway => this[Sector.Highway];
    public ZoneActionPriority priority_security => this[Sector.Security];

    public ZoneActionPriority this[Sector type] => priorities[(int)type];

    static ZoneActionPriority Need(Sector type, string name, string icon, string onIcon, float maxNeed) =>
        new(type, name, icon, onIcon) { max_need = maxNeed };

    public ZoneActionPriority? GetPriorityByType(Sector type) => priorities.ElementAtOrDefault((int)type);

    public ZoneActionPriority? getPriorityByEnum(Sector type)
    {
        var priority = GetPriorityByType(type);
        if (priority is null)
            Log.Error("Could not find priority for enum {0}", type);
        return priority;
    }

    public bool ShouldShowConcern() =>
        zone.local is { priority_modifer: >= 0.1f, zone_gov_control: false, rebel_rebel: 0, full_intel: true }
        && active_priority != priority_none;

    /// <summary>The action that was completed last, even if it has since been destroyed.</summary>
    public ZoneAction? GetLastCompleted() => history.Count > 0 ? history[^1].action : null;

    public int CountActive(ZoneActions.Builder builder) => active.Count(project => project.builder == builder);

    public void DestroyAction(ZoneAction action)
    {
        action.ActionDestroyed(zone.world, zone);
        action.Apply(zone.world, zone, -1);

        int entry = history.FindLastIndex(past => past.action == action && past.completed);
        if (entry >= 0)
            history[entry] = (Simulator.gameturn, action, false, history[entry].forced);
        else
            Log.Warning("Attempted to destroy action which hasn't been completed!");
    }

    /// <summary>
    /// Destroys a random completed action and returns it. If all of them withstand it, returns one of them undamaged,
    /// because even a failed attempt keeps builders away. Returns null only if the zone has no completed action.
    /// </summary>
    public ZoneAction? DestroyRandomAction()
    {
        var victims = new Reservoir<ZoneAction>();
        ZoneAction? last = null;
        foreach (var action in zone.world.zoneactions.actions)
        {
            if (!completed.Get(action.index))
                continue;
            last = action;
            if (Utils.Chance(action.destroy_chance))
                victims.Consider(action);
        }

        if (victims.Get() is not { } victim)
            return last;
        DestroyAction(victim);
        return victim;
    }
}
