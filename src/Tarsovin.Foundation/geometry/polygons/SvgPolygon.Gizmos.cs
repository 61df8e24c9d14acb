namespace com.vantorstudios.foundation;

// Draws the polygon for debugging, during a Gizmos.Pass. Corners are marked unless the vertex colour is transparent.
public partial class SvgPolygon
{
    const float DefaultVertexSize = 2;

    public void DrawGizmos(Color color) => DrawGizmos(color, Matrix4x4.Identity);

    public void DrawGizmos(Color color, Matrix4x4 transform) =>
        DrawGizmos(color, transform, Color.Clear, DefaultVertexSize);

    public void DrawGizmos(Color color, Matrix4x4 transform, Color vertexColor, float vertexSize)
    {
        var origin = Vector3.TransformNormal(position.ToVector3(1), transform);
        DrawLoop(
            color,
            vertexColor,
            vertexSize,
            corner => origin + Vector3.TransformNormal(corner.ToVector3(), transform)
        );
    }

    public void DrawGizmos(Color color, float z) => DrawGizmos(color, z, Color.Clear, DefaultVertexSize);

    public void DrawGizmos(Color color, float z, Color vertexColor, float vertexSize) =>
        DrawLoop(color, vertexColor, vertexSize, corner => (position + corner).ToVector3(z));

    void DrawLoop(Color color, Color vertexColor, float vertexSize, Func<Vector2, Vector3> place)
    {
        for (int i = 0; i < coordinates.Length; i++)
        {
            var start = place(coordinates.Around(i - 1));
            Gizmos.color = color;
            Gizmos.DrawLine(start, place(coordinates[i]));
            if (vertexColor == Color.Clear)
                continue;
            Gizmos.color = vertexColor;
            Gizmos.DrawSphere(start, vertexSize);
        }
    }
}
