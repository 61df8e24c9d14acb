namespace vantor.ui;

/// <summary>Widgets that the HUD's layouts share.</summary>
public static class HudKit
{
    static readonly OrderedDictionary<string, MaterialIconKind> Concerns = new()
    {
        ["none"] = MaterialIconKind.CheckCircleOutline,
        ["water"] = MaterialIconKind.Water,
        ["education"] = MaterialIconKind.School,
        ["health"] = MaterialIconKind.HospitalBox,
        ["telecom"] = MaterialIconKind.RadioTower,
        ["electric"] = MaterialIconKind.LightningBolt,
        ["jobs"] = MaterialIconKind.Briefcase,
        ["minor_roads"] = MaterialIconKind.ShoePrint,
        ["main_roads"] = MaterialIconKind.RoadVariant,
        ["highway"] = MaterialIconKind.Highway,
        ["security"] = MaterialIconKind.Security,
    };

    public static float StripHeight => Theme.DesktopOrTouch(72, Theme.MinControlSize + 16);
    public static float SideWidth => Theme.DesktopOrTouch(96, 168);

    /// <summary>
    /// A layer that covers the screen, but only its children catch the pointer. It is not mirrored in right-to-left
    /// languages.
    /// </summary>
    public static Widget Layer(string name, params IEnumerable<Node> children) =>
        Stack(children).Named(name).Fill().LeftToRight();

    /// <summary>A column of panels in a corner of the screen. It is not mirrored in right-to-left languages.</summary>
    public static Widget Corner(params IEnumerable<Node> panels) => Column(panels).Gap(8).LeftToRight();

    /// <summary>A panel in the top row.</summary>
    public static Box Strip(params IEnumerable<Node> children) => Theme.Strip(children).Height(StripHeight);

    /// <summary>A narrow panel at the right edge.</summary>
    public static Box SidePanel(params IEnumerable<Node> children) =>
        Theme.Panel(children).Width(SideWidth).Pad(4, 12).AlignCenter().LeftToRight();

    /// <summary>An icon and a value, with a caption below.</summary>
    public static Widget Reading(MaterialIconKind icon, Label figure, string english, Tone tone = Tone.Muted) =>
        Column(Row(Theme.Icon(icon, Theme.Body).Color(tone), figure).Gap(8).AlignMiddle(), Theme.Caption(english))
            .Centered()
            .MinWidth(Theme.DesktopOrTouch(88, 168));

    /// <summary>A card with a small heading, for use in a window.</summary>
    public static Box Section(string english, params IEnumerable<Node> children) =>
        Theme.Card(Theme.Overline(english)).Containing(children);

    /// <summary>The heading of a large card: an icon, a title and a status.</summary>
    public static Widget Headline(MaterialIconKind icon, Color color, string english, Label verdict) =>
        Row(
                Theme
                    .Hexagon(96, Theme.Icon(icon, 48).Color(color))
                    .Color(Theme.Dark)
                    .Centered()
                    .Set(plate => plate.RimColor = color),
                Column(Theme.Overline(english), verdict).Gap(4).Grow()
            )
            .Gap(24)
            .AlignMiddle();

    /// <summary>
    /// A point near the edge of a panel, from which texts fly away. It has no size, so it does not affect the layout.
    /// </summary>
    public static Widget TextOrigin(Node content, Anchor anchor, float margin) =>
        Stack(content).Size(0).Centered().Anchor(anchor, margin).ClickThrough();

    /// <summary>
    /// Creates an empty indicator. It is attached to <paramref name="frame"/> if there is one, and hides together with
    /// it.
    /// </summary>
    public static ProgressIndicator Indicator(
        Image fill,
        Widget? frame = null,
        Label? figure = null,
        string format = "{0:P0}",
        float max = 100
    ) =>
        (frame ?? fill).Attach(
            new ProgressIndicator
            {
                progress = fill,
                fillMethod = fill is Gauge ? FillMode.Clockwise : fill.FillMode,
                valueLabel = figure,
                format = format,
                max = max,
                fillValue = 0,
                labelRounding = format.EndsWith('%')
                    ? ProgressIndicator.Rounding.shortOfFull
                    : ProgressIndicator.Rounding.normal,
            }
        );

