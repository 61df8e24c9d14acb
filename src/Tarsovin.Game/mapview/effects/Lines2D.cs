namespace vantor.engine;

/// <summary>Draws lines over everything. Each line is queued for one frame.</summary>
public class Lines2D : Component
{
    /// <summary>A line in the component's own space; <paramref name="thickness"/> is half its width.</summary>
    public record struct LineBundle(Vector2 from, Vector2 to, float thickness, Color color);

    public ShaderMaterial? material;

    /// <summary>The only camera that shows the lines; null for all cameras.</summary>
    public Camera? camera;

    /// <summary>A factor for the width of every line.</summary>
    public float thickness = 1;
    public int currentFrame;
    public int drawnAtFrame = -1;
    public List<LineBundle> segments = [];
    public List<LineBundle> previousSegments = [];

    readonly LineNode drawing = new() { Order = int.MaxValue };

    public LineBundle MakeBundle(Vector2 from, Vector2 to, Color color, float thickness) =>
        new(from, to, thickness / 2, color);

    public void DrawBundle(LineBundle bundle) => segments.Add(bundle);

    public void DrawLine(Vector2 from, Vector2 to, Color color, float thickness) =>
        DrawBundle(MakeBundle(from, to, color, thickness));

    public void DrawLine(Vector2 from, Vector2 to) => DrawLine(from, to, Color.Black, 2);

    protected override void WhenCreated()
    {
        if (material == null)
            Log.Verbose("Creating default material for Lines2D instance.");
        drawing.Material = material ??= new ShaderMaterial("sprite");
        drawing.BeforeDrawing += TakeQueuedLines;
        Node.Add(drawing);
    }

    protected override void EachFrame()
    {
        // Without a window nothing is drawn, so take the lines here too, or the queue would only grow.
        TakeQueuedLines();
        currentFrame++;
        drawing.OnlyFor = camera;
    }

    void TakeQueuedLines()
    {
        if (drawnAtFrame == currentFrame)
            return;
        drawnAtFrame = currentFrame;
        (previousSegments, segments) = (segments, previousSegments);
        segments.Clear();
        drawing.ClearLines();
        foreach (var line in previousSegments)
            drawing.AddLine(line.from, line.to, line.color, 2 * line.thickness * thickness);
    }
}
