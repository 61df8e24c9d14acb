namespace com.vantorstudios.foundation;

/// <summary>A widget that shows a <see cref="MutableMesh"/> in the widget's colour.</summary>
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

    // The vertices stay white, because the widget's colour is applied when drawing.
    protected override void Build(Mesh mesh)
    {
        mesh.Clear();
        _mesh?.PopulateVertexHelper(mesh, this);
    }
}
