/*
 * Creates the widgets that the end screen fills, and the two blocks, Banner and ScoreAndStars,
 * from which a front end builds its layout. The other part of the class writes to these widgets
 * when the screen opens, and picks the looks of stars and emblem by the state names that are given
 * here, so the names must be the same on both sides.
 */
namespace vantor.menu;

// The widgets that both front ends show. Each front end arranges them in its own layout.
public partial class MenuCampaignEnd
{
    public readonly Image background = CampaignLook.RegionPicture().Fill();
    public readonly Label result = Theme.Title().FontSize(Theme.DesktopOrTouch(80, 128)).AlignCenter();
    public readonly Label summary = Theme.Paragraph().FontSize(Theme.Large).Italic().AlignCenter();
    public readonly Label totalScore = Theme.Title().AlignCenter();
    /// <summary>
    /// A star's index is compared with the number of stars earned, so their order here is the order
    /// in which they fill up.
    /// </summary>
    public readonly StateSprite[] stars = [.. Enumerable.Range(0, CampaignResult.MaxStars).Select(_ => Star())];
    /// <summary>
    /// ShowVerdict switches every entry, but Banner places only the first. A further emblem has to
    /// be placed by the layout.
    /// </summary>
    public readonly StateSprite[] winLossToggle = [Emblem()];
    public readonly GenericPerkBox perkBox = new()
    {
        template = () => new PerkIcon(Theme.DesktopOrTouch(96, 128)) { tooltipPerkDescription = true },
    };

    protected readonly Widget statParent = Column();
    /// <summary>
    /// PopulateStats shows this only while the perk box has no active icons.
    /// </summary>
    protected readonly Label noPerks = Theme.Paragraph("No tactics were gained.").Muted();

    /// <summary>
    /// Empty until ScoreAndStars puts the stars in. It is a field of its own so that ShowVerdict
    /// can fade all the stars through one opacity.
    /// </summary>
    readonly Widget starRow = Row().AlignCenter();

    protected static Button ShareButton(string english, Action onClick) =>
        Theme.QuietButton(english, onClick, MaterialIconKind.ShareVariant);

    /// <summary>
    /// A panel with the result in front of a picture of the last region. Other widgets can be added below.
    /// </summary>
    protected Box Banner(params IEnumerable<Node> below) =>
        Theme
            .Panel(background, Row(winLossToggle[0]).AlignCenter(), result)
            .Containing(below)
            .Color(Theme.Dark)
            .Pad(48, 32)
            .Gap(16)
            .AlignMiddle();

    protected Widget ScoreAndStars() =>
        Column(
                starRow.Containing(stars.Select(star => star.Node)),
                totalScore,
                Theme.Text("Campaign score: the fewer turns, the higher").Muted().AlignCenter()
            )
            .Gap(4);

    /// <summary>
    /// An unearned star is an outline in both results. Only its colour tells a victory from a
    /// defeat.
    /// </summary>
    static StateSprite Star() =>
        new StateSprite(new Image().Size(Theme.DesktopOrTouch(72, 144)))
            .State("full", Theme.Glyph(MaterialIconKind.Star), Theme.Gold)
            .State("winEmpty", Theme.Glyph(MaterialIconKind.StarOutline), Theme.Gold)
            .State("loseEmpty", Theme.Glyph(MaterialIconKind.StarOutline), Theme.Sand.WithAlpha(0.6f));

    static StateSprite Emblem() =>
        new StateSprite(new Image().Size(Theme.DesktopOrTouch(128, 208)))
            .State("win", Theme.Glyph(MaterialIconKind.Trophy), Theme.Gold)
            .State("lose", Theme.Glyph(MaterialIconKind.FlagOff), Theme.InkOnDark.Bad);
}
