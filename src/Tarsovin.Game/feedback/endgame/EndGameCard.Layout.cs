/*
 * Builds the widget tree of the end card and holds the parts that InitWithScoreCard later fills.
 * The field initialisers run before the constructor's body, so the icons and labels exist when the
 * tree takes them in. The panel has no padding, which lets the scene reach its edges, and the
 * column inside brings its own.
 */
namespace vantor.ui;

public partial class EndGameCard
{
    public readonly StateSprite endGameIcon = EndGameArt.Outcome(Theme.DesktopOrTouch(64, 88));
    public readonly StateSprite gamemodeIcon = EndGameArt.GameMode();
    public readonly Label result = Theme.Title().AlignCenter();
    public readonly Label resultMessage = Theme.Paragraph().FontSize(Theme.Large).AlignCenter();
    public readonly Label speedrunText = Theme.Text().Bold().Color(Tone.Accent).AlignCenter();

    /// <summary>
    /// Has fewer states than endGameIcon, so InitWithScoreCard maps the icon's name before it
    /// switches this.
    /// </summary>
    readonly StateSprite scene = EndGameArt.Scene();
    /// <summary>
    /// Assigned inside the constructor's tree; ShowGameMode hides it together with its icon.
    /// </summary>
    readonly Widget gamemodeHolder;

    /// <param name="onContinue">Opens the next page, which is not the same in both front ends.</param>
    public EndGameCard(Action onContinue) =>
        Theme
            .Panel(
                scene,
                Column(
                        Row(endGameIcon, result).Gap(16).Centered(),
                        resultMessage,
                        speedrunText,
                        Theme
                            .Actions(Theme.OkButton("Continue", onContinue).MinWidth(Theme.DesktopOrTouch(240, 400)))
                            .AlignCenter()
                            .Margin(0, 16, 0, 0),
                        gamemodeHolder = Stack(gamemodeIcon).Anchor(Anchor.TopRight, 24)
                    )
                    .Pad(64, 40)
                    .Gap(16)
            )
            .Named("EndGameCard")
            .Color(Theme.Dark)
            .Pad(0)
            .Gap(0)
            .Masked()
            .Width(Theme.DesktopOrTouch(1080, 1480))
            .Anchor(Anchor.Center)
            .With(this);
}
