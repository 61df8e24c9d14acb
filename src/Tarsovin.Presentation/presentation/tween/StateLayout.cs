namespace vantor.engine;

/// <summary>Shows different nodes in each state, and hides those of the other states.</summary>
public class StateLayout<T>
    where T : notnull
{
    readonly Dictionary<T, State> states = [];

    sealed class State
    {
        public readonly List<Node> objects = [];
        public Control[] selectableObjects = [];
        public bool selectableInteractive;
    }

    public void Add(T state, params Node[] objects)
    {
        states.TryAdd(state, new State());
        states[state].objects.AddRange(objects);
    }

    public void Add(T state, params Component[] objects) => Add(state, objects.Map(component => component.Node));

    /// <summary>
    /// Sets controls that are shown in this state, and whether they can be used then. Other states hide them only if
    /// they were also passed to <see cref="Add(T, Node[])"/>.
    /// </summary>
    public void AddSelectable(T state, bool interactive = true, params Control[] selectables)
    {
        if (states.TryGetValue(state, out var found))
            (found.selectableObjects, found.selectableInteractive) = ([.. selectables], interactive);
        else
            Log.Warning("Failed to find state {0}, cannot add selectable(s)", state);
    }

    public void Switch(T state)
    {
        foreach (var node in states.Values.SelectMany(other => other.objects))
            node.Active = false;
        if (!states.TryGetValue(state, out var chosen))
        {
            Log.Error("Failed to change state to {0}", state);
            return;
        }

        foreach (var node in chosen.objects)
            node.Active = true;
        foreach (var control in chosen.selectableObjects)
            (control.Active, control.Interactable) = (true, chosen.selectableInteractive);
    }

    public void DisableObject(T state, Node obj)
    {
        if (states.TryGetValue(state, out var found) && found.objects.Contains(obj))
            obj.Active = false;
    }
}
