namespace vantor.ui;

/// <summary>The frame of a graph, with ticks or a grid.</summary>
public class SimpleLinesAxis : GraphMesh
{
    public float thickness = 1;

    /// <summary>The length of the ticks below the frame. Those beside it use <see cref="yDepth"/>.</summary>
    public float xDepth = 2.5f;
    public float yDepth = 2.5f;
    public int xTicks = 10;
    public int yTicks = 10;
    public bool xAxis = true;
    public bool yAxis = true;

    /// <summary>Adds the bottom, the sides and the top tick.</summary>
    public bool encase;

    /// <summary>Extends the ticks across the whole graph, which makes them a grid.</summary>
    public bool graphPaper;

    /// <summary>Moves the frame down and to the left by its thickness.</summary>
    public bool offset;

    public void Draw()
    {
        Position = offset ? new Vector3(-thickness, -thickness, 0) : Vector3.Zero;
        MarkDirty();
    }

    protected override void AddQuads()
    {
        var low = -Pivot * Size;
        var high = low + Size;
        float t = thickness;
        if (encase)
        {
            AddBar(low.X, low.Y, high.X, low.Y + t);
            AddBar(low.X, low.Y + t, low.X + t, high.Y + t);
            AddBar(high.X - t, low.Y + t, high.X, high.Y + t);
        }
        for (int k = 1; xAxis && k < xTicks; k++)
        {
            float x = low.X + Size.X * k / xTicks + 2 * t;
            AddBar(x - t / 2, graphPaper ? high.Y : low.Y - xDepth, x + t / 2, low.Y);
        }
        for (int i = 1; yAxis && i <= (encase ? yTicks : yTicks - 1); i++)
        {
            float y = low.Y + Size.Y * i / yTicks;
            AddBar(low.X, y, graphPaper ? high.X : low.X - yDepth, y + t);
        }
    }

    // White, because the widget tints the whole mesh.
    void AddBar(float x0, float y0, float x1, float y1) =>
        AddQuad(Color.White, new(x0, y0), new(x1, y1), new(x0, y1), new(x1, y0));
}
