// Ours, not the delegate of the same name in System.
global using EventHandler = vantor.engine.EventHandler;

namespace vantor.engine;

/// <summary>Takes fingers and the mouse from <see cref="InputEvents"/>.</summary>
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
/// The base of components that take touches. One is found through a collider on its node, a mesh collider on a child,
/// or a widget that catches the pointer at or under its own; or it subscribes for whatever nobody else takes.
/// </summary>
public abstract class EventHandler : Component, IEventHandler
{
    public enum Outcome
    {
        /// <summary>The handler owns the touch, and nobody after it is asked.</summary>
        Claim,
        Ignored,

        /// <summary>The handler follows the touch, but others may still take it.</summary>
        Observed,
    }

    public abstract Outcome TouchBegin(TouchEvent touch);

    public virtual void TouchEnd(TouchEvent touch) { }

    public virtual Outcome TouchMove(TouchEvent touch) => Outcome.Ignored;

    public virtual Outcome HoverBegin(TouchEvent touch) => Outcome.Ignored;

    public virtual Outcome HoverMove(TouchEvent touch) => Outcome.Ignored;

    public virtual void HoverEnd(TouchEvent touch) { }
}

/// <summary>A marker for interface elements that are not meant to stand in the way of touches.</summary>
public class InputEventsIgnoreGraphicRaycast : Component;
