namespace vantor.ui;

/// <summary>
/// Finds the zone of the other player's region that is under the pointer. It is attached to the map's frame.
/// </summary>
public class MultiplayerMinimapZoneRaycaster : Component
{
    public bool allowZoneRaycasts = true;

    public event HighlightedMinimapZoneChangedEvent? onZoneHighlightChanged;

    public static int Layer => Layers.Named("Minimap");

    public MultiplayerMinimapZone? highlighted { get; private set; }

    /// <summary>Whether the pointer is on the map but not on a zone, as on a river.</summary>
    public bool IsBesideZones => highlighted == null && IsOverMap;

    bool IsOverMap => Interface.WidgetUnder()?.IsInside(Node) == true;

    protected override void WhenStarted()
    {
        if (onZoneHighlightChanged == null)
            Log.Error("No callbacks registered for onZoneHighlightChanged event of MultiplayerMinimapZoneRaycaster");
    }

    protected override void EachFrame() =>
        Highlight(
            allowZoneRaycasts && IsOverMap ? Picking.At(Input.Pointer, 1 << Layer)?.Get<MultiplayerMinimapZone>() : null
        );

    protected override void WhenDisabled() => Highlight(null);

    void Highlight(MultiplayerMinimapZone? zone)
    {
        if (zone == highlighted)
            return;
        if (highlighted != null)
            onZoneHighlightChanged?.Invoke(null);
        highlighted = zone;
        if (zone != null)
            onZoneHighlightChanged?.Invoke(zone);
    }
}
