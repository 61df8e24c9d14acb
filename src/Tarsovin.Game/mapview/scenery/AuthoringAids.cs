namespace vantor.engine.editor;

/// <summary>A round area whose cells all get the same terrain. For authors of maps.</summary>
public class HexArea : Component
{
    public Vector3 localOffset;
    public float radius;
    public Hex.Terrain type = Hex.Terrain.Unknown;

    public bool CheckHex(Hex hex, float hexRadius) =>
        Vector2.Distance(hex.position, (Node.WorldPosition + localOffset).XY()) <= radius;
}

/// <summary>The settings for placing models on the terrain by hand.</summary>
public class MapPlacementTool : Component
{
    /// <summary>The path of a template with a <see cref="TerrainObject"/>.</summary>
    public string? template;
    public float placementOffset;
    public bool rotateByNormals;
    public bool onlyAllowInZones;
}

/// <summary>Marks a stack of transparent quads.</summary>
public class QuadStack : Component;
