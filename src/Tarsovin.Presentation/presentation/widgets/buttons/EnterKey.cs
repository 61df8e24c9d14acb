namespace vantor.ui;

/// <summary>
/// Clicks its button when Enter is pressed, unless something covers the button, or the key has just opened the chat.
/// </summary>
public class EnterKey : Component
{
    protected override void LateFrame()
    {
        if (
            Interface.TakesKeys
            || Interface.Focused != null
            || !(Input.WasPressed(Key.Return) || Input.WasPressed(Key.KeypadEnter))
        )
            return;
        var button = Need<Button>();
        if (button.IsInteractable && Interface.Hit(button.ScreenRect.Center)?.IsInside(button) == true)
            button.Click();
    }
}
