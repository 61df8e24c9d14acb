/*
 * Builds the options for choosing a governor, with the unrestricted choice first. The constructor
 * stores a localised title and the path of a portrait for each enum value; the portrait is loaded
 * only when GetUiOption is called on the option.
 */
namespace com.vantorstudios.foundation;

/// <summary>The governors that a scenario can prescribe.</summary>
public class Governor : DropdownDataSource<Governor.Type>
{
    public enum Type
    {
        /// <summary>
        /// As zero, this is what an unset field of this type holds.
        /// </summary>
        Any = 0,
        CivilServant = 1,
        Economist = 2,
        General = 3,
        Banker = 4,
        Smuggler = 5,
        Warlord = 6,
        TankCommander = 7,
        ProjectManager = 8,
    }

    public Governor()
    {
        AddLocalised(Type.Any, "Any Governor", "icons/governor_any");
        AddLocalised(Type.CivilServant, "Civil Servant", "governors/governor_civilservant");
        AddLocalised(Type.Economist, "Economist", "governors/governor_economist");
        AddLocalised(Type.General, "General", "governors/governor_general");
        AddLocalised(Type.Banker, "Banker", "governors/governor_banker");
        AddLocalised(Type.Smuggler, "Smuggler", "governors/governor_smuggler");
        AddLocalised(Type.Warlord, "Warlord", "governors/governor_warlord");
        AddLocalised(Type.TankCommander, "Tank Commander", "governors/governor_tankcommander");
        // The title differs from the member name. The remarks in SpecialOutcome also say
        // Development Director, so a new name for this governor has to be changed in both places.
        AddLocalised(Type.ProjectManager, "Development Director", "governors/governor_projectmanager");
    }
}
