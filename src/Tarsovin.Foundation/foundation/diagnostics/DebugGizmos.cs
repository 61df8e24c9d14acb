/*
 * Collects debug shapes by tag in a shared component and replays them on demand. The static
 * drawing methods build a shape and pass it to Register, which settles its color, stores it and
 * raises OnChange. Shapes stay until Clear removes them, so code that draws the same thing
 * repeatedly must clear its tag first, or the copies pile up. DrawGizmos later sends the shapes to
 * Gizmos.
 */
namespace com.vantorstudios.foundation;

/// <summary>
/// Debug shapes, grouped by tags. The static methods do nothing unless a scene contains this component.
/// </summary>
public partial class DebugGizmos : Component
{
    public static DebugGizmos? sharedInstance;

    public readonly Dictionary<string, IGizmoData> gizmos = [];
    public Color defaultColor = Color.Red;

    /// <summary>
    /// The component constructed last becomes the target of the static methods. Shapes already
    /// stored in an earlier one stay there.
    /// </summary>
    public DebugGizmos() => sharedInstance = this;

    public delegate void Event(DebugGizmos gizmos);

    public event Event? OnChange;

    public static void DrawLine(string tag, Vector3 a, Vector3 b, Color? color = null) =>
        Register(tag, new GizmoLine { a = a, b = b }, color);

    public static void DrawLine(string tag, Vector2 a, Vector2 b, Color? color = null, float z = 0) =>
        DrawLine(tag, a.ToVector3(z), b.ToVector3(z), color);

    public static void DrawLine(string tag, LineSegment line, Color? color = null, float z = 0) =>
        DrawLine(tag, line.a, line.b, color, z);

    public static void DrawCube(string tag, Vector3 position, Color? color = null, float scale = 1) =>
        Register(tag, new GizmoCube { position = position, scale = scale }, color);

    public static void DrawText(string tag, string text, Vector3 position, Color? color = null, float scale = 1) =>
        Register(
            tag,
            new GizmoText
            {
                text = text,
                position = position,
                scale = scale,
            },
            color
        );

    public static void DrawPolygon(
        string tag,
        SvgPolygon poly,
        Color? color = null,
        float z = 0,
        Color? vertexColor = null,
        float vertexSize = 1
    ) =>
        Register(
            tag,
            new GizmoPolygon
            {
                poly = poly,
                z = z,
                vertexColor = vertexColor ?? Color.Clear,
                vertexSize = vertexSize,
            },
            color
        );

    /// <summary>Draws a closed polygon, optionally with the index of each vertex.</summary>
    public static void DrawList(string tag, IReadOnlyList<Vector3> vertices, Color color, bool withLabels = false)
    {
        // The index runs one step too far and wraps around, which adds the closing edge: 3
        // vertices give the edges 0-1, 1-2 and 2-0, with the labels 1, 2 and 0. An empty list
        // skips the loop, so the modulo never divides by zero.
        for (int i = 1; i <= vertices.Count; i++)
        {
            int to = i % vertices.Count;
            DrawLine(tag, vertices[i - 1], vertices[to], color);
            if (withLabels)
                DrawText(tag, to.ToString(), vertices[to], color);
        }
    }

    public static void DrawList(string tag, IEnumerable<Vertex> vertices, Color color, bool withLabels = false) =>
        DrawList(tag, vertices.Select(vertex => vertex.position).ToList(), color, withLabels);

    public static void DrawList(string tag, IEnumerable<BorderVertex> vertices, Color color, bool withLabels = false) =>
        DrawList(
            tag,
            vertices.Select(vertex => new Vector3(vertex.quantized.x, vertex.quantized.y, vertex.quantized.z)).ToList(),
            color,
            withLabels
        );

    public static void DrawList(
        string tag,
        IEnumerable<Vector2> vertices,
        Color color,
        bool withLabels = false,
        float z = 0
    ) => DrawList(tag, vertices.Select(vertex => vertex.ToVector3(z)).ToList(), color, withLabels);

    /// <summary>Removes the shapes with this tag. Returns true if there were any and a listener was notified.</summary>
    public static bool Clear(string tag) =>
        sharedInstance.Exists() && sharedInstance.gizmos.Remove(tag) && sharedInstance.NotifyChange();

    /// <summary>
    /// Notifies the listeners even if there was nothing to remove, unlike the overload with a tag.
    /// </summary>
    public static void Clear()
    {
        if (!sharedInstance.Exists())
            return;
        sharedInstance.gizmos.Clear();
        sharedInstance.NotifyChange();
    }

    /// <summary>Returns false if no shape has this tag.</summary>
    public static bool SetEnabled(string tag, bool doEnable)
    {
        if (!sharedInstance.Exists() || !sharedInstance.gizmos.TryGetValue(tag, out var shapes))
            return false;
        // The flag belongs to the tag's list, so it also applies to shapes added later. Clear
        // drops the list, and the tag then starts enabled again.
        shapes.enabled = doEnable;
        sharedInstance.NotifyChange();
        return true;
    }

    /// <summary>Draws the shapes of all enabled tags. Must be called during a <see cref="Gizmos.Pass"/>.</summary>
    public void DrawGizmos()
    {
        Gizmos.color = defaultColor;
        // The query reads the live collections, so a Draw that adds a new tag, or a shape to the
        // tag being drawn, would make the enumeration throw.
        foreach (var shape in gizmos.Values.Where(shapes => shapes.enabled).SelectMany(shapes => shapes))
        {
            Gizmos.color = shape.color;
            shape.Draw();
        }
    }

    static void Register(string tag, IGizmo shape, Color? color)
    {
        if (!sharedInstance.Exists())
            return;
        // The fallback is not defaultColor but the value of Gizmos.color at this moment, which
        // after DrawGizmos is the color of the last shape drawn. Later changes do not affect the
        // stored shape.
        shape.color = color ?? Gizmos.color;
        // A known tag keeps its list, and with it the enabled flag.
        sharedInstance.gizmos.TryAdd(tag, []);
        sharedInstance.gizmos[tag].Add(shape);
        sharedInstance.NotifyChange();
    }

    bool NotifyChange()
    {
        OnChange?.Invoke(this);
        return OnChange != null;
    }
}
