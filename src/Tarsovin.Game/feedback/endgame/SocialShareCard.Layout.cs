/*
 * Builds the share card in two forms, a compact line for the statistics page and a full page with
 * Back and Continue buttons. Both constructors place the same description label and the buttons
 * from ShareButtons, so the text and sharing code in the other half of the class works for either
 * form.
 */
namespace vantor.ui;

public partial class SocialShareCard
{
    /// <summary>
    /// Belongs to the card rather than to one constructor, because InitWithScoreCard writes the
    /// message here whichever form was built.
    /// </summary>
    public readonly Label description = Theme.Paragraph().Italic();

    /// <summary>Creates the desktop's version: a line in the statistics page.</summary>
    public SocialShareCard() =>
        Theme
            .Well(description.Grow(), Row(ShareButtons()).Gap(8))
            .Named("SocialShareCard")
            .AsRow()
            .AlignMiddle()
            .Gap(16)
            .Pad(24, 8, 8, 8)
            .With(this);

    /// <summary>Creates the touch front end's version: a separate page.</summary>
    public SocialShareCard(Action onBack, Action onContinue) =>
        Theme
            .Paper(
                Row(Theme.Icon(MaterialIconKind.FormatQuoteOpen, 128).Color(Tone.Accent)).AlignCenter(),
                description.FontSize(Theme.Larger).AlignCenter(),
                Row([
                        Theme.QuietButton("Back", onBack, MaterialIconKind.ArrowLeft),
                        Spacer(),
                        .. ShareButtons(),
                        Theme.ThumbButton("Continue", onContinue),
                    ])
                    .Gap(16)
                    .Margin(0, 24, 0, 0)
            )
            .Named("SocialShareCard")
            .Pad(64, 48)
            .Gap(24)
            .Width(1720)
            .Anchor(Anchor.Center)
            .With(this);

    /// <summary>
    /// Makes new buttons on each call, and each constructor calls it once. The handlers differ in
    /// the native function they use and in whether they ask for the hashtag.
    /// </summary>
    Button[] ShareButtons() =>
        [
            Theme.QuietButton("Facebook", GoFacebook),
            Theme.QuietButton("Twitter", GoTwitter),
            Theme.QuietButton("Share", GoGeneric),
        ];
}
