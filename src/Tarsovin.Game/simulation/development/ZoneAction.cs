/*
 * Carries out what an action does to the world when it is completed or destroyed. Apply runs the
 * same steps for both, with dir as the sign: the sector's need, the records of completion, then
 * the zone and the region. ZoneActions.Complete calls it with +1, and LocalActions.DestroyAction
 * calls ActionDestroyed and then Apply with -1. Zones share the action object, so max_fire_cap
 * changes for all of them at once and is saved with the action.
 */
namespace vantor.game;

/// <summary>A type of project that the government's teams build in zones, and its effects.</summary>
public partial class ZoneAction(int index) : ZoneActionVariables, Serializable
{
    /// <summary>The action's index in <see cref="ZoneActions.actions"/>, by which zones refer to it.</summary>
    public readonly int index = index;

    /// <summary>
    /// Adds the action's effects when it completes (+1), or takes them back when it is destroyed (-1).
    /// </summary>
    public void Apply(WorldController world, ZoneController zone, int dir)
    {
        MeetConcern(zone, dir);
        if (dir > 0)
            RecordCompletion(world, zone);
        else
            RecordDestruction(world, zone);
        ChangeZone(zone, dir);
        ChangeRegion(world.simulation, dir);
    }

    void MeetConcern(ZoneController zone, int dir)
    {
        // Meeting the active concern cuts the modifier to 40%, and to 1 at most: 1 becomes 0.4,
        // while 5 becomes 1 rather than 2. Destruction does not restore it.
        if (dir > 0 && zone.actions.active_priority == priority_type)
            zone.local.priority_time_mod = MathF.Min(1f, zone.local.priority_time_mod * 0.4f);

        if (zone.actions.GetPriorityByType(priority_type) is { } sector)
            sector.actual += priority_amount * dir;
        else
            Log.Warning("ZoneAction '{0}' priority_type '{1}' is unknown.", ident, priority_type);
    }

    void RecordCompletion(WorldController world, ZoneController zone)
    {
        zone.actions.completed.Set(index, state: true);
        zone.actions.families.Add(action_family);
        max_fire_cap -= 1;

        // The zone's records are already made, so a missing parent only skips the counts on the
        // tech. Apply still goes on to change the zone and the region.
        if (world.techs.GetTech(this) is not { } parent)
        {
            Log.Warning("ZoneAction '{0}' uses parent tech '{1}' which does not exist.", ident, parent_tech);
            return;
        }
        parent.num_actions_completed += 1;
        parent.num_actions_last_completed = Simulator.gameturn;
    }

    void RecordDestruction(WorldController world, ZoneController zone)
    {
        zone.actions.completed.Set(index, state: false);
        // This mark outlasts a later completion, and Build reads it to slow down work on the same
        // action in this zone.
        zone.actions.destroyed_previously.Set(index, state: true);
        zone.actions.families.Remove(action_family);
        max_fire_cap += 1;
        if (world.techs.GetTech(this) is { } parent)
            parent.num_actions_completed -= 1;
    }

    void ChangeZone(ZoneController zone, int dir)
    {
        var local = zone.local;
        // The negative part is cut off before the sign is applied, so destruction takes back just
        // what completion gave: 3 gives +3 and later -3, and -2 gives 0 both times. Clamping after
        // the sign would lose the removal.
        float police = MathF.Max(police_mod_on_security_change, 0f) * dir;
        local.gov_perception_local_change += local_gov_perception_change * dir;
        local.security_level_max += police;
        local.security_level += police;
        local.police_mod_on_security += police;
        local.hostile_perception_local_gov_mod += local_hostile_perception_gov_change * dir;
        local.road_assessment += local_road_network_change * dir;
        local.new_intel_rating += local_new_intel_rating_change * dir;
        local.local_build_point_bonus += local_build_point_bonus_change * dir;

        if (local_road_network_change == 0f)
            return;
        zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Roads);
        // The count moves by one per action, whatever the size of the road change, and stops at 0.
        local.road_upgrades_complete = Math.Max(0, local.road_upgrades_complete + dir);
    }

    void ChangeRegion(WorldSimulation global, int dir)
    {
        global.gov_perception_max += local_global_gov_perception_max_change * dir;
        global.hostile_perception_max += local_global_hostile_perception_max_change * dir;
        global.new_intel_bonus += local_new_intel_bonus_change * dir;
        global.urban_civilian_terrain_mod += local_global_urban_civilian_terrain_mod_change * dir;
        global.rural_civilian_terrain_mod += local_global_rural_civilian_terrain_mod_change * dir;
    }

    /// <summary>Tells the player of a destruction, and kills the attackers if the project fights back.</summary>
    public void ActionDestroyed(WorldController world, ZoneController zone)
    {
        world.notifications.Add(
            zone,
            $"-{Locale.Text(short_name)}",
            tech_icon,
            Notifications.RedPastel,
            Notifications.GrayText,
            2f
        );
        if (local_rebel_kill_on_destroy_count > 0)
            zone.local.r2rr -= local_rebel_kill_on_destroy_count;
        Announce(world, zone, news_title_destroyed, NewsEntry.Priority.Medium);
    }

    internal void Announce(WorldController world, ZoneController zone, string title, NewsEntry.Priority priority)
    {
        // The symbols are in force until the method returns, so the title has to be translated
        // within this scope.
        using var symbols = Locale.AddSymbolSet(GetLocalisationSymbols(zone));
        world.gameView.AddNews(new NewsEntry(Locale.Text(title, zone.DisplayName), priority));
    }

    /// <summary>
    /// A missing zone, or one without a simulation, yields an empty name instead of reading
    /// DisplayName.
    /// </summary>
    public Dictionary<string, string> GetLocalisationSymbols(ZoneController? zone) =>
        new() { ["{name}"] = short_name, ["{zone}"] = zone is { hasSimulation: true } ? zone.DisplayName : "" };

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        // The cap changes during play and so has to be saved. With older saves it keeps the value
        // it has before loading.
        if (version >= SerializationVersion.V10)
            context.Serialize(ref max_fire_cap);
    }

    public override string ToString() => ident;
}
