namespace vantor.game;

/// <summary>What one player is told about a zone of the other's region.</summary>
// TODO: the rest of the record, and its feed, come with multiplayer.
public class MultiplayerZoneMetadata
{
    public bool zone_gov_control;
    public bool zone_rebel_control;
    public int total_rebels_inc_hidden;
    public int rebel_rebel;
    public bool fight_active;
    public float fight_progress;
    public bool hasHQ;
    public bool hasFort;
    public bool hasCamp;
    public bool hasCave;
    public bool hasMinefield;
    public bool hasTunnel;
}
