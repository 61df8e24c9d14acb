/*
 * Ties the dam to the peace talks and to the water of the map, through the hooks that
 * Infrastructure calls when the project is finished or lost.
 */
namespace vantor.game;

/// <summary>
/// The dam map's large project. Peace is harder until it is finished, and if it is destroyed, it floods the valley.
/// </summary>
public sealed class Dam : Infrastructure
{
    public const string Template = "prefabs/tokens/Dam";

    public const float peace_difficulty_mod = 0.85f;

    public override (string icon, string text)? GetTopBarStatus() =>
        ("dam", Locale.Text("Dam integrity is at {0:P0}.", Maths.Clamp01(health)));

    public override void OnStart(WorldSimulation global, WorldController world, ZoneController zone)
    {
        base.OnStart(global, world, zone);
        // Only completion gives this amount back, so a destroyed dam leaves the modifier lowered
        // by 0.85.
        global.negotiation_modifier -= peace_difficulty_mod;
    }

    public override void OnCompletedLIP()
    {
        global.negotiation_modifier += peace_difficulty_mod;
        world.achievements.Unlock(Achievement.master_builder);
        world.gameEvents.Trigger("dam_complete", zone);
    }

    public override void OnDestroyedLIP()
    {
        Flood();
        world.achievements.Unlock(Achievement.dam_nation);
        world.gameEvents.Trigger("dam_destroyed", zone);
    }

    public override void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        base.Serialize(context, version, phase);
        // The base call must come first, since it restores destroyed. A lost dam then floods the
        // water again, without repeating the achievement or the event.
        if (phase == Phase.Loading && destroyed)
            Flood();
    }

    void Flood()
    {
        foreach (var water in world.zones.SelectMany(shore => shore.water))
            water.ApplyFlood(true);
    }
}
