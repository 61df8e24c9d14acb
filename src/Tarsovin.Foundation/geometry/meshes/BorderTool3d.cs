namespace com.vantorstudios.foundation;

/// <summary>Lays a band along a closed border.</summary>
public class BorderTool3d(List<BorderVertex> vertices)
{
    public readonly List<BorderVertex> vertices = vertices;

    /// <summary>
    /// Its u is the distance along the border; its v runs from 0 on the outer edge to 1 on the inner.
    /// </summary>
    /// <param name="slabHeight">Unless zero, both edges get a wall this deep in z.</param>
    public MeshBuilder Generate(float inside, float outside, float slabHeight)
    {
        var builder = new MeshBuilder(2 * (vertices.Count + 1));
        var depth = new Vector3(0, 0, slabHeight);
        float startU = 0f;
        for (int i = 0; i < vertices.Count; i++)
        {
            var (start, end) = (vertices.Around(i - 1), vertices[i]);
            float endU = startU + Vector3.Distance(start.position, end.position);
            var outerStart = new Vertex(start.position - start.bisector * outside).SetUv1(startU, 0);
            var outerEnd = new Vertex(end.position - end.bisector * outside).SetUv1(endU, 0);
            var innerEnd = new Vertex(end.position + end.bisector * inside).SetUv1(endU, 1);
            var innerStart = new Vertex(start.position + start.bisector * inside).SetUv1(startU, 1);

            builder.AddQuad(innerStart, innerEnd, outerEnd, outerStart);
            if (slabHeight != 0)
            {
                builder.AddQuad(
                    outerEnd,
                    (outerEnd + depth).SetUv1(endU, 1),
                    (outerStart + depth).SetUv1(startU, 1),
                    outerStart
                );
                builder.AddQuad(
                    innerEnd,
                    innerStart,
                    (innerStart + depth).SetUv1(startU, 0),
                    (innerEnd + depth).SetUv1(endU, 0)
                );
            }
            startU = endU;
        }
        return builder;
    }
}
