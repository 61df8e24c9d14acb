namespace vantor.game;

/// <summary>How the desktop's units relate to the map's.</summary>
public static class MapScale
{
    /// <summary>Map units in one of the units that the desktop cameras and models are tuned in.</summary>
    public const float Desktop = 80;
}
