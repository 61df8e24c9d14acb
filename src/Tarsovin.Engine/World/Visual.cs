namespace Tarsovin.Engine;

/// <summary>
/// A node that cameras draw. Solid meshes come first; then see-through things by <see cref="Order"/> and, within one
/// order, from the highest z to the lowest.
/// </summary>
public abstract class Visual(string name) : Node(name)
{
    static readonly List<Visual> live = [];
    static long enablings;
    int slot = -1;

    internal static IReadOnlyList<Visual> Live => live;

    /// <summary>Hides the drawing alone; its components and children go on.</summary>
    public bool Visible { get; set; } = true;

    /// <summary>May be shared by many nodes; none is the usual shader for the kind of node.</summary>
    public ShaderMaterial? Material { get; set; }
    public int Order { get; set; }

    /// <summary>Breaks ties in sorting, so that equals do not flicker.</summary>
    internal long Sequence { get; private set; }

    protected abstract string DefaultShader { get; }

    /// <summary>A material that only this node uses: on the first call, a copy of the one it has.</summary>
    public ShaderMaterial OwnMaterial
    {
        get
        {
            if (field == null || field != Material)
                Material = field = Material?.Copy() ?? new ShaderMaterial(DefaultShader);
            return field;
        }
    }

    internal string Shader => Material?.Shader ?? DefaultShader;

    protected internal sealed override void WhenEnabled()
    {
        Sequence = enablings++;
        slot = live.Count;
        live.Add(this);
    }

    protected internal sealed override void WhenDisabled()
    {
        if (slot < 0)
            return;
        live[slot] = live[^1];
        live[slot].slot = slot;
        live.RemoveAt(live.Count - 1);
        slot = -1;
    }
}
