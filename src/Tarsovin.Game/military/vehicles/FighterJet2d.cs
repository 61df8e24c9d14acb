/*
 * Supplies the sprite-based parts that FighterJet's flight code asks for: the visible body, a
 * second animator for the shadow, the mirroring and the test for the target. The base class calls
 * Bank when the jet strikes, and it saves and restores the mirroring through IsMirrored.
 */
namespace vantor.game;

/// <summary>The jet of the touch front end, with a shadow that tilts as it turns.</summary>
public class FighterJet2d : FighterJet
{
    public required SpriteNode spriteRenderer;
    public required Animator shadowAnimator;

    protected override Visual Body => spriteRenderer;

    protected override Animator ShadowAnimator => shadowAnimator;

    protected override bool IsMirrored
    {
        get => spriteRenderer.FlipX;
        set
        {
            spriteRenderer.FlipX = value;
            shadow?.FlipX = value;
        }
    }

    public override void Dispatch(ZoneController zone, WorldController world)
    {
        // Must be visible before the flight starts, because EachFrame destroys a jet whose body is
        // hidden.
        spriteRenderer.Visible = true;
        IsMirrored = false;
        base.Dispatch(zone, world);
    }

    public override void OnLoad(WorldController world)
    {
        base.OnLoad(world);
        shadow?.Active = true;
        UpdateShadow(world.meta.lightPosition);
    }

    protected override bool IsOverTarget(Vector2 point) => zone.polygon.Contains(point);

    protected override void Bank()
    {
        // Compares two booleans: a jet from the left with direction.Y at 0.6 is mirrored (true ==
        // true), while one from the right with the same direction is not.
        IsMirrored = direction.Y > 0 == spawnLeft;
        animator.Play("turn");
        shadowAnimator.Play("turn");
    }
}
