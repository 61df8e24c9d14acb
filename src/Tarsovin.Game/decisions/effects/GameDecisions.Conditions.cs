namespace vantor.game;

// Conditions that several scripts use.
public partial class GameDecisions
{
    bool IsRural => here.core_zone_type == CoreZoneType.Rural;
    bool IsUrban => here.core_zone_type == CoreZoneType.Urban;
    bool IsRemote => here.core_zone_type == CoreZoneType.Remote;
    bool IsSecure => local.security_level_perc >= 1;
    bool IsFarFromInsurgents => local.rebel_rebel + local.neighbours_with_rebels < 1;
    bool HasLocalSecurityForces => techs.IsApplied("local_militia") || techs.IsApplied("local_police_recruitment");

    /// <summary>
    /// Adds the name of the initiative's tab to the message of an option that is locked because it needs that
    /// initiative.
    /// </summary>
    void SayWhereToFund(string ident)
    {
        if (techs.Find(ident) is not { } tech)
            return;
        string tab = tech.tab_classification switch
        {
            TechVariables.Tab.Civilian => Locale.Text("Civilian Initiatives"),
            TechVariables.Tab.Military => Locale.Text("Military Initiatives"),
            _ => Locale.Text("Government Initiatives"),
        };
        CurrentOption.lockedMessage += $" ({tab})";
    }

    /// <summary>
    /// A random result. The less the war gives the player to do, the more likely it is true. In the first turns of a
    /// game, it is always false.
    /// </summary>
    bool RollForStory() => Utils.Chance(global.narrative_lack_of_activity_chance);
}
