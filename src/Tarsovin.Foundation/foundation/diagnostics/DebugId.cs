namespace com.vantorstudios.foundation;

/// <summary>A readable unique name: the prefix and a consecutive number. All prefixes share one sequence.</summary>
public class DebugId(string prefix)
{
    static int lastGeneratedId = -1;

    public readonly string id = $"{prefix}_{++lastGeneratedId}";

    public override string ToString() => id;
}
