namespace vantor.ui;

// Every surface is a padded column with a gap; AsRow, Pad and Gap change that.
public static partial class Theme
{
    const float DialogWidth = 720;

    static readonly Color PanelFill = Dark.WithAlpha(0.94f);

    /// <summary>A dark instrument lying over the map or a menu's backdrop.</summary>
    public static Box Panel(params IEnumerable<Node> children) =>
        Surface(children, 16, 8).Color(PanelFill).Ink(DarkInk).Rounded(PanelCorner).Border(DarkInk.Line).Shadowed();

    /// <summary>A panel that is a row, as those along the HUD's edges are.</summary>
    public static Box Strip(params IEnumerable<Node> children) =>
        Panel(children).AsRow().Pad(16, 8).Gap(16).MinHeight(Sized(64, Fingertip + 16));

    /// <summary>A cream card with brown text, for what is to be read.</summary>
    public static Box Paper(params IEnumerable<Node> children) =>
        Surface(children, 32, 16).Color(Cream).Ink(PaperInk).Rounded(PanelCorner).Shadowed();

    /// <summary>A raised area inside a panel or a paper card.</summary>
    public static Box Card(params IEnumerable<Node> children) =>
        Surface(children, 16, 8).Color(Tone.Raised).Rounded(Corner);

    /// <summary>A sunken area inside a panel, for a chart, a map or a list.</summary>
    public static Box Well(params IEnumerable<Node> children) =>
        Surface(children, 16, 8).Color(Desk.WithAlpha(0.7f)).Ink(DarkInk).Rounded(Corner);

    /// <summary>Darkens its whole parent and stops the pointer.</summary>
    public static Box Scrim(params IEnumerable<Node> children) =>
        new Scrim(children).Named("Scrim").Color(Desk.WithAlpha(0.62f)).Fill();

    /// <summary>A panel in the middle of a scrim. Give the desktop's width: touch widens it with the type.</summary>
    public static Box Dialog(params IEnumerable<Node> children) => Dialog(DialogWidth, children);

    public static Box Dialog(float width, params IEnumerable<Node> children) =>
        Scrim(Panel(children).Color(Dark).Pad(Sized(32, 40)).Gap(24).Width(ForReading(width)).Anchor(Anchor.Center));

    /// <summary>
    /// A paper card in the middle of a scrim, under a picture that runs from edge to edge if one is given.
    /// </summary>
    public static Box PaperDialog(float width, Image? banner, params IEnumerable<Node> children)
    {
        var card = Paper().Pad(0).Gap(0).Masked().Width(ForReading(width)).Anchor(Anchor.Center);
        if (banner != null)
            card.Add(banner.Cover().Height(banner.Height ?? 256));
        return Scrim(card.Containing(Column(children).Pad(40, 32, 40, 40).Gap(16)));
    }

    /// <summary>A panel over most of the screen. Give its content <c>Grow()</c>.</summary>
    public static Box Window(string english, Action? onClose, params IEnumerable<Node> children) =>
        Window(Heading(english), onClose, children);

    /// <param name="header">A heading, or tabs.</param>
    public static Box Window(Node header, Action? onClose, params IEnumerable<Node> children)
    {
        var top = Row(Stack(header).Grow()).Height(Sized(64, ControlHeight)).Gap(16);
        if (onClose != null)
            top.Add(CloseButton(onClose));
        var frame = Panel(Column(top, Divider())).Containing(children).Color(Dark);
        // By touch the room goes to what can be tapped.
        frame = FrontEnd.IsTouch ? frame.Pad(24, 4, 24, 20).Gap(16) : frame.Pad(32, 8, 32, 32).Gap(24);
        return Scrim(frame.Fill().Margin(Sized(96, 12), Sized(40, 12)).MaxWidth(Sized(1920, 2400)));
    }

    /// <summary>
    /// A whole menu page: a back button and a title over the content. It draws no backdrop of its own.
    /// </summary>
    public static Widget Page(string english, Action? onBack, params IEnumerable<Node> children) =>
        Page(Title(english), onBack, children);

    public static Widget Page(Node header, Action? onBack, params IEnumerable<Node> children)
    {
        var top = Row().Height(Sized(72, ControlHeight)).Gap(24);
        if (onBack != null)
            top.Add(IconButton(MaterialIconKind.ArrowLeft, "Back", onBack, filled: true).Size(ControlHeight));
        top.Add(Stack(header).Grow());
        return Column(top).Containing(children).Named("Page").Gap(24).Fill().Pad(96, 48, 96, 56).MaxWidth(2080);
    }

    /// <summary>The dark desk with faint contour lines, for a screen that has no map behind it.</summary>
    public static Image Backdrop() => new Image(DeskPicture.Shared).Named("Backdrop").Cover().Fill().Blocking();

    /// <summary>Buttons at the foot of a dialog or a page; put the main one last.</summary>
    public static Widget Actions(params IEnumerable<Node> buttons) => Row(buttons).Gap(16).AlignRight();

    public static Box Divider() => new Box().Named("Divider").Color(Tone.Line).Height(1).ClickThrough();

    /// <summary>A divider between the things in a row.</summary>
    public static Box UprightDivider() => Divider().Height(null).Width(1);

    public static ScrollView Scroll(params IEnumerable<Node> children) => new VantorScrollRect(children).Gap(8);

    public static ScrollView SidewaysScroll(params IEnumerable<Node> children) => Scroll(children).AsRow();

    /// <summary>It has no size of its own across: stretch it, or give it one.</summary>
    public static RecyclingList List() => new VantorList().Gap(8);

    static Box Surface(IEnumerable<Node> children, float padding, float gap) =>
        new Box(children).AsColumn().Pad(padding).Gap(gap);
}
