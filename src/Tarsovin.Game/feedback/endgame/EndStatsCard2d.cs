/*
 * Lays out the statistics page for touch and hands its labels and sprites to EndStatsCard, which
 * fills them in InitWithScoreCard. One card holds the verdict, stars and score, the column beside
 * it the figures, and a row of buttons follows. The constructor assigns fields in the middle of
 * building the tree, so moving a label also changes what the base class reaches through its
 * Parent.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

/// <summary>The touch front end's statistics page.</summary>
public class EndStatsCard2d : EndStatsCard
{
    /// <summary>
    /// Turns off the compiler's check of required members for this constructor, so a new one in
    /// EndStatsCard must be assigned here by hand.
    /// </summary>
    [SetsRequiredMembers]
    public EndStatsCard2d(Action onBack)
    {
        // One star for each bound, so the count from StarsEarned always fits.
        stars = [.. Constants.scoreBounds.Select(_ => EndGameArt.Star())];
        StateSprite[] laurels = [Laurel(), Laurel()];
        winLossToggle = laurels;

        // ShowDecorations switches a laurel at an odd sibling index to "off", so one more node
        // before a laurel in this row would blank it.
        var verdict = Theme.Card(
            Row(laurels[0], victoryText = Theme.Title(), laurels[1]).Gap(24).AlignMiddle(),
            scoreTitle = Theme.Subheading().Wrapped().AlignCenter(),
            Row(stars.Select(star => star.Node)),
            Row(
                    gameModeIcon = EndGameArt.GameMode(),
                    score = Theme.Heading().Color(Tone.Accent),
                    newBestRunParent = Theme.Chip("New Record", Theme.Gold)
                )
                .Gap(16)
                .AlignMiddle(),
            scoreBasis.Wrapped().AlignCenter(),
            Stack(dollarScoreInterest = Theme.Caption())
        );
        // The figures sit directly in their Line, because InitWithScoreCard finds the row to move
        // through the figure's Parent.
        var figures = Column(
            Line(difficultyTitle = Theme.Text("Difficulty"), difficulty = Theme.Figure()),
            Line(Theme.Text("Fully Stable Zones"), stabilityPerc = Theme.Figure()),
            Line(Theme.Text("Supporters"), govSupporterPerc = Theme.Figure()),
            Line(Theme.Text("Peace Progress"), negotiationPeacePerc = Theme.Figure()),
            Line(turnsTitle, turns = Theme.Figure()),
            Line(Theme.Text("Reputation"), authority = Theme.Figure())
        );

        var quit = Theme.ThumbButton("Main Menu", GoQuit);
        exitButtonText = quit.Label;
        var buttons = Row(
            Theme.QuietButton("Back", onBack, MaterialIconKind.ArrowLeft),
            Theme.QuietButton("Graphs", () => window.GoRegionClick(), MaterialIconKind.ChartLine),
            perkPopupFolder = Theme.QuietButton("Tactics", ShowPerkPopup, MaterialIconKind.CardsOutline),
            Spacer(),
            replayButton = Theme.QuietButton("Play Again", GoReplay, MaterialIconKind.Replay),
            quit
        );
        Theme
            .Panel(Row(verdict.Gap(16).Pad(16).Centered().Grow(), figures.Gap(8).Grow()).Gap(32), buttons.Gap(16))
            .Named("EndStatsCard")
            .Color(Theme.Dark)
            .Pad(32)
            .Gap(24)
            .Width(1720)
            .Anchor(Anchor.Center)
            .With(this);
    }

    /// <summary>
    /// ShowDecorations may ask for "off", which Outcome does not have, so it is added here without
    /// a picture.
    /// </summary>
    static StateSprite Laurel() => EndGameArt.Outcome(88).State("off", null);

    static Box Line(Label title, Label figure) =>
        Theme.Card(title.Muted().Grow(), figure).AsRow().AlignMiddle().Pad(24, 0).Height(64);
}
