/*
 * Builds a clickable card that recolours itself through two separate paths. Hovering sets
 * isHovered, and UpdateHoveredGraphics then passes it to each colour definition; pressing goes to
 * ChallengeOperationCheckMouseState, which tints only the lower part. The resting colours are read
 * at the end of the constructor, so a graphic must have its normal colour before then. The card
 * fills in only its difficulty's name and emblem; the screen that owns it supplies the other
 * contents and calls Reset before it does so.
 */
namespace vantor.menu;

/// <summary>
/// A card for one of the week's challenges, with its map, governor and name. It also shows how many challenges of this
/// difficulty the player has won.
/// </summary>
public class ChallengeDifficultySelectPanel : Component
{
    /// <summary>A graphic that changes its colour while the pointer is over the card.</summary>
    public record GraphicColourTransitionDefinition(Graphic graphic, Color highlightedColor)
    {
        /// <summary>
        /// Holds the default colour until InitialiseFromColor has run, and switching the highlight
        /// off before that would apply this default to the graphic.
        /// </summary>
        public Color unhighlightedColor;

        /// <summary>
        /// Must run while the graphic has its normal colour. Called during a hover, it would store
        /// the highlight as the resting colour.
        /// </summary>
        public void InitialiseFromColor() => unhighlightedColor = graphic.Color;

        public void SetHighlighted(bool isOn) => graphic.Color = isOn ? highlightedColor : unhighlightedColor;
    }

    public readonly GraphicColourTransitionDefinition[] highlightedGraphicsOnHover;

    /// <summary>Despite its name, shows the governor.</summary>
    public readonly Image adviserPreview = Theme.Picture().Cover().Fill();
    public readonly Image levelPreview = Theme.Picture().Cover().Fill().Color(Color.White.Darken(0.12f));
    public readonly Widget trophyIcon = Theme.Badge(MaterialIconKind.Trophy, Theme.Gold, Theme.DesktopOrTouch(96, 128));
    public readonly Label operationName = Theme.Heading().Color(Theme.Brown);
    public readonly Label timesCompletedText = Theme.Figure();
    public readonly Button button;
    public bool isHovered;

    /// <summary>
    /// The row with the number of wins, kept so that a subclass can add to it after this
    /// constructor has built it.
    /// </summary>
    protected readonly Widget record;

    public ChallengeDifficultySelectPanel(int difficulty)
    {
        var portrait = new Box(adviserPreview)
            .Size(Theme.DesktopOrTouch(176, 208))
            .Color(Theme.Dark)
            .Masked()
            .Rounded(Theme.Corner);
        var picture = Stack(
                levelPreview,
                new Box(portrait)
                    .Pad(6)
                    .Color(Theme.Cream)
                    .Rounded(Theme.PanelCorner)
                    .Shadowed()
                    .Anchor(Anchor.BottomLeft, 24),
                trophyIcon.Anchor(Anchor.TopRight, 24)
            )
            .Grow()
            .ClickThrough();
        record = Row(Theme.Text("Challenges won").Muted(), timesCompletedText).Gap(12).AlignMiddle();
        var paper = new Box(
            ChallengeLook.Emblem().Set(emblem => emblem.Picture = ChallengeLook.EmblemOf(difficulty)),
            Column(Theme.Subheading(ChallengeLook.NameOf(difficulty)).Color(Tone.Accent), operationName, record)
                .Gap(8)
                .Grow()
        )
            .AsRow()
            .AlignMiddle()
            .Gap(24)
            .Pad(32, 24)
            .Ink(Theme.InkOnPaper)
            .ClickThrough();
        // This also gives the paper its resting colour, because the constructor calls MouseUp.
        var press = new ChallengeOperationCheckMouseState(paper);
        button = new Button(picture, paper) { Silent = true }
            .AsColumn()
            .Masked()
            .Rounded(Theme.PanelCorner)
            .Shadowed()
            .OnHover(OnPointerEnter, OnPointerExit)
            .OnPress(press.MouseDown, press.MouseUp)
            .With(this);

        // The preview rests at white darkened by 0.12 and goes to full white on hover, and the
        // name goes from brown to the accent of the paper's ink.
        highlightedGraphicsOnHover = [new(levelPreview, Color.White), new(operationName, Theme.InkOnPaper.Accent)];
        foreach (var definition in highlightedGraphicsOnHover)
            definition.InitialiseFromColor();
    }

    public virtual void OnPointerEnter() => Hover(true);

    public virtual void OnPointerExit() => Hover(false);

    /// <summary>
    /// Lets the owner clear a hover without a pointer event, for example before the card gets
    /// another challenge.
    /// </summary>
    public void Reset() => Hover(false);

    public void UpdateHoveredGraphics()
    {
        foreach (var definition in highlightedGraphicsOnHover)
            definition.SetHighlighted(isHovered);
    }

    void Hover(bool isOver)
    {
        isHovered = isOver;
        UpdateHoveredGraphics();
    }
}

public class ChallengeDifficultySelectPanel2d : ChallengeDifficultySelectPanel
{
    /// <summary>
    /// MenuChallengeDifficulty2D shows this exactly when trophyIcon is hidden.
    /// </summary>
    public readonly Widget trophyIconIncomplete = Theme.Icon(MaterialIconKind.TrophyOutline, Theme.Larger).Muted();
    public readonly Label highScoreText = Theme.Text().Muted().AlignRight();

    /// <summary>
    /// The base constructor has run by now, so the record row exists and already holds the number
    /// of wins. These two widgets are added to it.
    /// </summary>
    public ChallengeDifficultySelectPanel2d(int difficulty)
        : base(difficulty) => record.Containing(highScoreText.Grow(), trophyIconIncomplete);
}

/// <summary>Makes the lower part of a card darker while the card is pressed.</summary>
public class ChallengeOperationCheckMouseState
{
    /// <summary>Despite its name, the lower part of the card.</summary>
    public readonly Graphic rightPanelColor;

    public ChallengeOperationCheckMouseState(Graphic paper)
    {
        rightPanelColor = paper;
        MouseUp();
    }

    /// <summary>
    /// Red, green and blue are all lower than in MouseUp, blue the most (0.854 to 0.697), so the
    /// paper gets darker and warmer. Both colours are fixed, so repeated presses do not add up.
    /// </summary>
    public void MouseDown() => rightPanelColor.Color = new(0.96755f, 0.8473f, 0.69688f, 1);

    public void MouseUp() => rightPanelColor.Color = new(1, 0.96203f, 0.85402f, 1);
}
