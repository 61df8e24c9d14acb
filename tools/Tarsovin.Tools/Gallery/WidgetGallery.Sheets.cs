/*
 * Composes the sample pages of the widget gallery: controls, texts, readouts, a window, dialogs
 * and perk icons. Each page is a method that builds a tree from the factories of Theme, with
 * smaller methods for its panels and fixed sample text in place of game data. Some widgets are
 * given names such as "hover", "open" or "typing"; the methods here only attach these names and do
 * not put the widget into that state. Callbacks that a factory asks for are left empty.
 */
using static vantor.ui.Theme;
using Kind = vantor.ui.MaterialIconKind;

namespace Tarsovin.Tools;

static partial class WidgetGallery
{
    /// <summary>
    /// Carries bold and italic markup and is long enough to wrap. The specimen, the tiles, the
    /// details and both dialogs share it, so a change of its length moves the layout of several
    /// pages.
    /// </summary>
    const string Story =
        "The nearest surgeon is <b>two days</b> away. Elders have offered land, and <i>two builders</i> want the work.";
    /// <summary>
    /// Two coloured lines in one string, so that each paragraph that uses it shows colour tags and
    /// a forced line break together.
    /// </summary>
    const string Effects =
        "<color=#00FF00>Support rises in the zone</color>\n<color=#FF0000>Corruption may rise</color>";

    /// <summary>
    /// InStates lays these out in four columns, so a fifth state would wrap onto a second row. The
    /// words become widget names, and in many rows the captions too.
    /// </summary>
    static readonly string[] States = ["normal", "hover", "pressed", "disabled"];
    /// <summary>
    /// Serves as the choices of the dropdown in Forms and as the pages of the pager in Pictures.
    /// </summary>
    static readonly string[] Qualities = ["Low", "Medium", "High", "Very High"];

    /// <summary>
    /// Calls make once for each state, so that every cell has a widget of its own, and then names
    /// the widget after the state. A callback that ignores its argument, like the slider's, gives
    /// four widgets that differ only in name.
    /// </summary>
    static Widget InStates(Func<string, Widget> make) =>
        Grid(4, States.Select(state => make(state).Named(state))).Gap(16);

    /// <summary>
    /// The states and the forms share the width 3 to 2.
    /// </summary>
    static Widget Controls() =>
        Page("Controls", () => { }, Row(ControlStates().Grow(3), Forms().Grow(2)).Gap(24).Grow());

    /// <summary>
    /// One row for each kind of control and one column for each state. Switches and checkboxes are
    /// off in the "hover" column and on in the other three, so a single row shows both positions.
    /// </summary>
    static Box ControlStates() =>
        Panel(
                InStates(state => MainButton(state)),
                InStates(state => QuietButton(state, icon: Kind.Map)),
                InStates(state => DangerButton(state)),
                InStates(state => LinkButton(state)),
                InStates(state => IconButton(Kind.Cog, state)),
                InStates(state => Switch(state, isOn: state != "hover")),
                InStates(state => Checkbox(state, isOn: state != "hover")),
                InStates(_ => Slider(value: 0.6f)),
                InStates(state => ListRow(null, Text(state))),
                Tabs(null, "Overview", "Civilian", "Government", "Military")
            )
            .Pad(24)
            .Gap(16);

    /// <summary>
    /// Puts some controls on paper and others on a panel, so that they are seen against both
    /// backgrounds. The names "typing" and "open" single out one field and one dropdown among their
    /// like.
    /// </summary>
    static Widget Forms() =>
        Column(
                Paper(
                        Row(QuietButton("Cancel").Grow(), MainButton("Fund $6").Grow()).Gap(16),
                        Switch("Pause in menus", isOn: true),
                        Field("Your name")
                    )
                    .Pad(24),
                Panel(
                        Segments(null, "All", "Recommended", "Off"),
                        TextArea("Tell us what happened"),
                        FormRow("Full screen", Switch()),
                        FormRow("Operation", Field().Named("typing")),
                        FormRow("Quality", Dropdown(Qualities, 2).Named("open")),
                        FormRow("Music", Slider(value: 0.4f))
                    )
                    .Pad(24)
                    .Grow()
            )
            .Gap(24);

