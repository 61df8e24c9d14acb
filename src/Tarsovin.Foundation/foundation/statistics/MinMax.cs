namespace com.vantorstudios.foundation;

/// <summary>The range of a numeric field. Nothing reads it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class MinMax(float min, float max) : Attribute
{
    public readonly float min = min;
    public readonly float max = max;
}
