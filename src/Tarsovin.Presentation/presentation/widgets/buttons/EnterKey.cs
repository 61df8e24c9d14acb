namespace vantor.ui;

/// <summary>Lets the Enter key press the button that this sits on, as long as nothing covers it.</summary>
public class EnterKey : Component
{
    protected override void EachFrame()
    {
        if (Interface.TakesKeys || !(Input.WasPressed(Key.Return) || Input.WasPressed(Key.KeypadEnter)))
            return;
        var button = Need<Button>();
        if (button.IsInteractable && Interface.Hit(button.ScreenRect.Center)?.IsInside(button) == true)
            button.Click();
    }
}
