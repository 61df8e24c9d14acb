/*
 * Turns the current condition into icons on the map. Init prepares the template and selects the
 * concern icons; ReloadFeature then discards the old icons and asks the condition about each zone
 * in the Zones layer. Display only shows or hides the root, and ReloadFeature does nothing while
 * display is false, so new icons need Display(true) first and a reload after it.
 */
namespace vantor.ui;

/// <summary>Shows up to one icon on each zone, chosen by the current condition.</summary>
public partial class Icons : MinimapFeature
{
    /// <summary>A concern's icon is opaque if the concern costs at least this fraction of the support.</summary>
    const float OpaqueIconLoss = 0.6f;

    /// <summary>
    /// The order is the precedence, because RoadIcon takes the first match: a zone tagged both
    /// "road" and "tarmac" gets "tarmac".
    /// </summary>
    static readonly string[] RoadTags = ["trail", "tarmac", "road"];

    public IconCondition condition = PriorityIcon;
    public readonly IconCondition priorityIcons = PriorityIcon;
    public readonly IconCondition roadIcons = RoadIcon;
    public readonly IconCondition rebelIcons = RebelIcon;
    public readonly IconCondition terrainIcons = TerrainIcon;
    public readonly Widget iconsRoot;
    public readonly List<StateSprite> minimapIcons = [];
    public bool display;

    public Icons() => iconsRoot = Node.Add(Pin());

    /// <summary>Creates the icon for a zone, or returns null if it has none.</summary>
    public delegate StateSprite? IconCondition(
        ZoneController zone,
        Func<StateSprite> template,
        Node parent,
        MinimapGraphic map
    );

    public Func<StateSprite> template
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    /// <summary>
    /// An unknown state only logs a warning; the icon is still returned, in the state it had when
    /// created.
    /// </summary>
    public static StateSprite createIcon(
        Func<StateSprite> template,
        Node parent,
        MinimapGraphic map,
        Vector2 position,
        string state
    )
    {
        var icon = template();
        parent.Add(icon.Node).Position = map.ScalePosition(position.ToVector3(), Vector3.Zero);
        if (icon.HasState(state))
            icon.SwitchState(state);
        else
            Log.Warning("State {0} was not found on template StateSprite", state);
        return icon;
    }

    public void Display(bool show) => iconsRoot.Active = display = show;

    public override void Init(IReadOnlyList<ZoneController> zones)
    {
        iconsRoot.Active = false;
        // A condition that was chosen before Init is replaced here.
        condition = priorityIcons;
        // Every zone has the same list of possible concerns.
        template = TemplateFor(zones.Take(1).SelectMany(zone => zone.actions.priorities));
    }

    public override void ReloadFeature()
    {
        if (!display)
            return;
        // Goes through the root's children, not minimapIcons, because the dark plates are children
        // too but are missing from that list. The copy keeps the loop independent of changes to
        // Children.
        foreach (var old in iconsRoot.Children.ToList())
            old.Inactive().Destroy();
        minimapIcons.Clear();

        foreach (var piece in minimap.GetLayerOfType<Zones>()?.Pieces ?? [])
            if (piece.zone != null && condition(piece.zone, template, iconsRoot, minimap) is { } icon)
                minimapIcons.Add(icon);
    }

    // The icon of a slight concern is nearly transparent. Put a dark copy behind it, so that it is legible on any zone.
    static void AddDarkBackground(StateSprite icon, ZoneActionPriority concern)
    {
        var plate = new Image { Picture = ConcernBadge(concern, Theme.Dark) }
            .Size(IconSize)
            .At(0, 0);
        // The plate is a sibling of the icon, not its child, so that it stays apart from the alpha
        // that PriorityIcon sets on the icon.
        icon.Node.Parent?.Add(plate).Position = icon.Node.Position;
        // Taking over the icon's index puts the plate directly behind it.
        plate.SiblingIndex = icon.Node.SiblingIndex;
    }

    /// <summary>
    /// Both the template and PriorityIcon name a concern's state through this method, so the names
    /// match. Only the last part of the path counts: "a/b" gives "b".
    /// </summary>
    static string StateOf(ZoneActionPriority concern) => Path.GetFileName(concern.onIcon);

    static StateSprite? PriorityIcon(ZoneController zone, Func<StateSprite> template, Node parent, MinimapGraphic map)
    {
        if (!zone.actions.ShouldShowConcern())
            return null;
        var icon = createIcon(template, parent, map, zone.position, StateOf(zone.actions.active_priority));
        AddDarkBackground(icon, zone.actions.active_priority);
        // A modifier of 0.3 gives an alpha of 0.5; from 0.6 upwards the icon is opaque, and at
        // zero or below it is invisible.
        icon.alpha = Maths.Clamp01(zone.simulation.priority_modifer / OpaqueIconLoss);
        return icon;
    }

    static StateSprite? RoadIcon(ZoneController zone, Func<StateSprite> template, Node parent, MinimapGraphic map) =>
        zone.simulation.full_intel
            ? createIcon(template, parent, map, zone.position, Array.Find(RoadTags, zone.tags.Contains) ?? "")
            : null;

    /// <summary>
    /// Without full intel there is no icon even if rebels are present, so the map does not give
    /// them away.
    /// </summary>
    static StateSprite? RebelIcon(ZoneController zone, Func<StateSprite> template, Node parent, MinimapGraphic map) =>
        zone.simulation.full_intel && zone.simulation.rebel_rebel > 0
            ? createIcon(template, parent, map, zone.position, "rebel")
            : null;

    /// <summary>
    /// The lower-case name of the zone type has to equal a state from HudKit.TerrainIcons, or
    /// createIcon logs a warning.
    /// </summary>
    static StateSprite? TerrainIcon(ZoneController zone, Func<StateSprite> template, Node parent, MinimapGraphic map) =>
        zone.simulation.full_intel
            ? createIcon(
                template,
                parent,
                map,
                zone.position,
                EnumStringifier.ToString(zone.core_zone_type).ToLowerInvariant()
            )
            : null;
}
