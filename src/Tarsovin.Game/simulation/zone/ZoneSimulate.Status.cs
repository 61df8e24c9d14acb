/*
 * Turns the zone's control, fight and intel state into texts, colours and icon names, and picks
 * the matching console. The status methods return at the first case that holds, so the order of
 * their tests is the order of importance.
 */
namespace vantor.game;

public partial class ZoneSimulate
{
    public string GetZoneStatus()
    {
        // After FallToInsurgents in a stable zone both control flags are set, and this test wins
        // until LoseStatus clears them.
        if (zone_gov_control)
            return Locale.Text("Stable");
        if (zone_rebel_control)
            return Locale.Text("Insurgent Controlled");
        return rebel_rebel >= 1 ? Locale.Text("Under Attack") : Locale.Text("Unstable");
    }

    /// <summary>The worst threat that the player knows of, with the names of its colour and icon.</summary>
    public (string color, string icon, string text) GetDetailedZoneStatus()
    {
        if (fight_active && victory_in_progress)
            return ("red", "gun", Locale.Text("Insurgents Fleeing"));
        if (fight_active)
            return ("red", "gun", Locale.Text("In Combat (Progress: {0:P0})", fight_progress));
        if (rebel_rebel >= 1)
            return ("red", "rebels", Locale.Text("Insurgents Detected"));

        if (zone.tokens.GetToken<RebelBase>() is { } camp)
        {
            if (camp.discovered)
                return ("red", "rebelbase", Locale.Text("Insurgent Base"));
            // An undiscovered base is hinted at from half of its discovery progress; below that
            // the zone counts as free of threats.
            if (camp.DiscoveredProgression() >= 0.5f)
                return ("orange", "unknown", Locale.Text("Unknown Base"));
        }
        return ("green", "shield", Locale.Text("No Threats Detected"));
    }

    public void UpdateOverview(ZoneOverview overview) { }

    public string SelectBottomBar() => full_intel ? "yesintel" : "nointel";

    public void UpdateBottomBar(BottomBar bottom)
    {
        if (full_intel)
            bottom.yesIntelConsole.ShowForZone(zone);
        else
            bottom.noIntelConsole.ShowForZone(zone);
    }
}
