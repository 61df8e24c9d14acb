namespace vantor.ui;

/// <summary>
/// Highlights the zone under the pointer, and reports clicks on it. On the desktop, also shows a tooltip about it if
/// there has ever been intel on it, except in languages that are written from right to left.
/// </summary>
public class InteractiveZones : MinimapLayerFeature
{
    public const string PickingLayer = "Minimap";

    /// <summary>Separates the lines of a tooltip.</summary>
    public const string LineBreak = "\n ";

    const float HoverThickness = 0.5f * MapScale.Desktop;
    const int TextMargin = 20;
    const float PointerGap = 32;

    public MinimapZoneButton? lastZone;
    public Vector2 lastMouse;

    /// <summary>The index of the picking layer, not a bit mask.</summary>
    public int minimapLayerMask;

    /// <summary>The highlight of each zone, by zone index.</summary>
    public MinimapBundle[] bundles = [];

    /// <summary>The map's panel contains this widget, in front of everything else.</summary>
    public readonly Widget tooltipParent;
    public readonly Label tooltipText = Theme.Text().Set(label => label.LineSpacing = 1.15f);

    /// <summary>
    /// Whether the next frame updates the highlight and the tooltip even if the pointer is still over the same zone.
    /// </summary>
    public bool forceReload;

    public InteractiveZones()
    {
        var plate = new Box().Color(Theme.Dark).Rounded(Theme.Corner).Border(Theme.Track).Shadowed().Fill(-12);
        tooltipParent = Stack(plate, tooltipText)
            .Named("ZoneTooltip")
            .Ink(Theme.InkOnDark)
            .At(0, 0)
            .ClickThrough()
            .Inactive();
    }

    /// <summary>Returns the text of a zone's tooltip.</summary>
    public delegate string ZoneStatus(ZoneController zone);

    public Widget tooltipParentRect => tooltipParent;

    public static int CalculateTextWidth(Label label) =>
        (int)label.Text.Split(LineBreak).Max(line => label.Measure(line.Replace("<b>", "").Replace("</b>", "")).X)
        + TextMargin;

    public override void Build(MinimapGraphic map)
    {
        base.Build(map);
        tooltipParent.Active = false;
        minimapLayerMask = Layers.Named(PickingLayer);
    }

    public override void Init(IReadOnlyList<ZoneController> zones)
    {
        layer.Clear();
        bundles = new MinimapBundle[zones.Count];
    }

    public override void Generate(ZoneFeatureBundle bundle)
    {
        var zone = bundle.zone;
        var ribbon = Ribbon(zone.polygon, HoverThickness, Outline.Outside);
        var outline = minimap.Place(zone.polygon);
        bundles[zone.index] = new(zone, minimap.Place(ribbon, zone.polygon.position, Colors.White), ribbon.Triangles)
        {
            Rims = [outline],
        };

        List<Vector2> corners = [.. bundle.vertices.Select(vertex => vertex.Position.XY())];
        var button = new MinimapZoneButton(outline);
        button.Init(
            [.. Utils.GiftWrap(corners).Select(corner => corners[corner])],
            zone.index,
            () => minimap.onZoneSelected?.Invoke(zone),
            () => Describe(zone)
        );
        layer.Add(button.Node.Named(zone.ident)).Layer = minimapLayerMask;
    }

    // Resetting lastMouse makes the next frame count as a movement of the pointer.
    public override void ReloadFeature() => (forceReload, lastMouse) = (true, Vector2.Zero);

    public override void UpdateFeature()
    {
        var (pointer, isReleased) = Input.Touches is [var finger, ..]
            ? (finger.Position, finger.Phase == TouchPhase.Ended)
            : (Input.Pointer, Input.WasReleased(MouseButton.Left));
        if (bundles.Length > 0 && (pointer != lastMouse || isReleased))
        {
            var button = ButtonAt(pointer);
            if (button != lastZone || forceReload)
                Highlight(button);
            if (tooltipParent.Active)
                PlaceTooltip(pointer);
            if (isReleased)
                button?.onSelected?.Invoke();
            lastMouse = pointer;
        }
        forceReload = false;
    }

    /// <summary>
    /// Returns the zone at a point. Each button covers the convex hull of its zone, and hulls can overlap; there, the
    /// zone whose exact outline contains the point is preferred.
    /// </summary>
    public MinimapZoneButton? ButtonAt(Vector2 pixel)
    {
        if (!layer.IsInteractable || Interface.Hit(pixel) is not { } front || !front.IsInside(minimap.minimapRect))
            return null;
        var hulls = Picking.AllAt(pixel, 1 << minimapLayerMask).Select(hit => hit.Get<MinimapZoneButton>()).ToList();
        return hulls.Find(button => button != null && button.Holds(pixel)) ?? hulls.FirstOrDefault();
    }

    void Highlight(MinimapZoneButton? button)
    {
        lastZone = button;
        layer.Clear();
        if (button != null)
            layer.Add(bundles[button.index]);
        Draw();

        bool isDescribed =
            button != null
            && bundles[button.index].zone is { simulation.ever_intel: true }
            && !Locale.CurrentLanguage.rightToLeft;
        if (isDescribed)
            button?.onHover?.Invoke();
        tooltipParent.Active = isDescribed && tooltipText.Text.Length > 0;
    }

    void Describe(ZoneController zone)
    {
        if (minimap is not MinimapGraphic3d { onZoneHover: { } status })
            return;
        tooltipText.Text = Locale.Text(status(zone));
        tooltipParentRect.Width = CalculateTextWidth(tooltipText);
    }

    // Place the tooltip towards the centre of the panel, where there is always room.
    void PlaceTooltip(Vector2 pixel)
    {
        var panel = minimap.minimapRect;
        var at = panel.FromScreen(pixel);
        var inward = new Vector2(at.X > panel.Rect.Center.X ? -1 : 1, at.Y > panel.Rect.Center.Y ? -1 : 1);
        tooltipParent.MoveToScreen(panel.ToScreen(at + inward * (tooltipParent.Size / 2 + new Vector2(PointerGap))));
    }
}
