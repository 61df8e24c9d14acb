/*
 * Builds the flat headquarters in one constructor: its elements, three floor sprites and an
 * orthographic camera that draws them into a texture. Upright meshes are sheared north so that
 * their walls show from above, while the floors are painted once as pictures and lie beneath them.
 * Everything shares SceneLayer, the one layer that the camera renders. FadeFloor and UpdateFloor
 * later change the sprites that are stored here.
 */
using System.Diagnostics.CodeAnalysis;
using SkiaSharp;
using static vantor.game.HeadquartersModels;

namespace vantor.game;

// The yard is seen from above. Everything on it is tilted north, so that its walls are visible.
public partial class CommandWorld2d
{
    /// <summary>
    /// Up is negative Z, so a point at Z = -10 moves 8 units towards positive Y.
    /// </summary>
    const float LeanPerHeight = 0.8f;
    const float ViewSide = 250;
    static readonly Vector2 GroundSize = new(ViewSide, ViewSide + 16);

    [SetsRequiredMembers]
    public CommandWorld2d()
    {
        var compound = new Node("Compound");
        AddElements(compound, shadows: []);
        // Inactive stages are included, because SetTier may show them later and they would
        // otherwise stand upright on the wrong layer.
        foreach (var part in compound.GetAllInChildren<MeshNode>(includeInactive: true))
            (part.Mesh, part.Layer) = (part.Mesh is { } upright ? Leaning(upright) : null, SceneLayer);

        // UpdateFloor relies on this order, with sand at index 0 and grass at 1.
        floorSprites = [compound.Add(Floor("sand", order: 0)), compound.Add(Floor("grass", order: 0))];
        floorSprites[1].Active = false;
        floor_end = compound.Add(Floor("concrete", order: 1));

        var engineCamera = new Camera("Eye")
        {
            Target = new RenderTexture(1520, 1520),
            LayerMask = 1 << SceneLayer,
            Orthographic = true,
            OrthographicSize = ViewSide / 2,
            Position = new(0, 0, -200),
            Far = 400,
        };
        camera = engineCamera.Attach(
            new MiniCamera2d
            {
                camera = engineCamera,
                world = compound,
                ground = floorSprites[0],
            }
        );
        new Node("Headquarters", compound, engineCamera) { Position = Site }.With(this);
    }

    static Mesh Leaning(Mesh mesh) =>
        new()
        {
            Vertices = Array.ConvertAll(mesh.Vertices, point => point.WithY(point.Y - point.Z * LeanPerHeight)),
            Triangles = mesh.Triangles,
            Normals = mesh.Normals,
            Colors = mesh.Colors,
        };

    static SpriteNode Floor(string kind, int order) =>
        new(kind, Picture.Drawn(1024, 1024, canvas => PaintFloor(canvas, FloorMesh(kind))))
        {
            Size = GroundSize,
            Material = new ShaderMaterial("flat-floor"),
            Layer = SceneLayer,
            Draped = false,
            Order = order,
        };

    static void PaintFloor(SKCanvas canvas, Mesh? floor)
    {
        if (floor != null)
            FlatScenery.PaintFromAbove(canvas, floor, new(1024), GroundSize);
    }
}
