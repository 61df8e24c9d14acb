namespace vantor.ui;

// Each surface is a column with padding and gaps. Use AsRow, Pad and Gap to change that.
public static partial class Theme
{
    const float DialogWidth = 720;

    static readonly Color PanelFill = Dark.WithAlpha(0.94f);

    /// <summary>A dark panel over the map or a menu.</summary>
    public static Box Panel(params IEnumerable<Node> children) =>
        Surface(children, 16, 8).Color(PanelFill).Ink(InkOnDark).Rounded(PanelCorner).Border(InkOnDark.Line).Shadowed();

    /// <summary>A panel with a horizontal layout, as at the edges of the HUD.</summary>
    public static Box Strip(params IEnumerable<Node> children) =>
        Panel(children).AsRow().Pad(16, 8).Gap(16).MinHeight(DesktopOrTouch(64, MinControlSize + 16));

    /// <summary>A cream sheet with brown text, for longer texts.</summary>
    public static Box Paper(params IEnumerable<Node> children) =>
        Surface(children, 32, 16).Color(Cream).Ink(InkOnPaper).Rounded(PanelCorner).Shadowed();

    /// <summary>A raised area on a panel or a sheet of paper.</summary>
    public static Box Card(params IEnumerable<Node> children) =>
        Surface(children, 16, 8).Color(Tone.Raised).Rounded(Corner);

    /// <summary>A sunken area on a panel, for a chart, a map or a list.</summary>
    public static Box Well(params IEnumerable<Node> children) =>
        Surface(children, 16, 8).Color(Desk.WithAlpha(0.7f)).Ink(InkOnDark).Rounded(Corner);

    /// <summary>Darkens everything behind a dialog, and blocks the pointer.</summary>
    public static Box Scrim(params IEnumerable<Node> children) =>
        new Scrim(children).Named("Scrim").Color(Desk.WithAlpha(0.62f)).Fill();

    /// <summary>A panel in the centre of a scrim.</summary>
    public static Box Dialog(params IEnumerable<Node> children) => Dialog(DialogWidth, children);

    public static Box Dialog(float desktopWidth, params IEnumerable<Node> children) =>
        Scrim(
            Panel(children)
                .Color(Dark)
                .Pad(DesktopOrTouch(32, 40))
                .Gap(24)
                .Width(WiderOnTouch(desktopWidth))
                .Anchor(Anchor.Center)
        );

    /// <summary>A sheet of paper in the centre of a scrim, optionally with a picture across its top.</summary>
    public static Box PaperDialog(float desktopWidth, Image? banner, params IEnumerable<Node> children)
    {
        var paper = Paper().Pad(0).Gap(0).Masked().Width(WiderOnTouch(desktopWidth)).Anchor(Anchor.Center);
        if (banner != null)
            paper.Add(banner.Cover().Height(banner.Height ?? 256));
        return Scrim(paper.Containing(Column(children).Pad(40, 32, 40, 40).Gap(16)));
    }

    /// <summary>A panel that covers most of the screen. Call <c>Grow()</c> on its content.</summary>
    public static Box Window(string english, Action? onClose, params IEnumerable<Node> children) =>
        Window(Heading(english), onClose, children);

    /// <param name="header">A heading or tabs.</param>
    public static Box Window(Node header, Action? onClose, params IEnumerable<Node> children)
    {
        var top = Row(Stack(header).Grow()).Height(DesktopOrTouch(64, ControlHeight)).Gap(16);
        if (onClose != null)
            top.Add(CloseButton(onClose));
        var frame = Panel(Column(top, Divider())).Containing(children).Color(Dark);
        // The touch front end has smaller margins, to leave more room for controls.
        frame = FrontEnd.IsTouch ? frame.Pad(24, 4, 24, 20).Gap(16) : frame.Pad(32, 8, 32, 32).Gap(24);
        return Scrim(
            frame.Fill().Margin(DesktopOrTouch(96, 12), DesktopOrTouch(40, 12)).MaxWidth(DesktopOrTouch(1920, 2400))
        );
    }

    /// <summary>A full page of the menu with a back button and a title. It has no background.</summary>
    public static Widget Page(string english, Action? onBack, params IEnumerable<Node> children) =>
        Page(Title(english), onBack, children);

    public static Widget Page(Node header, Action? onBack, params IEnumerable<Node> children)
    {
        var top = Row().Height(DesktopOrTouch(72, ControlHeight)).Gap(24);
        if (onBack != null)
            top.Add(IconButton(MaterialIconKind.ArrowLeft, "Back", onBack, filled: true).Size(ControlHeight));
        top.Add(Stack(header).Grow());
        return Column(top).Containing(children).Named("Page").Gap(24).Fill().Pad(96, 48, 96, 56).MaxWidth(2080);
    }

    /// <summary>A dark background with faint contour lines, for screens without a map.</summary>
    public static Image Backdrop() => new Image(DeskPicture.Shared).Named("Backdrop").Cover().Fill().CatchingPointer();

    /// <summary>The buttons at the bottom of a dialog or a page. The main button must be the last.</summary>
    public static Widget Actions(params IEnumerable<Node> buttons) => Row(buttons).Gap(16).AlignRight();

    public static Box Divider() => new Box().Named("Divider").Color(Tone.Line).Height(1).ClickThrough();

    /// <summary>A vertical line between the items of a row.</summary>
    public static Box UprightDivider() => Divider().Height(null).Width(1);

    public static ScrollView Scroll(params IEnumerable<Node> children) => new VantorScrollRect(children).Gap(8);

    public static ScrollView SidewaysScroll(params IEnumerable<Node> children) => Scroll(children).AsRow();

    /// <summary>The list has no width of its own. Set one, or stretch it.</summary>
    public static RecyclingList List() => new VantorList().Gap(8);

    static Box Surface(IEnumerable<Node> children, float padding, float gap) =>
        new Box(children).AsColumn().Pad(padding).Gap(gap);
}
