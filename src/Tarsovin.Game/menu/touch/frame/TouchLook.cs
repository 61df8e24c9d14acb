namespace vantor.menu;

/// <summary>Pieces that several of the touch menu's screens are built from.</summary>
public static class TouchLook
{
    public const float Gap = 24;

    /// <summary>Tiles of equal width side by side, in the middle of the room they are given.</summary>
    public static Widget Tiles(params IEnumerable<Widget> tiles) =>
        Column(Row(tiles.Select(Share)).Gap(Gap).Grow().MaxHeight(840)).AlignMiddle();

    /// <summary>Takes an equal part of a row, whatever it holds.</summary>
    public static T Share<T>(T tile)
        where T : Widget => tile.Width(0).Grow();

    /// <summary>A dark card that can be tapped. It is outlined in gold while it is selected.</summary>
    public static Button Card(Action? onClick, params IEnumerable<Node> children)
    {
        var card = new Button(children).AsColumn().Masked().Color(Theme.Dark).Rounded(Theme.PanelCorner).Shadowed();
        var outline = card.Add(new Box().Color(Color.Clear).Rounded(Theme.PanelCorner).Fill().ClickThrough());
        void Restyle() =>
            outline.Border(card.Selected ? Theme.Gold : Theme.DarkInk.Line, card.Selected ? Theme.Outline : 2);
        card.Restyled += Restyle;
        Restyle();
        return card.OnClick(onClick);
    }

    /// <summary>An upright card for one way onward: a picture with a badge, a name, a line about it, and what else is given.</summary>
    public static Button Tile(
        string picture,
        MaterialIconKind icon,
        string name,
        string detail,
        Action? onClick,
        params IEnumerable<Node> foot
    ) =>
        Card(
            onClick,
            Stack(Theme.Picture(picture).Cover().Fill(), Medal(icon).Anchor(Anchor.Bottom, 0, -56)).Grow(),
            Column(Theme.Heading(name).AlignCenter(), Theme.Paragraph(detail).Muted().AlignCenter().Grow())
                .Containing(foot)
                .Pad(24, 72, 24, 24)
                .Gap(12)
                .Height(368)
        );

    /// <summary>A gold glyph on a dark disc.</summary>
    public static Box Medal(MaterialIconKind icon, float size = 128) =>
        new Box(Theme.Icon(icon, size * 0.56f).Color(Theme.Gold).Anchor(Anchor.Center))
            .Size(size)
            .Color(Theme.Dark)
            .Rounded()
            .Border(Theme.Gold, 4);

    /// <summary>Content on one panel in the middle of the page.</summary>
    public static Widget Sheet(float width, params IEnumerable<Node> content) =>
        Column(Theme.Panel(content).Pad(32).Gap(16).Width(width)).Centered();
}
