namespace vantor.ui;

/// <summary>
/// Clicks its button when Enter is pressed, unless something covers the button, or a text field or an open drop-down
/// list has the keyboard.
/// </summary>
public class EnterKey : Component
{
    bool isClickDue;

    // Checked for all buttons before any of them is clicked: a click can close the window that covers another button.
    protected override void EachFrame()
    {
        isClickDue = false;
        if (!Input.WasPressed(Key.Return) && !Input.WasPressed(Key.KeypadEnter))
            return;
        var button = Need<Button>();
        isClickDue = button.IsInteractable && Interface.Hit(button.ScreenRect.Center)?.IsInside(button) == true;
    }

    protected override void LateFrame()
    {
        // If the key has just opened the chat, its text field has the focus, but TakesKeys is still false.
        if (isClickDue && !Interface.TakesKeys && Interface.Focused == null)
            Need<Button>().Click();
    }
}
