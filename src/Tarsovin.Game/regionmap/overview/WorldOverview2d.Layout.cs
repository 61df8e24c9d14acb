/*
 * Lays out the touch version of the overview, with the facts and the population chart on the left
 * and the map with its key on the right. Four tabs below the map choose what it shows, each
 * through its own handler, and Stability is the default. ShowKey fills the rows of the key from a
 * shading profile.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.game;

public partial class WorldOverview2d
{
    /// <summary>
    /// Fixes how many rows the key has. ShowKey passes only the indices 0 to 3, so a profile with
    /// more entries would need a higher number.
    /// </summary>
    const int KeyRows = 4;

    readonly Label regionName = Theme.Heading();
    readonly TabGroup modes = new();
    readonly MinimapKeyBundle[] key = [.. Enumerable.Range(0, KeyRows).Select(_ => new MinimapKeyBundle())];

    [SetsRequiredMembers]
    public WorldOverview2d()
    {
        // Comes first because the layout below uses this map's rectangle, both as a child of the
        // card and for the card's colour.
        minimap = new MinimapGraphic2d();
        var tabs = Grid(
            4,
            modes.defaultTab = Mode("Stability", MaterialIconKind.ShieldCheck, OnStabilityTab),
            Mode("Population", MaterialIconKind.AccountGroup, OnPopulationSupportTab),
            Mode("Security", MaterialIconKind.Pistol, OnSecurityLevelTab),
            Mode("Terrain", MaterialIconKind.ImageFilterHdr, OnTerrainTab)
        );
        var map = Theme.Card(
            minimapTitle = Theme.Subheading(),
            minimap.minimapRect.Grow(),
            Flow(key.Select(entry => entry.Node)).Gap(24)
        );
        var facts = Column(
            Theme
                .Card(
                    regionName,
                    overviewTitle = Theme.Paragraph(),
                    stabilityBar = ProgressIndicator.On(Theme.Bar(Theme.Stable).Height(24)),
                    lastMonth
                )
                .Pad(24, 8)
                .Gap(8)
                .AlignMiddle()
                .Grow(),
            PeopleCard(pieSize: 168)
                .AsColumn()
                // The second child has the figures, below the chart.
                .Set(card => card.Children[1].Need<Widget>().Grow(0).Width(472))
                .AlignCenter()
        );

        // Inactive, because the map is built when this is first shown, and needs a world.
        Row(
                facts.Gap(16).Width(520),
                Column(map.Color(minimap.minimapRect.Color).Grow(), tabs.Gap(8).With(modes)).Gap(16).Grow()
            )
            .Gap(16)
            .Named("WorldOverview")
            .Inactive()
            .With(this);
    }

    /// <summary>
    /// The tab joins the modes group, so modes must exist by then. It does, because field
    /// initialisers run before the constructor's body.
    /// </summary>
    Tab Mode(string english, MaterialIconKind icon, Action show) =>
        Theme.QuietButton(new Tab { tabGroup = modes }, english, icon).Pad(8, 0).Set(tab => tab.OnClick += show);

    /// <summary>
    /// Each row gets the whole profile and its own index, and picks its entry itself.
    /// </summary>
    void ShowKey(ShadingProfile shading)
    {
        foreach (var (i, row) in key.Index())
            row.Show(shading, i);
    }
}
