namespace vantor.ui;

/// <summary>The bottom of the uplink window. Its content depends on the kind of match.</summary>
public interface IMultiplayerOverviewBottomBar
{
    void UpdateBar(WorldController3d world);

    void UpdateMapDetails(string title, string description);
}
