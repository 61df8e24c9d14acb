namespace vantor.menu;

/// <summary>A row for one perk, with a mark if it is major or new.</summary>
public class ListPerkItem : Component
{
    public readonly PerkIcon perkIcon = new(Theme.DesktopOrTouch(56, 96), hasTooltip: false);
    public readonly Label ident = Theme.Text();
    public readonly Label description = Theme.Caption().Wrapped();
    public readonly Box background;
    public readonly Image megaIcon = Theme.Icon(MaterialIconKind.Star).Color(Tone.Accent);
    public readonly Image altMegaIcon = Theme.Icon(MaterialIconKind.StarCircle).Color(Tone.Accent).Inactive();
    public Color onColor = Theme.Desk.WithAlpha(0.5f);
    public Color offColor = Theme.Desk.WithAlpha(0.25f);

    /// <summary>Shows the title at the start of the description, for narrow lists.</summary>
    public bool concatTitleAndDescription;

    public ListPerkItem() =>
        background = Strip(perkIcon, Column(ident, description).AlignMiddle().Grow(), megaIcon, altMegaIcon).With(this);

    public static float RowHeight => Theme.DesktopOrTouch(80, 112);

    public static Box Strip(params IEnumerable<Node> children) =>
        new Box(children).AsRow().AlignMiddle().Gap(16).Pad(16, 4).Height(RowHeight).Rounded(Theme.Corner);

    /// <param name="mega">Whether to show the mark.</param>
    /// <param name="on">Whether this is one of the darker rows. They alternate with lighter ones.</param>
    /// <param name="altMega">Whether the mark has its second form, for a new major perk.</param>
    public void InitWith(PerkIconProcessor processor, Perk perk, bool mega, bool on, bool altMega = false)
    {
        perkIcon.Init(perk, processor, PerkIconProcessor.IconScale.Small);
        background.Color = on ? onColor : offColor;
        var (title, about) = (Locale.Text(perk.title), Locale.Text(perk.description));
        ident.Active = !concatTitleAndDescription;
        ident.Text = Locale.Text("<b>{0}</b>", title);
        description.Text = concatTitleAndDescription ? Locale.Text("<b> {0} </b>: {1}", title, about) : about;
        (megaIcon.Active, altMegaIcon.Active) = (mega && !altMega, mega && altMega);
    }
}

/// <summary>A row for a perk of which only the texts are known.</summary>
public class ListSummaryPerkItem : Component
{
    public readonly Label ident = Theme.Text();
    public readonly Label description = Theme.Caption().Wrapped();
    public readonly Box background;
    public readonly Image megaIcon = Theme.Icon(MaterialIconKind.Star).Color(Tone.Accent);
    public Color onColor = Theme.Desk.WithAlpha(0.5f);
    public Color offColor = Theme.Desk.WithAlpha(0.25f);

    public ListSummaryPerkItem() =>
        background = ListPerkItem.Strip(Column(ident, description).AlignMiddle().Grow(), megaIcon).With(this);

    public void InitWith(string ident, string description, bool mega, bool on)
    {
        (this.ident.Text, this.description.Text) = ($"<b>{ident}</b>", description);
        background.Color = on ? onColor : offColor;
        megaIcon.Active = mega;
    }
}
