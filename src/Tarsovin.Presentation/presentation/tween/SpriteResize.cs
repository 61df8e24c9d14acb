namespace vantor.engine;

/// <summary>
/// Scales a sprite to a fixed size, whatever the resolution of its picture. A mirrored sprite stays mirrored.
/// </summary>
public class SpriteResize : Component
{
    public Vector2 pixelSize = new(100, 100);
    public SpriteNode? spriteRenderer;

    /// <summary>Uses the node's sprite, with the current size of its picture.</summary>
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
