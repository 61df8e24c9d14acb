/*
 * Turns an array of numbers into a mesh of equally wide, touching bars that fill the widget's
 * rectangle from left to right. Assigning the array marks the widget dirty, and Build then makes
 * one coloured quad per number.
 */
namespace vantor.engine;

/// <summary>A bar chart. Its colours are meant for frame rates: from red for slow to green for smooth.</summary>
public class SimpleBars : MeshWidget
{
    /// <summary>Has no effect.</summary>
    public float baseline = 60;
    public Color barColorHigh = Color.Green;
    public Color barColorMed = new(1, 1, 0);
    public Color barColorLow = Color.Red;
    public float min = 1;
    public float max = 65;

    public float[] numbers
    {
        get;
        set
        {
            field = value;
            // Only assigning an array gets here; changing an element in place does not.
            MarkDirty();
        }
    } = [40, 50, 20, 60, 30, 32, 21, 20, 60, 10];

    public Color ColorOf(float value) =>
        value <= 30 ? barColorLow
        : value <= 55 ? barColorMed
        : barColorHigh;

    protected override void Build(Mesh mesh)
    {
        var (area, vertices, colors, triangles) = (Rect, new List<Vector3>(), new List<Color>(), new List<int>());
        float width = area.Width / numbers.Length;
        foreach (var (i, value) in numbers.Index())
        {
            float left = area.X + width * i;
            float right = left + width;
            // With min 1 and max 65, the value 33 reaches half the height.
            float top = area.Y + area.Height * (value - min) / (max - min);
            // Indices count from the bar's first vertex, so the second bar uses 4 to 7.
            int a = vertices.Count;
            vertices.AddRange(new(left, area.Y, 0), new(left, top, 0), new(right, top, 0), new(right, area.Y, 0));
            colors.AddRange(Enumerable.Repeat(ColorOf(value), 4));
            triangles.AddRange(a, a + 1, a + 2, a + 2, a + 3, a);
        }
        mesh.Vertices = [.. vertices];
        mesh.Colors = [.. colors];
        mesh.Triangles = [.. triangles];
    }
}
