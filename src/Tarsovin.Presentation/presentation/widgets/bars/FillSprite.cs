namespace vantor.engine;

/// <summary>A progress bar, ring or timer on the map. It draws a sprite with the fill shader.</summary>
public class FillSprite : Component, IFillObject
{
    const string ShaderName = "Vantor/LuxeSpriteShader";

    public float minFill { get; set; }
    public float maxFill { get; set; } = 1;

    SpriteNode? renderer;

    /// <summary>Attach it to a sprite, or to a node with a sprite below it.</summary>
    public FillSprite() => shading = new FillShading(ShaderName, picture => renderer?.Picture = picture);

    /// <summary>Attaches itself to the sprite, and uses the sprite's picture for the empty part.</summary>
    public FillSprite(SpriteNode target)
        : this()
    {
        target.Attach(this);
        spriteRenderer = target;
        this.fromSprite = target.Picture;
    }

    public FillShading shading { get; }

    public SpriteNode spriteRenderer
    {
        get => renderer ??= Need<SpriteNode>();
        set => renderer = value;
    }

    public ShaderMaterial material => shading.material;

    public Node GetSceneObject() => Node;

    /// <summary>Copies all properties to the material.</summary>
    public void OnEditorVariableChanged() => shading.WriteAll();

    protected override void WhenCreated()
    {
        if (Resources.FileOf("shaders/" + ShaderName) == null)
            Log.Error("Shader with name '{0}' is not found.", ShaderName);
        else
            spriteRenderer.Material = material;
        if (shading.toSprite == null)
            this.fromSprite ??= spriteRenderer.Picture;
        shading.WriteAll();
    }
}
