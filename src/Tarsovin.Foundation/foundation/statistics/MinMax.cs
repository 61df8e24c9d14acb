namespace com.vantorstudios.foundation;

/// <summary>The limits of a numeric field, for authoring tools.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class MinMax(float min, float max) : Attribute
{
    public readonly float min = min;
    public readonly float max = max;
}
