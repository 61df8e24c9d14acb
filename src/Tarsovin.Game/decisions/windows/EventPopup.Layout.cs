namespace vantor.ui;

public partial class EventPopup
{
    public EventPopup()
    {
        arrows =
        [
            rightArrow = ArrowFrom(Anchor.Right),
            topArrow = ArrowFrom(Anchor.Top),
            leftArrow = ArrowFrom(Anchor.Left),
            bottomArrow = ArrowFrom(Anchor.Bottom),
        ];

        // Low and wide, so that in the middle of the screen it leaves the top and the bottom of the map in view.
        var card = Theme
            .Paper(
                image = Theme.Picture().Cover().Height(Theme.Sized(192, 256)),
                Column(
                        title = Theme.Heading().Wrapped(),
                        Row(body = Theme.Paragraph().Grow(), Column(Theme.MainButton("OK", Close)).AlignBottom())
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
                topObject = new Widget().Height(Theme.Sized(112, 128)).Anchor(Anchor.TopEdge),
                bottomObject = new Widget().Height(BarsHeight).Anchor(Anchor.BottomEdge),
                popup = Stack(arrows).Containing(card).Width(Theme.Sized(880, 1360)).Anchor(Anchor.Center)
            )
            .Named("EventPopup")
            .Fill()
            .With(this);
    }

    static UIArrow ArrowFrom(Anchor edge) =>
        new UIArrow { thickness = 3 }
            .Color(Theme.Cream)
            .Size(0)
            .Anchor(edge);
}
