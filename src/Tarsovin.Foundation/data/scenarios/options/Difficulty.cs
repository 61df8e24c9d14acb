/*
 * Builds the five difficulty options, from no preference to the hardest, in the order in which a
 * dropdown lists them. The constructor fills the inherited list once, and GetOption then finds an
 * entry by its enum value.
 */
namespace com.vantorstudios.foundation.sources;

/// <summary>The difficulties that a scenario can prescribe.</summary>
public class Difficulty : DropdownDataSource<Difficulty.Type>
{
    public enum Type
    {
        /// <summary>
        /// As zero, this is what a field of this type holds if it is never set.
        /// </summary>
        Any = 0,
        Casual = 1,
        Normal = 2,
        Brutal = 3,
        MegaBrutal = 4,
    }

    public Difficulty()
    {
        AddLocalised(Type.Any, "Any Difficulty", "difficulty/difficulty_any");
        AddLocalised(Type.Casual, "Casual", "difficulty/difficulty_casual");
        AddLocalised(Type.Normal, "Normal", "difficulty/difficulty_normal");
        AddLocalised(Type.Brutal, "Brutal", "difficulty/difficulty_brutal");
        AddLocalised(Type.MegaBrutal, "Mega Brutal", "difficulty/difficulty_mega_brutal");
    }
}
