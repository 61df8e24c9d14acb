namespace vantor.menu;

/// <summary>Widgets that several of the touch menu's screens share.</summary>
public static class TouchLook
{
    public const float Gap = 24;

    /// <summary>A centred row of tiles of equal width.</summary>
    public static Widget Tiles(params IEnumerable<Widget> tiles) => Tiles(maxHeight: 840, tiles);

    public static Widget Tiles(float maxHeight, params IEnumerable<Widget> tiles) =>
        Column(Row(tiles.Select(Share)).Gap(Gap).Grow().MaxHeight(maxHeight)).AlignMiddle();

    /// <summary>Gives a tile an equal share of the width of its row, regardless of its content.</summary>
    public static T Share<T>(T tile)
        where T : Widget => tile.Width(0).Grow();

    /// <summary>A dark card that can be tapped. It has a gold outline while it is selected.</summary>
    public static Button Card(Action? onClick, params IEnumerable<Node> children)
    {
        var card = new Button(children).AsColumn().Masked().Color(Theme.Dark).Rounded(Theme.PanelCorner).Shadowed();
        void Restyle() =>
            card.Border(card.Selected ? Theme.Gold : Theme.InkOnDark.Line, card.Selected ? Theme.Outline : 2);
        card.Restyled += Restyle;
        Restyle();
        return card.OnClick(onClick);
    }

    /// <summary>A tall card that opens a screen, with a picture, a badge, a name and a description.</summary>
    /// <param name="marks">Shown at the top of the picture.</param>
    public static Button Tile(
        string picturePath,
        MaterialIconKind icon,
        string name,
        string detail,
        Action? onClick,
        params Node[] marks
    ) => Tile(picturePath, icon, name, Theme.Paragraph(detail).Muted().AlignCenter(), onClick, marks);

    public static Button Tile(
        string picturePath,
        MaterialIconKind icon,
        string name,
        Widget detail,
        Action? onClick,
        params Node[] marks
    )
    {
        var scene = Stack(Theme.Picture(picturePath).Cover().Fill(), IconDisc(icon).Anchor(Anchor.Bottom, 0, -56))
            .Grow();
        if (marks.Length > 0)
            scene.Add(new Box(marks).AsRow().Gap(8).Pad(16, 8).Color(Theme.Dark).Rounded().Anchor(Anchor.Top, 0, 16));
        return Card(
            onClick,
            scene,
            Column(Theme.Heading(name).AlignCenter(), detail.Grow()).Pad(24, 72, 24, 16).Gap(12).Height(296)
        );
    }

    /// <summary>Fades the content of a card as a whole, so that its parts do not show through each other.</summary>
    public static void Fade(Button card, float opacity)
    {
        var veil = card.Children.OfType<Veil>().FirstOrDefault() ?? card.Add(new Veil());
        veil.Opacity = 1 - opacity;
    }

    /// <summary>The last card of a grid, which opens a screen with more.</summary>
    public static Button MoreCard(string picturePath, string name, string detail, Action onClick) =>
        Card(
            onClick,
            Stack(Theme.Picture(picturePath).Cover().Fill()).Grow(),
            Row(
                    Column(Theme.Subheading(name).Color(Tone.Accent), Theme.Caption(detail)).Gap(4).Grow(),
                    Theme.Icon(MaterialIconKind.ChevronRight, 64).Color(Tone.Accent)
                )
                .Pad(24, 16, 8, 24)
                .AlignMiddle()
        );

    public static Button InfoButton(string english, Action onClick) =>
        Theme.QuietButton(english, onClick, MaterialIconKind.InformationOutline);

    /// <summary>A padlock for the centre of a locked item's picture.</summary>
    public static Box Padlock() =>
        new Box(Theme.Icon(MaterialIconKind.Lock, 56).Anchor(Anchor.Center))
            .Size(96)
            .Color(Theme.Dark)
            .Rounded()
            .Anchor(Anchor.Center);

    public static Box NewMark() => Theme.Chip("New", Theme.Insurgent).Anchor(Anchor.TopRight, 12).Inactive();

    /// <summary>A gold icon on a dark disc.</summary>
    public static Box IconDisc(MaterialIconKind icon, float size = 128) =>
        new Box(Theme.Icon(icon, size * 0.56f).Color(Theme.Gold).Anchor(Anchor.Center))
            .Size(size)
            .Color(Theme.Dark)
            .Rounded()
            .Border(Theme.Gold, 4);

    sealed class Veil : Box
    {
        public Veil() => this.Color(Theme.Dark).Fill().ClickThrough().Opacity(0);
    }

    /// <summary>A page with one centred panel.</summary>
    public static Widget Sheet(float width, params IEnumerable<Node> content) =>
        Column(Theme.Panel(content).Pad(32).Gap(16).Width(width)).Centered();
}
