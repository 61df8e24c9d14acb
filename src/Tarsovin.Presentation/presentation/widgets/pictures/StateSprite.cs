namespace vantor.engine;

/// <summary>
/// Shows one of several named states on an image, a sprite or a fill. Each state has a picture, a colour and a
/// material.
/// </summary>
public class StateSprite : Component
{
    public SpriteNode? spriteRenderer;
    public Image? image;
    public Image? svgImage;
    public FillImage? fillImage;
    public FillSprite? fillSprite;
    public Mode mode = Mode.UIImage;
    public List<Bundle> images = [];
    public ShaderMaterial? defaultMaterial;
    public int initialStateIndex;
    public bool shareMaterials = true;

    // Which pictures of a fill its states replace: "to" is the filled part, and "from" the empty part.
    public bool changeToSprite = true;
    public bool changeFromSprite;

    public string? currentState;

    bool isAwake;

    /// <summary>
    /// Attach it to an image or a sprite, and set <see cref="mode"/> accordingly. Fills need their own constructors.
    /// </summary>
    public StateSprite() { }

    /// <summary>Attaches itself to the image.</summary>
    public StateSprite(Image target)
    {
        target.Attach(this);
        image = target;
    }

    /// <summary>Attaches itself to the sprite.</summary>
    public StateSprite(SpriteNode target)
    {
        target.Attach(this);
        mode = Mode.SpriteRenderer;
        spriteRenderer = target;
    }

    /// <summary>Attaches itself to the fill.</summary>
    public StateSprite(FillImage target)
    {
        target.Attach(this);
        mode = Mode.FillImage;
        fillImage = target;
    }

    /// <summary>Attaches itself to the fill's node.</summary>
    public StateSprite(FillSprite target)
    {
        mode = Mode.FillSprite;
        fillSprite = target;
        target.Node.Attach(this);
    }

    public enum Mode
    {
        UIImage,
        SpriteRenderer,
        FillImage,
        SVGImage,
        FillSprite,
        None,
    }

    /// <summary>A state. Without a picture, it hides the image.</summary>
    public class Bundle(string ident = "", Picture? sprite = null)
    {
        public string ident = ident;
        public Picture? sprite = sprite;

        /// <summary>The picture for <see cref="Mode.SVGImage"/>.</summary>
        public Picture? svg = sprite;
        public Color color = Color.White;
        public ShaderMaterial? material;
    }

    /// <summary>A colour that is multiplied with the colour of the current state.</summary>
    public Color color
    {
        get;
        set
        {
            if (FillShading.AreAlike(field, value))
                return;
            field = value;
            SwitchState(active, forceReload: true);
        }
    } = Color.White;

    public float alpha
    {
        get => color.A;
        set => color = color.WithAlpha(value);
    }

    public Bundle? active =>
        string.IsNullOrEmpty(currentState) ? images.ElementAtOrDefault(initialStateIndex) : GetState(currentState);

    /// <summary>The current material. If there is none yet, this creates one.</summary>
    public ShaderMaterial material
    {
        get
        {
            var inForce = active?.material ?? (defaultMaterial ??= new ShaderMaterial("sprite"));
            return spriteRenderer == null ? inForce : spriteRenderer.Material ??= inForce;
        }
    }

    /// <summary>Adds a state and returns this object, so that calls can be chained.</summary>
    public StateSprite State(string ident, Picture? sprite, Color? color = null)
    {
        AddState(new Bundle(ident, sprite) { color = color ?? Color.White });
        return this;
    }

    /// <summary>
    /// Adds a state, or replaces the one with the same name. Does not update what is currently shown.
    /// </summary>
    public void AddState(Bundle bundle)
    {
        int index = IndexOf(bundle.ident);
        if (index >= 0)
            images[index] = bundle;
        else
            images.Add(bundle);
    }

    public string? GetState() => currentState;

    public Bundle? GetState(string? ident) => images.ElementAtOrDefault(IndexOf(ident));

    public bool HasState(string? ident) => IndexOf(ident) >= 0;

    public Bundle? GetCurrentOrDefault() =>
        currentState != null ? GetState(currentState) : images.ElementAtOrDefault(initialStateIndex);

    public string GetRandomState() => images[Rand.Int(0, images.Count)].ident;

    public string SetRandomState()
    {
        string ident = GetRandomState();
        SwitchState(ident);
        return ident;
    }

