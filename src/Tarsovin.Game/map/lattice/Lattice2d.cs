/*
 * Keeps a mesh's material supplied with the base class's colour texture and finds the cells within
 * an area. Starting up builds the look-up grid, which the area queries need, and then the texture;
 * SimulateQ0 afterwards uploads changed colours.
 */
namespace vantor.game;

/// <summary>The touch map's lattice, whose colours a shader draws on a flat mesh.</summary>
public class Lattice2d : Lattice
{
    const string attribLookup = "_Lookup";
    const int SamplesAcross = 25;

    /// <summary>The rectangle that the mesh covers.</summary>
    public Rect rectTransform;
    public MeshNode? meshRenderer;
    public bool isShaderSupported = true;

    public override Rect GetLatticeBounds() => rectTransform;

    public override void SimulateQ0(WorldSimulation global, WorldController world) => UpdateColors();

    /// <summary>The cells at the points of a regular grid over the rectangle, row by row. Some may repeat.</summary>
    public Hex[] GetHexesAt(Rect bounds)
    {
        List<Hex> found = [];
        for (int row = 0; row < SamplesAcross; row++)
        for (int column = 0; column < SamplesAcross; column++)
        {
            // Dividing by 25 leaves out the far edges: a width of 100 is sampled at 0, 4, up to
            // 96.
            var sample = bounds.Min + bounds.Size * new Vector2(column, row) / SamplesAcross;
            // Drops only consecutive repeats, so a cell spanning two sample rows can return.
            if (GetHexAt(sample) is { } hex && hex != found.LastOrDefault())
                found.Add(hex);
        }
        return [.. found];
    }

    public Hex[] GetHexesAt(PolygonCollider collider)
    {
        var corners = collider.Points.Select(point => collider.Node.ToWorld(point.ToVector3(0)).XY()).ToList();
        var min = corners.Aggregate(Vector2.Min);
        var size = corners.Aggregate(Vector2.Max) - min;
        // Uses the corners' bounding box, so cells outside the polygon can be included.
        return GetHexesAt(new Rect(min.X, min.Y, size.X, size.Y));
    }

    public override void UpdateColors()
    {
        // When skipped, isDirty stays set and changes keep collecting.
        if (isShaderSupported)
            base.UpdateColors();
    }

    public override void SetupTexture()
    {
        base.SetupTexture();
        // The base call creates a new canvas, so the material must receive it again.
        meshRenderer?.Material?.Set(attribLookup, canvas);
    }

    protected override void WhenStarted()
    {
        // Must precede the base call, which runs SetupTexture and needs the mesh.
        meshRenderer ??= Get<MeshNode>();
        base.WhenStarted();
        isShaderSupported = meshRenderer?.Material != null;
        Log.Info(
            "Hex shader is {0} supported. With shader version: {1}, type: {2}",
            isShaderSupported ? "yes" : "not",
            330,
            "OpenGLCore"
        );
        if (App.sharedSettings.potato || !isShaderSupported)
            Node.Active = false;
    }
}