    /// <summary>A label and a thin bar with a range from 0 to 1.</summary>
    public static ProgressIndicator NamedBar(string english, Color color)
    {
        var bar = Theme.Bar(color).Height(Theme.DesktopOrTouch(12, 18)).Grow();
        return Indicator(
            bar,
            Row(Theme.Caption(english).Size(Theme.DesktopOrTouch(104, 192), Theme.DesktopOrTouch(20, 34)), bar)
                .Gap(8)
                .AlignMiddle(),
            max: 1
        );
    }

    public static ProgressIndicator StabilityBar()
    {
        var (bar, figure) = (Theme.Bar(Theme.Stable), Theme.Text().Bold());
        var frame = Column(Row(Theme.Overline("STABILITY").Grow(), figure).AlignMiddle(), bar)
            .Gap(4)
            .AlignMiddle()
            .Width(Theme.DesktopOrTouch(336, 392))
            .Named("StabilityBar");
        return Indicator(bar, frame, figure, "{0:F0}%");
    }

    public static (ProgressIndicator, Animator) ReputationBar(FlyingText changes)
    {
        var (bar, figure) = (
            Theme.UprightBar(Theme.Reputation).Height(Theme.DesktopOrTouch(240, 200)),
            Theme.Figure().FontSize(Theme.Larger)
        );
        var alarm = new Box().Color(Theme.Insurgent).Rounded(Theme.PanelCorner).Opacity(0).Fill().ClickThrough();
        var loss = alarm.Attach(new Animator().State("AuthorityLoss", 0.7f, t => alarm.Opacity = 0.6f * (1 - t)));
        changes.speedMultiplier = 0;
        var panel = SidePanel(
                alarm,
                Theme.Icon(MaterialIconKind.Star).Color(Theme.Reputation),
                figure.AlignCenter(),
                bar,
                Theme.Caption("Reputation"),
                TextOrigin(changes, FrontEnd.IsTouch ? Anchor.Left : Anchor.Top, -48)
            )
            .Named("ReputationBar");
        var indicator = Indicator(bar, panel, figure, "{0:F0}");
        bar.Add(
            indicator.surplus = Theme
                .UprightBar(SurplusColor(Theme.Reputation))
                .Set(over => over.ShowsTrack = false)
                .Fill()
        );
        return (indicator, loss);
    }

    /// <summary>
    /// The colour for the part of a value that exceeds the bar's maximum. That part is drawn over the bar, from its
    /// start.
    /// </summary>
    public static Color SurplusColor(Color color) => Color.Lerp(color, Theme.Cream, 0.65f);

    /// <summary>A disc that fills clockwise.</summary>
    public static FillImage Dial(Color color) =>
        new FillImage
        {
            fromSprite = BasicPictures.Disc,
            toSprite = BasicPictures.Disc,
            fromColor = Theme.Track,
            toColor = color,
            fillType = FillType.Radial,
        }.Size(Theme.DesktopOrTouch(28, 40));

    /// <summary>A plain bar whose fill is set by code.</summary>
    public static FillImage FillBar(Color color) =>
        new FillImage
        {
            fromColor = Theme.Track,
            toColor = color,
            Radius = 8,
            fill = 0,
            hasRoundEnd = true,
            FlipsWithLanguage = true,
        }.Height(16);

    /// <summary>An eye that fills while intel is gathered.</summary>
    public static FillImage IntelEye(float size) =>
        new FillImage
        {
            fromSprite = Theme.Glyph(MaterialIconKind.Eye),
            toSprite = Theme.Glyph(MaterialIconKind.Eye),
            fromColor = Theme.Track,
            toColor = CustomColors.IntelEyecolor2,
        }.Size(size);

