/*
 * Tries one step towards the goal each frame and casts a ray to find the ground and the zone
 * there. Outside its own zone the step is dropped.
 */
namespace vantor.game;

/// <summary>A figure that walks over the terrain towards a target, but does not leave its zone.</summary>
public class RebelDot3D : TerrainObject
{
    const float Speed = 0.5f * MapScale.Desktop;
    const float RayHeight = 10 * MapScale.Desktop;

    public ZoneController3d? zone;
    public Vector2 goal;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Node.Scale *= Rand.Float(0.4f, 1.3f);
    }

    protected override void EachFrame()
    {
        var next = Node.WorldPosition.MovedTowards(goal.ToVector3(), Speed * Time.Delta);
        // Smaller Z is higher here, so the ray starts above the figure and points down. If it hits
        // nothing, the figure waits.
        if (!Picking.Raycast(new Ray(next - Vector3.UnitZ * RayHeight, Vector3.UnitZ), out var hit))
            return;
        bool isHome = hit.Node.GetInParents<ZoneController>() is { } under && under == zone;
        // Subtracting half the scale raises the figure so that it stands on the ground.
        Node.WorldPosition = (isHome ? next : Node.WorldPosition).WithZ(hit.Point.Z - Node.Scale.Z / 2);
    }
}
