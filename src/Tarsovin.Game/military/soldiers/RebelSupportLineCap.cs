namespace vantor.game;

/// <summary>
/// Marks the start of a line that shows insurgents' support for a fight, in the zone that the support comes from.
/// </summary>
public class RebelSupportLineCap : Component
{
    public SpriteNode? sprite_template;

    public void Init(ZoneController zone)
    {
        (Scenes.FindNamed("Top") ?? zone.world.Node).Add(Node);
        Node.WorldPosition = zone.position.ToVector3(0);
    }

    protected override void WhenCreated() =>
        sprite_template = Node.Add(
            new SpriteNode("Cap", Resources.Load<Picture>("tokens/support_rebel_cap")) { Size = new Vector2(32) }
        );
}