    /// <summary>
    /// Builds new nodes at each call, so the two copies in Texts share none. The lines cover the
    /// hard cases: size and colour tags beside a bare "&lt;" and an unknown tag that should print
    /// as they stand, several scripts, right-aligned text, and one line whose characters are
    /// already in visual order and which is flagged so. The three cards have fixed widths, to make
    /// their texts shrink, end in an ellipsis or wrap.
    /// </summary>
    static Node[] Specimen() =>
        [
            Title("Flood Plains"),
            Heading("A hospital for the valley?"),
            Subheading("Hire local builders"),
            Overline("STABILITY 21%"),
            Paragraph(Story),
            Paragraph(Effects),
            Text(
                "<size=32>Large</size>, <size=16>small</size>, <color=#2FA8D8>coloured</color>, and 3 < 4 <still> prints"
            ),
            Divider(),
            Paragraph("Ближайший хирург находится в <b>двух днях</b> пути."),
            Paragraph("نزدیکترین جراح دو روز فاصله دارد.").AlignRight(),
            Paragraph("42 \uFEE1\uFEFC\uFEB3").AlignRight().Set(label => label.InVisualOrder = true),
            Paragraph(
                "最近的外科医生在两天路程之外。長老たちは病院の土地を提供しました。가장 가까운 외과 의사는 이틀 거리에 있습니다."
            ),
            Row(
                    Card(Text("Shrinks to fit the room that it has")).Width(280),
                    Card(Text("Then ends in an ellipsis when even that is not enough")).Width(280),
                    Card(Paragraph("Centred, and wrapped too").AlignCenter()).Width(180)
                )
                .Gap(16),
        ];

    /// <summary>
    /// Shows the same specimen on a panel and on paper, side by side, to compare how it reads on
    /// each.
    /// </summary>
    static Widget Texts() => Row(Panel(Specimen()).Pad(32).Gap(16).Grow(), Paper(Specimen()).Grow()).Gap(32).Pad(48);

    /// <summary>
    /// Anchors strips to the edges of a stack, as on a game screen, and fills the middle with three
    /// panels. The margins of that last row keep it clear of the strips, so they must change when a
    /// strip grows.
    /// </summary>
    static Widget Readouts() =>
        Stack(
            Strip(
                    IconStat(Kind.CashMultiple, Figure("$42").FontSize(Larger), "Money", Gold),
                    Caption("+3 a month"),
                    IconStat(Kind.TrendingUp, Figure("6%"), "Inflation")
                )
                .Anchor(Anchor.TopLeft, EdgeMargin),
            Strip(
                    IconStat(Kind.AccountGroup, Figure("41,200"), "Supporters", Stable),
                    Column(Overline("STABILITY 21%").AlignCenter(), Bar(Stable, 0.21f)).Gap(4).AlignMiddle().Width(380),
                    IconStat(Kind.AccountAlert, Figure("18,900"), "Hostile", Insurgent)
                )
                .Anchor(Anchor.Top, EdgeMargin),
            Strip(
                    Figure("March 2005").Margin(8, 0),
                    IconButton(Kind.Pause, "Pause"),
                    IconButton(Kind.Play, "Play").Named("selected"),
                    IconButton(Kind.FastForward, "Play the game faster").Named("explained"),
                    UprightDivider(),
                    IconButton(Kind.Cog, "Settings")
                )
                .Gap(8)
                .Anchor(Anchor.TopRight, EdgeMargin),
            Panel(
                    Icon(Kind.Star).Color(Reputation),
                    Figure("64"),
                    UprightBar(Reputation, 0.64f).Height(296),
                    Caption("Reputation")
                )
                .AlignCenter()
                .Pad(8, 16)
                .Anchor(Anchor.Right, EdgeMargin),
            Strip(MainButton("Operation", icon: Kind.HexagonMultiple), QuietButton("Region", icon: Kind.Map))
                .Pad(12)
                .Gap(12)
                .Anchor(Anchor.BottomLeft, EdgeMargin),
            Row(Marks().Grow(), Pictures().Grow(), Entries().Grow()).Gap(24).Fill().Margin(16, 152, 136, 136)
        );

