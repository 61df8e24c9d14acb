namespace vantor.game;

/// <summary>A bridge of the relief, which is rebuilt better as its zone grows safe and friendly.</summary>
public class Bridge3d(Animator anim) : AbstractOverlay
{
    public override void ApplyLevel(WorldController world, ZoneController zone, Taxonomy subject, float level)
    {
        if (subject == Taxonomy.Bridges)
            anim.SetInteger("Stage", (int)level);
    }
}
