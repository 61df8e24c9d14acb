/*
 * Builds the whole node tree of the statistics card in one constructor and keeps in fields the
 * parts that change later. Field initializers make the pieces that stand alone. The constructor
 * then nests them into a heading, a governor card, rows of figures, totals and buttons, and
 * attaches the finished panel to the card. Most texts are blank or provisional here, because
 * InitWithScoreCard fills them in afterwards. The parts that belong to a versus match start
 * hidden, directly or inside a hidden parent, until ToggleVersusUI shows them and hides the solo
 * ones.
 */
namespace vantor.ui;

public partial class EndStatsCard3d
{
    /// <summary>
    /// Shared by both columns of figures, the versus points and the coloured washes, so that they
    /// line up. Change it here and not at a single label.
    /// </summary>
    const float FigureWidth = 280;

    /// <summary>
    /// Attached to the exit button for good, but ShowOutcome enables it only in a campaign, where
    /// that button is the way on.
    /// </summary>
    readonly EnterKey exitKey = new();

    public readonly SocialShareCard social = new();
    /// <summary>
    /// One slot for each staff category, in the order of Staff.Categories. ShowAdvisers indexes
    /// this array with the result of Staff.FindCategory, so the two orders must agree.
    /// </summary>
    public readonly StaffIcon[] staffIcons = [.. Staff.Categories.Select(_ => AdviserSlot())];
    public readonly StateSprite governor = new(
        new Image { Radius = Theme.PanelCorner }
            .Cover()
            .Size(200)
    );
    public readonly StateSprite leftIcon = EndGameArt.Outcome(72);
    public readonly StateSprite rightIcon = EndGameArt.Outcome(72);
    public readonly StateSprite background = EndGameArt.ColorLayer(
        ("win", Theme.Gold.WithAlpha(0.12f)),
        ("lose", Theme.Insurgent.WithAlpha(0.14f)),
        ("challenge", Theme.Reputation.WithAlpha(0.12f))
    );
    /// <summary>
    /// One stripe for each row of figures, indexes 0 to 5. A seventh row would need a seventh
    /// stripe here and a place in one of the two versus lists below.
    /// </summary>
    public readonly StateSprite[] blackBars = [.. Enumerable.Range(0, 6).Select(_ => EndGameArt.Stripe(0.05f))];
    public readonly Label operation = Theme.Title().AlignCenter();
    public readonly Label explanation = Theme.Paragraph().Muted().AlignCenter();
    public readonly Label onwardButtonText;
    public readonly Node nextButton;
    public readonly Button exitButton;
    public readonly Node starContainer;
    public readonly Node standardButtons;
    public readonly Node multiplayerButtons;

    public readonly Widget playAgainHolder;

    /// <summary>The window adds the buttons that rate a scenario.</summary>
    public readonly Widget voteHolder = Row().Gap(8);

    public readonly Label versusTurnsText = LocalFigure();
    public readonly Label versusSupportText = LocalFigure();
    public readonly Label versusStabilityText = LocalFigure();
    public readonly Label versusDifficultyText = LocalFigure();
    public readonly Label versusReputationText = LocalFigure();
    public readonly Label versusLocalPointsText = Theme.Heading().Color(Tone.Accent).Width(FigureWidth);
    public readonly Label versusOpponentPointsText = Theme.Heading().AlignRight().Width(FigureWidth);
    public readonly Label leftOperationName = Theme.Subheading().Color(Tone.Accent).Grow();
    public readonly Label rightOperationName = Theme.Subheading().AlignRight().Grow();
    public readonly Label stabilityTitle = RowTitle("Fully Stable Zones");
    public readonly Label reputationTitle = RowTitle("Reputation");
    public readonly Label supportTitle = RowTitle("Supporters");
    public readonly Image localAnimal = new Image().Size(56);
    public readonly Image opponentAnimal = new Image().Size(56);
    public readonly Node versusParent = Theme.Chip("VS");
    public readonly Node versusDivider = Theme.Divider().Inactive();

    /// <summary>Coloured backgrounds behind the player's column and the opponent's.</summary>
    public readonly Node versusBackground = VersusWash(Theme.PlayerColour(isLocal: true), Anchor.LeftEdge);
    public readonly Node versusBackgroundGrad = VersusWash(Theme.PlayerColour(isLocal: false), Anchor.RightEdge);
    public readonly Node versusPointsParent;
    public readonly Node operationNamesParent;
    public readonly Node peaceParent;
    public readonly Node scoreTotalParent;
    public readonly Node governorParent;
    public readonly Node nonVersusOperationTitle = Theme.Overline("Operation").AlignCenter();

