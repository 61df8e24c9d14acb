namespace vantor.ui;

/// <summary>
/// Shows a message with one button, and pauses the game unless it is a match. Create a new instance for each message.
/// </summary>
public partial class Confirm : Component
{
    public const string Template = "prefabs/gui/Confirm";

    public readonly Widget group;
    public readonly Label text;
    public readonly Button left;

    Action? leftAction;
    ButtonEvents? buttonEvents;
    bool isOpen;

    Fader fader
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public static Confirm CreateInstance(Node root) => Templates.Require<Confirm>(Template, root);

    /// <summary>
    /// Shows texts that are already translated. The action is called when the dialog begins to close.
    /// </summary>
    public void Open(string text, string button, Action? action = null)
    {
        this.text.Text = text;
        leftAction = action;
        left.Label.Text = button;
        fader.FadeIn();
        isOpen = true;
        Dialogs.AreShown.Retain(nameof(Confirm));
    }

    public void OnLeft()
    {
        if (!isOpen)
            return;
        isOpen = false;
        SoundController.Click();
        Dialogs.AreShown.Release(nameof(Confirm));
        fader.FadeOut();
        leftAction?.Invoke();
    }

    public bool OnBackButton(ButtonEvents.Key key)
    {
        OnLeft();
        return true;
    }

    protected override void WhenCreated()
    {
        fader = new Fader(group, 0);
        fader.OnDidHide += _ => Node.Destroy();
        buttonEvents = Scenes.Find<ButtonEvents>();
        buttonEvents?.RegisterKeyDown(ButtonEvent.back_button, OnBackButton);
    }

    protected override void WhenDestroyed()
    {
        buttonEvents?.Remove(OnBackButton);
        fader.Destroy();
    }
}
