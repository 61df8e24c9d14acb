/*
 * Fills one result box with its title, text, band colour, icon, corner picture and rolled chances.
 * DecisionWindow makes a new box for each result of a decision, calls Init and puts it on its
 * stack.
 */
namespace vantor.ui;

/// <summary>A box that tells the player one result of their decision.</summary>
public partial class DecisionOutcome : Component
{
    public readonly Widget rect;
    public readonly Label title;
    public readonly Label body;
    public readonly Button button;
    public readonly Box background;
    public readonly Image cornerImage;

    readonly Image verdict;
    readonly Widget rolls = Column().Gap(4);

    /// <summary>
    /// Call this once per box: the chance rows are appended and not cleared, so a second call would
    /// list them twice.
    /// </summary>
    public void Init(BaseGameDecisions.DecisionResult outcome)
    {
        (background.Color, var icon) = LookOf(outcome.ident);
        verdict.Picture = Theme.Glyph(icon);
        title.Text = outcome.title;
        body.Text = outcome.body;
        outcome.rolls.ForEach(ShowRoll);

        // Hidden first, so that a result without a picture takes the early return with no picture
        // showing.
        cornerImage.Active = false;
        if (string.IsNullOrEmpty(outcome.cornerImage))
            return;
        cornerImage.Picture = Resources.Find<Picture>(outcome.cornerImage);
        cornerImage.Active = cornerImage.Picture != null;
        if (!cornerImage.Active)
            Log.Warning("Couldn't load asset '{0}' for showing in decision outcome.", outcome.cornerImage);
    }

    /// <summary>
    /// The tone tells whether the result is welcome, not whether it happened: for an unhopeful
    /// chance that did not happen, false equals false, which gives Good.
    /// </summary>
    void ShowRoll(BaseGameDecisions.Chance chance) =>
        rolls.Add(
            Row(
                    Theme.Text().Muted().Wrapped().Grow().Set(label => label.Text = chance.row),
                    Theme
                        .Text(chance.cameTrue == true ? "It happened" : "It did not happen")
                        .Bold()
                        .Color(chance.cameTrue == chance.isHopeful ? Tone.Good : Tone.Bad)
                )
                .Gap(24)
        );

    static (Color Band, MaterialIconKind Icon) LookOf(string kind) =>
        kind switch
        {
            "good" => (Theme.InkOnPaper.Good, MaterialIconKind.ThumbUp),
            "bad" => (Theme.InkOnPaper.Bad, MaterialIconKind.ThumbDown),
            "special" => (Theme.InkOnPaper.Accent, MaterialIconKind.Star),
            "neutral" => (Theme.Track, MaterialIconKind.InformationOutline),
            _ => (Theme.Dark, MaterialIconKind.AlertOutline),
        };
}
