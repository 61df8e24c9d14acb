namespace Tarsovin.Engine;

/// <summary>
/// Coloured lines between points of the node's own plane, moved onto the <see cref="Ground"/> and drawn over everything
/// solid. They remain until they are cleared.
/// </summary>
public class LineNode(string name = "Lines") : QuadVisual(name)
{
    readonly List<(Vector2 from, Vector2 to, Color color, float width)> lines = [];

    /// <summary>The only camera that draws the lines; null for all cameras.</summary>
    public Camera? OnlyFor { get; set; }

    /// <summary>Raised before each camera records or draws the lines, so that they can still be changed.</summary>
    public event Action? BeforeDrawing;

    public void AddLine(Vector2 from, Vector2 to, Color color, float width) => lines.Add((from, to, color, width));

    public void ClearLines() => lines.Clear();

    protected internal override void Draw(IQuadSink quads, Camera camera)
    {
        if (OnlyFor != null && OnlyFor != camera)
            return;
        BeforeDrawing?.Invoke();
        var matrix = WorldMatrix;
        foreach (var (from, to, color, width) in lines)
        {
            var along = (to - from).Normalized();
            var across = Vector3.TransformNormal(new(along.Y * width, -along.X * width, 0), matrix);
            var start = Ground.Drape(Vector3.Transform(new Vector3(from, 0), matrix));
            var end = Ground.Drape(Vector3.Transform(new Vector3(to, 0), matrix));
            quads.Add(new(null, start - across / 2, across, end - start, color));
        }
    }
}
