namespace vantor.game;

/// <summary>
/// Creates the short effects on the map. Both front ends use the same ones, even those whose names end in 2d. The
/// methods that take an <see cref="EffectSystem"/> also play them.
/// </summary>
public static class EffectFactory
{
    const string Layer = "Middle";

    /// <summary>Creates an explosion, which the caller places, plays and updates.</summary>
    public static ZoneBombing CreateZoneBombing() => new ZoneBombing2d();

    public static ZoneSmoke ZoneSmoke() => new();

    /// <param name="direction">1 if the district improves, -1 if it gets worse.</param>
    public static IEffect UrbanProgress(Node parent, int direction) => new UrbanProgress2d(parent, direction);

    public static RebelVisualActivity RebelVisualActivity(EffectSystem effects, Vector3 position, Node layer) =>
        Fire(effects, new RebelVisualActivity(), position, layer);

    public static void ConvoyActivity(EffectSystem effects, Node transform, Vector3 position) =>
        effects.FireAndForget(
            game.ConvoyActivity.FlatTemplate,
            game.ConvoyActivity.Appear,
            position,
            transform,
            raycast: true
        );

    public static void Intel(EffectSystem effects, ZoneController zone) =>
        Ripple(effects, zone, "prefabs/Particles/IntelPlusRipple");

    public static void StableRipple(EffectSystem effects, ZoneController zone) =>
        Ripple(effects, zone, "prefabs/Particles/StableRipple");

    public static void ZoneBombing(EffectSystem effects, ZoneController zone) =>
        ZoneBombing(effects, zone.position, zone.world.effects.GetRoot(Layer));

    public static void ZoneBombing(EffectSystem effects, Vector2 position, Node layer) =>
        ZoneBombing(effects, position.ToVector3(0), layer);

    public static void ZoneBombing(EffectSystem effects, Vector3 position, Node layer) =>
        Fire(effects, CreateZoneBombing(), position, layer);

    static void Ripple(EffectSystem effects, ZoneController zone, string template) =>
        effects.FireAndForget(template, zone.position.ToVector3(0), zone.world.effects.GetRoot(Layer), raycast: true);

    static T Fire<T>(EffectSystem effects, T effect, Vector3 position, Node layer)
        where T : IEffect
    {
        effect.SetParent(layer);
        effects.FireAndForget(effect, position, raycast: true);
        return effect;
    }
}
