/*
 * Switches the desktop map between modes, each described by a Bundle of title, shading, tooltip
 * and explanation. A click or a number key ends in ShowMode, which stores the bundle in current,
 * sets up the icons and names, and calls ReloadGui to pass the rest to the map. WhenCreated builds
 * the zones and then shows the first mode. OnWillShow photographs the 3D world once, as the
 * backdrop of the zones. Choosing a zone closes this view and opens that zone's overview.
 */
namespace vantor.game;

/// <summary>
/// The desktop's world overview. Its map has seven modes, which differ in their colours, icons and tooltips.
/// </summary>
public partial class WorldOverview3d : WorldOverview
{
    public readonly Bundle stabilityBundle = new(
        Locale.T("Stability"),
        ShadingProfile.StabilitySupportProfile,
        ZoneHoverTexts.Stability,
        Locale.T("How close each zone is to being stable. An icon marks a local concern.")
    );
    public readonly Bundle populationPercentageBundle = new(
        Locale.T("Population Percentage"),
        ShadingProfile.populationSupport,
        ZoneHoverTexts.Population,
        Locale.T("Where people live. The darker the green, the more of them.")
    );
    public readonly Bundle insurgentActivityBundle = new(
        Locale.T("Insurgent Activity"),
        ShadingProfile.SecurityLevelProfile,
        ZoneHoverTexts.InsurgentActivity,
        Locale.T("How often each zone has fallen. An icon marks fighters who are there now.")
    );
    public readonly Bundle terrainBundle = new(
        Locale.T("Terrain"),
        ShadingProfile.TerrainProfile,
        ZoneHoverTexts.Travel,
        Locale.T("Which zones are urban, rural and remote.")
    );
    public readonly Bundle roadLevelsBundle = new(
        Locale.T("Road Levels"),
        ShadingProfile.RoadProfile,
        ZoneHoverTexts.RoadLevels,
        Locale.T("The best road in each zone.")
    );
    public readonly Bundle accessibilityBundle = new(
        Locale.T("Accessibility"),
        ShadingProfile.AccessibilityProfile,
        ZoneHoverTexts.Travel,
        Locale.T("How easily your operation gets about in each zone. Deeper is easier.")
    );
    public readonly Bundle zonesBundle = new(
        Locale.T("Zones"),
        ShadingProfile.PopulationLevelProfile,
        ZoneHoverTexts.Summary,
        Locale.T("Every zone by name. Click one to open its overview.")
    );

    /// <summary>
    /// ReloadGui reads this, so code that assigns it must call ReloadGui before the map, title and
    /// tooltips follow.
    /// </summary>
    public Bundle current;

    /// <summary>One mode of the map. Its texts are English translation keys.</summary>
    public record Bundle(
        string title,
        ShadingProfile shading,
        InteractiveZones.ZoneStatus getStatus,
        string explanation
    );

    /// <summary>
    /// Throws if the map has no such feature, so the mode methods can use the result without a
    /// check.
    /// </summary>
    public Icons iconsFeature => minimap.GetFeatureOfType<Icons>() ?? throw Unset.Link();

    public ZoneIdents identsFeature => minimap.GetFeatureOfType<ZoneIdents>() ?? throw Unset.Link();

    public void Stability() => ShowMode(stabilityBundle, iconsFeature.priorityIcons);

    public void Population() => ShowMode(populationPercentageBundle, iconsFeature.terrainIcons);

    public void InsurgentActivity() => ShowMode(insurgentActivityBundle, iconsFeature.rebelIcons);

    /// <summary>
    /// Null hides the icons altogether.
    /// </summary>
    public void Accessability() => ShowMode(accessibilityBundle, icons: null);

    public void Terrain() => ShowMode(terrainBundle, iconsFeature.terrainIcons);

    public void Road() => ShowMode(roadLevelsBundle, iconsFeature.roadIcons);

    public void Zones() => ShowMode(zonesBundle, icons: null, showsNames: true);

    /// <summary>
    /// Like the other key handlers, returns false when SelectByKey refuses the key, and true once
    /// the tab is selected.
    /// </summary>
    public bool OnButtonStability(ButtonEvents.Key key) => SelectByKey(stabilityTab);

    public bool OnButtonPopulationSupport(ButtonEvents.Key key) => SelectByKey(populationSupportTab);

    public bool OnButtonSecurity(ButtonEvents.Key key) => SelectByKey(securityTab);

    public bool OnButtonAccessibility(ButtonEvents.Key key) => SelectByKey(accesibilityTab);

    public bool OnButtonTerrain(ButtonEvents.Key key) => SelectByKey(terrainTab);

    public bool OnButtonRoad(ButtonEvents.Key key) => SelectByKey(roadsTab);

    public bool OnButtonPopulationLevel(ButtonEvents.Key key) => SelectByKey(populationLevelTab);

