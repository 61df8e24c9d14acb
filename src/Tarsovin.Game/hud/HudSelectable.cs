namespace vantor.ui;

/// <summary>Something that the HUD can show as selected.</summary>
public interface HudSelectable
{
    void UpdateOverview(ZoneOverview overview);

    /// <summary>The name of the console page that it wants.</summary>
    string SelectBottomBar();

    /// <summary>Fills that page.</summary>
    void UpdateBottomBar(BottomBar bottom);
}
