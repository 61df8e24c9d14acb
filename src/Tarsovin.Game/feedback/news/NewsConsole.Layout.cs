/*
 * Builds the ticker bar: an icon beside a clipping mask that holds the label, pivoted at its
 * centre because the scrolling measures from the middle.
 */
namespace vantor.ui;

public partial class NewsConsole
{
    public NewsConsole()
    {
        textColor = Theme.Cream;
        text = Theme.Text().Color(textColor).Pivot(0.5f, 0.5f).At(0, 0);
        canvasGroup = Row(
                Theme.Icon(MaterialIconKind.NewspaperVariantOutline).Color(Tone.Accent),
                mask = Stack(text).Height(Theme.DesktopOrTouch(32, 48)).Grow().Masked()
            )
            .Named("NewsConsole")
            .AlignMiddle()
            .Gap(16)
            .With(this);
    }
}
