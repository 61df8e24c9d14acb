namespace Tarsovin.Engine;

/// <summary>Draws a mesh; without a material, solid and lit in its vertex colours.</summary>
public class MeshNode : Visual
{
    public MeshNode(string name = "Mesh", Mesh? mesh = null, ShaderMaterial? material = null)
        : base(name)
    {
        Mesh = mesh;
        Material = material;
    }

    public Mesh? Mesh { get; set; }

    /// <summary>For small detail: a camera skips it when half the height of its view there is more than this.</summary>
    public float WidestView { get; set; } = float.PositiveInfinity;

    /// <summary>Values for this node alone, which the shader reads in place of the shared material's.</summary>
    public ShaderMaterial Overrides
    {
        get => OverridesIfAny ??= new ShaderMaterial(DefaultShader);
        set => OverridesIfAny = value;
    }

    internal ShaderMaterial? OverridesIfAny { get; private set; }

    protected override string DefaultShader => "lit";
}
