/*
 * Builds the widget tree of a popup and assigns its parts to the fields that the rest of the class
 * fills in. The constructor stores three functions that make buttons instead of making any, so the
 * button row starts empty. Nodes from a derived popup land between the description and the
 * spinning wheel.
 */
namespace vantor.engine;

public partial class Popup
{
    public const string Template = "prefabs/Popup";

    [SetsRequiredMembers]
    public Popup()
        : this(body: []) { }

    /// <param name="body">Nodes between the description and the buttons, for derived popups.</param>
    [SetsRequiredMembers]
    protected Popup(Node[] body)
    {
        buttonPositive = () => ButtonOfKind("Positive", Theme.MainButton);
        buttonNeutral = () => ButtonOfKind("Neutral", Theme.QuietButton);
        buttonNegative = () => ButtonOfKind("Negative", Theme.DangerButton);

        // Both fields refer to the same dialog box, so a change through one is seen through the
        // other.
        canvasGroup = cloak = Theme
            .Dialog([
                Row(
                        (title = Theme.Heading().Wrapped()).Grow(),
                        closeButton = Theme.CloseButton(null).With(new ClackSound())
                    )
                    .Gap(16)
                    .AlignRight()
                    .AlignMiddle(),
                image = Theme.Picture().Cover().Height(240).Set(picture => picture.Radius = Theme.Corner),
                description = Theme.Paragraph(),
                .. body,
                spinningWheelContainer = Row(spinningWheel = new SpinningWheel()).Centered(),
                buttonRow = Theme.Actions(),
            ])
            .Named(GetType().Name)
            .With(this);
    }

    [Template(Template)]
    static Popup Build() => new();

    static LabelIconButton ButtonOfKind(string kind, Func<string?, Action?, MaterialIconKind?, Button> style)
    {
        // The kind ends up in the node's name, as in "ButtonPositive", and Finalise searches for
        // it there. Without it, the buttons would stay in the order of their creation.
        var button = style("", null, MaterialIconKind.Check).Named("Button" + kind).With(new ClackSound());
        return button.Attach(
            new LabelIconButton
            {
                button = button,
                label = button.Label,
                icon = button.Icon,
            }
        );
    }
}
