namespace com.vantorstudios.foundation;

/// <summary>Names a sheet of translations that a scenario brings.</summary>
[Serializable]
public class LanguageOverrides
{
    public string filename = "";
    public string tab = "";
}