    /// <summary>
    /// A fully transparent view counts as closed, even where the base class would call it open.
    /// </summary>
    public override bool IsOpen() => canvasGroup.Opacity != 0 && base.IsOpen();

    public override void OnWillShow(Fader fader)
    {
        // True until the first picture is taken, so later showings reuse that one. The cast means
        // that this view needs a WorldController3d as its world.
        if (minimapRawImage.Picture == null)
            GrabBackground((WorldController3d)world);
        base.OnWillShow(fader);
    }

    public override void ReloadGui()
    {
        // The base class goes first, so that the mode's shading and title replace any that it
        // sets.
        base.ReloadGui();
        minimap.SetShadingProfile(current.shading);
        minimapTitle.English = current.title;
        explanation.English = current.explanation;
        desktopMap.onZoneHover = current.getStatus;

        var global = world.simulation;
        // The region's population is the sum of its three groups: 500 supporters, 200 hostile and
        // 300 neutral make 1000.
        int population = global.gov_supporter + global.hostile_supporter + global.neutral_supporter;
        populationLevelTitle.Text = Locale.Text("Region Population: {0}", Locale.Number(population));
    }

    public void OnZoneSelected(ZoneController zone)
    {
        // The selection comes first, because the zone overview is opened below without being told
        // which zone it is for.
        world.SetZoneSelected(zone, UIToken.FailReason.None, ignoreDeselect: true);
        ReloadGui();
        Close();
        gameView.region.Close();
        gameView.zoneOverview.OpenWithSound();
    }

    /// <summary>
    /// The callback ignores which answer it gets, and puts the tabs back on the default one.
    /// </summary>
    public void LockedMinimapContent() =>
        MenuPopup.Show(
            Locale.Text("Coming soon!"),
            Locale.Text(
                "Enhanced minimap features are currently under construction, and will be avaliable in a future update."
            ),
            Locale.Text("OK"),
            _ => minimapTabs.Select(minimapTabs.defaultTab)
        );

    protected override void WhenCreated()
    {
        base.WhenCreated();
        minimap.onZoneSelected = OnZoneSelected;
        minimap.GenerateMesh(world.zones);
        // Comes last, because it shades and marks the zones that GenerateMesh has just built.
        Stability();
    }

    void GrabBackground(WorldController3d desktop)
    {
        var picture = new RenderTexture(1024, 640);
        var map = desktop.meta.root;

        // In low-detail mode, the map is hidden behind the Region window. Show it for the picture.
        bool wasShown = map.Active;
        // The map must be active while the camera draws it. Everything between here and the
        // restored flag is for the picture: the two world settings are switched, the camera draws,
        // and they are switched back in reverse order.
        map.Active = true;
        desktop.EngageScreenGrabMode(true);
        desktop.DeSaturatedWorld(false);
        desktop.screenGrabCamera.FocusOnMiniMap(picture);
        desktop.DeSaturatedWorld(true);
        desktop.EngageScreenGrabMode(false);
        map.Active = wasShown;

        // Works out how much of the world the picture covers. A picture of 1024 by 640 divided by
        // its height gives (1.6, 1), so the area is 3.2 by 2 times MiniMapSize, before the desktop
        // scale. The factor of two treats MiniMapSize as half of the height in view.
        var covered = picture.Size / picture.Height * 2 * ScreenGrabCamera.MiniMapSize * MapScale.Desktop;
        // Uses the map's own scaling, so that the backdrop lines up with the zones drawn over it.
        // If the picture's proportions change, the size follows.
        var size = covered * minimap.scaling;
        minimapRawImage.Size(size.X, size.Y).Picture = picture;
    }

    /// <summary>
    /// Null icons hide the icon layer, and the names of the zones stay hidden unless asked for.
    /// ReloadGui has to come after current is set, since it takes the shading and texts from there.
    /// </summary>
    void ShowMode(Bundle mode, Icons.IconCondition? icons, bool showsNames = false)
    {
        current = mode;
        identsFeature.Display(showsNames);
        iconsFeature.Display(icons != null);
        // A mode without icons leaves the previous condition in place, which doesn't show while
        // the layer is hidden.
        iconsFeature.condition = icons ?? iconsFeature.condition;
        ReloadGui();
    }

    // Selecting a tab also switches to its mode.
    bool SelectByKey(Tab tab)
    {
        // The number keys work while the Region window is open on its region card, no tutorial is
        // active and the nexus exists. In other cases the tab stays as it was.
        var region = gameView.region;
        if (
            !region.IsOpen()
            || Tutorial.IsActive
            || !world.nexus.Exists()
            || !region.layout.Current(RegionWindow3d.RegionCard)
        )
            return false;
        minimapTabs.Select(tab);
        return true;
    }
}
