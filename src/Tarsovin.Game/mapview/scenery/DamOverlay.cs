namespace vantor.game;

/// <summary>
/// Shows the state of the dam on the flat map: 0 finished or nearly so, 1 being built, 2 failing, 3 destroyed.
/// </summary>
public class DamOverlay : AbstractOverlay
{
    public string[] states = ["level_0", "level_1", "level_2", "level_3"];

    public StateSprite sprite
    {
        get => field ??= Need<StateSprite>();
        set;
    }

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject == Taxonomy.LIP)
            SetLevel(Maths.FloorToInt(level));
    }

    public virtual void SetLevel(int level)
    {
        if (level >= states.Length)
            Log.Warning("LIP does not have a state ident for {0}. Max level is {1}", level, states.Length - 1);
        else if (sprite.HasState(states[level]))
            sprite.SwitchState(states[level], forceReload: false);
    }
}

/// <summary>
/// The dam of the desktop map. It derives from <see cref="DamOverlay"/>, because the rules look for that type to find
/// the zone of the region's large project.
/// </summary>
public class DamOverlay3d : DamOverlay
{
    public required Animator anim;

    /// <summary>The last level for which there was a state.</summary>
    public float level;

    public override void SetLevel(int level)
    {
        if (level < states.Length)
            this.level = level;
        anim.SetInteger("Stage", Maths.FloorToInt(this.level));
    }

    protected override void WhenEnabled() => SetLevel(Maths.FloorToInt(level));
}
