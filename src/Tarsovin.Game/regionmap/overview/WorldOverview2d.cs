/*
 * Drives the four tabs of the touch map. Each tab button hands its key to ShowTab, which looks the
 * key up in Tabs, passes the title and shading to the shared widgets, and then swaps the condition
 * of the icons. ShowTab keeps the key in currentTabState, so that OnWillShow can replay it.
 */
namespace vantor.game;

/// <summary>The touch front end's world overview. Its map has four tabs, and it reopens on the last one used.</summary>
public partial class WorldOverview2d : WorldOverview
{
    static readonly Dictionary<string, (string title, ShadingProfile shading)> Tabs = new()
    {
        ["stability"] = (Locale.T("Stability and Local Concerns"), ShadingProfile.StabilitySupportProfile),
        ["populationSupport"] = (Locale.T("Population Support"), ShadingProfile.populationSupport),
        ["securityLevel"] = (Locale.T("Security"), ShadingProfile.SecurityLevelProfile),
        ["terrain"] = (Locale.T("Terrain"), ShadingProfile.TerrainProfile),
    };

    public string currentTabState = "stability";

    public void OnStabilityTab() => ShowTab("stability");

    public void OnPopulationSupportTab() => ShowTab("populationSupport");

    public void OnSecurityLevelTab() => ShowTab("securityLevel");

    public void OnTerrainTab() => ShowTab("terrain");

    public override void OnWillShow(Fader fader)
    {
        base.OnWillShow(fader);
        regionName.English = "{region}";
        ShowTab(currentTabState);
    }

    /// <summary>
    /// The state must be a key of Tabs, because the lookup throws on any other.
    /// </summary>
    void ShowTab(string state)
    {
        currentTabState = state;
        minimapTitle.Text = Locale.Text(Tabs[state].title);
        minimap.SetShadingProfile(Tabs[state].shading);
        ShowKey(Tabs[state].shading);
        if (minimap.GetFeatureOfType<Icons>() is not { } icons)
            return;
        // Set before the reload, which then works from the new condition. Three of the tabs share
        // the priority icons.
        icons.condition = state == "terrain" ? icons.terrainIcons : icons.priorityIcons;
        icons.ReloadFeature();
    }
}
