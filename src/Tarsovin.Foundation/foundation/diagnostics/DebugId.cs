namespace com.vantorstudios.foundation;

/// <summary>A readable unique name: a prefix and a running number that all prefixes share.</summary>
public class DebugId(string prefix)
{
    static int lastGeneratedId = -1;

    public readonly string id = $"{prefix}_{++lastGeneratedId}";

    public override string ToString() => id;
}
