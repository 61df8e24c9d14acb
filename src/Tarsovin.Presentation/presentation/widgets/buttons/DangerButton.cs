namespace vantor.ui;

/// <summary>
/// A button for actions that cannot be undone. Only the first of several quick clicks counts. Otherwise, a double click
/// on "Delete" could delete the next item too.
/// </summary>
public class DangerButton : Button
{
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.ClickCount == 1)
            base.OnPointerClick(pointer);
    }
}
