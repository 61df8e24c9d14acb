/*
 * Produces the hover text of a zone line by line from the metadata that the other game last sent.
 * Describe chooses the co-op or the versus list, and both use Status and Line. The zone's name has
 * to stay in the first line, because MultiplayerMinimap.ShowHighlight keeps only that line while
 * it shows a refusal.
 */
namespace vantor.ui;

/// <summary>The texts about the zone that is under the pointer on the uplink map.</summary>
public static class MinimapZoneTexts
{
    public static IEnumerable<string> Describe(MultiplayerMinimapZone zone, bool isCoop) =>
        isCoop
            ? InCoop(Locale.Text(zone.displayName), zone.metadata)
            : InVersus(Locale.Text(zone.displayName), zone.metadata);

    static IEnumerable<string> InCoop(string name, MultiplayerZoneMetadata zone)
    {
        yield return $"<b>{name}</b>";
        yield return Status(zone);
        yield return Line(Locale.Text("Stability"), Figures.Stability(zone.stability, 2));
        yield return Line(Locale.Text("Local Support level"), Figures.LocalSupportLine(zone.modified_gov_perception));

        // The text comes from the other player's game, so it is sanitized before it is looked up
        // and put into the tooltip.
        string concern = Locale.Text(DovrexUtils.SanitizeChatMessage(zone.active_priority));
        // The sign is turned round for display: a priority_modifer of 0.25 is formatted as -0.25.
        yield return concern.Length == 0 || concern == Locale.Text("None")
            ? $"{Locale.Text("Concern")} ({Locale.Text("None")})"
            : $"{Locale.Text("Concern")} ({concern}): {Locale.Percent(-zone.priority_modifer, 2)}";
    }

    static IEnumerable<string> InVersus(string name, MultiplayerZoneMetadata zone)
    {
        yield return $"<b>{name}</b> - {Status(zone)}";
        // The lines from here on appear only if they apply, so a quiet zone under insurgent
        // control may have nothing but its title.
        if (!zone.zone_rebel_control)
        {
            yield return Line(Locale.Text("Stability"), Figures.Stability(zone.stability));
            yield return Line(Locale.Text("Security"), Locale.Percent(zone.security_level));
        }
        // PinsInsurgents decides whether the line ends with the "Holding" note.
        if (zone.fight_active)
            yield return MultiplayerMinimapZone.PinsInsurgents(zone)
                ? Locale.Text("In Combat (Progress: {0:P0})", zone.fight_progress)
                : Locale.Text("In Combat (Progress: {0:P0}) {1}", zone.fight_progress, Locale.Text("- Holding"));
        if (zone.total_rebels_inc_hidden > 0)
            yield return Locale.Text(
                "Insurgents: {0:F0} strength ({1:F0} fighters)",
                zone.rebel_strength,
                zone.total_rebels_inc_hidden
            );
        if (zone.total_soldier_strength > 0)
            yield return Locale.Text("{opponent_operation}: {0:F0} strength", zone.total_soldier_strength);
        if (zone.insurgentTakeoverCount > 0)
            yield return Line(Locale.Text("Insurgent Takeovers"), Locale.Number(zone.insurgentTakeoverCount));
    }

    /// <summary>
    /// The first match wins. A zone with zone_gov_control and a rebel_rebel of 1 is "Under Attack",
    /// not "Stable", and insurgent control outranks both.
    /// </summary>
    static string Status(MultiplayerZoneMetadata zone) =>
        zone.zone_rebel_control ? Locale.Text("Insurgent Controlled")
        : zone.rebel_rebel >= 1 ? Locale.Text("Under Attack")
        : zone.zone_gov_control ? Locale.Text("Stable")
        : Locale.Text("Unstable");

    static string Line(string name, string value) => $"{name}: {value}";
}
