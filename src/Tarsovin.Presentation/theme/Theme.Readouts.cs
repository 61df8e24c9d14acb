namespace vantor.ui;

public static partial class Theme
{
    static float IconSize => Sized(28, 48);

    /// <summary>An icon as a white picture, for swapping into an image or a sprite.</summary>
    public static Picture Glyph(MaterialIconKind kind) => Glyphs.Of(kind);

    /// <summary>
    /// An icon in the colour of the text round it. An arrow back or onward points the way that the language reads.
    /// </summary>
    public static Image Icon(MaterialIconKind kind, float? size = null) =>
        new Image(Glyph(kind))
            .Size(size ?? IconSize)
            .Color(Tone.Text)
            .Set(icon => icon.FlipsWithLanguage = PointsAlongTheLine(kind));

    /// <summary>At the end of a row that leads somewhere.</summary>
    public static Image Onward(float? size = null) => Icon(MaterialIconKind.ChevronRight, size).Muted();

    /// <summary>A picture by its resource path, or an empty image to fill later. Give it a size.</summary>
    public static Image Picture(string? path = null) => new(path == null ? null : Resources.Load<Picture>(path));

    /// <summary>A bar that fills from where lines begin; set its <see cref="Image.FillAmount"/>.</summary>
    public static Meter Bar(Color color, float fill = 0) =>
        new Meter { FillAmount = fill }
            .Color(color)
            .Height(16);

    public static Meter UprightBar(Color color, float fill = 0) =>
        new Meter { FillAmount = fill, FillMode = FillMode.FromBottom }
            .Color(color)
            .Width(20);

    /// <summary>A ring that fills clockwise round its children.</summary>
    public static Gauge Ring(Color color, float size = 64, params IEnumerable<Node> children) =>
        new Gauge { FillAmount = 0 }
            .Color(color)
            .Size(size)
            .Containing(children);

    /// <summary>Something is being waited for.</summary>
    public static Widget Spinner(float size = 48) =>
        new Drawing(
            (painter, rect) =>
            {
                float radius = rect.Width * 0.45f;
                painter.Ring(rect.Center, radius, rect.Width / 10, painter.Ink.Track);
                painter.Ring(rect.Center, radius, rect.Width / 10, painter.Ink.Accent, 0.3f, Time.Real % 1);
            }
        ).Size(size);

    /// <summary>A word or two on a pill: a state, a tag, a count.</summary>
    public static Box Chip(string english, Color? color = null, MaterialIconKind? icon = null) =>
        Chip(Text(english), color, icon);

    public static Box Chip(Label label, Color? color = null, MaterialIconKind? icon = null)
    {
        var chip = new Box()
            .AsRow()
            .AlignCenter()
            .Gap(4)
            .Pad(Sized(12, 20), 0)
            .Height(Sized(32, 48))
            .Rounded()
            .Color(Tone.Track);
        if (color is { } fill)
            chip.Color(fill).Ink(fill.Luminance > 0.6f ? GoldInk : DarkInk);
        if (icon is { } kind)
            chip.Add(Icon(kind, Body));
        return chip.Containing(label.FontSize(Small).Bold());
    }

    /// <summary>A line of a table: an icon, a muted name, and the value at the far end.</summary>
    public static Widget StatLine(string english, Node value, MaterialIconKind? icon = null)
    {
        var line = Row().Gap(12).MinHeight(Sized(40, 56));
        if (icon is { } kind)
            line.Add(Icon(kind, Large).Muted());
        return line.Containing(Text(english).Muted().Grow(), value);
    }

    /// <summary>A figure over what it counts.</summary>
    public static Widget Stat(string english, Label figure) =>
        Column(figure.AlignCenter(), Caption(english).AlignCenter()).Gap(4).AlignMiddle();

    /// <summary>An icon beside a figure, as on the top bar. The tooltip says what it is.</summary>
    public static Widget IconStat(MaterialIconKind icon, Label figure, string tooltip, Color? color = null) =>
        Row(color is { } own ? Icon(icon).Color(own) : Icon(icon).Muted(), figure).Gap(8).Tooltip(tooltip);

    static bool PointsAlongTheLine(MaterialIconKind kind) =>
        kind
            is MaterialIconKind.ChevronLeft
                or MaterialIconKind.ChevronRight
                or MaterialIconKind.ArrowLeft
                or MaterialIconKind.Undo
                or MaterialIconKind.ExitToApp;

    public static TokenBadge Badge(MaterialIconKind icon, Color side, float size = 56) =>
        new TokenBadge(Glyph(icon)).Color(side).Size(size);

    /// <summary>A flat-topped hexagon round its children.</summary>
    public static HexPlate Hexagon(float width, params IEnumerable<Node> children) =>
        new HexPlate(children).Size(width, width * HexPlate.HeightPerWidth);

    /// <summary>What stands in place of a list that has nothing in it.</summary>
    public static Widget EmptyState(MaterialIconKind icon, string english) =>
        Column(Icon(icon, Sized(64, 112)).Color(Tone.Track), Paragraph(english).Muted().AlignCenter())
            .Gap(16)
            .Pad(32)
            .Centered();
}
