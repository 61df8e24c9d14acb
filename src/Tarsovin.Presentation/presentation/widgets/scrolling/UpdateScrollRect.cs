/*
 * Forwards the drag and wheel events of its widget to scrollRect without changing them. The scroll
 * view also answers whether a drag or wheel event is taken, so its own rules apply here too.
 */
namespace vantor.engine.ui;

/// <summary>Passes drags and mouse wheel events on its widget to a scroll view.</summary>
public class UpdateScrollRect : Component, IDragHandler, IWheelHandler
{
    public required ScrollView scrollRect;

    public bool TakesDrag(PointerEvent pointer) => scrollRect.TakesDrag(pointer);

    public void OnBeginDrag(PointerEvent pointer) => scrollRect.OnBeginDrag(pointer);

    public void OnDrag(PointerEvent pointer) => scrollRect.OnDrag(pointer);

    public void OnEndDrag(PointerEvent pointer) => scrollRect.OnEndDrag(pointer);

    public bool TakesWheel(PointerEvent pointer) => scrollRect.TakesWheel(pointer);

    public void OnScroll(PointerEvent pointer) => scrollRect.OnScroll(pointer);
}
