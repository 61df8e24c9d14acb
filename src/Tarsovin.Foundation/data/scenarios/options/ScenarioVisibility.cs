/*
 * Builds the three audiences for a scenario as options, from the widest to the narrowest, all with
 * the same picture.
 */
namespace com.vantorstudios.foundation;

/// <summary>Who can find a published scenario.</summary>
public class ScenarioVisibility : DropdownDataSource<ScenarioVisibility.Type>
{
    public enum Type
    {
        /// <summary>
        /// As zero, this is the value of a field that is never set.
        /// </summary>
        Public = 0,
        Friends_Only = 1,
        Private = 2,
    }

    public ScenarioVisibility()
    {
        const string Icon = "icons/bullet";
        AddLocalised(Type.Public, "Public", Icon);
        AddLocalised(Type.Friends_Only, "Friends Only", Icon);
        AddLocalised(Type.Private, "Private", Icon);
    }
}
