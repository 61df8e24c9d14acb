namespace vantor.ui;

public partial class EventPopup
{
    /// <summary>
    /// Says that the clock stays stopped after the card is closed, because the player has paused the game too.
    /// </summary>
    readonly Label staysStopped;

    /// <summary>
    /// Opens the recommended initiative, and has its name as the label. The event's text may name only a category, and
    /// the player may already have other initiatives of that category.
    /// </summary>
    readonly Button showInitiative;
    readonly AnswerButton ok;

    public EventPopup()
    {
        showInitiative = Theme.QuietButton("", ShowInitiative, MaterialIconKind.HexagonMultiple);
        arrows =
        [
            rightArrow = ArrowFrom(Anchor.Right),
            topArrow = ArrowFrom(Anchor.Top),
            leftArrow = ArrowFrom(Anchor.Left),
            bottomArrow = ArrowFrom(Anchor.Bottom),
        ];

        ok = Theme.MainButton(new AnswerButton(), "OK").OnClick(Close).With(new EnterKey());
        staysStopped = Theme.Caption("The clock stays stopped").Inactive();

        // Low and wide, so that the top and the bottom of the map stay visible.
        var card = Theme
            .Paper(
                image = Theme.Picture().Cover().Height(192),
                Column(
                        title = Theme.Heading().Wrapped(),
                        Row(
                                body = Theme.Paragraph().Grow(),
                                Column(staysStopped, Column(showInitiative, ok).Gap(16))
                                    .Gap(16)
                                    .AlignRight()
                                    .AlignBottom()
                            )
                            .Gap(32)
                    )
                    .Gap(8)
                    .Pad(32, 24, 32, 32)
            )
            .Pad(0)
            .Gap(0)
            .Masked();

        canvasGroup = Stack(
                cloak = Theme.Scrim(),
                topObject = new Widget().Height(Theme.DesktopOrTouch(112, 128)).Anchor(Anchor.TopEdge),
                bottomObject = new Widget().Height(BarsHeight).Anchor(Anchor.BottomEdge),
                popup = Stack(arrows).Containing(card).Width(Theme.DesktopOrTouch(880, 1360)).Anchor(Anchor.Center)
            )
            .Named("EventPopup")
            .Fill()
            .With(this);
    }

    static UIArrow ArrowFrom(Anchor edge)
    {
        var end = new Image(BasicPictures.Disc).Color(Theme.Cream).Size(22);
        return new UIArrow { thickness = 3, arrowhead = end }
            .Color(Theme.Cream)
            .Size(0)
            .Containing(end)
            .Anchor(edge);
    }
}
