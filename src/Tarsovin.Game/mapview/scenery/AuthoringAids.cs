namespace vantor.engine.editor;

/// <summary>A round area for which a map's author has chosen a terrain. Nothing in the game uses it.</summary>
public class HexArea : Component
{
    public Vector3 localOffset;
    public float radius;
    public Hex.Terrain type = Hex.Terrain.Unknown;

    public bool CheckHex(Hex hex, float hexRadius) =>
        Vector2.Distance(hex.position, (Node.WorldPosition + localOffset).XY()) <= radius;
}

/// <summary>
/// An author's settings for placing models on the terrain by hand. Nothing in the game uses them.
/// </summary>
public class MapPlacementTool : Component
{
    /// <summary>The path of a template with a <see cref="TerrainObject"/>.</summary>
    public string? template;
    public float placementOffset;
    public bool rotateByNormals;
    public bool onlyAllowInZones;
}

/// <summary>Marks a stack of transparent quads. Has no effect.</summary>
public class QuadStack : Component;
