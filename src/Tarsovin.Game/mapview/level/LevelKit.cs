namespace vantor.game;

/// <summary>The parts that the level scenes of both front ends share.</summary>
static class LevelKit
{
    public static string MapOf(string scene) =>
        Launcher.FindByScene(scene)?.ident ?? throw new ArgumentException($"No map has the scene '{scene}'.");

    /// <summary>Starts to load a scene's ground on other threads, while the calling thread builds the HUD.</summary>
    public static void Prepare(string scene)
    {
        string map = MapOf(scene);
        if (!FrontEnd.IsTouch)
            MapMeshes.Prepare(map);

        if (Resources.Load<Picture>(BakedMap.GroundPictureOf(map)) is { } ground)
            Application.PrepareGround(ground);
    }

    public static T FromHud<T>()
        where T : class =>
        Scenes.Find<T>(includeInactive: true)
        ?? throw new InvalidOperationException(
            $"The level needs a {typeof(T).Name}: load '{FrontEnd.HudScene}' with it, and first."
        );

    /// <summary>
    /// Gives the world its territories, and a `world` reference to the components that need one. Then attaches the
    /// world to the node, after its components.
    /// </summary>
    public static T Wire<T>(Node node, T world, ZoneGroup?[] territories)
        where T : WorldController
    {
        territories.CopyTo(world.group, 0);
        world.simulator.world = world;
        world.dotsystem.world = world;
        world.vehicles.world = world;
        world.soundMachine.world = world;
        world.animationMachine.world = world;
        world.gameView.world = world;
        world.achievements.world = world;
        world.techs.world = world;
        node.With(new OverlapAvoidance(world));
        node.Add(Eagle.CreateAll(world));
        return node.Attach(world);
    }

    public static EffectSystem Layered(EffectSystem effects)
    {
        effects.roots = [new("Middle") { Position = new(0, 0, -2) }, new("Top") { Position = new(0, 0, -20) }];
        return new Node("Effects", [.. effects.roots]).Attach(effects);
    }

    public static Node DebugDrawing(Camera camera)
    {
        var node = new Node("Debug lines");
        return node.With(new DebugLines { lines2d = node.Attach(new Lines2D { camera = camera }) });
    }
}
