namespace vantor.game;

/// <summary>
/// A built-up district. It shows a ripple when its level changes. The level is 3 × damage + stage, each from 0 to 2.
/// </summary>
public abstract class UrbanDistrict : AbstractOverlay
{
    public IEffect? upgrade;
    public IEffect? downgrade;
    public float level;

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject != Taxonomy.Urban)
            return;
        // More damage also raises the level, so it plays the ripple of an improvement.
        if (level != this.level)
            (this.level < level ? upgrade : downgrade)?.Play(Node.WorldPosition, raycast: true);
        this.level = level;
        ShowLevel();
    }

    protected abstract void ShowLevel();

    protected override void WhenCreated()
    {
        upgrade = EffectFactory.UrbanProgress(Node, 1);
        downgrade = EffectFactory.UrbanProgress(Node, -1);
    }

    protected override void EachFrame()
    {
        upgrade?.Run();
        downgrade?.Run();
    }
}

/// <summary>A settlement on the touch front end's map: a sprite with a state for each level.</summary>
public class UrbanOverlay : UrbanDistrict
{
    public StateSprite sprite
    {
        get => field ??= Need<StateSprite>();
        set;
    }

    protected override void ShowLevel() => Overlay.ShowLevel(sprite, level);
}

public class UrbanOverlay3d : UrbanDistrict
{
    public required Animator anim;

    protected override void WhenEnabled() => ShowLevel();

    protected override void ShowLevel()
    {
        int whole = Maths.FloorToInt(level);
        anim.SetInteger("Stage", whole % 3);
        anim.SetInteger("Damage", whole / 3);
    }
}