    /// <summary>Shows a state. If there is none with this name, logs a warning and returns false.</summary>
    public bool SwitchState(string? state, bool forceReload = false)
    {
        if (mode == Mode.None || (!forceReload && state == currentState))
            return true;

        int index = IndexOf(state);
        if (index < 0)
        {
            Log.Warning(
                "StateSprite '{0}' has no preset state for statename '{1}'. Try one of these: '{2}'",
                Utils.GetSceneObjectPath(this),
                state,
                string.Join(", ", images.Select(bundle => bundle.ident)).Trim(' ', ',')
            );
            return false;
        }

        if (isAwake)
            SwitchState(images[index], forceReload);
        else
            (initialStateIndex, currentState) = (index, null);
        return true;
    }

    public bool SwitchState(Bundle? bundle, bool forceReload = false)
    {
        if (bundle == null)
            return false;
        if (bundle.ident == currentState && !forceReload)
            return true;
        currentState = bundle.ident;
        Show(bundle, color * bundle.color);
        return true;
    }

    /// <summary>Replaces the pictures of all states, except for those without a picture.</summary>
    public void SetSpriteForAllStates(Picture? sprite)
    {
        foreach (var bundle in images.Where(bundle => bundle.sprite != null))
            bundle.sprite = sprite;
        SwitchState(GetCurrentOrDefault(), forceReload: true);
    }

    public void SetNativeSize()
    {
        var target = mode switch
        {
            Mode.UIImage => image,
            Mode.FillImage => fillImage,
            Mode.SVGImage => svgImage,
            _ => null,
        };
        if (target?.Picture is { } picture)
            target.Size = picture.Size;
        else if (mode == Mode.SpriteRenderer)
            Log.Warning("SetNativeSize() is not available for SpriteRender.");
        else if (mode == Mode.FillSprite)
            Log.Warning("SetNativeSize() is not implemented for {0}.", mode);
    }

    protected override void WhenCreated()
    {
        isAwake = true;
        if (mode == Mode.SpriteRenderer)
            spriteRenderer ??= Get<SpriteNode>();
        else if (mode == Mode.SVGImage)
            svgImage ??= Get<Image>();
        else if (mode != Mode.None)
            image ??= Get<Image>();

        if (!shareMaterials && (defaultMaterial != null || mode == Mode.SpriteRenderer))
        {
            defaultMaterial = defaultMaterial?.Copy();
            foreach (var bundle in images)
                bundle.material = bundle.material?.Copy();
        }
        if (images.ElementAtOrDefault(initialStateIndex) is { } initial)
            SwitchState(initial.ident, forceReload: true);
    }

    int IndexOf(string? ident)
    {
        for (int i = 0; i < images.Count; i++)
            if (images[i].ident == ident)
                return i;
        return -1;
    }

    void Show(Bundle bundle, Color shown)
    {
        bool visible = bundle.sprite != null;
        switch (mode)
        {
            case Mode.UIImage when image != null:
                image.Visible = visible;
                if (visible)
                    (image.Picture, image.Color) = (bundle.sprite, shown);
                break;
            case Mode.SpriteRenderer when spriteRenderer != null:
                spriteRenderer.Visible = visible;
                if (visible)
                {
                    spriteRenderer.Picture = bundle.sprite;
                    spriteRenderer.Color = shown;
                    spriteRenderer.Material = bundle.material ?? defaultMaterial;
                }
                break;
            case Mode.SVGImage when svgImage != null:
                svgImage.Visible = bundle.svg != null;
                if (svgImage.Visible)
                    svgImage.Picture = bundle.svg;
                break;
            case Mode.FillImage when fillImage != null:
                fillImage.Visible = visible;
                if (visible)
                {
                    ShowOnFill(fillImage, bundle);
                    fillImage.Color = shown;
                }
                break;
            case Mode.FillSprite when fillSprite != null:
                fillSprite.spriteRenderer.Visible = visible;
                if (visible)
                {
                    ShowOnFill(fillSprite, bundle);
                    fillSprite.spriteRenderer.Color = shown;
                }
                break;
        }
    }

    void ShowOnFill(IFillObject target, Bundle bundle)
    {
        if (changeFromSprite)
            target.fromSprite = bundle.sprite;
        if (changeToSprite)
            target.toSprite = bundle.sprite;
        if (bundle.material != null)
            Log.Warning(
                "StateSprite '{0}' has a custom material for state '{1}'. This is not supported for {2}.",
                Utils.GetSceneObjectPath(this),
                bundle.ident,
                mode
            );
    }
}
