/*
 * Builds the desktop game-over window once, in the constructor, as a stack of a backdrop, the
 * result card, the statistics card, the tutorial and the region card. The backdrop holds the
 * coloured background, both confetti emitters and the perk box. The fields kept here are the ones
 * that the other half of the class switches when a result arrives.
 */
namespace vantor.ui;

public partial class GameOverWindow3d
{
    public readonly EndStatsCard3d endStatsCard = new();
    public readonly Confetti standardWinParticle = new();
    public readonly Confetti brutalWinParticle = new() { Color = Confetti.Brutal };
    public readonly Node playAgainButton;
    public readonly StateSprite voteUpButton;
    public readonly StateSprite voteDownButton;

    readonly Widget backdrop;
    readonly Widget perkHolder;
    readonly Widget voteButtons;

    [SetsRequiredMembers]
    public GameOverWindow3d()
    {
        background = EndGameArt.ColorLayer(
            ("win", Theme.Gold.WithAlpha(0.04f)),
            ("lose", Color.Lerp(Theme.Desk, Theme.Insurgent, 0.12f).WithAlpha(0.55f))
        );
        endGameCard = new EndGameCard(OnContinue);
        endGameTutorial = new EndGameCardTutorial();
        regionWindowCard = new RegionWindowCard();
        // This is the statistics card's own holder, not a copy, so switching it off hides whatever
        // the holder contains.
        playAgainButton = endStatsCard.playAgainHolder;

        var up = Theme.IconButton(MaterialIconKind.ThumbUp, "Rate this scenario up", GoVoteUpScenario);
        var down = Theme.IconButton(MaterialIconKind.ThumbDown, "Rate this scenario down", GoVoteDownScenario);
        // SetupScenarioVote switches these sprites by the state names "on" and "off", so both
        // names must exist.
        voteUpButton = EndGameArt.OnOff(up.Icon, MaterialIconKind.ThumbUp, MaterialIconKind.ThumbUpOutline);
        voteDownButton = EndGameArt.OnOff(down.Icon, MaterialIconKind.ThumbDown, MaterialIconKind.ThumbDownOutline);
        voteButtons = endStatsCard.voteHolder.Containing(up, down);

        // The assignments inside this call set perkHolder and perkBox. The holder is separate so
        // that InitWithScoreCard can hide the area whatever PerkBox decides for itself.
        backdrop = Theme.Scrim(
            background,
            standardWinParticle.Fill(),
            brutalWinParticle.Fill(),
            perkHolder = Stack(perkBox = new PerkBox()).Anchor(Anchor.TopLeft, Theme.EdgeMargin)
        );
        canvasGroup = Stack(backdrop, endGameCard, endStatsCard, endGameTutorial, regionWindowCard)
            .Named("GameOverWindow")
            .Fill()
            .With(this);
    }
}
