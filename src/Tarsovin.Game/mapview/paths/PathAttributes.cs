namespace vantor.engine;

/// <summary>
/// The search data of one node. Every hex and zone has one, which all searches reuse. It is valid only if its
/// <see cref="generation"/> equals <see cref="Generation"/>.
/// </summary>
public class PathAttributes<T>
    where T : class
{
    public static int Generation;

    public bool inOpen;

    /// <summary>The priority: the cost so far plus, for hexes, an estimate of the rest.</summary>
    public float w = -1;

    /// <summary>The cost so far.</summary>
    public float c = -1;
    public int generation = -1;
    public T? parent;
    T? node;

    public PathAttributes() { }

    public PathAttributes(PathAttributes<T> other)
    {
        w = other.w;
        c = other.c;
        generation = other.generation;
        parent = other.parent;
        node = other.node;
    }

    /// <summary>The node, whether it is a hex or a zone. Only set in a route's waypoints, which are copies.</summary>
    public T hex
    {
        get => node ?? throw Unset.Link();
        set => node = value;
    }

    public T zone
    {
        get => hex;
        set => hex = value;
    }
}
