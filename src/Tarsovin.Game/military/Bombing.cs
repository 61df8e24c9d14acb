namespace vantor.game;

/// <summary>Sets off the explosion that marks a strike or a loss.</summary>
static class Bombing
{
    public static void At(WorldController world, Vector3 position) =>
        EffectFactory.ZoneBombing(world.effects, position, world.effects.GetRoot("Middle"));

    public static void In(ZoneController zone) => At(zone.world, zone.GetAirstrikePosition());
}
