namespace vantor.engine;

/// <summary>
/// Scales a sprite to a fixed size whatever the resolution of its picture, keeping it mirrored if it is.
/// </summary>
public class SpriteResize : Component
{
    public Vector2 pixelSize = new(100, 100);
    public SpriteNode? spriteRenderer;

    /// <summary>Takes the sprite of this node, at the size that its picture has now.</summary>
    public void Reset()
    {
        spriteRenderer = Get<SpriteNode>();
        pixelSize = spriteRenderer?.Picture?.Size ?? pixelSize;
    }

    public void ApplyScaling()
    {
        if (spriteRenderer?.Picture is not { } picture)
            return;
        var scale = spriteRenderer.Scale;
        spriteRenderer.Scale = (
            new Vector2(Maths.Sign(scale.X), Maths.Sign(scale.Y)) * pixelSize / picture.Size
        ).ToVector3(scale.Z);
    }

    protected override void WhenEnabled() => ApplyScaling();
}
