namespace vantor.ui;

public partial class EndGameCard
{
    public readonly StateSprite endGameIcon = EndGameArt.Outcome(128);
    public readonly StateSprite gamemodeIcon = EndGameArt.GameMode();
    public readonly Label result = Theme.Title().AlignCenter();
    public readonly Label resultMessage = Theme.Paragraph().FontSize(Theme.Large).AlignCenter();
    public readonly Label speedrunText = Theme.Text().Bold().Color(Tone.Accent).AlignCenter();

    readonly Widget gamemodeHolder;

    /// <param name="onContinue">Turns to the next page, which differs between the front ends.</param>
    public EndGameCard(Action onContinue) =>
        Theme
            .Panel(
                Row(endGameIcon).AlignCenter(),
                result,
                resultMessage,
                speedrunText,
                Theme.Actions(Theme.MainButton("Continue", onContinue).MinWidth(240)).AlignCenter().Margin(0, 16, 0, 0),
                gamemodeHolder = Stack(gamemodeIcon).Anchor(Anchor.TopRight, 24)
            )
            .Named("EndGameCard")
            .Color(Theme.Dark)
            .Pad(64, 48)
            .Gap(16)
            .Width(880)
            .Anchor(Anchor.Center)
            .With(this);
}
