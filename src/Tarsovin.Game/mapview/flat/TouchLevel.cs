/*
 * Builds the node tree of a flat-map level from a scene name. Build loads the baked map into a
 * FlatMap, then makes the orthographic camera from the HUD's game view, because BuildWorld needs
 * both. The camera goes into the controller, the clouds and both notification systems, while the
 * map supplies the territories that Wire receives with the finished controller.
 */
using static vantor.game.LevelKit;

namespace vantor.game;

/// <summary>The touch level scene of every map: the flat region, its camera, and the world that runs them.</summary>
public static class TouchLevel
{
    // Above the land and below every token.
    const float CloudDepth = -4.9f;

    /// <summary>
    /// The scenes differ only in the map that MapOf finds for the name. A further flat map needs
    /// its own attribute here, and no other change in this method.
    /// </summary>
    [Scene(nameof(LevelScene.FloodPlains2d))]
    [Scene(nameof(LevelScene.Khost2d))]
    [Scene(nameof(LevelScene.Herat2d))]
    [Scene(nameof(LevelScene.Badghis2d))]
    [Scene(nameof(LevelScene.Nangahar2d))]
    [Scene(nameof(LevelScene.Asadabad2d))]
    [Scene(nameof(LevelScene.AzureDam2d))]
    [Scene(nameof(LevelScene.Opium2d))]
    [Scene(nameof(LevelScene.BlackGold2d))]
    [Scene(nameof(LevelScene.Eruption2d))]
    public static Node Build(string scene)
    {
        var map = new FlatMap(BakedMap.Load(MapOf(scene)));
        var camera = MapCamera(FromHud<GameView2d>());

        // The world is last, so that everything it uses is created and started before it.
        return new Node(
            "Level",
            camera,
            map.Node,
            new Node("Tokens", new Node("Middle")),
            DebugDrawing(camera.cam),
            BuildWorld(map, camera)
        );
    }

    static GameCamera2d MapCamera(GameView2d hud)
    {
        // The map lies around depth 0, so the camera stands 1000 units in front of it and, with
        // Far at 2000, sees as far again behind it. In an orthographic view depth does not change
        // sizes; it only decides what is in front, as with the clouds at -4.9.
        var camera = new Camera("Map camera")
        {
            Tag = Camera.MainTag,
            Orthographic = true,
            Position = new(0, 0, -1000),
            Far = 2000,
            Background = Color.Hex(BakedMap.DeskColour),
        };
        return camera.Attach(
            new GameCamera2d
            {
                cam = camera,
                viewport = hud.mapViewport,
                fullscreen = hud.canvas,
            }
        );
    }

    /// <summary>
    /// Attach puts a component on the controller's own node, while Add gives it a child node. The
    /// clouds need a child because they have their own depth.
    /// </summary>
    static WorldController2d BuildWorld(FlatMap map, GameCamera2d camera)
    {
        var node = new Node("WorldController");
        // Each call of MapSpace.Under makes a separate canvas, so the two kinds of notification do
        // not share a root, though both follow the same camera.
        var world = new WorldController2d
        {
            gameCamera = camera,
            clouds = node.Add(
                new Clouds2d
                {
                    gameCamera2d = camera,
                    baseAlpha = 0.25f,
                    Node = { Position = new(0, 0, CloudDepth) },
                }
            ),
            input = node.Attach(new InputEvents()),
            simulator = node.Attach(new Simulator()),
            soundMachine = node.Attach(new SoundMachine()),
            animationMachine = node.Attach(new AnimationMachine()),
            effects = node.Add(Layered(new EffectSystem2d())),
            notifications = node.Add(new Notifications2d { camera = camera, root = MapSpace.Under(node, camera) }),
            verticalNotifications = node.Add(
                new VerticalNotifications2d { camera = camera, root = MapSpace.Under(node, camera) }
            ),
            arrows = node.Add(new SupportArrows()),
            dotsystem = node.Add(new DotSystem()),
            vehicles = node.Add(new VehicleSystem()),
            tv = node.Add(new OperationTV()),
            gameView = FromHud<GameView>(),
            achievements = FromHud<AchievementController>(),
            tokenAttachments = FromHud<TokenAttachments>(),
            deployment = FromHud<Deployment>(),
            techs = FromHud<TechCard>(),
            abilities = FromHud<AbilitySystem>(),
            tutorial = FromHud<Tutorial>(),
        };
        return Wire(node, world, map.Territories);
    }
}
