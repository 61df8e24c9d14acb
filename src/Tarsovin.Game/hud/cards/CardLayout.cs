using System.Collections;

namespace vantor.engine;

/// <summary>A set of named panels, of which only one is shown at a time.</summary>
public partial class CardLayout<T>(T parent) : IEnumerable<KeyValuePair<string, ICard<T>?>>
{
    public readonly T parent = parent;
    public readonly OrderedDictionary<string, ICard<T>?> cards = [];
    public ICard<T>? current;

    /// <summary>The name of the current card. Only valid while <see cref="current"/> is not null.</summary>
    public string? currentName { get; private set; }

    public void Add(string name, Component? script) => Add(name, script == null ? null : new ScriptCard(script));

    public void Add(string name, Node? gob) => Add(name, gob == null ? null : new SceneObjectCard(gob));

    public void Add(string name, Widget? group) => Add(name, group == null ? null : new CanvasGroupCard(group));

    public void Add(string name, SceneObject? component) =>
        Add(name, component == null ? null : new ComponentCard(component));

    public void Add(string name, Card<T>? card) => Add(name, (ICard<T>?)card);

    /// <summary>The card is hidden until <see cref="Switch"/> shows it.</summary>
    public void Add(string name, ICard<T>? card)
    {
        if (card == null)
            Log.Warning("Registering layout card '{0}' that is null.", name);
        if (ContainsCard(name))
            Log.Debug("CardLayout already contains key '{0}'. The new value overwrites previous value.", name);
        cards[name] = card;
        card?.OnAddedToLayout(this);
        card?.GetSceneObject().Active = false;
    }

    public bool ContainsCard(string name) => cards.ContainsKey(name);

    public void Reload() => current?.OnReload();

    /// <summary>Whether the card with this name is shown.</summary>
    public bool Current(string? name) => current != null && currentName == name;

    public ICard<T>? Get(string? name) =>
        Find(
            name,
            "Cannot get card '{0}', it doesn't exist.",
            "Card '{0}' is registered, but its value is null. (called via Get(name) method) "
        );

    /// <summary>
    /// Shows a card and returns it. If it is already shown, it is only refreshed, unless forced. If there is no such
    /// card, hides the current one and returns null.
    /// </summary>
    public ICard<T>? Switch(string? name, bool force = false)
    {
        var target = Find(
            name,
            "Cannot switch to card '{0}', it doesn't exist.",
            "Card '{0}' is registered, but its value is null."
        );
        var previous = current;
        if (target == previous && !force)
        {
            Reload();
            return current;
        }

        if (target != null)
        {
            target.GetSceneObject().Active = true;
            target.OnWillShow(previous);
            target.OnReload();
        }
        if (previous != null)
        {
            previous.OnWillHide(target);
            previous.OnDidHide(target);
            previous.GetSceneObject().Active = previous == target;
        }
        target?.OnDidShow(previous);
        (currentName, current) = (name, target);
        return target;
    }

    public IEnumerator<KeyValuePair<string, ICard<T>?>> GetEnumerator() => cards.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    ICard<T>? Find(string? name, string warningIfUnknown, string warningIfEmpty)
    {
        if (name == null)
            return null;
        if (!cards.TryGetValue(name, out var card))
            Log.Warning(warningIfUnknown, name);
        else if (card == null)
            Log.Warning(warningIfEmpty, name);
        return card;
    }
}
