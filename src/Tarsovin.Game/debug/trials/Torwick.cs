namespace vantor.game;

/// <summary>Cuts a unit square out of a mesh each time it is enabled.</summary>
public class Torwick : Component
{
    public required MeshNode meshFilter;
    public required MeshNode output;
    public required MeshNode line;
    public MeshTool3d? mt;
    public MeshTool3d? sub;

    public static SvgPolygon GetPolygon() => new(Vector2.Zero, [new(0, 0), new(1, 0), new(1, 1), new(0, 1)]);

    /// <summary>Despite its name, this shows the mesh without the square.</summary>
    public void ExtractMesh()
    {
        DebugGizmos.Clear();
        Gizmos.color = Colors.Green;
        mt = new MeshTool3d(meshFilter);
        sub = mt.Cutout(GetPolygon(), 0);
        output.Mesh = sub.GenerateMesh().ToMesh();
        Log.Debug("made on-off mesh with {0} vertices", output.Mesh.Vertices.Length);
    }

    /// <summary>Despite its name, this keeps only the square and computes no outline.</summary>
    public void ComputeOutline()
    {
        sub = mt?.Extract(GetPolygon(), 0);
        Log.Debug("made on-off outline mesh with {0} vertices", line.Mesh?.Vertices.Length);
    }

    protected override void WhenEnabled() => ExtractMesh();
}
