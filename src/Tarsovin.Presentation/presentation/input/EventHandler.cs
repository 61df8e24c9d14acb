// System has a delegate of the same name.
global using EventHandler = vantor.engine.EventHandler;

namespace vantor.engine;

/// <summary>Handles touches and the mouse. See <see cref="InputEvents"/>.</summary>
public interface IEventHandler : IFingerTarget
{
    EventHandler.Outcome TouchBegin(TouchEvent touch);
    EventHandler.Outcome TouchMove(TouchEvent touch);
    void TouchEnd(TouchEvent touch);
    EventHandler.Outcome HoverBegin(TouchEvent touch);
    EventHandler.Outcome HoverMove(TouchEvent touch);
    void HoverEnd(TouchEvent touch);
}

/// <summary>
/// The base class of components that handle touches. A handler receives touches on a flat collider of its own node,
/// on a mesh collider of a child node, and on its widget or the widgets in it, except for controls. With
/// <see cref="InputEvents.Subscribe"/>, it also receives touches that no other handler has claimed.
/// </summary>
public abstract class EventHandler : Component, IEventHandler
{
    public enum Outcome
    {
        /// <summary>The handlers after this one do not receive the touch.</summary>
        Claim,
        Ignored,

        /// <summary>This handler receives the touch, and the ones after it can too.</summary>
        Observed,
    }

    public abstract Outcome TouchBegin(TouchEvent touch);

    public virtual void TouchEnd(TouchEvent touch) { }

    public virtual Outcome TouchMove(TouchEvent touch) => Outcome.Ignored;

    public virtual Outcome HoverBegin(TouchEvent touch) => Outcome.Ignored;

    public virtual Outcome HoverMove(TouchEvent touch) => Outcome.Ignored;

    public virtual void HoverEnd(TouchEvent touch) { }
}

/// <summary>Has no effect. A widget that should not block touches has <see cref="PassesClicks"/>.</summary>
public class InputEventsIgnoreGraphicRaycast : Component;
