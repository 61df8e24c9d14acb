/*
 * Builds the desktop overview's widgets in the constructor, and connects each mode tab to the
 * method that shows its mode. The tabs share one TabGroup, and a click on a tab runs the method
 * that was passed to Mode. Several statements depend on their order: the minimap is assigned
 * before its layers, rectangle and key are used, and the tabs exist before one becomes the
 * default. The texts stay empty here, as ReloadGui fills them from the current mode.
 */
using static vantor.engine.ButtonEvent;

namespace vantor.game;

public partial class WorldOverview3d
{
    public readonly Label populationLevelTitle = Theme.Text().Bold();
    public readonly TabGroup minimapTabs = new();
    public readonly Tab stabilityTab;
    public readonly Tab populationSupportTab;
    public readonly Tab securityTab;
    public readonly Tab accesibilityTab;
    public readonly Tab terrainTab;
    public readonly Tab roadsTab;
    public readonly Tab populationLevelTab;

    /// <summary>A picture of the real map, behind the zones.</summary>
    public readonly Image minimapRawImage = new Image { Fit = ImageFit.Stretch }
        .At(0, 0)
        .Color(Theme.Cream)
        .ClickThrough();

    /// <summary>
    /// The same object as minimap, kept under its own type. The layout reads its key, and ReloadGui
    /// gives it the tooltip of the mode.
    /// </summary>
    readonly MinimapGraphic3d desktopMap = new();
    readonly Label explanation = Theme.Caption().Wrapped();

    /// <summary>
    /// Tells the compiler that this constructor sets the required members, so that callers need no
    /// initializer. The compiler doesn't verify this, so a new required member must also be
    /// assigned here.
    /// </summary>
    [SetsRequiredMembers]
    public WorldOverview3d()
    {
        // ReloadGui reads the current mode, so there has to be one before any tab is chosen.
        current = stabilityBundle;
        minimap = desktopMap;
        // The picture goes into the Hinterlands layer. If the map has no such layer, the picture
        // is left out of the map, but it still exists for the lines below.
        minimap.GetLayerOfType<vantor.ui.Hinterlands>()?.Add(minimapRawImage);
        populationChart.textHidePercentage = 0.25f;

        // In the order of their number keys.
        var modes = Grid(
            7,
            stabilityTab = Mode("Stability", MaterialIconKind.ShieldCheck, Stability, Ident.tab_stability),
            securityTab = Mode("Insurgents", MaterialIconKind.Pistol, InsurgentActivity, Ident.tab_security),
            accesibilityTab = Mode("Access", MaterialIconKind.TruckFast, Accessability, Ident.tab_accessibility),
            populationSupportTab = Mode(
                "Population",
                MaterialIconKind.AccountGroup,
                Population,
                Ident.tab_population_support
            ),
            terrainTab = Mode("Terrain", MaterialIconKind.ImageFilterHdr, Terrain, Ident.tab_terrain),
            roadsTab = Mode("Roads", MaterialIconKind.RoadVariant, Road, Ident.tab_road),
            populationLevelTab = Mode("Zones", MaterialIconKind.MapMarker, Zones, Ident.tab_population_level)
        );
        // Matches the mode that WhenCreated shows first. LockedMinimapContent also returns to this
        // tab.
        minimapTabs.defaultTab = stabilityTab;

        var heading = Row(
            Column(minimapTitle = Theme.Subheading(), explanation).Grow(),
            Row(desktopMap.key.Select(entry => entry.Node)).Gap(24)
        );
        // The card copies the rectangle's colour here, before the next statement replaces it. In
        // the other order, the card would take on the colour of the picture's edges.
        var map = Theme.Card(heading.Gap(24), minimap.minimapRect.Grow()).Color(minimap.minimapRect.Color);

        // The panel can be wider than the picture. Give it the colour to which the picture's edges fade.
        minimap.minimapRect.Color = Color.Hex(BakedMap.DeskColour) * minimapRawImage.Color;

        var stability = Theme.Card(
            overviewTitle = Theme.Paragraph(),
            stabilityBar = ProgressIndicator.On(Theme.Bar(Theme.Stable)),
            lastMonth
        );
        var people = Theme.Card(
            populationChart.rect.Size(104),
            Column(
                    populationLevelTitle,
                    Row(
                            Theme.Stat("Supporters", govText.Color(Tone.Good)),
                            Theme.Stat("Neutral", neutralText),
                            Theme.Stat("Hostile", rebelText.Color(Tone.Bad))
                        )
                        .Gap(32)
                )
                .Gap(8)
                .AlignMiddle()
        );

        // Inactive, because the map is built when this is first shown, and needs a world.
        Column(
                modes.Gap(8).With(minimapTabs),
                map.Grow(),
                Row(stability.Gap(16).AlignMiddle().Pad(24, 16).Grow(), people.AsRow().Gap(24).Pad(24, 8).MinWidth(480))
                    .Gap(16)
            )
            .Named("WorldOverview")
            .Gap(16)
            .Grow()
            .Inactive()
            .With(this);
    }

    /// <summary>
    /// Makes one tab of the shared group. The action hangs on the tab's click, so a mode's own
    /// method doesn't select its tab, while SelectByKey goes through the group and gets both.
    /// </summary>
    Tab Mode(string english, MaterialIconKind icon, Action show, Ident hotkey)
    {
        var tab = Theme
            .QuietButton(new Tab { tabGroup = minimapTabs }, english, icon)
            .MinWidth(0)
            .Height(48)
            .Pad(8, 0)
            .Gap(8);
        tab.Label.FontSize(Theme.Body);
        tab.Icon.Size(Theme.Large);
        tab.OnClick += show;
        return tab.Shortcut("Shortcut: [HOTKEY]", hotkey);
    }
}
