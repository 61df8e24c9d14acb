namespace Tarsovin.Engine;

/// <summary>A behaviour that lives on a node.</summary>
public abstract class Component : SceneObject
{
    Node? node;

    /// <summary>The node this is attached to. A component that has none yet gets a bare one of its own.</summary>
    public Node Node => node ?? new Node(GetType().Name).With(this);

    /// <summary>A disabled component gets no frames; its node and its routines go on.</summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            if (node != null)
                Settle();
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
        Retire();
        node?.Detach(this);
    }
}
