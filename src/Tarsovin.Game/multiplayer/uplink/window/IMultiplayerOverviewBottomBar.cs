namespace vantor.ui;

/// <summary>The foot of the uplink window, which each mode fills in its own way.</summary>
public interface IMultiplayerOverviewBottomBar
{
    void UpdateBar(WorldController3d world);

    void UpdateMapDetails(string title, string description);
}
