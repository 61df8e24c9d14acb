/*
 * Writes the tooltip for the zone under the pointer. Each mode's bundle holds one of the public
 * methods, and the map calls it with the zone. The method picks its lines from the private
 * helpers, which translate the labels and format the values, and Lines joins them below the zone's
 * name. Nothing is stored, so a tooltip has the simulation's values at the time of the call.
 */
namespace vantor.game;

/// <summary>The tooltips of the region map in each mode: a zone's name, and four lines about it.</summary>
public static class ZoneHoverTexts
{
    public static string Stability(ZoneController zone) =>
        Lines(
            zone,
            Status(zone.simulation),
            Figure("Stability", Figures.Stability(zone.simulation.stability, 2)),
            Figure("Local Support level", Figures.LocalSupportLine(zone.simulation.modified_gov_perception)),
            Concern(zone)
        );

    public static string Population(ZoneController zone) =>
        Lines(
            zone,
            Kind(zone),
            BestRoad(zone),
            Figure("Population Percentage", Locale.Percent(zone.simulation.zone_pop_perc, 2)),
            People(zone)
        );

    public static string InsurgentActivity(ZoneController zone)
    {
        var local = zone.simulation;
        // The flag belongs to the whole region, so it masks both insurgent figures in every zone
        // at once. The status and security lines are shown regardless.
        bool isHidden = zone.world.simulation.rebel_hidden;
        // Security is capped by the zone's maximum: a level of 0.8 with a maximum of 0.6 is shown
        // as 0.6, in percent.
        return Lines(
            zone,
            Status(local),
            Figure("Insurgent Takeovers", isHidden ? Figures.Hidden : Locale.Number(local.times_overrun_by_rebels)),
            Figure("Insurgent Strength", isHidden ? Figures.Hidden : Locale.Number(local.rebel_strength, 0)),
            Locale.Text("Security: {0}", Locale.Percent(MathF.Min(local.security_level, local.security_level_max)))
        );
    }

    /// <summary>Used for both the terrain and the accessibility.</summary>
    public static string Travel(ZoneController zone) =>
        Lines(zone, Kind(zone), BestRoad(zone), Access(zone), People(zone));

    public static string RoadLevels(ZoneController zone) =>
        Lines(
            zone,
            Kind(zone),
            BestRoad(zone),
            Figure("Upgrade Level", Locale.Number(DovrexUtils.GetRoadUpgradeTier(zone), 0)),
            Access(zone)
        );

    public static string Summary(ZoneController zone) =>
        Lines(zone, Status(zone.simulation), Kind(zone), BestRoad(zone), People(zone));

    /// <summary>
    /// The name is added here in bold, so callers pass just the lines that follow it.
    /// </summary>
    static string Lines(ZoneController zone, params string[] lines) =>
        string.Join(InteractiveZones.LineBreak, [$"<b>{zone.DisplayName}</b>", .. lines]);

    static string Figure(string english, string value) => $"{Locale.Text(english)}: {value}";

    /// <summary>
    /// The first match wins, so the order is the priority. A zone under government control with a
    /// rebel_rebel of 1 reads "Under Attack", not "Stable", and "No Intel" appears when none of the
    /// other cases applies.
    /// </summary>
    static string Status(ZoneSimulate local) =>
        Locale.Text(
            local.zone_rebel_control ? "Insurgent Controlled"
            : local.rebel_rebel >= 1 ? "Under Attack"
            : local.zone_gov_control ? "Stable"
            : local.full_intel ? "Unstable"
            : "No Intel"
        );

    static string Kind(ZoneController zone) => Locale.Text(EnumStringifier.ToString(zone.core_zone_type));

    /// <summary>
    /// Road types without a case of their own count as minor roads, and so would a newly added one.
    /// </summary>
    static string BestRoad(ZoneController zone) =>
        Locale.Text(
            zone.BestRoad switch
            {
                RoadType.Tarmac => "Highways",
                RoadType.Road => "Main Roads",
                _ => "Minor Roads",
            }
        );

    static string People(ZoneController zone) => Figure("Population", Locale.Number(zone.simulation.total_zone_pop, 0));

    static string Access(ZoneController zone) =>
        Figure("Accessibility", Locale.Number(zone.simulation.internal_gov_travel, 2));

    static string Concern(ZoneController zone)
    {
        // With no active concern, the name of priority_none is shown without a figure. Otherwise
        // the modifier's sign is flipped, so that -0.1 is displayed as a positive 0.1, in percent.
        var concern = zone.actions.active_priority;
        string named = $"{Locale.Text("Concern")} ({Locale.Text(concern.name)})";
        return concern == zone.actions.priority_none
            ? named
            : $"{named}: {Locale.Percent(-zone.simulation.priority_modifer, 2)}";
    }
}
