namespace vantor.game;

/// <summary>
/// A zone's market on the desktop's map. Its level is the number of open rows of stalls. The animator's "Stage" is the
/// index of the last one.
/// </summary>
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
