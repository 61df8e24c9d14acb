/*
 * Supplies a mesh body, a fixed depth and a strict zone test to the jet logic in its base.
 */
namespace vantor.game;

/// <summary>The jet of the desktop map.</summary>
public class FighterJet3d : FighterJet
{
    public required MeshNode meshRenderer;

    protected override Visual Body => meshRenderer;

    public override void OnLoad(WorldController world)
    {
        base.OnLoad(world);
        // Z alone changes, x and y stay.
        Node.Position = Node.Position.WithZ(-2 * MapScale.Desktop);
    }

    protected override bool IsOverTarget(Vector2 point) => world.GetZoneAt(point, relaxed: false) == zone;
}
