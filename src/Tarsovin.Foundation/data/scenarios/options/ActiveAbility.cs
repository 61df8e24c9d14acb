/*
 * Fills a dropdown with ability types from TechVariables: the constructor registers each value
 * with a label to be localised and an icon, and None lets an initiative grant nothing.
 */
using static com.vantorstudios.foundation.TechVariables;

namespace com.vantorstudios.foundation;

/// <summary>The abilities that a scenario's initiative can grant.</summary>
public class ActiveAbility : DropdownDataSource<AbilityType>
{
    public ActiveAbility()
    {
        AddLocalised(AbilityType.None, "None", "categoryicons/none");
        AddLocalised(AbilityType.Airstrike_Passive, "Airstrike", "icons/airstrike");
        AddLocalised(AbilityType.Fort_Passive, "Garrison", "icons/fort");
        AddLocalised(AbilityType.Drone_Passive, "Drone", "icons/military");
    }
}
