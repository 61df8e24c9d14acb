/*
 * Holds what the territories of both maps share. Subclasses keep the members and their merged
 * loops, pass the outlines through TryUnite whenever these change, and hand the finished band to
 * Show. A failed union is returned as false, so the caller decides which loops remain.
 */
using Clipper2Lib;

namespace vantor.game;

/// <summary>A common border around a changing set of zones and waters, without lines where they touch.</summary>
public abstract class ZoneGroup : Component
{
    // The indices in WorldController.group. Number 2 is not used.
    public const int Insurgent = 0;
    public const int Government = 1;
    public const int Eruption = 3;
    public const int Ping = 4;

    protected const string UnionFailed =
        "The clipping algorithm returned false. Unsure what that means. There are {0} (ignored) solutions and {1} water/zones bits";

    /// <summary>
    /// A loop with exactly five corners is still dropped, and one with six stays.
    /// </summary>
    const int MaxSliverCorners = 5;

    public required MeshNode meshRenderer;

    public MeshNode meshFilter => meshRenderer;

    public abstract bool Contains(ZoneController zone);

    public abstract void Add(ZoneController zone);

    public abstract void Add(WaterController water);

    public abstract void Remove(ZoneController zone);

    public abstract void Remove(WaterController water);

    /// <summary>Unites closed paths, and removes the thin slivers that this creates.</summary>
    protected static bool TryUnite(
        Clipper64 clipper,
        IEnumerable<Path64> subject,
        IEnumerable<Path64> clip,
        out Paths64 loops
    )
    {
        // Even-odd counts within the subject and within the clip separately. A loop nested in
        // another of the same set is therefore a hole: a point inside both is covered twice.
        clipper.AddSubject([.. subject]);
        clipper.AddClip([.. clip]);
        loops = [];
        if (!clipper.Execute(ClipType.Union, FillRule.EvenOdd, loops))
            return false;

        foreach (var sliver in loops.Where(loop => loop.Count <= MaxSliverCorners))
            Log.Verbose(
                "Dropped dodgy polygon with only {0} vertices. Likely there's no visual impact - it's just a side effect from merging polygons.",
                sliver.Count
            );
        loops.RemoveAll(loop => loop.Count <= MaxSliverCorners);
        return true;
    }

    protected void Show(Mesh borders)
    {
        // Clears any sideways offset but keeps Z, which sets the node's depth.
        Node.Position = new(0, 0, Node.Position.Z);
        meshFilter.Mesh = borders;
    }
}
