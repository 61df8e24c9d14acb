namespace vantor.game;

/// <summary>Gives a zone's decoration the zone's grey material, so that both fade together.</summary>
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
