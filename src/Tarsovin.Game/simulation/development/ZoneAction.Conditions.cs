/*
 * Decides whether an action may start in a zone. IsApplicable joins separate groups of checks on
 * the zone's state, its support, its terrain, its other actions and the initiatives, and its flags
 * leave some groups out. The checks only read the world, apart from logging names that do not
 * exist. Such an unknown name blocks the action instead of being skipped.
 */
namespace vantor.game;

public partial class ZoneAction
{
    /// <summary>
    /// Whether the action can start in the zone. With <paramref name="tags_only"/>, this depends only on the zone's
    /// type and tags, on the initiatives, and on whether there is an eruption.
    /// </summary>
    /// <param name="always_check_intel_and_family">
    /// Whether to check the intel and <see cref="MeetsFamilyConditions"/> even with <paramref name="tags_only"/>.
    /// </param>
    public bool IsApplicable(
        WorldController world,
        ZoneController zone,
        bool ignore_tech_dependencies = false,
        bool ignore_gov_reach = false,
        bool tags_only = false,
        bool always_check_intel_and_family = false
    )
    {
        bool hasIntel = !local_intel_req || zone.local.intel >= 1f;
        if (zone.local.IsErupting)
            return false;
        if (!tags_only && !(CanBeginWork(zone, ignore_gov_reach) && hasIntel && MeetsSupportConditions(zone.local)))
            return false;
        // This only matters with tags_only, since otherwise the check above has already covered
        // both conditions.
        if (always_check_intel_and_family && !(hasIntel && MeetsFamilyConditions(zone)))
            return false;

        return MeetsTerrainConditions(zone)
            && (tags_only || MeetsActionConditions(world.zoneactions, zone))
            && (ignore_tech_dependencies || HasInitiatives(world.techs));
    }

    /// <summary>
    /// Whether no action of the same family is being built in the zone. Without a family, only this action counts.
    /// </summary>
    public bool MeetsFamilyConditions(ZoneController zone)
    {
        // Two actions without a family do not block each other, although their family strings are
        // equal, because then the actions themselves are compared.
        foreach (var running in zone.actions.active)
            if (action_family == "" ? running.action == this : running.action.action_family == action_family)
                return false;
        return true;
    }

    /// <summary>
    /// The cap is what remains after completions in all zones: RecordCompletion lowers it, so a cap
    /// of 1 allows one more and 0 none. The empty family is exempt because RecordCompletion stores
    /// it too, and one completed action without a family would otherwise block the others.
    /// </summary>
    bool CanBeginWork(ZoneController zone, bool ignoreReach) =>
        !disabled
        && (ignoreReach || zone.local.gov_reach >= min_gov_reach_req)
        && zone.local.total_rebels <= 0
        && MeetsFamilyConditions(zone)
        && !zone.actions.completed.Get(index)
        && max_fire_cap >= 1
        && (action_family == "" || !zone.actions.families.Contains(action_family))
        && !zone.local.no_go_zone;

    bool MeetsSupportConditions(ZoneSimulate zone) =>
        zone.hostile_support_perc >= local_hostile_supporter_req
        && zone.neutral_support_perc >= local_neutral_supporter_req;

    bool MeetsTerrainConditions(ZoneController zone)
    {
        // An empty list sets no demand here, whereas without the length test it would ask for a
        // match among no tags.
        bool Either(string[] tags) => tags.Length == 0 || zone.tags.ContainsSome(tags);
        bool All(string[] tags) => zone.tags.ContainsAll(tags);
        bool None(string[] tags) => !zone.tags.ContainsSome(tags);

        return Either(base_terrain_have_either)
            && None(base_terrain_have_not)
            && All(terrain_detail_have_all)
            && None(terrain_detail_have_not)
            && (core_zone_have_either.Length == 0 || core_zone_have_either.Contains(zone.core_zone_type))
            && !core_zone_have_not.Contains(zone.core_zone_type)
            && Either(connection_have_either)
            && None(connection_have_not)
            && All(tag_have_all)
            && None(tag_have_not);
    }

    bool MeetsActionConditions(ZoneActions all, ZoneController zone)
    {
        // The answer has three values: true, false, or null for an unknown action. The callers
        // compare with "!= false" and "!= true", so null fails both the prohibited and the
        // required list.
        bool? IsCompleted(string other, string complaint)
        {
            if (all.FindOrNull(other) is { } action)
                return zone.actions.completed.Get(action.index);
            Log.Warning(complaint, other);
            return null;
        }

        foreach (string other in actions_prohibited)
            if (
                IsCompleted(other, "actions_prohibited ident '{0}' does not exist. ZoneEvent will never fire.") != false
            )
                return false;
        foreach (string other in actions_required)
            if (IsCompleted(other, "actions_required ident '{0}' does not exist. ZoneEvent will never fire.") != true)
                return false;
        return true;
    }

    public bool HasInitiatives(TechCard card)
    {
        foreach (string required in techs_required)
        {
            if (!card.lookup.TryGetValue(required, out var tech))
                Log.Once(
                    $"ZoneAction '{ident}' uses tech '{required}' which doesn't exist. ZoneAction will never fire."
                );
            // A failed lookup leaves tech null, which does not match the pattern either, so a
            // missing initiative counts as one not applied.
            if (tech is not { is_applied: true })
                return false;
        }
        return true;
    }
}
