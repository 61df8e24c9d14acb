namespace vantor.game;

/// <summary>Lets a zone's decoration share the zone's grey material, and so fade with it.</summary>
public class Grayscale : Component
{
    public SpriteNode? spriteRenderer;
    public MeshNode? meshRenderer;
    public StateSprite? stateSprite;

    public void SetMaterial(ShaderMaterial material)
    {
        spriteRenderer?.Material = material;
        meshRenderer?.Material = material;
        stateSprite?.defaultMaterial = material;
    }
}
