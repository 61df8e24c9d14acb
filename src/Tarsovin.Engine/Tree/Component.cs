namespace Tarsovin.Engine;

/// <summary>A behaviour that is attached to a node.</summary>
public abstract class Component : SceneObject
{
    Node? node;

    /// <summary>The node that this is attached to. If there is none yet, a new one is created.</summary>
    public Node Node => node ?? new Node(GetType().Name).With(this);

    /// <summary>
    /// False turns off the component's frame hooks and pointer events, but neither its routines nor its node.
    /// </summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            if (node != null)
                SyncState();
        }
    } = true;

    internal override Node Home => Node;
    private protected override bool WantsToRun => Enabled;

    [return: NotNullIfNotNull(nameof(component))]
    public static implicit operator Node?(Component? component) => component?.Node;

    public override string ToString() => $"{node?.Name} ({GetType().Name})";

    internal void Bind(Node home)
    {
        if (node != null)
            throw new InvalidOperationException($"{GetType().Name} is already attached to '{node.Path}'.");
        node = home;
    }

    internal override void DestroyNow()
    {
        Enabled = false;
        MarkDestroyed();
        node?.Detach(this);
    }
}
