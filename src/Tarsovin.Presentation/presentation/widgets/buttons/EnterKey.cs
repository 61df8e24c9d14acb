namespace vantor.ui;

/// <summary>
/// Clicks its button when Enter is pressed, unless something covers the button, or a text field or an open drop-down
/// list has the keyboard.
/// </summary>
public class EnterKey : Component
{
    int enabledInFrame;

    protected override void WhenEnabled() => enabledInFrame = Time.FrameCount;

    protected override void LateFrame()
    {
        // The key that opens a question, such as one for a new shortcut, must not answer it too.
        if (Time.FrameCount == enabledInFrame)
            return;
        // If the key has just opened the chat, its text field has the focus, but TakesKeys is still false.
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
