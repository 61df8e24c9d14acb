namespace vantor.game;

/// <summary>
/// A bridge on the desktop map. It is replaced with a better one as its zone becomes safe and friendly, and disappears
/// in a flood.
/// </summary>
public class Bridge3d(Animator anim) : AbstractOverlay
{
    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject != Taxonomy.Bridges)
            return;
        anim.SetInteger("Stage", (int)level);
        Node.Active = !zone.IsFlooded;
    }
}
