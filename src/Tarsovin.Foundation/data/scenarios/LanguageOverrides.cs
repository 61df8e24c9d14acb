namespace com.vantorstudios.foundation;

/// <summary>The file name of a translation sheet that belongs to a scenario.</summary>
[Serializable]
public class LanguageOverrides
{
    public string filename = "";
    public string tab = "";
}
