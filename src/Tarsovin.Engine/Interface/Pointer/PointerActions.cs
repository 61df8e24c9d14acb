/*
 * Adapts plain delegates to the pointer handler interfaces; PointerTrack finds these components by
 * interface on the widget or its ancestors and logs what a delegate throws.
 */
namespace Tarsovin.Engine;

// The components that FluentPointer's OnClick, OnHover and similar methods attach.

sealed class ClickAction(Action action) : Component, IClickHandler
{
    public void OnPointerClick(PointerEvent pointer) => action();
}

sealed class DoubleClickAction(Action action) : Component, IClickHandler
{
    public void OnPointerClick(PointerEvent pointer)
    {
        // A third quick click has count 3, so it does not run the action again.
        if (pointer.ClickCount == 2)
            action();
    }
}

sealed class HoverAction(Action enter, Action? leave) : Component, IHoverHandler
{
    public void OnPointerEnter(PointerEvent pointer) => enter();

    public void OnPointerExit(PointerEvent pointer) => leave?.Invoke();
}

sealed class PressAction(Action down, Action? up) : Component, IPressHandler
{
    public void OnPointerDown(PointerEvent pointer) => down();

    public void OnPointerUp(PointerEvent pointer) => up?.Invoke();
}
