/*
 * Turns a zone's numeric bridge level into one of three sprite states, by rounding it down and
 * using it as an index.
 */
namespace vantor.game;

/// <summary>A bridge that looks better the higher its zone's bridge level is.</summary>
public class Bridge : AbstractOverlay
{
    public string[] states = ["basic", "standard", "advanced"];

    public StateSprite sprite
    {
        get => field ??= Get<StateSprite>() ?? throw Unset.Link();
        set;
    }

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject == Taxonomy.Bridges)
            SetLevel(Maths.FloorToInt(level));
    }

    public void SetLevel(int level)
    {
        // Levels 0 to 2 are valid. Level 3 or more only logs a warning and a negative one is
        // ignored, so the last picture stays.
        if (level >= states.Length)
            Log.Warning("Bridges does not have a state ident for {0}. Max level is {1}", level, states.Length);
        else if (level >= 0 && sprite.HasState(states[level]))
            sprite.SwitchState(states[level]);
    }
}
