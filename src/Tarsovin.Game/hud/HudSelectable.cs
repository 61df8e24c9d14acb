namespace vantor.ui;

/// <summary>Something that the player can select, and about which the HUD then shows details.</summary>
public interface HudSelectable
{
    void UpdateOverview(ZoneOverview overview);

    /// <summary>Returns the name of the page to show in the bottom bar's console.</summary>
    string SelectBottomBar();

    /// <summary>Updates the console page of the selection.</summary>
    void UpdateBottomBar(BottomBar bottom);
}
