/*
 * Builds the dialog's nodes around one button, which is silent because OnLeft plays the click
 * itself.
 */
namespace vantor.ui;

public partial class Confirm
{
    public Confirm()
    {
        left = Theme.OkButton("Close", OnLeft);
        left.Silent = true;
        Theme.Canvas(Theme.Order.Popup, group = Theme.Dialog(text = Theme.Paragraph(), Theme.Actions(left))).With(this);
    }

    [Template(Template)]
    static Confirm Build() => new();
}
