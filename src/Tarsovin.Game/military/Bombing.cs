namespace vantor.game;

/// <summary>Shows an explosion, for an airstrike or where a unit or a building is destroyed.</summary>
static class Bombing
{
    public static void At(WorldController world, Vector3 position) =>
        EffectFactory.ZoneBombing(world.effects, position, world.effects.GetRoot("Middle"));

    public static void In(ZoneController zone) => At(zone.world, zone.GetAirstrikePosition());
}
