namespace com.vantorstudios.foundation;

/// <summary>Shows a <see cref="MutableMesh"/> in the interface, in the widget's colour.</summary>
public class UiMeshRenderer : MeshWidget
{
    MutableMesh? _mesh;

    public MutableMesh? sharedMesh
    {
        get => _mesh;
        set
        {
            _mesh = value;
            MarkDirty();
        }
    }

    public Picture? mainTexture => Picture;

    // The vertices stay white because the widget's colour is applied as it is drawn.
    protected override void Build(Mesh mesh)
    {
        mesh.Clear();
        _mesh?.PopulateVertexHelper(mesh, this);
    }
}
