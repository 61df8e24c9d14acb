namespace com.vantorstudios.foundation;

/// <summary>A translation sheet that belongs to a scenario: the names of its file and its tab.</summary>
[Serializable]
public class LanguageOverrides
{
    public string filename = "";
    public string tab = "";
}
