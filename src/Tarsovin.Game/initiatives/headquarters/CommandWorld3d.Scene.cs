/*
 * Assembles the desktop headquarters: four ground meshes, the elements with their shadows, the
 * radar and two perspective cameras, beneath one node that carries this component. The constructor
 * also sets the near and far camera positions between which UpdateCamera interpolates as progress
 * grows. Build creates it for the headquarters scene.
 */
using static vantor.game.HeadquartersModels;

namespace vantor.game;

public partial class CommandWorld3d
{
    [SetsRequiredMembers]
    public CommandWorld3d()
    {
        droneZoomIn = new(40, -70, -190);
        droneZoomOut = new(80, -160, -420);
        overviewZoomIn = new(85, -130, -105);
        overviewZoomOut = new(135, -205, -185);

        // Rendered at almost twice the displayed resolution. The size is only set here, so a small window gets more
        // than it needs, in case it is enlarged later.
        int side = (int)(1472 * Maths.Clamp(Interface.Scale, 0.75f, 1));
        // Both cameras draw into this one square picture, whose sides measure 1104 to 1472 pixels.
        var picture = new RenderTexture(side, side);
        var (drone, overview) = (NewCamera("Drone", picture), NewCamera("Overview", picture));
        var compound = new Node(
            "Compound",
            floorGrass = Floor("grass").Inactive(),
            floorSand = Floor("sand"),
            floorStone = Floor("stone").Inactive(),
            floorConcrete = Floor("concrete")
        );
        AddElements(compound, shadows);
        AddRadar(compound);
        // Has to follow the last added mesh, because the cameras render SceneLayer alone. Inactive
        // floors and stages are included, since they may be shown later.
        foreach (var mesh in compound.GetAllInChildren<MeshNode>(includeInactive: true))
            mesh.Layer = SceneLayer;

        camera = new MiniCamera3d
        {
            camera = overview,
            world = compound,
            drone = drone,
            overview = overview,
            hq = compound,
            axisOfRotation = new(0, 0, -15),
        };
        new Node("Headquarters", compound, new Node("MiniCamera", drone, overview).With(camera))
        {
            Position = Site,
        }.With(this);
    }

    [Scene(FrontEnd.HeadquartersScene)]
    static CommandWorld3d Build() => new();

    static Camera NewCamera(string name, RenderTexture picture) =>
        new(name)
        {
            Target = picture,
            LayerMask = 1 << SceneLayer,
            Background = Theme.Desk,
            Orthographic = false,
            FieldOfView = 36,
            Near = 50,
            Far = 900,
        };
}
