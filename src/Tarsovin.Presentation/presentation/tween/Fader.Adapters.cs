/*
 * Translates a fader's alpha, activation and interaction calls into what the faded object offers,
 * such as a widget's opacity, a colour's alpha or a material's value. The fader stores no current
 * alpha: each step reads GetAlpha, adds the change and writes the result with SetAlpha. Adapters
 * for nodes share their handling of destruction and activation through FadeNode. GroupAdapter and
 * InverseAdapter wrap other adapters, so they can be nested.
 */
namespace vantor.engine;

public partial class Fader
{
    /// <summary>Gives a <see cref="Fader"/> access to the object that it fades.</summary>
    public interface IFadeAdapter
    {
        /// <summary>Whether the object has been destroyed. That ends the fade.</summary>
        bool IsGone => false;

        void SetAlpha(float a);
        /// <summary>
        /// A fade advances from this value, so it has to reflect what SetAlpha last stored.
        /// </summary>
        float GetAlpha();
        /// <summary>
        /// Called with true before a fade-in starts, but with false only after a fade-out has
        /// reached a minimum alpha of 0.
        /// </summary>
        void SetActive(bool state);
        /// <summary>
        /// Called when a fade starts, not when it ends, so an object that is fading out stops
        /// reacting at once.
        /// </summary>
        void SetInteractable(bool state);
        string GetDebugName();
    }

    /// <summary>Fades a node, and activates or deactivates it.</summary>
    public abstract class FadeNode(Node node) : IFadeAdapter
    {
        public bool IsGone => node.IsGone;

        public abstract void SetAlpha(float a);

        public abstract float GetAlpha();

        public virtual void SetActive(bool state) => node.Active = state;

        public virtual void SetInteractable(bool state) { }

        public virtual string GetDebugName() => node.Name;
    }

    public class FadeCanvasGroup(Widget group) : FadeNode(group)
    {
        public override void SetAlpha(float a) => group.Opacity = a;

        public override float GetAlpha() => group.Opacity;

        public override void SetInteractable(bool state) => group.Interactable = state;
    }

    public class FadeGraphic(Graphic graphic) : FadeNode(graphic)
    {
        public override void SetAlpha(float a) => graphic.Color = graphic.Color.WithAlpha(a);

        public override float GetAlpha() => graphic.Color.A;

        public override string GetDebugName() => Utils.GetSceneObjectPath(graphic);
    }

    public class FadeImage(Image image) : FadeGraphic(image);

    public class FadeSpriteRenderer(SpriteNode sprite) : FadeNode(sprite)
    {
        public override void SetAlpha(float a) => sprite.Color = sprite.Color.WithAlpha(a);

        public override float GetAlpha() => sprite.Color.A;
    }

    public class FadeStateSprite(StateSprite stateSprite) : FadeNode(stateSprite.Node)
    {
        public override void SetAlpha(float a) => stateSprite.alpha = a;

        public override float GetAlpha() => stateSprite.alpha;
    }

    public class FadeMeshRenderer(MeshNode renderer) : FadeNode(renderer)
    {
        const string attribColor = "_Color";

        public override void SetAlpha(float a) =>
            renderer.OwnMaterial.Set(attribColor, renderer.OwnMaterial.GetColor(attribColor).WithAlpha(a));

        public override float GetAlpha() => renderer.OwnMaterial.GetColor(attribColor).A;

        /// <summary>
        /// Hides only the mesh and leaves the node active, unlike the other node adapters.
        /// </summary>
        public override void SetActive(bool state) => renderer.Visible = state;
    }

    /// <summary>Changes a material's fill value instead of its alpha.</summary>
    public class FadeMaterial(ShaderMaterial material) : IFadeAdapter
    {
        const string attribFill = "_Fill";

        public void SetAlpha(float a) => material.Set(attribFill, a);

        public float GetAlpha() => material.GetFloat(attribFill);

        public void SetActive(bool state) { }

        public void SetInteractable(bool state) { }

        public string GetDebugName() => material.Shader;
    }

    /// <summary>Fades several objects together. Their state is read from the first one.</summary>
    public class GroupAdapter(params IEnumerable<IFadeAdapter> adapters) : IFadeAdapter
    {
        public readonly List<IFadeAdapter> adapters = [.. adapters];

        /// <summary>
        /// Only the first adapter can end the fade. An empty group never counts as gone.
        /// </summary>
        public bool IsGone => adapters is [{ IsGone: true }, ..];

        public void SetAlpha(float a)
        {
            foreach (var adapter in adapters)
                adapter.SetAlpha(a);
        }

        /// <summary>
        /// The next step is based on this value and written to all adapters, so one that started at
        /// a different alpha jumps to the first one's.
        /// </summary>
        public float GetAlpha() => adapters is [var first, ..] ? first.GetAlpha() : 0;

        public void SetActive(bool state) => adapters.ForEach(adapter => adapter.SetActive(state));

        public void SetInteractable(bool state) => adapters.ForEach(adapter => adapter.SetInteractable(state));

        public string GetDebugName() => adapters is [var first, ..] ? first.GetDebugName() : "empty group";
    }

    /// <summary>
    /// Fades an object in when the fader fades out, and the reverse. Use it in a group to cross-fade.
    /// </summary>
    public class InverseAdapter(IFadeAdapter adapter) : IFadeAdapter
    {
        public bool IsGone => adapter.IsGone;

        /// <summary>
        /// Derives the whole state from alpha: 0.25 gives 0.75, active but not interactable, and 1
        /// gives 0 and deactivates the object. It is interactable only once fully shown.
        /// </summary>
        public void SetAlpha(float a)
        {
            float inverse = 1 - a;
            adapter.SetAlpha(inverse);
            adapter.SetActive(inverse > 0);
            adapter.SetInteractable(inverse >= 1);
        }

        public float GetAlpha() => 1 - adapter.GetAlpha();

        /// <summary>
        /// Ignored because SetAlpha decides this. Passing it on would deactivate the object when a
        /// fader is created with alpha 0, just when the object should be fully visible.
        /// </summary>
        public void SetActive(bool state) { }

        public void SetInteractable(bool state) { }

        public string GetDebugName() => adapter.GetDebugName();
    }

    public class NullAdapter : IFadeAdapter
    {
        public void SetAlpha(float a) { }

        /// <summary>
        /// Makes a fader without an object start as hidden.
        /// </summary>
        public float GetAlpha() => 0;

        public void SetActive(bool state) { }

        public void SetInteractable(bool state) { }

        public string GetDebugName() => "null adapter";
    }
}
