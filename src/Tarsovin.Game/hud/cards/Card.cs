namespace vantor.engine;

/// <summary>
/// One panel of a <see cref="CardLayout{T}"/>. The parameters are the cards that are shown before or after it.
/// </summary>
public interface ICard<T>
{
    void OnDidShow(ICard<T>? previous);
    void OnDidHide(ICard<T>? next);
    void OnWillShow(ICard<T>? previous);
    void OnWillHide(ICard<T>? next);
    void OnAddedToLayout(CardLayout<T> layout);
    void OnReload();

    /// <summary>The node that is activated to show the card, and deactivated to hide it.</summary>
    Node GetSceneObject();
}

/// <summary>A component that can be a card in a layout whose owner is a <typeparamref name="T"/>.</summary>
public class Card<T> : Component, ICard<T>
{
    public CardLayout<T>? layout;

    /// <summary>The owner of the layout; null until the card has been added to one.</summary>
    public T? parent => layout == null ? default : layout.parent;

    public virtual void OnDidShow(ICard<T>? previous) { }

    public virtual void OnDidHide(ICard<T>? next) { }

    public virtual void OnWillShow(ICard<T>? previous) { }

    public virtual void OnWillHide(ICard<T>? next) { }

    public virtual void OnReload() { }

    public virtual void OnAddedToLayout(CardLayout<T> layout) => this.layout = layout;

    public Node GetSceneObject() => Node;
}
