namespace vantor.ui;

public static partial class Theme
{
    static float IconSize => DesktopOrTouch(28, 48);

    /// <summary>The white picture of an icon, which can be assigned to an image or a sprite.</summary>
    public static Picture Glyph(MaterialIconKind kind) => Glyphs.Of(kind);

    /// <summary>
    /// An icon in the colour of the surrounding text. Arrows are mirrored in right-to-left languages.
    /// </summary>
    public static Image Icon(MaterialIconKind kind, float? size = null) =>
        new Image(Glyph(kind))
            .Size(size ?? IconSize)
            .Color(Tone.Text)
            .Set(icon => icon.FlipsWithLanguage = PointsSideways(kind));

    /// <summary>An arrow for the end of a row that opens another page.</summary>
    public static Image RowArrow(float? size = null) => Icon(MaterialIconKind.ChevronRight, size).Muted();

    /// <summary>An image with the picture at a resource path, or an empty image.</summary>
    public static Image Picture(string? path = null) => new(path == null ? null : Resources.Load<Picture>(path));

    /// <summary>
    /// A progress bar, which is filled from the left, or in right-to-left languages, from the right. Set its
    /// <see cref="Image.FillAmount"/>.
    /// </summary>
    public static Meter Bar(Color color, float fill = 0) =>
        new Meter { FillAmount = fill }
            .Color(color)
            .Height(16);

    public static Meter UprightBar(Color color, float fill = 0) =>
        new Meter { FillAmount = fill, FillMode = FillMode.FromBottom }
            .Color(color)
            .Width(20);

    /// <summary>A ring that is filled clockwise, with its children inside.</summary>
    public static Gauge Ring(Color color, float size = 64, params IEnumerable<Node> children) =>
        new Gauge { FillAmount = 0 }
            .Color(color)
            .Size(size)
            .Containing(children);

    /// <summary>An animation that is shown while something is loading.</summary>
    public static Widget Spinner(float size = 48) =>
        new Drawing(
            (painter, rect) =>
            {
                float radius = rect.Width * 0.45f;
                painter.Ring(rect.Center, radius, rect.Width / 10, painter.Ink.Track);
                painter.Ring(rect.Center, radius, rect.Width / 10, painter.Ink.Accent, 0.3f, Time.Real % 1);
            }
        ).Size(size);

    /// <summary>A short text in a rounded box: a state, a tag or a count.</summary>
    public static Box Chip(string english, Color? color = null, MaterialIconKind? icon = null) =>
        Chip(Text(english), color, icon);

    public static Box Chip(Label label, Color? color = null, MaterialIconKind? icon = null)
    {
        var chip = new Box()
            .AsRow()
            .AlignCenter()
            .Gap(4)
            .Pad(DesktopOrTouch(12, 20), 0)
            .Height(DesktopOrTouch(32, 48))
            .Rounded()
            .Color(Tone.Track);
        if (color is { } fill)
            chip.Color(fill).Ink(fill.Luminance > 0.6f ? InkOnGold : InkOnDark);
        if (icon is { } kind)
            chip.Add(Icon(kind, Body));
        return chip.Containing(label.FontSize(Small).Bold());
    }

    /// <summary>A row of a table: an icon, a muted label, and a value on the right.</summary>
    public static Widget StatLine(string english, Node value, MaterialIconKind? icon = null)
    {
        var line = Row().Gap(12).MinHeight(DesktopOrTouch(40, 56));
        if (icon is { } kind)
            line.Add(Icon(kind, Large).Muted());
        return line.Containing(Text(english).Muted().Grow(), value);
    }

    /// <summary>A number with a label below it.</summary>
    public static Widget Stat(string english, Label figure) =>
        Column(figure.AlignCenter(), Caption(english).AlignCenter()).Gap(4).AlignMiddle();

    /// <summary>An icon and a number, as in the top bar. The tooltip explains them.</summary>
    public static Widget IconStat(MaterialIconKind icon, Label figure, string tooltip, Color? color = null) =>
        Row(color is { } own ? Icon(icon).Color(own) : Icon(icon).Muted(), figure).Gap(8).Tooltip(tooltip);

    static bool PointsSideways(MaterialIconKind kind) =>
        kind
            is MaterialIconKind.ChevronLeft
                or MaterialIconKind.ChevronRight
                or MaterialIconKind.ArrowLeft
                or MaterialIconKind.Undo
                or MaterialIconKind.ExitToApp;

    public static TokenBadge Badge(MaterialIconKind icon, Color side, float size = 56) =>
        new TokenBadge(Glyph(icon)).Color(side).Size(size);

    /// <summary>A hexagon with a flat top, behind its children.</summary>
    public static HexPlate Hexagon(float width, params IEnumerable<Node> children) =>
        new HexPlate(children).Size(width, width * HexPlate.HeightPerWidth);

    /// <summary>Shown instead of an empty list.</summary>
    public static Widget EmptyState(MaterialIconKind icon, string english) =>
        Column(Icon(icon, DesktopOrTouch(64, 112)).Color(Tone.Track), Paragraph(english).Muted().AlignCenter())
            .Gap(16)
            .Pad(32)
            .Centered();
}
