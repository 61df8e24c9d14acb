namespace vantor.game;

/// <summary>
/// The frame around the flat map: a ring of land outside the region, and clouds that hide the edge of the world.
/// </summary>
public class Hinterlands : Component
{
    /// <summary>The size of the area that the land's picture covers, in world units.</summary>
    public Vector2 intendedSize = new(2048, 1182);
    public required MeshNode landMeshRenderer;

    /// <summary>How far the land extends inside the map's edge, and beyond its picture.</summary>
    public float inset;
    public float outset;
    public required Picture lands;
    public required MeshNode cloudMeshRenderer;

    /// <summary>The width of the clouds inside and outside the map's edge.</summary>
    public float ibb = 250;
    public float obb = 400;

    /// <summary>How much the clouds along the left and right edges are stretched.</summary>
    public float stretchyClouds = 1;
    public Picture? clouds;

    /// <summary>The position of the map's edge across the cloud's picture, from 0 to 1.</summary>
    public float ratio = 0.2f;

    public WorldMeta worldMeta
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public MeshNode landMeshFilter => landMeshRenderer;
    public MeshNode cloudMeshFilter => cloudMeshRenderer;

    public static Mesh MakeMesh(Vector3[] vertices, Vector2[] uvs) =>
        new()
        {
            Vertices = vertices,
            Uvs = uvs,
            Triangles = [0, 1, 2, 2, 3, 0],
        };

    public void SetupLandMesh()
    {
        Vector2[] corners = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)];
        var outer = lands.Size / 2 + new Vector2(outset);
        var inner = worldMeta.worldsize / 2 - new Vector2(inset);
        Vector2[] points = [.. corners.Select(corner => corner * outer), .. corners.Select(corner => corner * inner)];
        landMeshFilter.Mesh = new Mesh
        {
            Vertices = Array.ConvertAll(points, point => point.ToVector3()),
            Uvs = Array.ConvertAll(points, point => new Vector2(0.5f) + point / lands.Size),
            Triangles = [0, 1, 5, 0, 5, 4, 1, 6, 5, 1, 2, 6, 6, 3, 7, 6, 2, 3, 4, 3, 0, 4, 7, 3],
        };
    }

    public void SetupCloudMesh()
    {
        var (right, top) = (worldMeta.worldsize.X / 2, worldMeta.worldsize.Y / 2);
        var (wide, high) = (right + obb, top + obb);

        // The sides only use the middle of the picture, so that the clouds are as dense there as along the top.
        float near = (1 - top / right / stretchyClouds) * 0.5f;
        float far = 1 - near;
        Mesh[] strips =
        [
            Strip(new(-wide, top), new(wide, high), [new(0, ratio), new(0, 1), new(1, 1), new(1, ratio)]),
            Strip(new(-wide, top - ibb), new(wide, top), [new(0, 0), new(0, ratio), new(1, ratio), new(1, 0)]),
            Strip(new(-wide, -high), new(wide, -top), [new(1, 1), new(1, ratio), new(0, ratio), new(0, 1)]),
            Strip(new(-wide, -top), new(wide, ibb - top), [new(1, ratio), new(1, 0), new(0, 0), new(0, ratio)]),
            Strip(new(-wide, -high), new(-right, high), [new(far, 1), new(near, 1), new(near, ratio), new(far, ratio)]),
            Strip(
                new(-right, -high),
                new(ibb - right, high),
                [new(far, ratio), new(near, ratio), new(near, 0), new(far, 0)]
            ),
            Strip(new(right, -high), new(wide, high), [new(near, ratio), new(far, ratio), new(far, 1), new(near, 1)]),
            Strip(
                new(right - ibb, -high),
                new(right, high),
                [new(near, 0), new(far, 0), new(far, ratio), new(near, ratio)]
            ),
        ];
        cloudMeshFilter.Mesh = Mesh.Combine(strips);

        if (clouds != null)
            cloudMeshRenderer.OwnMaterial.Set("_Clouds", clouds);
        else
            Log.Warning("Clouds texture is not configured in Hinterlands. Will now use default clouds instead.");
    }

    protected override void WhenCreated()
    {
        Node.Scale = new(intendedSize / lands.Size, 1);
        cloudMeshFilter.Scale = new(lands.Size / intendedSize, 1);
    }

    static Mesh Strip(Vector2 min, Vector2 max, Vector2[] uvs) =>
        MakeMesh([new(min, 0), new(min.X, max.Y, 0), new(max, 0), new(max.X, min.Y, 0)], uvs);
}

/// <summary>Keeps the land around the region grey and without marks on the desktop map.</summary>
public class Hinterlands3d(MeshNode meshRenderer) : Component
{
    public readonly MeshNode meshRenderer = meshRenderer;

    protected override void WhenCreated() =>
        meshRenderer.Material?.Set("_AlphaGrid", 0).Set("_AlphaBars", 0).Set("_Desaturate", 1);

    protected override void WhenDestroyed() =>
        meshRenderer.Material?.Set("_FogBlend", 0).Set("_AlphaGrid", 0).Set("_Desaturate", 0);
}
