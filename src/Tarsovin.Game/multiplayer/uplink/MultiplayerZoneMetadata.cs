namespace vantor.game;

/// <summary>
/// A zone of the other player's region, as sent by their game. <c>MultiplayerController.Describe</c> fills it.
/// </summary>
public class MultiplayerZoneMetadata
{
    public int zoneIndex;
    public bool zone_rebel_control;
    public bool zone_gov_control;
    public float stability;
    public float modified_gov_perception;
    public string active_priority = "";
    public float priority_modifer;
    public int rebel_rebel;
    public int total_rebels_inc_hidden;
    public bool full_intel;
    public bool isSelectedByOpponent;
    public bool canAirstrike;
    public bool canDrone;
    public bool canFort;
    public bool canRebelBase;
    public bool hasFort;
    public float rebel_reach;
    public float fight_progress;
    public bool fight_active;
    public float security_level;
    public float rebel_strength;
    public float total_soldier_strength;
    public bool hasHQ;
    public float hostilePerception;
    public int insurgentTakeoverCount;
    public bool hasCave;
    public bool hasCamp;
    public bool hasMinefield;
    public bool hasStronghold;
    public bool hasOpium;

    /// <summary>Whether insurgents can be deployed up to two zones away from a camp, instead of one.</summary>
    public bool range_spawn;
    public bool hasTunnel;
}
