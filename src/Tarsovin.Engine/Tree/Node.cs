namespace Tarsovin.Engine;

/// <summary>A node of the scene tree. Its hooks run only while it is active and part of a loaded scene.</summary>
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

    /// <summary>
    /// From 0 to 31. Cameras and <see cref="Picking"/> select layers by a bit mask; see <see cref="Layers"/>.
    /// </summary>
    public int Layer { get; set; }

    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    /// <summary>Whether the node itself is active. See <see cref="IsLive"/> for its ancestors.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Parent?.OnChildrenChanged();
            OnLivenessChanged();
        }
    } = true;

    /// <summary>Whether the node and all its ancestors are active, and belong to a loaded scene.</summary>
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

    /// <summary>Adds a node, or a component's node, as the last child. Its local transform stays the same.</summary>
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
        component.SyncState();
        return component;
    }

    /// <summary>Moves the node in the tree. A null parent removes it, and its hooks no longer run.</summary>
    public void SetParent(Node? parent, bool keepWorld = false)
    {
        if (parent == Parent || IsGone)
            return;
        if (parent != null && parent.IsInside(this))
            throw new InvalidOperationException($"'{Path}' cannot become its own descendant.");

        var (position, rotation, scale) = keepWorld ? (WorldPosition, WorldRotation, WorldScale) : default;
        Relink(parent);
        if (keepWorld)
        {
            WorldPosition = position;
            WorldRotation = rotation;
            WorldScale = scale;
        }
        OnLivenessChanged();
    }

    /// <summary>Makes this the last child: it is drawn in front of its siblings, and is at the end of a row.</summary>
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

    /// <summary>Whether this is the given node or a descendant of it.</summary>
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

    /// <summary>A child was added, removed, reordered, activated or deactivated.</summary>
    protected internal virtual void OnChildrenChanged() => InvalidateLayout();

    protected internal virtual void OnParentChanged() { }

    /// <summary>Invalidates the layout of the nearest widget at or above this node.</summary>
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

    /// <summary>
    /// Updates <see cref="IsLive"/> in the whole branch, and returns whether it changed. This happens before any hook
    /// runs, so that hooks see a consistent tree.
    /// </summary>
    internal bool UpdateIsLive()
    {
        bool live = Active && !IsGone && (IsSceneRoot || (Parent?.IsLive ?? false));
        if (live == IsLive)
            return false;
        IsLive = live;
        foreach (var child in children)
            child.UpdateIsLive();
        return true;
    }

    internal void SyncBranch()
    {
        // Iterate over a copy, because hooks may add and remove children.
        if (children.Count > 0)
            foreach (var child in children.ToArray())
                child.SyncBranch();
        SyncState();
        for (int i = 0; i < components.Count; i++)
            components[i].SyncState();
    }

    internal override void DestroyNow()
    {
        if (IsGone)
            return;
        Active = false;
        MarkBranchDestroyed();
        Relink(null);
    }

    void OnLivenessChanged()
    {
        if (!UpdateIsLive())
            return;
        if (!IsLive)
            Routines.StopOnInactiveNodes();
        SyncBranch();
    }

    void MarkBranchDestroyed()
    {
        foreach (var component in components.ToArray())
            component.MarkDestroyed();
        MarkDestroyed();
        foreach (var child in children.ToArray())
            child.MarkBranchDestroyed();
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
