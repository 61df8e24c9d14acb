namespace vantor.game;

/// <summary>Passes its level, minus 1, to its animator as the "Stage".</summary>
public class Widget3d : AbstractOverlay
{
    public Taxonomy taxonomy = Taxonomy.Widgets;
    public AnimatorHelper? animHelper;

    public Animator anim
    {
        get => field ??= Need<Animator>();
        set;
    }

    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject == taxonomy)
            anim.SetInteger("Stage", Maths.FloorToInt(level - 1));
    }

    protected override void WhenCreated() => animHelper = new AnimatorHelper(anim, alwaysActive: true);
}
