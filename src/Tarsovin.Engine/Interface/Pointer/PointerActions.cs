namespace Tarsovin.Engine;

// The components behind the fluent OnClick, OnHover and their like.

sealed class ClickAction(Action action) : Component, IClickHandler
{
    public void OnPointerClick(PointerEvent pointer) => action();
}

sealed class DoubleClickAction(Action action) : Component, IClickHandler
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.ClickCount == 2)
            action();
    }
}

sealed class RightClickAction(Action action) : Component, IRightClickHandler
{
    public void OnRightClick(PointerEvent pointer) => action();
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

sealed class DragAction(Action<PointerEvent> drag, Action<PointerEvent>? end) : Component, IDragHandler
{
    public void OnDrag(PointerEvent pointer) => drag(pointer);

    public void OnEndDrag(PointerEvent pointer) => end?.Invoke(pointer);
}

sealed class WheelAction(Action<float> turn) : Component, IWheelHandler
{
    public void OnScroll(PointerEvent pointer) => turn(pointer.Wheel.Y);
}