    /// <summary>
    /// An overlay that makes a picture look like a drone's video: scan lines, and occasionally a bad signal.
    /// </summary>
    public static Widget DroneGlitch(Image view)
    {
        var glitch = new GlitchEffect
        {
            image = view,
            coolDownDuration = 7,
            maxGlitchTime = 0.4f,
            maxPhaseTime = 0.2f,
        };
        return ScanLines().With(glitch);
    }

    /// <summary>
    /// A tooltip whose text can be changed later. "[HOTKEY]" in the text is replaced by the shortcut's key.
    /// </summary>
    public static ToolTip Tip(Node subject, string english, ButtonEvent.Ident hotkey = ButtonEvent.Ident.none) =>
        subject.Attach(new ToolTip { tooltip_Text = english, hotkey = hotkey });

    /// <summary>Replaces the control's tooltip with one that also shows its shortcut.</summary>
    public static T Shortcut<T>(this T control, string english, ButtonEvent.Ident hotkey)
        where T : Widget
    {
        Tip(control.Tooltip((string?)null), english, hotkey);
        return control;
    }

    public static StateSprite Icons(
        float size,
        params IEnumerable<(string state, MaterialIconKind icon, Color color)> looks
    )
    {
        var sprite = new StateSprite(new Image().Size(size));
        foreach (var (state, icon, color) in looks)
            sprite.State(state, Theme.Glyph(icon), color);
        return sprite;
    }

    /// <summary>
    /// Indexed by the icon names of <see cref="ZoneSimulate.GetDetailedZoneStatus"/>. A zone without threats has a
    /// shield, because a green tick would look like "stable".
    /// </summary>
    public static StateSprite ThreatIcons(float size) =>
        Icons(
            size,
            ("shield", MaterialIconKind.ShieldOutline, Theme.Sand),
            ("gun", MaterialIconKind.SwordCross, Theme.Insurgent),
            ("rebels", MaterialIconKind.Pistol, Theme.Insurgent),
            ("rebelbase", MaterialIconKind.Tent, Theme.Insurgent),
            ("unknown", MaterialIconKind.HelpRhombus, Theme.Warning)
        );

    public static StateSprite TerrainIcons(float size) =>
        Icons(
            size,
            ("rural", MaterialIconKind.Barley, Theme.Sand),
            ("urban", MaterialIconKind.CityVariant, Theme.Sand),
            ("remote", MaterialIconKind.ImageFilterHdr, Theme.Sand)
        );

    /// <summary>The three kinds of road, with the state names that the caller uses.</summary>
    public static StateSprite RoadIcons(float size, string minor, string main, string highway) =>
        Icons(
            size,
            (minor, MaterialIconKind.ShoePrint, Theme.Sand),
            (main, MaterialIconKind.RoadVariant, Theme.Sand),
            (highway, MaterialIconKind.Highway, Theme.Sand)
        );

    /// <summary>Indexed by the name of the concern's type, in lower case.</summary>
    public static StateSprite ConcernIcons(float size) =>
        Icons(size, Concerns.Select(it => (it.Key, it.Value, it.Key == "none" ? Theme.Sand : Theme.Warning)));

    public static MaterialIconKind? ConcernGlyph(string type) =>
        Concerns.TryGetValue(type, out var glyph) ? glyph : null;

    /// <summary>The scan lines of a drone's video, to place over a picture.</summary>
    public static Widget ScanLines() => new Drawing(PaintScanLines) { IsIdleAnimation = true }.Fill();

    static void PaintScanLines(Painter painter, Rect area)
    {
        const float Spacing = 6;
        for (float y = area.Y + Time.Real * 8 % Spacing; y < area.YMax; y += Spacing)
            painter.Box(area with { Y = y, Height = 1 }, Color.Black.WithAlpha(0.1f));
    }
}