    // The peace row is hidden in a versus match. Without it, these are every other row.
    public StateSprite[] versusBlackBarsDark => [blackBars[0], blackBars[2], blackBars[5]];
    /// <summary>
    /// With row 3 hidden, rows 0, 1, 2, 4 and 5 remain. Rows 0, 2 and 5 are dark and rows 1 and 4
    /// are light, so the shades still alternate across the gap.
    /// </summary>
    public StateSprite[] versusBlackBarsLight => [blackBars[1], blackBars[4]];

    /// <summary>
    /// The attribute makes the compiler take it on trust that each required member is set here. A
    /// required member added to a base class must therefore be assigned by hand in this
    /// constructor, as no error will point it out.
    /// </summary>
    [SetsRequiredMembers]
    public EndStatsCard3d()
    {
        // Gives one star for each score bound. It must run before the totals row below, which
        // reads the array to place the stars.
        stars = [.. Constants.scoreBounds.Select(_ => EndGameArt.Star())];
        // The same node goes under the title and into winLossToggle, so whatever is done to that
        // array's element shows in the heading.
        var rule = EndGameArt.Rule();
        winLossToggle = [rule];

        // Inherited members such as victoryText are assigned in the middle of the tree, here and
        // below. The assignment yields the new node, so it is placed and remembered in one step.
        var heading = Stack(
            background,
            Row(
                    leftIcon,
                    Column(
                            nonVersusOperationTitle,
                            operation,
                            victoryText = Theme.Subheading().Color(Tone.Accent).AlignCenter(),
                            Row(rule).AlignCenter()
                        )
                        .Gap(4)
                        .Grow(),
                    rightIcon
                )
                .AlignMiddle()
                .Pad(48, 24)
        );

        governorParent = Theme
            .Card(
                governor,
                scoreTitle = Theme.Caption().Wrapped().AlignCenter(),
                Grid(3, staffIcons.Select(icon => icon.Node)).Gap(8)
            )
            .Centered()
            .Gap(16)
            .Width(288);

        // Each row reads from left to right as local figure, title, usual figure. The number is
        // the row's stripe in blackBars. No field keeps the local figure of the peace row, because
        // that row is hidden in a versus match.
        var figures = Column(
                FigureRow(0, versusDifficultyText, difficultyTitle = RowTitle("Difficulty"), difficulty = Figure()),
                FigureRow(1, versusStabilityText, stabilityTitle, stabilityPerc = Figure()),
                FigureRow(2, versusSupportText, supportTitle, govSupporterPerc = Figure()),
                peaceParent = FigureRow(3, LocalFigure(), RowTitle("Peace Progress"), negotiationPeacePerc = Figure()),
                FigureRow(4, versusTurnsText, turnsTitle, turns = Figure()),
                FigureRow(5, versusReputationText, reputationTitle, authority = Figure())
            )
            .Gap(4);

        operationNamesParent = Row(localAnimal, leftOperationName, versusParent, rightOperationName, opponentAnimal)
            .AlignMiddle()
            .Gap(16)
            .Pad(16, 0)
            .Inactive();
        // Takes the place of the totals row in a versus match: ToggleVersusUI shows one and hides
        // the other.
        versusPointsParent = Row(
                versusLocalPointsText,
                RowTitle("Total Points").AlignCenter(),
                versusOpponentPointsText
            )
            .AlignMiddle()
            .Pad(16, 8)
            .Inactive();
        // The stars have a container of their own inside this row, since InitWithScoreCard also
        // hides them in a challenge while the rest of the row stays.
        var totals = Row(
                starContainer = Row(stars.Select(star => star.Node)).Gap(0),
                Spacer(),
                newBestRunParent = Theme.Chip("New Record", Theme.Gold),
                gameModeIcon = EndGameArt.GameMode(),
                Stack(dollarScoreInterest = Theme.Caption()).Inactive(),
                Column(score = Theme.Heading().Color(Tone.Accent).AlignRight(), scoreBasis.AlignRight()).Gap(8)
            )
            .AlignMiddle()
            .Gap(16)
            .Pad(8, 0, 16, 0);
        scoreTotalParent = totals;

        exitButton = Theme.QuietButton("Main Menu", GoQuit).With(exitKey);
        // One button is kept in two fields: its label, so that InitWithScoreCard can rename it for
        // a scenario, and the button as a node, so that ShowOutcome can hide it.
        var onward = Theme.OkButton("Next Level", GoOnwards);
        (exitButtonText, onwardButtonText, nextButton) = (exitButton.Label, onward.Label, onward);
        // The graphs button uses a lambda because window throws while the card has no parent.
        // Passing window.GoRegionClick directly would read window here, during construction. The
        // standard and multiplayer groups share the row, and ShowMatch swaps them.
        var buttons = Row(
                Theme.QuietButton("Graphs", () => window.GoRegionClick(), MaterialIconKind.ChartLine),
                perkPopupFolder = Theme.QuietButton("Tactics", ShowPerkPopup, MaterialIconKind.CardsOutline),
                voteHolder,
                standardButtons = Theme
                    .Actions(
                        playAgainHolder = Stack(
                            replayButton = Theme.QuietButton("Play Again", GoReplay, MaterialIconKind.Replay)
                        ),
                        exitButton,
                        onward
                    )
                    .Grow(),
                multiplayerButtons = MatchButtons()
            )
            .AlignMiddle()
            .Gap(16);

        // Nothing keeps the result of this chain. The closing With(this) is what ties the panel to
        // the card, so it has to stay.
        Theme
            .Panel(
                heading,
                Column(
                        explanation,
                        Row(
                                governorParent,
                                Column(
                                        versusBackground,
                                        versusBackgroundGrad,
                                        operationNamesParent,
                                        figures,
                                        versusDivider,
                                        totals,
                                        versusPointsParent
                                    )
                                    .Gap(16)
                                    .Grow()
                            )
                            .Gap(32),
                        social,
                        versusSkillChangePanel,
                        buttons
                    )
                    .Gap(24)
                    .Pad(40, 24, 40, 32)
            )
            .Named("EndStatsCard")
            .Color(Theme.Dark)
            .Pad(0)
            .Gap(0)
            .Masked()
            .Width(1240)
            .Anchor(Anchor.Center)
            // Slightly lower, to leave room for the panel that compares both players after a match.
            .Margin(0, 24, 0, -24)
            .With(this);
    }

