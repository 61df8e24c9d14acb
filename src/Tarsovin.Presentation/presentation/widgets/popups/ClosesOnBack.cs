namespace vantor.ui;

/// <summary>Calls the function when the back key is pressed, while its node is visible.</summary>
public class ClosesOnBack(ButtonEvents.ButtonCallback onBack) : Component
{
    ButtonEvents? buttonEvents;

    public ClosesOnBack(Action close)
        : this(_ =>
        {
            close();
            return true;
        }) { }

    protected override void WhenEnabled()
    {
        buttonEvents = Scenes.Find<ButtonEvents>();
        if (buttonEvents == null)
            Log.Warning("No ButtonEvents instance found. MenuPopup will not close on back button pressed.");
        buttonEvents?.RegisterKeyDown(ButtonEvent.back_button, onBack);
    }

    protected override void WhenDisabled() => buttonEvents?.Remove(onBack);
}
