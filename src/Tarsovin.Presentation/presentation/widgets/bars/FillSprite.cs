namespace vantor.engine;

/// <summary>A fill in the world: it gives a sprite the fill shader.</summary>
public class FillSprite : Component, IFillObject
{
    const string ShaderName = "Vantor/LuxeSpriteShader";

    public float maxFill = 1;
    public float minFill;

    SpriteNode? renderer;

    /// <summary>To be attached to a sprite, or to a node that has one below it.</summary>
    public FillSprite() => shading = new FillShading(ShaderName, picture => renderer?.Picture = picture);

    /// <summary>Attaches itself to the sprite, whose picture becomes the empty look.</summary>
    public FillSprite(SpriteNode target)
        : this()
    {
        target.Attach(this);
        spriteRenderer = target;
        fromSprite = target.Picture;
    }

    public FillShading shading { get; }

    public SpriteNode spriteRenderer
    {
        get => renderer ??= Need<SpriteNode>();
        set => renderer = value;
    }

    public ShaderMaterial material => shading.material;

    public float fill
    {
        get => shading.fill;
        set => shading.SetFill(CalculateFill(value));
    }

    public Picture? fromSprite
    {
        get => shading.fromSprite;
        set => shading.SetFromSprite(value);
    }

    public Picture? toSprite
    {
        get => shading.toSprite;
        set => shading.SetToSprite(value);
    }

    public Color fromColor
    {
        get => shading.fromColor;
        set => shading.SetFromColor(value);
    }

    public Color toColor
    {
        get => shading.toColor;
        set => shading.SetToColor(value);
    }

    public Vector2 pivot
    {
        get => shading.pivot;
        set => shading.SetPivot(value);
    }

    public FillType fillType
    {
        get => shading.fillType;
        set => shading.SetFillType(value);
    }

    public bool flip
    {
        get => shading.flip;
        set => shading.SetFlip(value);
    }

    public bool grayscale
    {
        get => shading.grayscale;
        set => shading.SetGrayscale(value);
    }

    public bool areColorsSwapped => shading.areColorsSwapped;

    public float CalculateFill(float v) => Maths.LerpUnclamped(minFill, maxFill, v);

    /// <summary>False when they are already that way round.</summary>
    public bool SwapColors(bool doSwap) => shading.SwapColors(doSwap);

    public Node GetSceneObject() => Node;

    public Node GetTransform() => Node;

    public void SetActive(bool beActive) => Node.Active = beActive;

    /// <summary>Writes every property to the material again.</summary>
    public void OnEditorVariableChanged() => shading.WriteAll();

    protected override void WhenCreated()
    {
        if (Resources.FileOf("shaders/" + ShaderName) == null)
            Log.Error("Shader with name '{0}' is not found.", ShaderName);
        else
            spriteRenderer.Material = material;
        if (toSprite == null)
            fromSprite ??= spriteRenderer.Picture;
        shading.WriteAll();
    }
}
