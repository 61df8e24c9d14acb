namespace vantor.game;

/// <summary>The map definition of the desktop front end, which works out the world's size from its zones.</summary>
public class WorldMeta3d : WorldMeta
{
    /// <summary>Only the land around the region. The zones have their own ground.</summary>
    public required MeshNode terrainMesh;
    public Clouds3d? clouds;
    public MeshNode? waterMesh;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        foreach (var zone in zones)
            zone.polygon.RecomputeBounds();
        // Measured from the map's centre, so this is the size of the north-eastern quarter only. BakedMap.Size is that
        // of the whole map.
        if (zones.MaxBy(zone => zone.position.X) is { } east && zones.MaxBy(zone => zone.position.Y) is { } north)
            worldsize = new Vector2(
                east.position.X + east.polygon.bounds.Width / 2,
                north.position.Y + north.polygon.bounds.Height / 2
            );
    }
}
