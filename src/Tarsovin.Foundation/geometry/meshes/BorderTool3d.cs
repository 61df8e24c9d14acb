namespace com.vantorstudios.foundation;

/// <summary>Creates the mesh of a band along a closed border.</summary>
public class BorderTool3d(List<BorderVertex> vertices)
{
    public readonly List<BorderVertex> vertices = vertices;

    /// <summary>
    /// Creates the band. Its u coordinates are the distance along the border, and its v coordinates go from 0 on the
    /// outer edge to 1 on the inner edge.
    /// </summary>
    /// <param name="inside">How far the band extends inward from the border.</param>
    /// <param name="outside">How far it extends outward.</param>
    /// <param name="slabHeight">The height of vertical walls along both edges; 0 for no walls.</param>
    public MeshBuilder Generate(float inside, float outside, float slabHeight)
    {
        var builder = new MeshBuilder();
        AddTo(builder, inside, outside, slabHeight);
        return builder;
    }

    /// <summary>Appends the band to a mesh.</summary>
    /// <param name="isGap">Returns whether to leave out the band between two neighbouring vertices.</param>
    public void AddTo(
        MeshBuilder builder,
        float inside,
        float outside,
        float slabHeight,
        Func<BorderVertex, BorderVertex, bool>? isGap = null
    )
    {
        if (vertices.Count == 0)
            return;

        // Adjacent quads share vertices. Each border point has an outer and an inner vertex, and with walls, one at the
        // foot of each.
        const int Outer = 0;
        const int Inner = 1;
        const int OuterFoot = 2;
        const int InnerFoot = 3;
        int corners = slabHeight == 0 ? 2 : 4;

        var depth = new Vector3(0, 0, slabHeight);
        var last = vertices[^1];
        float u = 0f;
        AddCorners(last);
        foreach (var next in vertices)
        {
            u += Vector3.Distance(last.position, next.position);
            AddCorners(next);
            bool isLeftOut = isGap?.Invoke(last, next) == true;
            last = next;
            if (isLeftOut)
                continue;

            int end = builder.vertices.Count - corners;
            int start = end - corners;
            builder.AddQuad(start + Inner, end + Inner, end + Outer, start + Outer);
            if (slabHeight == 0)
                continue;
            builder.AddQuad(end + Outer, end + OuterFoot, start + OuterFoot, start + Outer);
            builder.AddQuad(end + Inner, start + Inner, start + InnerFoot, end + InnerFoot);
        }

        void AddCorners(BorderVertex at)
        {
            var (outer, inner) = (at.position - at.bisector * outside, at.position + at.bisector * inside);
            builder.vertices.Add(new Vertex(outer, new Vector2(u, 0)));
            builder.vertices.Add(new Vertex(inner, new Vector2(u, 1)));
            if (slabHeight == 0)
                return;
            builder.vertices.Add(new Vertex(outer + depth, new Vector2(u, 1)));
            builder.vertices.Add(new Vertex(inner + depth, new Vector2(u, 0)));
        }
    }
}
