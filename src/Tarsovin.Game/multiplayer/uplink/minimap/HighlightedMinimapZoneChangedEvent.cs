namespace vantor.ui;

/// <summary>Called with null when the pointer leaves a zone, and with the zone that it enters.</summary>
public delegate void HighlightedMinimapZoneChangedEvent(MultiplayerMinimapZone? zone);
