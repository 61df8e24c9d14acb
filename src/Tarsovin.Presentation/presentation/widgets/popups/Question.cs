namespace vantor.ui;

/// <summary>
/// Asks the player to type a line of text, and pauses the game unless it is a match. Create a new instance for each
/// question.
/// </summary>
public partial class Question : Component
{
    public const string Template = "prefabs/gui/Question";

    public readonly Label question;
    public readonly TextField inputField;
    public readonly Button right;
    public readonly Widget group;

    Action<string>? rightAction;
    bool isOpen;

    Fader fader
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public static Question CreateInstance(Node root) => Templates.Require<Question>(Template, root);

    public void Open(string question, Action<string>? answerHandler)
    {
        rightAction = answerHandler;
        this.question.Text = question;
        fader.FadeIn();
        isOpen = true;
        Dialogs.AreShown.Retain(nameof(Question));
    }

    public void OnRight()
    {
        if (!isOpen)
            return;
        isOpen = false;
        Dialogs.AreShown.Release(nameof(Question));
        fader.FadeOut();
        rightAction?.Invoke(inputField.Text);
    }

    protected override void WhenCreated()
    {
        fader = new Fader(group, 0);
        fader.OnDidHide += _ => Node.Destroy();
    }

    protected override void WhenDestroyed() => fader.Destroy();
}
