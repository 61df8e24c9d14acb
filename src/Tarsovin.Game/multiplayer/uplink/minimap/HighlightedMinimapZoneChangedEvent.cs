namespace vantor.ui;

/// <summary>The parameter is the zone that is now under the pointer, or null.</summary>
public delegate void HighlightedMinimapZoneChangedEvent(MultiplayerMinimapZone? zone);
