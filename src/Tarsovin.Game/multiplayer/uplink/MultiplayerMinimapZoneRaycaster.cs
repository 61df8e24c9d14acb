namespace vantor.ui;

/// <summary>Finds the zone of the other player's region that is under the pointer.</summary>
// TODO: picking comes with multiplayer.
public class MultiplayerMinimapZoneRaycaster : Component
{
    public MultiplayerMinimapZone? highlighted;
    public bool allowZoneRaycasts;
}
