namespace vantor.ui;

/// <summary>Tells which zone of the uplink map the pointer is now over.</summary>
public delegate void HighlightedMinimapZoneChangedEvent(MultiplayerMinimapZone? zone);
