namespace vantor.ui;

public partial class DecisionWindow
{
    public DecisionWindow()
    {
        buttons = [new(this), new(this), new(this)];
        var later = Theme.IconButton(MaterialIconKind.Close, "Decide later", Dismiss, filled: true);
        image = Theme
            .Picture()
            .Height(Theme.Sized(264, 176))
            .Containing(later.Ink(Theme.DarkInk).Anchor(Anchor.TopRight, 16));

        canvasGroup = Stack(
                Theme.PaperDialog(
                    1200,
                    image,
                    title = Theme.Heading().Wrapped(),
                    description = Theme.Paragraph(),
                    Row(buttons.Select(slot => slot.Node)).Gap(16).Margin(0, 8, 0, 0)
                ),
                cloakSelective = new Cloak(),
                cloakAll = new Cloak()
            )
            .Named("DecisionWindow")
            .Fill()
            .With(this);
        cloakSelective.SetAlpha(0.05f);
    }
}
