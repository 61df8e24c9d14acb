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
        var builder = new MeshBuilder();
        AddTo(builder, inside, outside, slabHeight);
        return builder;
    }

    /// <summary>Adds the band to a mesh that may hold others.</summary>
    public void AddTo(MeshBuilder builder, float inside, float outside, float slabHeight)
    {
        if (vertices.Count == 0)
            return;

        // Neighbouring quads share their corners: the outer edge's, the inner one's, and then the feet of their walls.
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
            last = next;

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
