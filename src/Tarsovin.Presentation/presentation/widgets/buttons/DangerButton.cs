namespace vantor.ui;

/// <summary>
/// A button for what cannot be undone. A double click counts once: its second press would hit whatever has moved up.
/// </summary>
public class DangerButton : Button
{
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.ClickCount == 1)
            base.OnPointerClick(pointer);
    }
}
