/*
 * The Add overloads of CardLayout wrap a component, widget or node in one of these adapters, so
 * that Switch can treat it as a card by toggling the node from GetSceneObject. The wrapped object
 * is not told about being shown, hidden or reloaded, because those callbacks are empty and not
 * virtual. Get and Switch return the adapter, not the object inside.
 */
namespace vantor.engine;

public partial class CardLayout<T>
{
    /// <summary>Allows other objects to be shown and hidden like a card.</summary>
    public abstract class Adapter : ICard<T>
    {
        public CardLayout<T>? layout;

        public virtual void OnAddedToLayout(CardLayout<T> layout) => this.layout = layout;

        public abstract Node GetSceneObject();

        public void OnDidShow(ICard<T>? previous) { }

        public void OnDidHide(ICard<T>? next) { }

        public void OnWillShow(ICard<T>? previous) { }

        public void OnWillHide(ICard<T>? next) { }

        public void OnReload() { }
    }

    public class ScriptCard(Component script) : Adapter
    {
        public readonly Component script = script;

        public override Node GetSceneObject() => script.Node;
    }

    public class ComponentCard(SceneObject component) : Adapter
    {
        public readonly SceneObject component = component;

        /// <summary>
        /// A node stands for itself and a component for the node it sits on; any other kind of
        /// SceneObject makes the cast throw.
        /// </summary>
        public override Node GetSceneObject() => component as Node ?? ((Component)component).Node;
    }

    public class CanvasGroupCard(Widget group) : Adapter
    {
        public readonly Widget group = group;

        public override Node GetSceneObject() => group;
    }

    public class SceneObjectCard(Node gob) : Adapter
    {
        public readonly Node gob = gob;

        public override Node GetSceneObject() => gob;
    }
}
