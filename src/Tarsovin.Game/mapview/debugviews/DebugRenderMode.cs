namespace vantor.game;

/// <summary>The developers' views of the map.</summary>
public enum DebugRenderMode
{
    Normal,
    Neighbours,
    Tokens,
    Idents,
    Tags,
    Terrain,
    ZoneHexes,
    Center,
    MigrationArrows,
    SupportArrows,
    RendezVousHexes,
    Hinterlands,
    Steps,
    BorderHexes,
    ZonePopup,
    RandomPoints,
    ZonePosition,
    Hexes,
    ActionPriorities,
    Hammers,
    MidPoints,
    ZoneEffects,
    HexBlend,
    ConvoyRoads,
    RoadNeighbours,
    Shrunk,
    PolygonDirection,
    TokenPositions,

    /// <summary>The number of modes. Not a mode itself.</summary>
    TotalRenderModes,
}
