namespace com.vantorstudios.foundation;

// Creates meshes along a loop on the terrain, with a vertex at every interval. Their u coordinates are the distance
// along the loop. The samplers are the surfaces that make up the terrain.
public partial class MeshTool3d
{
    /// <summary>
    /// Creates a wall along the loop. <paramref name="slant"/> moves its foot to the right of the loop's direction.
    /// </summary>
    public MeshBuilder GenerateRibbon(
        List<Vertex> loop,
        IReadOnlyList<MeshTool3d> samplers,
        float interval,
        float height,
        float slant
    )
    {
        var outline = GenerateOutline(loop, samplers, interval);
        var foot = slant == 0 ? outline : Shrink(outline, samplers, slant);
        var builder = new MeshBuilder(3 * outline.Count);
        foreach (var (here, next, startU, endU) in Stretches(outline))
        {
            var footHere = foot[here].Clone().SetUv1(startU, 0).SetUv2(0, 0);
            var footNext = foot[next].Clone().SetUv1(endU, 0).SetUv2(1, 0);
            var topNext = Raised(outline[next], height).SetUv1(endU, 1).SetUv2(1, 1);
            var topHere = Raised(outline[here], height).SetUv1(startU, 1).SetUv2(0, 1);
            builder.AddTriangle(footHere, topNext, topHere);
            builder.AddTriangle(footNext, topNext, footHere);
        }
        return builder;
    }

    /// <summary>Creates a band that lies on the terrain. The terrain's texture coordinates become uv2.</summary>
    public MeshBuilder GenerateStrip(
        List<Vertex> loop,
        IReadOnlyList<MeshTool3d> samplers,
        float interval,
        float inset,
        float outset
    )
    {
        var outer = GenerateOutline(loop, samplers, interval);
        var inner = Shrink(outer, samplers, inset);
        if (outset != 0)
            outer = Shrink(outer, samplers, -outset);

        var builder = new MeshBuilder(3 * outer.Count);
        foreach (var (here, next, startU, endU) in Stretches(outer))
        {
            var (outerHere, innerNext) = (Remapped(outer[here], startU, 0), Remapped(inner[next], endU, 1));
            builder.AddTriangle(outerHere, innerNext, Remapped(inner[here], startU, 1));
            builder.AddTriangle(Remapped(outer[next], endU, 0), innerNext, outerHere);
        }
        return builder;

        static Vertex Remapped(Vertex sample, float u, float v) => sample.Clone().SetUv2(sample.uv1).SetUv1(u, v);
    }

    /// <summary>Creates a raised bar with a wall on each side. Its top has the terrain's texture coordinates.</summary>
    public MeshBuilder GenerateBeam(
        List<Vertex> loop,
        IReadOnlyList<MeshTool3d> samplers,
        float thickness,
        float interval,
        float height
    )
    {
        var outer = GenerateOutline(loop, samplers, interval);
        var inner = Shrink(outer, samplers, thickness);
        var builder = new MeshBuilder(3 * outer.Count);
        foreach (var (here, next, startU, endU) in Stretches(outer))
        {
            builder.AddTriangle(Top(outer[here]), Top(inner[next]), Top(inner[here]));
            builder.AddTriangle(Top(outer[next]), Top(inner[next]), Top(outer[here]));

            builder.AddTriangle(Foot(outer[here], startU), Rim(outer[next], endU), Rim(outer[here], startU));
            builder.AddTriangle(Rim(outer[next], endU), Foot(outer[here], startU), Foot(outer[next], endU));

            builder.AddTriangle(Foot(inner[here], startU), Rim(inner[here], startU), Rim(inner[next], endU));
            builder.AddTriangle(Foot(inner[next], endU), Foot(inner[here], startU), Rim(inner[next], endU));
        }
        return builder;

        Vertex Top(Vertex sample) => Raised(sample, height);
        Vertex Rim(Vertex sample, float u) => Top(sample).SetUv1(u, 1);
        static Vertex Foot(Vertex sample, float u) => sample.Clone().SetUv1(u, 0);
    }

    // A higher point has a smaller z.
    static Vertex Raised(Vertex vertex, float height) => vertex - new Vector3(0, 0, height);

    /// <summary>The pairs of adjacent samples, with their distances along the loop.</summary>
    static IEnumerable<(int here, int next, float startU, float endU)> Stretches(List<Vertex> outline)
    {
        float startU = 0f;
        for (int here = 0; here < outline.Count; here++)
        {
            int next = (here + 1) % outline.Count;
            float endU = startU + Vector3.Distance(outline[here].position, outline[next].position);
            yield return (here, next, startU, endU);
            startU = endU;
        }
    }
}
