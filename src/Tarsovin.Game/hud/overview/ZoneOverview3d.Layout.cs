/*
 * Builds the desktop window in its constructor. On the left stand the drone view and the facts
 * about the place; on the right the card about missing intel and the detailed columns share one
 * space, and the layout switch shows one of them. The details have two columns, status and people,
 * of three sections each. Small helper methods build the drone view, the population card and the
 * labelled bars, and the widgets are filled later through the fields.
 */
namespace vantor.ui;

public partial class ZoneOverview3d
{
    /// <summary>
    /// The least height of the first section in both columns, STATUS and the population card, so
    /// that the sections beside each other line up.
    /// </summary>
    const float TopRowHeight = 224;
    /// <summary>
    /// The same for SECURITY and LOCAL CONCERN; the last section of each column grows into what is
    /// left.
    /// </summary>
    const float SecondRowHeight = 144;

    /// <summary>
    /// Widgets with an initialiser exist before the constructor's body runs, so it can place them
    /// directly. The ones without are made in the body, many in the middle of a layout expression.
    /// </summary>
    public readonly Label textStabilityValue = Theme.Text().Muted();
    public readonly Label stabilityValue = Theme.Text();
    public readonly Label zoneIdent = Theme.Subheading().Outlined();
    public readonly Label populationLevelTitle = Theme.Subheading();
    public readonly Label populationPercent = Theme.Text().Bold();
    public readonly Label satisfaction = Theme.Text().Bold();
    public readonly Label satisfactionShare = Theme.Caption();
    public readonly Label panicLevel = Theme.Text().Bold();
    public readonly Label priorityText = Theme.Paragraph();
    public readonly LineGraph stabilityGraph = new();
    public readonly Image droneView = new Image { IsIdleAnimation = true }
        .Cover()
        .Fill();
    public readonly Widget droneCamGlitchEffect;
    public readonly Widget liveIcon = Theme
        .Chip("LIVE", Theme.Insurgent, MaterialIconKind.Quadcopter)
        .Tooltip("The view from a drone.");
    public readonly Widget stabilityConsole;
    /// <summary>
    /// yesPriority and noPriority are two faces of one section, as are yesNews and noNews. Both of
    /// a pair are told to grow, so showing the two together would split the space.
    /// </summary>
    public readonly Widget yesPriority;
    public readonly Widget noPriority;
    public readonly Widget yesNews;
    public readonly Widget noNews;
    public readonly ToolTip rebelStrengthTooltip;
    public readonly Button commandButton;
    public readonly Button statsButton;
    public readonly Button nextButton;
    public readonly Button previousButton;

    /// <summary>
    /// The constructor places these two under the graph without content; the field keeps them
    /// within reach once they are in the row.
    /// </summary>
    readonly StatsCard.KeyItem[] graphKey = [new(), new()];

