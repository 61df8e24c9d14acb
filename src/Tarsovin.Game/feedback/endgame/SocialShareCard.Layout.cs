namespace vantor.ui;

public partial class SocialShareCard
{
    public readonly Label description = Theme.Paragraph().Italic();

    public SocialShareCard()
    {
        Button[] buttons =
            NativeTools.LoadPlugin == null
                ? [Theme.IconButton(MaterialIconKind.ShareVariant, "Share", ShowNotAvailable)]
                :
                [
                    Theme.IconButton(MaterialIconKind.AccountGroup, "Share with friends", GoFacebook),
                    Theme.IconButton(MaterialIconKind.MessageText, "Post a message", GoTwitter),
                    Theme.IconButton(MaterialIconKind.ShareVariant, "Share", GoGeneric),
                ];
        Theme
            .Well(description.Grow(), Row(buttons))
            .Named("SocialShareCard")
            .AsRow()
            .AlignMiddle()
            .Gap(16)
            .Pad(24, 8, 8, 8)
            .With(this);
    }
}
