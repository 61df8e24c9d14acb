/*
 * Builds the three states of control as options, with the neutral one first.
 */
namespace com.vantorstudios.foundation;

/// <summary>Who controls a zone when a scenario starts.</summary>
public class ZoneControl : DropdownDataSource<ZoneControl.Type>
{
    public enum Type
    {
        /// <summary>
        /// As zero, this is the state of a zone whose field is never set.
        /// </summary>
        Neutral = 0,
        Gov = 1,
        Rebel = 2,
    }

    public ZoneControl()
    {
        AddLocalised(Type.Neutral, "Neutral", "icons/scales");
        AddLocalised(Type.Gov, "Government", "icons/government_green");
        AddLocalised(Type.Rebel, "Insurgents", "icons/rebel_red");
    }
}
