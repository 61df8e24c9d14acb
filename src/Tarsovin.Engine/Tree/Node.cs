namespace Tarsovin.Engine;

/// <summary>One place in the scene tree. It is silent until it hangs, active, under a scene's root.</summary>
public partial class Node : SceneObject
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];

    public Node()
    {
        Name = GetType().Name;
    }

    public Node(string name, params ReadOnlySpan<Node> children)
    {
        Name = name;
        foreach (var child in children)
            Add(child);
    }

    public string Name { get; set; }
    public string? Tag { get; set; }

    /// <summary>0 to 31; cameras and picking choose layers by mask. See <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>The node's own switch.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Parent?.OnChildrenChanged();
            RefreshLiveness();
        }
    } = true;

    /// <summary>Active, like all its ancestors up to a loaded scene.</summary>
    public bool IsLive { get; private set; }

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null || value == SiblingIndex)
                return;
            Parent.children.Remove(this);
            Parent.children.Insert(Maths.Clamp(value, 0, Parent.children.Count), this);
            Parent.OnChildrenChanged();
        }
    }

    internal bool IsSceneRoot { get; set; }
    internal override Node Home => this;

    /// <summary>Makes a node, or a component's node, the last child, keeping its local transform.</summary>
    public T Add<T>(T child)
        where T : SceneObject
    {
        child.Home.SetParent(this);
        return child;
    }

    public T Attach<T>(T component)
        where T : Component
    {
        component.Bind(this);
        components.Add(component);
        component.Settle();
        return component;
    }

    /// <summary>Moves the node in the tree. A null parent detaches it, which silences it.</summary>
    public void SetParent(Node? parent, bool keepWorld = false)
    {
        if (parent == Parent || IsGone)
            return;
        if (parent != null && parent.IsInside(this))
            throw new InvalidOperationException($"'{Path}' cannot hang under itself.");

        var (position, rotation, scale) = keepWorld ? (WorldPosition, WorldRotation, WorldScale) : default;
        Relink(parent);
        if (keepWorld)
        {
            WorldPosition = position;
            WorldRotation = rotation;
            WorldScale = scale;
        }
        RefreshLiveness();
    }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    public void DestroyChildren()
    {
        foreach (var child in children.ToArray())
        {
            child.Active = false;
            child.Destroy();
        }
    }

    /// <summary>True for the ancestor itself and for everything under it.</summary>
    public bool IsInside(Node ancestor) => this == ancestor || (Parent?.IsInside(ancestor) ?? false);

    /// <summary>The descendant at a path of names such as "Panel/Title", active or not.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var name in path.Split('/'))
            node = node?.children.Find(child => child.Name == name);
        return node;
    }

    public override string ToString() => Name;

    /// <summary>A child came, went, moved among its siblings or was switched on or off.</summary>
    protected internal virtual void OnChildrenChanged() => InvalidateLayout();

    protected internal virtual void OnParentChanged() { }

    /// <summary>Reaches the nearest widget at or above this node.</summary>
    internal virtual void InvalidateLayout() => Parent?.InvalidateLayout();

    internal void Detach(Component component) => components.Remove(component);

    internal void Collect<T>(List<T> found, bool includeInactive)
        where T : class
    {
        if (this is T self)
            found.Add(self);
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in children)
            if (includeInactive || child.Active)
                child.Collect(found, includeInactive);
    }

    /// <summary>Sets the flags of the whole branch before any hook runs, so that hooks see a consistent tree.</summary>
    internal bool MarkLiveness()
    {
        bool live = Active && !IsGone && (IsSceneRoot || (Parent?.IsLive ?? false));
        if (live == IsLive)
            return false;
        IsLive = live;
        foreach (var child in children)
            child.MarkLiveness();
        return true;
    }

    internal void SettleBranch()
    {
        // Hooks may rearrange the children.
        if (children.Count > 0)
            foreach (var child in children.ToArray())
                child.SettleBranch();
        Settle();
        for (int i = 0; i < components.Count; i++)
            components[i].Settle();
    }

    internal override void DestroyNow()
    {
        if (IsGone)
            return;
        Active = false;
        RetireBranch();
        Relink(null);
    }

    void RefreshLiveness()
    {
        if (!MarkLiveness())
            return;
        if (!IsLive)
            Routines.StopThoseOfSilentNodes();
        SettleBranch();
    }

    void RetireBranch()
    {
        foreach (var component in components.ToArray())
            component.Retire();
        Retire();
        foreach (var child in children.ToArray())
            child.RetireBranch();
    }

    void Relink(Node? parent)
    {
        var previous = Parent;
        previous?.children.Remove(this);
        Parent = parent;
        parent?.children.Add(this);
        InvalidateWorld();
        previous?.OnChildrenChanged();
        parent?.OnChildrenChanged();
        OnParentChanged();
    }
}
