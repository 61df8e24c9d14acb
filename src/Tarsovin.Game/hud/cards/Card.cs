namespace vantor.engine;

/// <summary>One panel of a <see cref="CardLayout{T}"/>. Each notice names the card that it swaps places with.</summary>
public interface ICard<T>
{
    void OnDidShow(ICard<T>? previous);
    void OnDidHide(ICard<T>? next);
    void OnWillShow(ICard<T>? previous);
    void OnWillHide(ICard<T>? next);
    void OnAddedToLayout(CardLayout<T> layout);
    void OnReload();

    /// <summary>The node that is switched on and off to show and hide the card.</summary>
    Node GetSceneObject();
}

/// <summary>A component that is a card of a layout whose owner is a <typeparamref name="T"/>.</summary>
public class Card<T> : Component, ICard<T>
{
    public CardLayout<T>? layout;

    /// <summary>The layout's owner; none until the card has been added to one.</summary>
    public T? parent => layout == null ? default : layout.parent;

    public virtual void OnDidShow(ICard<T>? previous) { }

    public virtual void OnDidHide(ICard<T>? next) { }

    public virtual void OnWillShow(ICard<T>? previous) { }

    public virtual void OnWillHide(ICard<T>? next) { }

    public virtual void OnReload() { }

    public virtual void OnAddedToLayout(CardLayout<T> layout) => this.layout = layout;

    public Node GetSceneObject() => Node;
}
