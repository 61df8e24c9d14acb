namespace vantor.engine;

/// <summary>A component that is notified of each click on its button.</summary>
public abstract class PersistentClick : Component
{
    public abstract void OnClick();

    protected override void WhenCreated()
    {
        if (Node is Button button)
            button.Clicked += OnClick;
        else
            Log.Warning("ClickSound component requires a button.");
    }

    protected override void WhenDestroyed() => (Node as Button)?.Clicked -= OnClick;
}

/// <summary>
/// Plays the click sound for a button that is silent or is clicked by code. Other buttons play it by themselves.
/// </summary>
public class ClickSound : PersistentClick
{
    public override void OnClick() => SoundController.Click();
}

/// <summary>Plays the sound for closing and going back, instead of the click sound.</summary>
public class ClackSound : ClickSound
{
    public override void OnClick() => SoundController.Clack();
}
