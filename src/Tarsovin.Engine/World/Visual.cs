namespace Tarsovin.Engine;

/// <summary>
/// A node that cameras draw. They sort nodes by their shaders' blend mode (solid, decal, overlay), then by
/// <see cref="Order"/>, and then by height, from the lowest to the highest.
/// </summary>
public abstract class Visual(string name) : Node(name)
{
    static readonly List<Visual> live = [];
    static long enablings;
    int slot = -1;

    internal static IReadOnlyList<Visual> Live => live;

    /// <summary>Whether it is drawn. Hiding it does not affect its components and children.</summary>
    public bool Visible { get; set; } = true;

    /// <summary>
    /// The material, which several nodes may share; null for the default shader of this type of node.
    /// </summary>
    public ShaderMaterial? Material { get; set; }
    public int Order { get; set; }

    /// <summary>
    /// Breaks ties in the sorting. Otherwise, nodes could change places from frame to frame, and flicker.
    /// </summary>
    internal long Sequence { get; private set; }

    protected abstract string DefaultShader { get; }

    /// <summary>
    /// A material for this node alone. If another one was assigned to <see cref="Material"/>, this replaces it by a
    /// copy.
    /// </summary>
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

    /// <summary>
    /// Logs an exception from drawing the node. Cameras then leave it out until it is enabled again.
    /// </summary>
    internal void LeaveOut(Exception exception)
    {
        WhenDisabled();
        EngineLog.Exception(exception, $"Drawing '{Path}'");
    }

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
