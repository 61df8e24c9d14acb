namespace com.vantorstudios.foundation;

/// <summary>A point with integer coordinates.</summary>
public record struct Vector3Int(int x, int y, int z)
{
    public int x = x;
    public int y = y;
    public int z = z;
}

/// <summary>
/// A point of a border. Its coordinates are scaled integers, because polygon clipping requires them. It also stores the
/// direction towards the inside of the border.
/// </summary>
[Serializable]
public struct BorderVertex(Vector3Int quantized, Vector3 bisector) : IEquatable<BorderVertex>
{
    public const float clipperScaling = 10000;

    /// <summary>The position multiplied by <see cref="clipperScaling"/>.</summary>
    public Vector3Int quantized = quantized;

    /// <summary>A unit vector that points inside; zero if unknown.</summary>
    public Vector3 bisector = bisector;

    /// <summary>The same vertex on a horizontally mirrored map.</summary>
    public readonly BorderVertex Mirrored() =>
        new(quantized with { x = -quantized.x }, bisector with { X = -bisector.X });

    public BorderVertex(int x, int y, int z)
        : this(new Vector3Int(x, y, z), Vector3.Zero) { }

    /// <summary>Truncates the values to integers, without scaling them.</summary>
    public BorderVertex(float x, float y, float z)
        : this((int)x, (int)y, (int)z) { }

    public readonly Vector3 position => new Vector3(quantized.x, quantized.y, quantized.z) / clipperScaling;

    public int x
    {
        readonly get => quantized.x;
        set => quantized.x = value;
    }

    public int y
    {
        readonly get => quantized.y;
        set => quantized.y = value;
    }

    /// <summary>
    /// Compares only x and y, because clipping ignores the height. <see cref="Equals(BorderVertex)"/> compares
    /// everything.
    /// </summary>
    public static bool operator ==(BorderVertex a, BorderVertex b) => a.x == b.x && a.y == b.y;

    public static bool operator !=(BorderVertex a, BorderVertex b) => !(a == b);

    public readonly bool Equals(BorderVertex other) => quantized == other.quantized && bisector.Equals(other.bisector);

    public override readonly bool Equals(object? obj) => obj is BorderVertex other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(quantized, bisector);

    /// <summary>
    /// Sets the height of a point where clipping found two edges to cross: the average height of their four ends. (The
    /// log message is out of date.)
    /// </summary>
    public static void ZFillFunction(
        BorderVertex bot1,
        BorderVertex top1,
        BorderVertex bot2,
        BorderVertex top2,
        ref BorderVertex pt
    )
    {
        pt.quantized.z = (int)((bot1.quantized.z + bot2.quantized.z + top1.quantized.z + top2.quantized.z) / 4f);
        Log.Debug("ZFillFunction called. It's not implemented.");
    }

    public static void ZAssignFunction(BorderVertex source, ref BorderVertex target) =>
        (target.quantized.z, target.bisector) = (source.quantized.z, source.bisector);

    public static void ZSwapFunction(ref BorderVertex a, ref BorderVertex b)
    {
        var first = a;
        ZAssignFunction(b, ref a);
        ZAssignFunction(first, ref b);
    }
}
