namespace com.vantorstudios.foundation.sources;

/// <summary>The kinds of tactic or feature that the description of a scenario can list.</summary>
public class Perk : DropdownDataSource<Perk.Type>
{
    public enum Type
    {
        Rebel = 0,
        Government = 1,
        Map = 2,
    }

    public Perk()
    {
        AddLocalised(Type.Rebel, "Insurgent Tactic", "icons/rebel_red");
        AddLocalised(Type.Government, "Player Tactic", "icons/government_green");
        AddLocalised(Type.Map, "Map Feature", "icons/perk_map_brown");
    }
}
