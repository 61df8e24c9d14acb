/*
 * Prepares a zone for the desktop map. Setup lets the base class work first, then replaces the
 * outline with mirrored vertices if the launch data flips the map. A new arrow's handle gets its
 * position, scale and rotation before the arrow is returned.
 */
namespace vantor.game;

/// <summary>A zone of the desktop map.</summary>
public class ZoneController3d : ZoneController
{
    /// <summary>The outline that is merged into territories.</summary>
    public List<BorderVertex> borderVertices = [];

    public override void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        base.Setup(global, world, phase);
        // Mirrors in one phase only, because a second pass would turn the outline back.
        if (phase == LoadPhase.SpawningPrimary && world.launchdata.flipMap)
            borderVertices = borderVertices.ConvertAll(vertex => vertex.Mirrored());
    }

    public override void SetHammerAlpha(AnimatorHelper hammer) => HammerSign.Tint(hammer, this);

    public override ArrowToken? ShowArrow(ZoneController target, int numPeople)
    {
        var arrow = base.ShowArrow(target, numPeople);
        if (arrow?.tokenHandle is { } handle)
        {
            handle.UpdatePosition();
            handle.UpdateScaleAndRot();
        }
        return arrow;
    }
}
