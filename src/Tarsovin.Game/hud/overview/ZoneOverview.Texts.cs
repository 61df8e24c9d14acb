/*
 * Turns the state and the tags of a zone into the sentences, names and state words that the zone
 * windows show. ByRoad and Landscape choose a text by the tags, and the callers fill in its
 * placeholders where it has any; HasConcern decides whether a concern is mentioned.
 */
namespace vantor.ui;

public partial class ZoneOverview
{
    /// <summary>Returns a few sentences about the zone's terrain, roads, people and concern.</summary>
    public static string KorlAlgorithm(ZoneController zone)
    {
        // Still a template here: the zone's name goes into {0} and its kind into {1} below.
        string access = ByRoad(
            zone,
            Locale.T("{0} is {1} and accessed by minor roads."),
            Locale.T("{0} is {1} and accessed by main roads."),
            Locale.T("{0} is {1} and accessed by highways.")
        );
        string kind = Locale.Text(EnumStringifier.ToString(zone.core_zone_type)).ToLowerInvariant();
        string text =
            Locale.Text(access, zone.DisplayName, kind)
            + Locale.Text(" ")
            + Locale.Text(Landscape(zone), Locale.Percent(zone.simulation.zone_pop_perc));
        if (HasConcern(zone))
            text += Locale.Text(
                "\nThe key local concern here is: {0}. (Failure to address this will reduce local support)",
                Locale.Text(zone.actions.active_priority.name)
            );
        return text;
    }

    /// <summary>
    /// Needs a modifier above 0.01, a rebel_rebel of 0 and a concern. A modifier of 0.02 then gives
    /// news that speaks of 2 percent, while 0.01 gives none.
    /// </summary>
    public static bool ConcernNewsCondition(ZoneController zone) =>
        zone.simulation is { priority_modifer: > 0.01f, rebel_rebel: 0 } && HasConcern(zone);

    public static string ConcernNewsText(ZoneController zone) =>
        Locale.Text("Local concern reducing support by {0:P0}", zone.simulation.priority_modifer);

    protected static bool HasConcern(ZoneController zone) =>
        zone.actions.active_priority.type != TechVariables.ZoneActionPriorityType.None;

    /// <summary>
    /// The name of the enum value in lower case serves as the state of the concern icons, so the
    /// two must keep matching.
    /// </summary>
    protected static string ConcernState(ZoneController zone) =>
        zone.actions.active_priority.type.ToString().ToLowerInvariant();

    /// <summary>
    /// Adds to a concern's description that help is on its way, if a project is answering it or can start to.
    /// </summary>
    protected string WithComingHelp(ZoneController zone, string concern) =>
        world.zoneactions.IsAnsweringConcern(zone) ? Locale.Text("{0}\nHelp is on its way", concern) : concern;

    // A zone with a trail counts as reached by minor roads, even if it also has better ones.
    static string ByRoad(ZoneController zone, string minor, string main, string highway) =>
        zone.tags.Contains("trail") ? minor
        : zone.tags.Contains("tarmac") ? highway
        : main;

    /// <summary>
    /// The first tag that matches wins, so a zone tagged both forest and mountain is described as
    /// forest; a zone with none of the four is called desert. The {0} is left for the caller to
    /// fill.
    /// </summary>
    static string Landscape(ZoneController zone)
    {
        if (zone.tags.Contains("forest"))
            return Locale.T("It's predominantly forest and {0} of the region's overall population lives here.");
        if (zone.tags.Contains("grassland"))
            return Locale.T("It's predominantly grassland and {0} of the region's overall population lives here.");
        if (zone.tags.Contains("scrubland"))
            return Locale.T("It's predominantly scrubland and {0} of the region's overall population lives here.");
        if (zone.tags.Contains("mountain"))
            return Locale.T("It's predominantly mountains and {0} of the region's overall population lives here.");
        return Locale.T("It's predominantly desert and {0} of the region's overall population lives here.");
    }

    /// <summary>
    /// Insurgents come first: while they are present and security is below 1, the number of
    /// supporters is not mentioned.
    /// </summary>
    static string WhatItTakesToStabilise(ZoneSimulate local)
    {
        if (local.security_level_perc < 1 && (local.rebel_rebel > 0 || local.zone_rebel_control))
            return Locale.Text("To stabilise the zone - you need to push the Insurgents out!");
        // Rounded up, so a target of 41.2 is shown as 42 and never as too few.
        string target = Locale.Number(Maths.CeilToInt(local.net_population_target));
        // Less than one missing supporter, such as 0.4, counts as none.
        return local.force_gov_control || local.net_population_needed < 1
            ? Locale.Text("The zone is Stable. You need to maintain at least {0} Supporters ", target)
            : Locale.Text("To stabilise the zone - you need {0} Supporters ", target);
    }
}
