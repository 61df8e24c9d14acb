using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

// The pages in order: the result, the message to share, and the score.
public partial class GameOverWindow2d
{
    /// <summary>
    /// On a lower screen, such as a phone's, the pages cover the heading and almost all of the map, so both are hidden.
    /// </summary>
    const float MinHeightForHeading = 1000;

    readonly Widget backdrop;
    readonly Widget mapCover = new Box().Color(Theme.Desk).Fill();
    readonly Widget heading;

    [SetsRequiredMembers]
    public GameOverWindow2d()
    {
        background = EndGameArt.ColorLayer(
            ("win", Theme.Gold.WithAlpha(0.04f)),
            ("lose", Color.Lerp(Theme.Desk, Theme.Insurgent, 0.12f).WithAlpha(0.55f))
        );
        endGameCard = new EndGameCard(GoSocialClick);
        socialShareCard = new SocialShareCard(GoEndScoreClack, GoStatsClick);
        endStatsCard = new EndStatsCard2d(GoSocialClack);
        endGameTutorial = new EndGameCardTutorial();
        regionWindowCard = new RegionWindowCard();

        backdrop = Theme.Scrim(
            mapCover,
            background,
            challengeParticles = new Confetti().Fill(),
            heading = Row(mapname = Theme.Heading().Outlined(), perkBox = new PerkBox())
                .Gap(24)
                .AlignMiddle()
                .Anchor(Anchor.TopLeft, 32, 16)
        );
        canvasGroup = Stack(backdrop, endGameCard, socialShareCard, endStatsCard, endGameTutorial, regionWindowCard)
            .Named("GameOverWindow")
            .Fill()
            .With(this);
    }

    protected override void LateFrame()
    {
        // The graphs are in the Region window, which this backdrop would cover.
        backdrop.Active = !layout.Current(RegionPage);
        heading.Active = Interface.Size.Y >= MinHeightForHeading;
        mapCover.Active = !heading.Active;
    }
}
