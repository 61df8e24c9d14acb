namespace vantor.game;

/// <summary>The desktop's lattice, whose colours are projected onto the ground's materials.</summary>
public class Lattice3d : Lattice
{
    public ShaderMaterial[] materialsThatUsingLookup = [];

    /// <summary>The bounds of the ground that the picture of the hexes was drawn for, in desktop units.</summary>
    public Rect khostMeshBounds = new(-12.26481f, -8.122264f, 24.53234f, 16.42022f);

    /// <summary>The bounds of this map's ground, in desktop units.</summary>
    public Rect mapMeshBounds = new(-12.26481f, -8.122264f, 24.53234f, 16.42022f);

    public override Rect GetLatticeBounds() => new(0, 0, 24.633f * MapScale.Desktop, 16.359f * MapScale.Desktop);

    public override void SimulateQ0(WorldSimulation global, WorldController world) => UpdateColors();

    public override void SetupTexture()
    {
        base.SetupTexture();
        var (reference, map) = (khostMeshBounds, mapMeshBounds);
        var scaleAndOffset = new Vector4(
            reference.Width / map.Width,
            map.Height / reference.Height,
            (reference.X - map.X) / map.Width,
            (map.Y - reference.Y) / map.Height
        );
        foreach (var material in materialsThatUsingLookup)
        {
            material.Set("_LookUpTexture", canvas);
            // No material has this picture now, because the "ground" shader calculates the hexes.
            if (material.Has("_HexTexture"))
                material.Set("_HexTexture_ST", scaleAndOffset);
        }
    }
}