    /// <summary>
    /// Gathers the small marks in one panel, with values picked to show partial states: rings at
    /// 0.3, 0.65 and 0.7, and a bar at 0.015 to see how a nearly empty one looks. The well at the
    /// end grows into the height that the rest leaves.
    /// </summary>
    static Box Marks() =>
        Panel(
                Row(
                        Badge(Kind.ShieldAccount, Coalition).Set(badge => badge.Ring.FillAmount = 0.7f),
                        Badge(Kind.ChessRook, National),
                        Badge(Kind.Help, Warning),
                        Badge(Kind.Tent, Insurgent).Set(badge => badge.IsDiamond = true),
                        Hexagon(88, Icon(Kind.Needle, 40))
                    )
                    .Gap(32),
                Row(
                        Ring(Gold, 80, Text("9M").Bold().Centered()).Set(ring => ring.FillAmount = 0.3f),
                        Ring(Coalition, 80).Set(ring => (ring.FillAmount, ring.Thickness) = (0.65f, 0.5f)),
                        Spinner(),
                        Stat("Supporters", Figure("1,240").Color(Tone.Good)),
                        Stat("Hostile", Figure("2,050").Color(Tone.Bad))
                    )
                    .Gap(24),
                Flow(
                        Chip("Rural"),
                        Chip("Stable", National, Kind.Check),
                        Chip("New", Gold),
                        Chip("Contested", Insurgent, Kind.Pistol),
                        Chip("Coalition", Coalition),
                        Chip("Remote")
                    )
                    .Gap(8),
                NamedBar("Support Level", Bar(Stable, 0.35f)),
                NamedBar("Corruption Risk", Bar(Insurgent, 0.015f)),
                Column(
                    StatLine("Population", Figure("11,600"), Kind.AccountGroup),
                    Divider(),
                    StatLine("Budget", Money("$128"), Kind.Cash)
                ),
                Well(EmptyState(Kind.ContentSaveOff, "No saved games yet.").Pad(0).Grow()).Grow()
            )
            .Pad(24)
            .Gap(24);

    static Box Pictures()
    {
        var pager = new Pager(Qualities.Select(page => Card(Heading(page).Centered().Grow()))) { Gap = 16 };
        // Makes one icon for each value of FillMode, so a new mode shows up here by itself; a row
        // of more icons needs more width.
        var fills = Enum.GetValues<FillMode>()
            .Select(mode => Icon(Kind.Shield, 64).Set(icon => (icon.FillMode, icon.FillAmount) = (mode, 0.62f)));
        // Colors has one entry for each vertex, in the order of Vertices, and Triangles holds
        // indices into both.
        var triangle = new Mesh
        {
            Vertices = [new(-70, -60, 0), new(0, 60, 0), new(70, -60, 0)],
            Colors = [Stable, Gold, Insurgent],
            Triangles = [0, 1, 2],
        };
        // The plaque is only 48 pixels square, so stretching it over a wide cell shows whether its
        // corners keep their shape.
        var sliced = new Image(Plaque()) { Fit = ImageFit.Sliced };
        return Panel(
                Row(fills).Gap(8),
                Row(
                        new Image(Landscape) { Radius = Corner }
                            .Cover()
                            .Grow(),
                        new Image(Landscape) { Grey = 1 }
                            .Cover()
                            .Grow()
                    )
                    .Gap(16)
                    .Height(136),
                Row(
                        new MeshWidget { Mesh = triangle }.Grow(),
                        sliced.Grow(),
                        Card(Text("Turned").Centered()).Size(128, 56).Set(card => card.Angle = 15)
                    )
                    .Gap(16)
                    .Height(128),
                pager.Grow()
            )
            .Pad(24)
            .Gap(24);
    }

    static Box Entries()
    {
        var list = Theme.List().Grow();
        // Takes the items, the height of a row, a function that makes a blank row and one that
        // fills a row for an item. Because making and filling are separate, a row can serve
        // several of the 5000 items; the filling must therefore set whatever depends on the item,
        // which is why Selected is assigned false as well as true.
        list.Show(
            [.. Enumerable.Range(1, 5000)],
            ControlHeight,
            () => ListRow(null, Icon(Kind.Newspaper), Text()),
            (row, number) => (row.Label.Text, row.Selected) = ($"Headline {number}", number == 3)
        );
        return Panel(
                MenuButton(Kind.Flag, "Main Game", "Stabilise a region of your choice"),
                MenuButton(Kind.Trophy, "Campaign").Named("hover"),
                Overline("NEWS").Margin(0, 8),
                list
            )
            .Pad(24);
    }

