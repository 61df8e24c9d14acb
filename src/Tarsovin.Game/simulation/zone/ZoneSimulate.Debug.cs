/*
 * Exposes a zone's simulation state for debugging, through sliders that write into its fields and
 * log entries that read them. ZoneController forwards its own OnSliders and OnLogger calls here,
 * and logs the zone's name and index ahead of these values. The perception, spawn and security
 * sliders only assign a field, while the road, rural and urban ones go through setters that also
 * reapply overlays.
 */
namespace vantor.game;

public partial class ZoneSimulate
{
    public void OnSliders(DebugSliders sliders)
    {
        // The cast drops the fraction although the field is a float: 12.7 is stored as 12, and
        // -12.7 in the next two sliders as -12.
        sliders.Register(
            "gov_perception_local_mod",
            gov_perception_local_mod,
            0f,
            100f,
            x => gov_perception_local_mod = (int)x
        );
        sliders.Register(
            "hostile_perception_local_mod",
            hostile_perception_local_mod,
            -100f,
            100f,
            x => hostile_perception_local_mod = (int)x
        );
        sliders.Register(
            "loc_gov_hostile_perception_local_gov_mod",
            hostile_perception_local_gov_mod,
            -100f,
            100f,
            x => hostile_perception_local_gov_mod = (int)x
        );
        // The flag travels as a number, and any value except exactly 0 turns it on.
        sliders.Register(
            "rebel_visual_spawn_activity",
            rebel_visual_spawn_activity.ToInt(),
            0f,
            1f,
            x => rebel_visual_spawn_activity = x != 0f
        );
        // Within this range the cast yields 1 only at the very top: 0.9 is stored as 0.
        sliders.Register("force_security", force_security, 0f, 1f, x => force_security = (int)x);
        sliders.Register("road_assessment", road_assessment, 0f, 1f, SetRoadAssessment);
        sliders.Register("rural_level", rural_level, 0f, 1f, SetRuralLevel);
        sliders.Register("urban_level", urban_level, 0f, 2f, SetUrbanLevel);
    }

    /// <summary>
    /// ApplyLevel is told the taxonomy but not the value, so the field is assigned first.
    /// </summary>
    void SetRoadAssessment(float value)
    {
        road_assessment = value;
        zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Roads);
    }

    void SetRuralLevel(float value)
    {
        rural_level = value;
        zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Fields);
    }

    /// <summary>
    /// Urban level concerns two taxonomies, so both are reapplied after a change.
    /// </summary>
    void SetUrbanLevel(float value)
    {
        urban_level = value;
        zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Urban);
        zone.overlays.ApplyLevel(AbstractOverlay.Taxonomy.Widgets);
    }

    public void OnLogger(Log.IVisitor logger, Log.IVisitor more)
    {
        foreach (var priority in actions.priorities)
            more.Log(priority.ToString(), $"{priority.actual:F3} / {priority.target:F3}");

        logger.Log("original_gov_perception", gov_perception);
        logger.Log("modified_gov_perception", modified_gov_perception);
        logger.Log("gov_perception_decay", gov_perception_decay);
        logger.Log("hostile_perception", hostile_perception);
        logger.Log("modified_hostile_perception", modified_hostile_perception);
        // The label is shorter than the field's name: this is the decay belonging to
        // hostile_perception_local_gov_mod.
        logger.Log("hostile_perception_decay", hostile_perception_local_gov_mod_decay);
        logger.Log("internal_gov_travel", internal_gov_travel);
        logger.Log("average_gov_terrain_mod", average_gov_terrain_mod);
        logger.Log("road_assessment", road_assessment);
        logger.Log("gov_reach", gov_reach);
        logger.Log("previous_rebel_reach", readonly_rebel_reach);

        more.Log("local_build_point_bonus", local_build_point_bonus);
        more.Log("times_overrun_by_rebels", times_overrun_by_rebels);
        more.Log("gov_fixed_population_perc", gov_fixed_population_perc);
        more.Log("neutral_fixed_population_perc", neutral_fixed_population_perc);
        more.Log("rebel_fixed_population_perc", rebel_fixed_population_perc);
        more.Log("zone_size", num_hexes);
        more.Log("rebel_rebel", rebel_rebel);
    }
}
