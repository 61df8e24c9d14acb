namespace vantor.game;

/// <summary>
/// A bridge on the desktop map. It is replaced with a better one as its zone becomes safe and friendly.
/// </summary>
public class Bridge3d(Animator anim) : AbstractOverlay
{
    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject == Taxonomy.Bridges)
            anim.SetInteger("Stage", (int)level);
    }
}
