namespace vantor.game;

/// <summary>Converts between the desktop's units and the map's.</summary>
public static class MapScale
{
    /// <summary>
    /// The number of map units in one desktop unit. The desktop's cameras and models use desktop units.
    /// </summary>
    public const float Desktop = 80;
}