    [SetsRequiredMembers]
    public ZoneOverview3d()
    {
        priorityLayout = new(this);
        droneCamGlitchEffect = HudKit.DroneGlitch(droneView);
        rebelStrengthTooltip = HudKit.Tip(iconRebelStrength, "Insurgent strength is high in this zone");
        projectRow = () => new ProjectRow3d();
        projectRowHeight = ProjectRow3d.Height;

        // The title grows, so the step buttons stay at the left edge and the others at the right.
        // The step buttons also answer to the shortcuts previous_zone and next_zone.
        var header = Row(
                previousButton = Theme
                    .IconButton(MaterialIconKind.ChevronLeft, "", OnPreviousZone, filled: true)
                    .Shortcut("Previous zone ([HOTKEY])", ButtonEvent.Ident.previous_zone),
                nextButton = Theme
                    .IconButton(MaterialIconKind.ChevronRight, "", OnNextZone, filled: true)
                    .Shortcut("Next zone ([HOTKEY])", ButtonEvent.Ident.next_zone),
                (title = Theme.Heading()).Grow().Margin(8, 0),
                infoButton = Theme
                    .IconButton(
                        new VantorButton(),
                        MaterialIconKind.InformationOutline,
                        "About this zone",
                        filled: true
                    )
                    .OnClick(GoInfoButton),
                commandButton = Theme.QuietButton("Region", OnRegion, MaterialIconKind.Map).Height(48),
                statsButton = Theme.QuietButton("Statistics", OnStats, MaterialIconKind.ChartLine).Height(48)
            )
            .Gap(8)
            .AlignMiddle();

        // Lies outside the two intel layouts, so switching them does not hide it. ReloadGui hides
        // the terrain and road icons in it separately when full intel is missing.
        stabilityConsole = Column(
                Theme.Card(
                    Row(
                            terrain = HudKit.TerrainIcons(Theme.Larger),
                            (terrainName = Theme.Text().Bold()).Grow(),
                            roads = HudKit.RoadIcons(Theme.Larger, "remote", "road", "highways"),
                            (roadName = Theme.Text().Bold()).Grow()
                        )
                        .Gap(12)
                        .AlignMiddle(),
                    Theme.Divider(),
                    Column(
                        Theme.StatLine(
                            "Share of the region's people",
                            populationPercent,
                            MaterialIconKind.AccountMultiple
                        ),
                        Theme.StatLine(
                            "Local support level",
                            Row(satisfaction, satisfactionShare).Gap(8).AlignMiddle(),
                            MaterialIconKind.ThumbUp
                        ),
                        Theme.StatLine("Insurgent takeovers", panicLevel, MaterialIconKind.FlagVariant)
                    )
                ),
                PresenceTags()
            )
            .Gap(16);

        var status = Column(
            HudKit
                .Section(
                    "STATUS",
                    Row((textIndicator = Theme.Subheading()).Grow(), textStabilityValue).AlignMiddle(),
                    greenIndicator = NamedBar("Stability", Theme.Stable),
                    redIndicator = NamedBar("Insecurity", Theme.Insurgent),
                    stabalizeNeeded = Theme.Paragraph()
                )
                .MinHeight(TopRowHeight),
            HudKit
                .Section(
                    "SECURITY",
                    Row(
                            securityIcon = HudKit.ThreatIcons(Theme.Largest),
                            Column(
                                    line1 = Theme.Text().Bold(),
                                    line2 = Theme.Text().Muted(),
                                    line3 = Theme.Text().Muted()
                                )
                                .Gap(4)
                                .Grow()
                        )
                        .Gap(16)
                        .AlignMiddle()
                        .Grow()
                )
                .MinHeight(SecondRowHeight),
            HudKit
                .Section(
                    "RECENT MONTHS",
                    Theme.Well(new ScaledGraph(null, 0, stabilityGraph)).Grow(),
                    Row(graphKey).Gap(24)
                )
                .Grow()
        );

        yesPriority = Row(priorityStateSprite = HudKit.ConcernIcons(Theme.Largest), priorityText.Grow())
            .Gap(16)
            .AlignMiddle();
        noPriority = Row(
                Theme.Icon(MaterialIconKind.CheckCircleOutline, Theme.Largest).Muted(),
                Theme.Text("None Currently").Muted()
            )
            .Gap(16)
            .AlignMiddle();
        yesNews = Theme.Well(scroller = Theme.List().Grow()).Pad(8).Grow();
        noNews = Theme
            .EmptyState(MaterialIconKind.HammerWrench, "No projects here yet. Fund civilian Initiatives to start some.")
            .Grow();
        // Has the same least heights and gap as the status column, so the third sections also
        // start level as long as the ones above fit their least height.
        var people = Column(
            PopulationCard().MinHeight(TopRowHeight),
            HudKit.Section("LOCAL CONCERN", yesPriority.Grow(), noPriority.Grow()).MinHeight(SecondRowHeight),
            HudKit.Section("PROJECTS", noNews, yesNews).Grow()
        );

        yesintel = Row(status.Gap(16).Width(552), people.Gap(16).Grow()).Gap(16);
        // Both eyes are 160 in size and lie on each other, so one can take the other's place
        // without moving the text. StyleNoIntelEye gets both of them for the zone.
        nointel = Theme
            .Card(
                Stack(
                    intelEye = HudKit.IntelEye(160),
                    noIntelEye = Theme.Icon(MaterialIconKind.EyeOff, 160).Color(Tone.Track)
                ),
                Theme.Heading("Not enough Intel"),
                Theme
                    .Paragraph(
                        "Government Initiatives, soldiers and drones gather Intel. The eye fills as you learn about the zone."
                    )
                    .Muted()
                    .AlignCenter()
                    .Width(560)
            )
            .Gap(16)
            .Centered();

        Theme
            .Window(
                header,
                CloseWithSound,
                Row(Column(DroneWell().Grow(), stabilityConsole).Gap(16).Width(520), Stack(nointel, yesintel).Grow())
                    .Gap(16)
                    .Grow()
            )
            .Named("ZoneOverview")
            .With(this);
    }

    /// <summary>
    /// The picture covers the whole well and can be larger than it in one direction, so the mask
    /// cuts it off at the edge. The glitch effect, the chip and zoneIdent come after it to lie on
    /// top.
    /// </summary>
    Box DroneWell() =>
        Theme
            .Well(
                droneView,
                droneCamGlitchEffect,
                liveIcon.Anchor(Anchor.TopLeft, 16),
                zoneIdent.Anchor(Anchor.BottomLeft, 16)
            )
            .Masked();

    /// <summary>
    /// The dots in the key must have the colours of the chart's slices, or the counts would be read
    /// for the wrong group.
    /// </summary>
    Box PopulationCard()
    {
        var counts = Column(
            KeyLine("Supporters", supportiveColor, Spacer(), govText),
            KeyLine("Neutral", neutralSlice, Spacer(), neutralText),
            KeyLine("Hostile", hostileSlice, Spacer(), rebelText)
        );
        return Theme.Card(
            populationLevelTitle,
            Row(populationChart.rect.Size(144), counts.Gap(12).Grow()).Gap(24).AlignMiddle()
        );
    }

    /// <summary>
    /// A coloured dot and a label, then whatever the caller adds. PopulationCard passes a spacer
    /// first, which pushes the count to the right edge.
    /// </summary>
    static Widget KeyLine(string english, Color color, params IEnumerable<Node> more) =>
        Row(new Box().Color(color).Size(12).Rounded(), Theme.Text(english).Muted())
            .Containing(more)
            .Gap(8)
            .AlignMiddle();

    /// <summary>
    /// The label has a fixed width of 116, so the bars of two lines below each other start at the
    /// same place. The indicator gets both the bare bar and the whole line that holds it, and its
    /// maximum of 1 fits the fractions that ReloadYesIntel passes.
    /// </summary>
    static ProgressIndicator NamedBar(string english, Color color)
    {
        var bar = Theme.Bar(color).Grow();
        return HudKit.Indicator(bar, Row(Theme.Text(english).Muted().Width(116), bar).Gap(8).AlignMiddle(), max: 1);
    }
}
