namespace Tarsovin.Engine;

/// <summary>Draws a mesh. Without a material, it is opaque and lit, and has its vertex colours.</summary>
public class MeshNode : Visual
{
    public MeshNode(string name = "Mesh", Mesh? mesh = null, ShaderMaterial? material = null)
        : base(name)
    {
        Mesh = mesh;
        Material = material;
    }

    public Mesh? Mesh { get; set; }

    /// <summary>
    /// Makes the mesh that replaces <see cref="Mesh"/> when a camera first has the node in view. Until then, Mesh only
    /// gives the node its bounds.
    /// </summary>
    public Func<Mesh?>? MakeWhenInView { get; set; }

    /// <summary>
    /// Hides small details from a distance: a camera does not draw the node if half the height of its view, measured at
    /// the mesh in world units, is more than this.
    /// </summary>
    public float MaxViewHalfHeight { get; set; } = float.PositiveInfinity;

    /// <summary>Values for this node alone. They override those of the material.</summary>
    public ShaderMaterial Overrides
    {
        get => OverridesIfAny ??= new ShaderMaterial(DefaultShader);
        set => OverridesIfAny = value;
    }

    internal ShaderMaterial? OverridesIfAny { get; private set; }

    protected override string DefaultShader => "lit";
}
