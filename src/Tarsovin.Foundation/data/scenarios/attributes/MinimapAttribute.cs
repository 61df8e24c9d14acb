namespace com.vantorstudios.foundation;

/// <summary>An editor row with a map of the region, on which a zone can be selected for editing.</summary>
public class MinimapAttribute(
    MapScenarioData mapData,
    AllZonesVariables zonesVariables,
    Picture? background,
    MinimapAttribute.OnZoneSelected? onZoneSelected,
    VariableLevel variableLevel = VariableLevel.Recommended
) : NonInputPropertyAttribute(WidgetType.Minimap, variableLevel)
{
    public delegate void OnZoneSelected(int zoneIndex);

    public delegate void OnUpdateInfo();

    public interface IMinimapInfoUpdater
    {
        void UpdateMinimapInfo();
    }

    public Picture? background = background;
    public MapScenarioData mapData = mapData;
    public AllZonesVariables zonesVariables = zonesVariables;
    public IMinimapInfoUpdater? infoUpdaterDelegate;
    public OnZoneSelected? onZoneSelected = onZoneSelected;
    public bool hasLoaded;
}
