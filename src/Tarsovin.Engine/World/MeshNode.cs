namespace Tarsovin.Engine;

/// <summary>Draws a mesh; without a material, solid and lit in its vertex colours.</summary>
public class MeshNode : Visual
{
    public MeshNode(string name = "Mesh", Mesh? mesh = null, Material? material = null)
        : base(name)
    {
        Mesh = mesh;
        Material = material;
    }

    public Mesh? Mesh { get; set; }

    /// <summary>Values for this node alone, which the shader reads in place of the shared material's.</summary>
    public Material Overrides
    {
        get => OverridesIfAny ??= new Material(DefaultShader);
        set => OverridesIfAny = value;
    }

    internal Material? OverridesIfAny { get; private set; }

    protected override string DefaultShader => "lit";
}
