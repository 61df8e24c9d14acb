namespace vantor.engine.editor;

/// <summary>A round area whose cells a map's author gives one terrain.</summary>
public class HexArea : Component
{
    public Vector3 localOffset;
    public float radius;
    public Hex.Terrain type = Hex.Terrain.Unknown;

    public bool CheckHex(Hex hex, float hexRadius) =>
        Vector2.Distance(hex.position, (Node.WorldPosition + localOffset).XY()) <= radius;
}

/// <summary>The settings for scattering a model over the relief by hand.</summary>
public class MapPlacementTool : Component
{
    /// <summary>The path of a template that holds a <see cref="TerrainObject"/>.</summary>
    public string? template;
    public float placementOffset;
    public bool rotateByNormals;
    public bool onlyAllowInZones;
}

/// <summary>Marks a pile of see-through quads.</summary>
public class QuadStack : Component;
