namespace vantor.game;

/// <summary>The desktop front end's own unit of length, for camera presets and some sizes on the map.</summary>
public static class MapScale
{
    /// <summary>The number of map units in one desktop unit.</summary>
    public const float Desktop = 80;
}
