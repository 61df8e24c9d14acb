namespace vantor.ui;

/// <summary>
/// A button for actions that cannot be undone. It ignores the second click of a double click, because another item may
/// have moved to its position.
/// </summary>
public class DangerButton : Button
{
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.ClickCount == 1)
            base.OnPointerClick(pointer);
    }
}
