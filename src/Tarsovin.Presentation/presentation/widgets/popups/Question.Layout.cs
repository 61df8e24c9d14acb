/*
 * Builds the question dialog from a text, an input field and an OK button that calls OnRight.
 */
namespace vantor.ui;

public partial class Question
{
    public Question()
    {
        right = Theme.OkButton("OK", OnRight);
        right.Silent = true;
        group = Theme.Dialog(question = Theme.Paragraph(), inputField = Theme.Field(), Theme.Actions(right));
        Theme.Canvas(Theme.Order.Popup, group).With(this);
    }

    [Template(Template)]
    static Question Build() => new();
}
