/*
 * Builds the score card once, in the constructor, with controls that hold no result yet. Init in
 * the other half of the class later writes the figures, verdict, stars and staff icons into the
 * fields kept here. The buttons are wired to that half's Go methods, and their row stays hidden
 * until the screen has become visible.
 */
namespace vantor.menu;

public partial class MenuEndGame3d
{
    /// <summary>
    /// There are as many stars as entries in Constants.scoreBounds, so a new bound also adds a star
    /// here. ShowStars fills them from the left.
    /// </summary>
    public readonly Image[] stars =
    [
        .. Constants.scoreBounds.Select(_ => Theme.Icon(MaterialIconKind.StarOutline, 64)),
    ];
    public readonly Widget staffIcons = Row().Gap(8);
    public readonly Polaroid governor = new(340, -4);
    public readonly Label scoreTitle = Theme.Heading();
    public readonly Label socialDescription = Theme.Paragraph().Italic();
    public readonly Label negotiationPeacePerc = Theme.Figure();
    public readonly Label turns = Theme.Figure();
    public readonly Label govSupporterPerc = Theme.Figure();
    public readonly Label stabilityPerc = Theme.Figure();
    public readonly Label difficulty = Theme.Figure();
    public readonly Label authority = Theme.Figure();
    public readonly Label totalScore = Theme.Heading();
    public readonly Button replayButton;
    public readonly Widget playbackControls;

    /// <summary>
    /// Kept as a field because Init rewrites the caption of this line as well as its figure.
    /// </summary>
    readonly Widget turnsLine;
    /// <summary>
    /// The text is only a starting value; Init replaces it and sets the colour.
    /// </summary>
    readonly Stamp verdict = new("STABILISED", Theme.Larger);

    public MenuEndGame3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        var report = Theme.Paper(
            scoreTitle,
            Row(stars),
            Column(
                Theme.StatLine("Fully Stable Zones", stabilityPerc),
                Theme.StatLine("Supporters", govSupporterPerc),
                Theme.StatLine("Peace", negotiationPeacePerc),
                Theme.StatLine("Reputation", authority),
                turnsLine = Theme.StatLine("Turns", turns),
                Theme.StatLine("Difficulty", difficulty)
            ),
            Theme.Divider(),
            totalScore,
            Theme.Caption(EndStatsCard.BasisOfRegion),
            socialDescription,
            Row(
                    Theme.QuietButton("Facebook", GoFacebook),
                    Theme.QuietButton("Twitter", GoTwitter),
                    Theme.QuietButton("Share", GoGeneric)
                )
                .Gap(16),
            verdict.Anchor(Anchor.TopRight, 40, 80)
        );
        // Two switches act here: Init hides replayButton alone after a victory, while the row as a
        // whole waits for OnDidBecomeVisible.
        playbackControls = Theme.Actions(
            replayButton = Theme.QuietButton("Play Again", GoPlayAgain),
            Theme.OkButton("Next Level", GoNextLevel)
        );
        Theme
            .Page(
                "Score Card",
                OnBack,
                Row(report.Width(800), Column(governor, staffIcons).Gap(48).AlignCenter()).Gap(96).Centered().Grow(),
                Stack(playbackControls.Inactive()).Height(Theme.ControlHeight)
            )
            .With(this);
    }
}
