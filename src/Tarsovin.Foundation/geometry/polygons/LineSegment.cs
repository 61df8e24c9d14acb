namespace com.vantorstudios.foundation;

/// <summary>A line between two points.</summary>
[Serializable]
public class LineSegment(Vector2 a, Vector2 b) : Serializable
{
    public Vector2 a = a;
    public Vector2 b = b;

    public LineSegment()
        : this(Vector2.Zero, Vector2.Zero) { }

    public Vector2 this[int index]
    {
        get
        {
            if (index is not (0 or 1))
                Log.Error("Linesegment indexing out-of-bounds at index {0}", index);
            return index == 1 ? b : a;
        }
    }

    public float Length() => Vector2.Distance(a, b);

    public float LengthSq() => Vector2.DistanceSquared(a, b);

    /// <summary>The vector from the start to the end, which is not normalised.</summary>
    public Vector2 Direction() => b - a;

    public Vector2 Nearest(Vector2 point) => Utils.SegmentNearestPoint(point, a, b);

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase) =>
        context.Serialize(ref a).Serialize(ref b);
}
