/*
 * Dresses a flat road in a catalogue material looked up by name, so roads of the same type, level
 * and cars setting share one material.
 */
namespace vantor.game;

/// <summary>The touch map's road: a flat ribbon, with a shared material for each look.</summary>
public class Road2d : Road
{
    public override ShaderMaterial GetMaterial(bool showCars)
    {
        if (roadLevel == 0)
            return RoadMaterials.None;
        string name = RoadMaterials.NameOf(roadType, roadLevel, showCars);
        if (RoadMaterials.Find(name) is { } material)
            return material;
        Log.Warning("Could not load road material '{0}'.", name);
        return RoadMaterials.Find("Road_trail_3") ?? RoadMaterials.None;
    }

    public override void RecreateMesh()
    {
        meshRenderer.Mesh = CreateRoadMesh(coordinates, 1);
        // The cars setting survives a rebuild through the old material's NOCARS flag; with no
        // material yet, cars are shown.
        meshRenderer.Material = GetMaterial(showCars: meshRenderer.Material?.IsOn("NOCARS") != true);
    }
}
