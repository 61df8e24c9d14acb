/*
 * Builds the touch window in its constructor: a header, and below it either the details of the
 * zone or a card saying that intel is missing. The widgets are stored in fields while the tree is
 * built, and ReloadGui and ReloadYesIntel later fill them through those fields. Both bodies are
 * created up front; the layout switch decides which is seen.
 */
using System.Diagnostics.CodeAnalysis;

namespace vantor.ui;

public partial class ZoneOverview2d
{
    /// <summary>
    /// Turns off the compiler's check of required members, so a required widget that is not
    /// assigned here stays null without an error.
    /// </summary>
    [SetsRequiredMembers]
    public ZoneOverview2d()
    {
        // A factory and not a row, because the list takes rows from it as it needs them. Each must
        // be as high as projectRowHeight, the size the list is told for every entry.
        projectRow = () => new ProjectRow2d();
        projectRowHeight = ProjectRow2d.Height;

        var header = Row(
                (title = Theme.Heading()).Grow(),
                infoButton = Theme
                    .IconButton(
                        new VantorButton(),
                        MaterialIconKind.InformationOutline,
                        "About this zone",
                        filled: true
                    )
                    .OnClick(GoInfoButton)
            )
            .Gap(24)
            .AlignMiddle();

        // The state names of the road icons have to be those that ReloadYesIntel picks through
        // ByRoad.
        var standing = Column(
            Theme
                .Card(
                    textIndicator = Theme.Heading(),
                    greenIndicator = HudKit.NamedBar("Stability", Theme.Stable),
                    redIndicator = HudKit.NamedBar("Insecurity", Theme.Insurgent),
                    (stabalizeNeeded = Theme.Paragraph()).Grow(),
                    Row(
                            terrain = HudKit.TerrainIcons(Theme.Larger),
                            (terrainName = Theme.Text().Muted()).Grow(),
                            roads = HudKit.RoadIcons(Theme.Larger, "remote", "road", "highways"),
                            (roadName = Theme.Text().Muted()).Grow()
                        )
                        .Gap(12)
                        .AlignMiddle()
                )
                .Pad(24, 16)
                .Gap(8)
                .AlignMiddle()
                .Grow(),
            PeopleCard(pieSize: 136),
            Notice(
                securityIcon = HudKit.ThreatIcons(72),
                line1 = Theme.Subheading(),
                line2 = Theme.Text().Muted(),
                line3 = Theme.Text().Muted()
            )
        );
        // The list and the empty-state text share one place; ReloadYesIntel switches the text on
        // when there are no bundles.
        var works = Column(
            Notice(
                priorityStateSprite = HudKit.ConcernIcons(72),
                priorityTitle = Theme.Overline(),
                priorityText = Theme.Subheading()
            ),
            Theme
                .Well(
                    Theme.Overline("PROJECTS"),
                    Stack(
                            scroller = Theme.List(),
                            nothingToShowText = Theme.EmptyState(
                                MaterialIconKind.HammerWrench,
                                "No projects here yet. Fund civilian Initiatives to start some."
                            )
                        )
                        .Grow()
                )
                .Pad(24, 16)
                .Gap(8)
                .Grow()
        );
        yesintel = Row(standing.Gap(16).Grow(), works.Gap(16).Grow()).Gap(16);
        nointel = Theme
            .Card(
                Stack(intelEye = HudKit.IntelEye(240), noIntelEye = Theme.Icon(MaterialIconKind.EyeOff, 240).Muted()),
                Theme.Title("Not enough Intel"),
                Theme
                    .Paragraph(
                        "Government Initiatives, soldiers and drones gather Intel. The eye fills as you learn about the zone."
                    )
                    .Muted()
                    .AlignCenter()
                    .Width(960)
            )
            .Gap(24)
            .Centered();

        // nointel and yesintel lie in the same place, so just one of them should be active at a
        // time.
        Theme.Window(header, CloseWithSound, Stack(nointel, yesintel).Grow()).Named("ZoneOverview").With(this);
    }

    /// <summary>
    /// The lines grow beside the icon, so they get the width it leaves.
    /// </summary>
    static Box Notice(Node icon, params IEnumerable<Node> lines) =>
        Theme.Card(icon, Column(lines).Gap(4).Grow()).AsRow().Gap(24).Pad(24, 16).AlignMiddle();
}
