namespace vantor.ui;

// TODO: picking comes with multiplayer.
public class MultiplayerMinimapZoneRaycaster : Component
{
    public MultiplayerMinimapZone? highlighted;
    public bool allowZoneRaycasts;
}
