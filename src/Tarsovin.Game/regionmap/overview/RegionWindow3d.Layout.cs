/*
 * Builds the desktop window: tabs and the Operation button on top, and below them a stack of four
 * cards. The region card puts the world overview beside a column of facts, whose graph, zone lists
 * and concern tiles start out empty. WhenCreated later adds the curves and registers the cards,
 * and ReloadGUI fills in the lists and tiles.
 */
namespace vantor.game;

public partial class RegionWindow3d
{
    public readonly Label mapDescription = Theme.Paragraph().FontSize(Theme.Small).Muted();
    public readonly Label mapName = Theme.Heading();
    public readonly LineGraph stabilityGraph = new() { legend = new LineGraphLegend() };
    public readonly Widget droneCamGlitchEffect = HudKit.ScanLines();
    public readonly ZoneNameList stableZones = new("Stable", Theme.Stable);
    public readonly ZoneNameList unstableZones = new("Unstable", Theme.Sand);
    public readonly ZoneNameList rebelZones = new("Insurgent", Theme.Insurgent);
    /// <summary>
    /// The number of tiles is fixed, and ReloadPriorities hides those it has no concern for. With
    /// two concerns, the third tile is inactive.
    /// </summary>
    public readonly ConcernTile[] concernTiles =
    [
        .. Enumerable.Range(0, ConcernsListed).Select(_ => new ConcernTile()),
    ];
    /// <summary>
    /// These two share one place in the stack, and priorityLayout shows one of them, depending on
    /// whether any zone has a concern to show.
    /// </summary>
    public readonly Widget yesPriority;
    public readonly Widget noPriority;
    public readonly Widget regionLayout;

    /// <summary>
    /// Keyed by card name, which ShowCard compares with the card it shows to mark the selected tab.
    /// The order of the entries is the order of the tabs on screen.
    /// </summary>
    readonly OrderedDictionary<string, Button> tabs;
    readonly Button commandButton;

    /// <summary>
    /// The attribute frees callers from setting the required members, but the compiler does not
    /// check that the constructor sets them. A new required member must be assigned here by hand.
    /// </summary>
    [SetsRequiredMembers]
    public RegionWindow3d()
    {
        priorityLayout = new CardLayout<RegionWindow>(this);
        tabs = new()
        {
            [RegionCard] = Theme.Tab(new Button(), "Region").OnClick(SwitchRegion),
            [StatsCardName] = Theme.Tab(new Button(), "Statistics").OnClick(SwitchStats),
            [SecurityCardName] = Theme.Tab(new Button(), "Security").OnClick(SwitchSecurity),
            [AuthorityCardName] = Theme.Tab(new Button(), "Reputation").OnClick(SwitchAuthority),
        };
        commandButton = Theme.QuietButton("Operation", OnCommand, MaterialIconKind.HexagonMultiple).Height(48);

        var facts = Column(
            Column(mapName, mapDescription).Gap(4),
            HudKit.Section(
                "STABILITY OVER TIME",
                Theme.Well(new ScaledGraph(dates: null, lowestMark: 0, stabilityGraph)).Pad(8).Height(136),
                stabilityGraph.legend
            ),
            HudKit.Section("ZONE CONTROL", Row(stableZones, unstableZones, rebelZones).Gap(16).Grow()).Grow(),
            HudKit.Section(
                "TOP LOCAL CONCERNS",
                Stack(
                        yesPriority = Grid(ConcernsListed, concernTiles).Gap(8),
                        noPriority = Theme.Paragraph("No zone has raised a concern.").Muted().AlignMiddle()
                    )
                    .Height(72)
            )
        );
        // Held in a local of its own type to reach minimapRawImage, since the worldOverview field
        // has the type of the base class.
        var overview = new WorldOverview3d();
        overview.minimapRawImage.Add(droneCamGlitchEffect);
        regionLayout = Row(Stack(worldOverview = overview).Grow(), facts.Gap(16).Width(464)).Gap(24);

        Theme
            .Window(
                Row(tabs.Values).Containing(Spacer(), commandButton).Gap(8),
                CloseWithSound,
                Stack(
                        regionLayout,
                        stats = new StatsCard(),
                        security = new SecurityCard(),
                        authority = new AuthorityCard()
                    )
                    .Grow()
            )
            .Named("RegionWindow")
            .With(this);
    }
}
