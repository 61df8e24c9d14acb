namespace vantor.engine;

/// <summary>A component on a button that hears each of its clicks.</summary>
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

/// <summary>Makes its button click even when code presses it. Under the pointer every control clicks anyway.</summary>
public class ClickSound : PersistentClick
{
    public override void OnClick() => SoundController.Click();
}

/// <summary>Gives its button the sound of closing and going back, in place of the click.</summary>
public class ClackSound : ClickSound
{
    public override void OnClick() => SoundController.Clack();
}
