/*
 * Builds the options for choosing a region, with the unrestricted choice first. The enum values
 * identify the regions in code, while the titles that players see are different names, so the
 * constructor is the place to look up which belongs to which.
 */
namespace com.vantorstudios.foundation.sources;

/// <summary>The regions that a scenario can prescribe.</summary>
public class Map : DropdownDataSource<Map.Type>
{
    /// <summary>
    /// The numbers match positions in mapDataPaths: HERAT is 3, and entry 3 is the Herat path. A
    /// new region needs the next number and an entry at the same position. The empty entry 0 keeps
    /// the place of Any.
    /// </summary>
    public enum Type
    {
        Any = 0,
        FLOODPLAINS = 1,
        KHOST = 2,
        HERAT = 3,
        BADGHIS = 4,
        NANGAHAR = 5,
        ASADABAD = 6,
        AZUREDAM = 7,
        OPIUM = 8,
    }

    /// <summary>
    /// The resource path of each region's <see cref="MapScenarioData"/>, by <see cref="Type"/>. No such files exist,
    /// and nothing loads them.
    /// </summary>
    public readonly string[] mapDataPaths =
    [
        "",
        "maps/data/Floodplains2d_ScenarioData",
        "maps/data/Khost2d_ScenarioData",
        "maps/data/Herat2d_ScenarioData",
        "maps/data/Badghis2d_ScenarioData",
        "maps/data/Nangahar2d_ScenarioData",
        "maps/data/Asadabad2d_ScenarioData",
        "maps/data/Azuredam2d_ScenarioData",
        "maps/data/Opium2d_ScenarioData",
    ];

    public Map()
    {
        AddLocalised(Type.Any, "Any Region", "icons/map_any");
        // The preview's path follows the title, not the member name: FLOODPLAINS has the title
        // Saffron Fields and uses saffronfields_preview.
        AddLocalised(Type.FLOODPLAINS, "Saffron Fields", "maps/saffronfields_preview");
        AddLocalised(Type.KHOST, "Mountain Pass", "maps/mountainpass_preview");
        AddLocalised(Type.HERAT, "Southern Desert", "maps/southerndesert_preview");
        AddLocalised(Type.BADGHIS, "Pistachio Forest", "maps/pistachioforest_preview");
        AddLocalised(Type.NANGAHAR, "Distant Steppe", "maps/distantsteppe_preview");
        AddLocalised(Type.ASADABAD, "Black Caves", "maps/blackcaves_preview");
        AddLocalised(Type.AZUREDAM, "Azure Dam", "maps/azuredam_preview");
        AddLocalised(Type.OPIUM, "Opium Trail", "maps/opiumtrail_preview");
    }
}
