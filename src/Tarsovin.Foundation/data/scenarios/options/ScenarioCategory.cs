namespace com.vantorstudios.foundation;

/// <summary>
/// The genres that scenarios are browsed by. Their titles stay in English, because they are also tags in the store. The
/// menu translates them when it shows them.
/// </summary>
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
        AddOption(Type.None, Locale.T("None"), "categoryicons/none");
        AddOption(Type.RealWorld, Locale.T("Real World"), "categoryicons/realworld");
        AddOption(Type.AlternateReality, Locale.T("Alternate Reality"), "categoryicons/alternatereality");
        AddOption(Type.SciFi, Locale.T("Sci-Fi"), "categoryicons/scifi");
        AddOption(Type.Fantasy, Locale.T("Fantasy"), "categoryicons/fantasy");
        AddOption(Type.Comedy, Locale.T("Comedy"), "categoryicons/comedy");
        AddOption(Type.Horror, Locale.T("Horror"), "categoryicons/horror");
        AddOption(Type.Romance, Locale.T("Romance"), "categoryicons/romance");
    }
}
