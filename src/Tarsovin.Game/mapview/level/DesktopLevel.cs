/*
 * Builds the node tree of a desktop level from a scene name. Build gets the map's meshes, frames
 * the overview camera on the map's outline, makes the DesktopMap from both, and then the world
 * controller, which takes its clouds and territories from that map. PinnedLayers links the game
 * camera and the letterbox camera through one canvas. BuildWorld also adds two offscreen rigs, one
 * for grabbed pictures and one for the drone's view of a zone.
 */
using static vantor.game.LevelKit;

namespace vantor.game;

/// <summary>
/// The desktop level scene of every map: the region, its cameras and layers, and the world that runs them.
/// </summary>
public static class DesktopLevel
{
    [Scene(nameof(LevelScene.FloodPlains3d))]
    [Scene(nameof(LevelScene.Khost3d))]
    [Scene(nameof(LevelScene.Herat3d))]
    [Scene(nameof(LevelScene.Badghis3d))]
    [Scene(nameof(LevelScene.Nangahar3d))]
    [Scene(nameof(LevelScene.Asadabad3d))]
    [Scene(nameof(LevelScene.AzureDam3d))]
    [Scene(nameof(LevelScene.Opium3d))]
    [Scene(nameof(LevelScene.BlackGold3d))]
    [Scene(nameof(LevelScene.Eruption3d))]
    public static Node Build(string scene)
    {
        var meshes = MapMeshes.Of(MapOf(scene));
        var camera = OverviewFraming.CreateCamera(meshes.Map.Outline);
        var uiCamera = LetterboxCamera.Create(coversScreen: true);
        var map = new DesktopMap(meshes, camera);
        var world = BuildWorld(map, camera);

        // The world is last, so that everything it uses is created and started before it.
        return new Node(
            "Level",
            uiCamera,
            camera,
            map.Node,
            PinnedLayers(camera, uiCamera),
            new Node("Tokens", new Node("Middle")),
            new PostProcessingProfileSettings
            {
                // Gives the shaders' setting a first value, because this component only changes a setting that exists.
                volume = ShaderMaterial.Globals.Set(PostProcessingProfileSettings.AmbientOcclusion, false),
            },
            DebugDrawing(camera.cam),
            world
        );
    }

    /// <summary>
    /// The clouds are not created here, because DesktopMap has already made them together with
    /// their sky mesh. The TV and the multiplayer controller are searched for among inactive
    /// objects too, so one that is switched off is reused instead of doubled.
    /// </summary>
    static WorldController3d BuildWorld(DesktopMap map, LerpCamera3d camera)
    {
        var node = new Node("WorldController");
        var world = new WorldController3d
        {
            gameCamera = camera,
            clouds = map.Clouds,
            // Do not set uiCamera: with it, InputEvents ignores the map's flat colliders, and models on the map could
            // not be clicked.
            input = node.Attach(new InputEvents { mainCamera = camera.cam }),
            simulator = node.Attach(new Simulator()),
            soundMachine = node.Attach(new SoundMachine()),
            animationMachine = node.Attach(new AnimationMachine()),
            effects = node.Add(Layered(new EffectSystem3d())),
            notifications = node.Add(new Notifications3d { camera = camera }),
            verticalNotifications = node.Add(new VerticalNotifications3d { camera = camera }),
            arrows = node.Add(new SupportArrows()),
            dotsystem = node.Add(new DotSystem()),
            vehicles = node.Add(new VehicleSystem()),
            screenGrabCamera = node.Add(GrabCamera()),
            zoneDroneCamera = node.Add(DroneRig()),
            tv = Scenes.Find<OperationTV>(includeInactive: true) ?? node.Add(new OperationTV()),
            gameView = FromHud<GameView>(),
            achievements = FromHud<AchievementController>(),
            tokenAttachments = FromHud<TokenAttachments>(),
            deployment = FromHud<Deployment>(),
            techs = FromHud<TechCard>(),
            abilities = FromHud<AbilitySystem>(),
            tutorial = FromHud<Tutorial>(),
            multiplayerController =
                Scenes.Find<MultiplayerController>(includeInactive: true) ?? node.Add(new MultiplayerController()),
        };
        return Wire(node, world, map.Territories);
    }

    /// <summary>
    /// The canvas is both the node that carries ScreenSpace and its root, so the three full-size
    /// layers are found under the same node. The second layer takes its name from
    /// SupportArrow3d.zroot, and changing that constant renames it.
    /// </summary>
    static ScreenSpace PinnedLayers(GameCamera camera, LetterboxCamera uiCamera)
    {
        var canvas = Theme.Canvas(
            Theme.Order.MapPins,
            new Widget().Named("Bottom").Fill(),
            new Widget().Named(SupportArrow3d.zroot).Fill(),
            new Widget().Named("Middle").Fill()
        );
        return canvas
            .With(new AllowCameraInteraction())
            .Attach(
                new ScreenSpace
                {
                    gameCamera = camera,
                    uiCamera = uiCamera,
                    root = canvas,
                }
            );
    }

    /// <summary>
    /// Common settings for the cameras that draw into pictures. The background has the desk's
    /// colour, so whatever lies beyond the region's meshes looks like plain desk. Callers set only
    /// what differs.
    /// </summary>
    static Camera OffscreenCamera(string name) =>
        new(name)
        {
            Near = 50,
            Far = 9000,
            Background = Color.Hex(BakedMap.DeskColour),
        };

    static ScreenGrabCamera GrabCamera()
    {
        var camera = OffscreenCamera("Eye");
        // Both pictures have the same shape, 512 / 288 = 640 / 360 = 16:9, so one framing of the
        // camera fits either without stretching. Keep the ratio equal when changing a size.
        var grab = new ScreenGrabCamera
        {
            cam = camera,
            zoneOverviewRT = new(512, 288),
            saveGameRT = new(640, 360),
        };
        return new Node("Screen grab", camera).Attach(grab);
    }

    /// <summary>
    /// The target and the dolly are siblings, so moving the dolly with its camera does not move the
    /// point that it is given to aim at.
    /// </summary>
    static ZoneDroneCameraController DroneRig()
    {
        var target = new Node("Target");
        var camera = OffscreenCamera("Eye");
        camera.FieldOfView = 26;
        camera.Target = new RenderTexture(560, 640);
        // The camera starts switched off, so the drone picture costs no drawing until something
        // activates it.
        camera.Active = false;
        // Clears one bit and leaves the other layers as they were. The clouds and the territory
        // bands are both on "Sky", so neither gets between the drone and the zone.
        camera.LayerMask &= ~Layers.Mask("Sky");
        // The path is symmetrical about X = 0: its ends are at -260 and 260, and its middle point
        // is 90 units farther out along Y and 20 along Z.
        var dolly = new Node("Dolly", camera).With(
            new CameraDolly(new(-260, -300, -300), new(0, -390, -320), new(260, -300, -300), target)
        );
        return new Node("Drone", target, dolly).Attach(
            new ZoneDroneCameraController
            {
                camera = camera,
                virtualCamera = dolly,
                camTarget = target,
            }
        );
    }
}