    /// <summary>
    /// Theme has to be written out here, because the plain name Window would mean this method. The
    /// 28 tiles make seven rows of four inside the scroll area, while the details beside it keep a
    /// fixed width of 432.
    /// </summary>
    static Box Window() =>
        Theme.Window(
            Tabs(null, "Overview", "Civilian", "Government", "Military").Set(tabs => tabs.Current = 1),
            () => { },
            Row(Scroll(Grid(4, Enumerable.Range(1, 28).Select(Tile)).Gap(16)).Grow(), Details().Width(432))
                .Gap(24)
                .Grow(),
            Grid(
                    3,
                    NamedBar("Support Level", Bar(Stable, 0.35f)),
                    NamedBar("Inflation", Bar(Warning, 0.2f)),
                    NamedBar("Combat Strength", Bar(Coalition, 0.25f))
                )
                .Gap(48)
        );

    /// <summary>
    /// The number goes into both the title and the price, so the tiles can be told apart while
    /// scrolling; the rest is the same in each.
    /// </summary>
    static Box Tile(int number) =>
        Card(Subheading($"Initiative {number}"), Paragraph(Story).FontSize(Small).Muted(), Money($"${number}"));

    /// <summary>
    /// The two colours belong to different nodes: Cream to the icon and Brown to the hexagon around
    /// it.
    /// </summary>
    static Box Details() =>
        Paper(
            Row(
                    Hexagon(96, Icon(Kind.WaterPump, 48).Color(Cream)).Color(Brown),
                    Column(Heading("Basic Sanitation"), Caption("Services")).AlignMiddle()
                )
                .Gap(16),
            Paragraph(Story),
            Divider(),
            Paragraph(Effects),
            Spacer(),
            MainButton("Fund $6")
        );

    /// <summary>
    /// The shares of 5 to 3 nearly match the dialogs' widths, 1080 to 640, so both have about the
    /// same room around them.
    /// </summary>
    static Widget Dialogs() => Row(Stack(Question()).Grow(5), Stack(Confirmation()).Grow(3));

    /// <summary>
    /// Two of the answers are named and the third is not, so the plain look stands beside the other
    /// two.
    /// </summary>
    static Box Question() =>
        PaperDialog(
            1080,
            new Image(Landscape),
            Heading("A hospital for the valley?"),
            Paragraph(Story),
            Grid(
                    3,
                    Answer("Hire local builders").Named("selected"),
                    Answer("Bring in a foreign firm").Named("hover"),
                    Answer("Not now")
                )
                .Gap(16)
        );

    /// <summary>
    /// Repeats the story in a narrower dialog, where it wraps into more lines, above a quiet and a
    /// dangerous button.
    /// </summary>
    static Box Confirmation() =>
        Dialog(
            640,
            Heading("Forfeit this game?"),
            Paragraph(Story),
            Actions(QuietButton("Cancel"), DangerButton("Forfeit"))
        );

    // These icons are composed of separate pictures, so they can be wrong although each picture is right.
    static Widget Perks()
    {
        // One processor is shared by all the icons, and each icon is initialised with it before
        // its node goes into the grid.
        var processor = new PerkIconProcessor();
        return Grid(13, Perk.All.Select(Entry)).Gap(16).Pad(24);

        // Runs once for each perk. The title is wrapped and centred, since a column of the grid is
        // hardly wider than the icon of 96.
        Widget Entry(Perk perk)
        {
            var icon = new PerkIcon(96, hasTooltip: false);
            icon.Init(perk, processor);
            return Column(icon.Node, Text(perk.title).FontSize(Small).Wrapped().AlignCenter()).AlignCenter();
        }
    }

    /// <summary>
    /// Puts a muted label above a meter; the panel of marks and the foot of the window both use it.
    /// </summary>
    static Widget NamedBar(string english, Meter bar) => Column(Text(english).Muted(), bar).Gap(8);

    /// <summary>
    /// All answers show the same effects and price and differ only in the title. Naming them is
    /// left to the caller.
    /// </summary>
    static Button Answer(string title) =>
        OptionCard(null, Subheading(title), Paragraph(Effects), Spacer(48), Money("$8"));
}
