namespace vantor.game;

/// <summary>Shows its level as the sprite's state "level_N", if the sprite has that state.</summary>
public class Overlay : AbstractOverlay
{
    public Taxonomy taxonomy;

    public StateSprite sprite
    {
        get => field ??= Need<StateSprite>();
        set;
    }

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject == taxonomy)
            ShowLevel(sprite, level);
    }

    internal static void ShowLevel(StateSprite sprite, float level)
    {
        string state = $"level_{Maths.FloorToInt(level)}";
        if (sprite.HasState(state))
            sprite.SwitchState(state);
    }
}