    /// <summary>
    /// Grows to take the width left between the fixed columns, which keeps the figures at the edges
    /// whatever the title's length.
    /// </summary>
    static Label RowTitle(string english) => Theme.Text(english).Muted().Grow();

    static Label Figure() => Theme.Subheading().AlignRight().Width(FigureWidth);

    /// <summary>
    /// Starts hidden so that a solo game shows only the title and the right-hand figure.
    /// </summary>
    static Label LocalFigure() => Theme.Subheading().Width(FigureWidth).Inactive();

    /// <summary>
    /// Fades from 12% opacity to none in the same colour. The width is 280 + 32 = 312: a column of
    /// figures, the row's 16 of padding outside it and another 16 on the inner side.
    /// </summary>
    static Box VersusWash(Color side, Anchor edge) =>
        new Box { BottomColor = side.WithAlpha(0) }
            .Color(side.WithAlpha(0.12f))
            .Rounded(Theme.Corner)
            .Width(FigureWidth + 32)
            .Anchor(edge)
            .Inactive();

    /// <summary>
    /// The icon and its tooltip are both attached to the rim, and the picture lies inside it.
    /// ShowAdvisers later sets the picture, the rim's colour and the tooltip's text through the
    /// returned StaffIcon.
    /// </summary>
    static StaffIcon AdviserSlot()
    {
        var image = Theme.Picture().Fill(4);
        var rim = new Box(image).Rounded(Theme.Corner).Size(56);
        return rim.Attach(
            new StaffIcon
            {
                image = image,
                rim = rim,
                toolTip = rim.Attach(new ToolTip()),
            }
        );
    }

    /// <summary>
    /// The index must be from 0 to 5, used once, and equal to the row's place in the column,
    /// because the versus lists choose stripes by that place.
    /// </summary>
    Widget FigureRow(int index, Label local, Label title, Label figure) =>
        Row(blackBars[index], local, title, figure).AlignMiddle().Height(48).Pad(16, 0);
}
