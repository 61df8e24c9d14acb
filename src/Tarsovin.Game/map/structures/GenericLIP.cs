namespace vantor.game;

/// <summary>The large project of all maps but the dam's. Finishing it makes peace easier.</summary>
public sealed class GenericLIP : Infrastructure
{
    public const string Template = "prefabs/tokens/GenericLIP";

    public const float peace_difficulty_mod = 0.85f;

    public override void OnCompletedLIP()
    {
        global.negotiation_modifier += peace_difficulty_mod;
        world.gameEvents.Trigger("lip_complete", zone);
    }

    public override void OnDestroyedLIP() => world.gameEvents.Trigger("lip_destroyed", zone);
}
