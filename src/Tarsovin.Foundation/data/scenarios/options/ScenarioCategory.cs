namespace com.vantorstudios.foundation;

/// <summary>The genres that scenarios are browsed by.</summary>
public class ScenarioCategory : DropdownDataSource<ScenarioCategory.Type>
{
    public enum Type
    {
        None = 0,
        RealWorld = 1,
        AlternateReality = 2,
        SciFi = 3,
        Fantasy = 4,
        Comedy = 5,
        Horror = 6,
        Romance = 7,
    }

    public ScenarioCategory()
    {
        AddLocalised(Type.None, "None", "categoryicons/none");
        AddLocalised(Type.RealWorld, "Real World", "categoryicons/realworld");
        AddLocalised(Type.AlternateReality, "Alternate Reality", "categoryicons/alternatereality");
        AddLocalised(Type.SciFi, "Sci-Fi", "categoryicons/scifi");
        AddLocalised(Type.Fantasy, "Fantasy", "categoryicons/fantasy");
        AddLocalised(Type.Comedy, "Comedy", "categoryicons/comedy");
        AddLocalised(Type.Horror, "Horror", "categoryicons/horror");
        AddLocalised(Type.Romance, "Romance", "categoryicons/romance");
    }
}
