/*
 * Builds the news window: a heading and close button above a fixed-height area, where the list
 * shares its place with the notice that ShowNewest switches on and off.
 */
namespace vantor.ui;

public partial class NewsPage
{
    public NewsPage()
    {
        var dialog = Theme.Dialog(
            1120,
            Row(Theme.Heading("News").Grow(), Theme.CloseButton(Close)).AlignMiddle(),
            Stack(
                    scroller = Theme.List(),
                    nothingToShowText = Theme.EmptyState(MaterialIconKind.NewspaperVariantOutline, "No news yet.")
                )
                .Height(Theme.DesktopOrTouch(680, 600))
        );
        canvasGroup = Stack(dialog).Named("NewsPage").Fill().With(this);
    }
}
