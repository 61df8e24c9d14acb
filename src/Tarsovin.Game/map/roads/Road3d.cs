namespace vantor.game;

/// <summary>The desktop's road: a ribbon that follows the height of the ground.</summary>
public class Road3d : Road
{
    static readonly Vector2[] RightSkirtUvs = [new(0, 1), new(1, 0), new(0, 0), new(1, 1)];
    static readonly Vector2[] LeftSkirtUvs = [new(1, 0), new(0, 1), new(0, 0), new(1, 1)];

    /// <summary>The height of the side walls, in desktop units.</summary>
    public float slapHeight = 0.25f;
    public ShaderMaterial materialTarmac = RoadMaterials.Of(RoadType.Tarmac).Set("_IsHighway", true);
    public ShaderMaterial materialRoad = RoadMaterials.Of(RoadType.Road);
    public ShaderMaterial materialTrail = RoadMaterials.Of(RoadType.Trail);
    public bool sideSlabs = true;

    /// <summary>Whether the road belongs to the network but is not drawn.</summary>
    public bool hiddenConnection;

    /// <summary>The z of the ground under a point of the world.</summary>
    public Func<Vector2, float> relief = Ground.DepthAt;

    public override ShaderMaterial GetMaterial(bool showCars)
    {
        if (roadLevel == 0)
            return RoadMaterials.None;
        var surface = roadType switch
        {
            RoadType.Tarmac => materialTarmac,
            RoadType.Road => materialRoad,
            _ => materialTrail,
        };
        return RoadMaterials.SetLevel(surface.Copy(), roadType, roadLevel, showCars);
    }

    public void ApplyMaterial() => meshRenderer.Material = GetMaterial(showCars: true);

    public override void RecreateMesh() => meshRenderer.Mesh = RayTraceMesh(CreateRoadMesh(coordinates, 1));

    /// <summary>Returns the point, in the road's own space, moved to the height of the ground.</summary>
    public Vector3 TracePoint(Vector3 point) => point.WithZ(relief(Node.ToWorld(point).XY()));

    public void Create3dCurve() => curve = [.. curve.Select(TracePoint)];

    public Mesh RayTraceMesh(Mesh mesh)
    {
        Create3dCurve();
        var down = new Vector3(0, 0, slapHeight * MapScale.Desktop);
        var draped = new QuadStrip();
        for (int i = 0; i + 3 < mesh.Vertices.Length; i += 4)
        {
            Vector3[] quad = [.. mesh.Vertices[i..(i + 4)].Select(TracePoint)];
            draped.Add(quad, mesh.Uvs.AsSpan(i, 4), QuadStrip.Surface);
            if (!sideSlabs)
                continue;
            draped.Add([quad[2], quad[1] + down, quad[2] + down, quad[1]], RightSkirtUvs, [0, 1, 2, 0, 3, 1]);
            draped.Add([quad[3] + down, quad[0], quad[0] + down, quad[3]], LeftSkirtUvs, [0, 1, 2, 3, 1, 0]);
        }
        var result = draped.ToMesh();
        result.RecalculateNormals();
        return result;
    }

    protected override void WhenStarted()
    {
        if (hiddenConnection)
            meshRenderer.Visible = false;
    }
}
