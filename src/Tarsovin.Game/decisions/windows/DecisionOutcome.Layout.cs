/*
 * Builds the result box as a coloured title band above the text, corner picture, chance rows and a
 * Continue button. Init fills these same widgets later, so the constructor needs no result. A
 * click on the box itself acts as a click on Continue, which DecisionWindow links to OutcomeClose.
 */
namespace vantor.ui;

public partial class DecisionOutcome
{
    public DecisionOutcome()
    {
        background = new Box(
            verdict = Theme.Icon(MaterialIconKind.InformationOutline, Theme.DesktopOrTouch(40, 64)),
            title = Theme.Heading().Wrapped().Grow()
        );
        var reading = Row(
            body = Theme.Paragraph().FontSize(Theme.Large).AlignTop().Grow(),
            cornerImage = Theme.Picture().Size(Theme.DesktopOrTouch(112, 160))
        );
        button = Theme.OkButton("Continue");
        // OutcomeClose plays the click sound itself, so the button must not add a second one.
        button.Silent = true;

        // All boxes have the same size, so that they form a neat stack.
        rect = Theme
            .Paper(
                background
                    .AsRow()
                    .AlignMiddle()
                    .Gap(16)
                    .Pad(32, 8)
                    .Height(Theme.DesktopOrTouch(96, 128))
                    .Ink(Theme.InkOnDark),
                Column(reading.Gap(24).AlignTop().Grow(), rolls, Theme.Actions(button)).Pad(32).Gap(16).Grow()
            )
            .Pad(0)
            .Gap(0)
            .Masked()
            .Size(Theme.DesktopOrTouch(800, 1320), Theme.DesktopOrTouch(400, 640))
            .Anchor(Anchor.Center)
            .OnClick(button.Click)
            .With(this);
    }
}
