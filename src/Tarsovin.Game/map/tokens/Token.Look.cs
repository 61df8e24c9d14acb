/*
 * Controls how a token looks: its sprite, opacity, scale, animations and the handle pinned over
 * it. The sprite's size is the product of three factors, which SetScale and StepBounce apply
 * through ApplySpriteScale. WatchAnimator subscribes to the animator's helper, and the end of the
 * destroy animation is what finally destroys the node. ToggleTokenHandleVisibility chooses between
 * handle and model by camera distance.
 */
namespace vantor.game;

public partial class Token
{
    const float StatusPulseSpeed = 1.2f;

    SpriteNode? _sprite;
    public StateSprite? statusSprite;
    public Fader? statusFader;
    public readonly Interpolator<float> bounceInterpolator = new(1, 2, 1.1f);
    public bool animateWhenPaused = true;
    protected float _alpha = 1;
    protected float _scale = 1;
    /// <summary>
    /// The sprite's own X scale, read in WhenCreated, so that SetScale works relative to the size
    /// the template gave it.
    /// </summary>
    protected float _baseScale = 1;
    Animator? _animator;
    AnimatorHelper? _helper;
    /// <summary>
    /// Set only after a successful load, so a missing path is looked up and warned about again on
    /// each call.
    /// </summary>
    public string? currentImage;

    public SpriteNode sprite
    {
        get => _sprite ?? throw Unset.Link();
        set => _sprite = value;
    }

    /// <summary>Shows the token's progress or health.</summary>
    public FillSprite fillSprite
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public Animator animator
    {
        get => _animator ?? throw Unset.Link();
        set => _animator = value;
    }

    public AnimatorHelper helper => _helper ?? throw Unset.Link();

    public virtual string GetInitialAnimation() => "initial";

    public virtual string GetDestroyAnimation() => "destroy";

    public virtual string GetSpawnAnimation() => "spawn";

    public virtual void SetAlpha(float alpha)
    {
        _alpha = alpha;
        sprite.Color = sprite.Color.WithAlpha(alpha);
        // The handle is a separate node and would stay visible without this.
        if (tokenHandle.Exists())
            tokenHandle.SetAlpha(alpha);
    }

    /// <summary>Shows the picture at a resource path; a missing one leaves the old picture in place.</summary>
    public void SetImage(string path)
    {
        if (path == currentImage)
            return;
        if (Resources.Load<Picture>(path) is not { } picture)
        {
            Log.Warning(
                "SetImage failed. Image path '{0}' is not found for token '{1}'. Will use default image instead.",
                path,
                Node.Name
            );
            return;
        }
        sprite.Picture = picture;
        currentImage = path;
    }

    public void SetScale(float scale)
    {
        _scale = scale;
        ApplySpriteScale();
    }

    public void BounceForAttention(int times, float intensity)
    {
        bounceInterpolator.to = intensity;
        bounceInterpolator.Pulse(times, endState: -1); // Ends at the normal size.
    }

    public void PulseStatusSprite()
    {
        // Pulses only from the "none" state, so it does not replace a status that is being shown.
        if (statusSprite == null || statusFader == null || statusSprite.currentState != "none")
            return;
        statusSprite.SwitchState("pulse", forceReload: false);
        PulseStatusFader(statusFader);
    }

    public void ReplaceAnimator(Animator? animator)
    {
        if (animator == null)
        {
            Log.Warning("Failed to replace Animator on token {0}, replacement is null!", GetName());
            return;
        }
        _animator = animator;
        // Without this, the old helper would go on reporting finished states to this token.
        _helper?.OnStateFinished -= OnAnimationComplete;
        WatchAnimator();
    }

    /// <summary>
    /// Creates a handle from a template and pins it over the token. There are no handles in the touch front end.
    /// </summary>
    public T? SpawnTokenHandle<T>(string templatePath)
        where T : TokenHandle
    {
        // Callers must expect null, both here and when the template cannot be spawned. In either
        // case the previous handle stays.
        if (FrontEnd.IsTouch || ScreenSpace.sharedInstance is not { } screen)
            return null;
        if (screen.Spawn<T>(templatePath, Node, "Middle") is not { } handle)
            return null;
        // Done only once the new handle exists, because a token keeps one handle at a time.
        if (tokenHandle.Exists())
            tokenHandle.Destroy();
        handle.token = this;
        handle.world = world;
        tokenHandle = handle;
        return handle;
    }

    /// <summary>
    /// Switches between the handle and the model. <paramref name="doShow"/> is true when the camera is far away.
    /// </summary>
    public virtual void ToggleTokenHandleVisibility(bool doShow)
    {
        if (!tokenHandle.Exists())
            return;
        // A token without meshes keeps its handle even when the camera is near, as nothing else
        // would show it.
        bool showHandle = doShow || meshToken3d == null || !meshToken3d.HasMeshes();
        // An undiscovered token must not be given away, so its handle and meshes are left as they
        // are.
        if (showHandle && !discovered)
            return;
        // A handle under the pointer stays active even when the model takes over.
        tokenHandle.ZoomActivate(isPointerOver || showHandle);
        if (showHandle)
            meshToken3d?.HideMeshes();
        else if (discovered)
            meshToken3d?.ShowMeshes();
    }

    static void PulseStatusFader(Fader fader)
    {
        fader.Bounce();
        fader.bounceSpeed = StatusPulseSpeed;
    }

    void WatchAnimator()
    {
        // Reads animator, which throws if none is linked, so WhenCreated looks for one before
        // calling this.
        _helper = new AnimatorHelper(animator, GetInitialAnimation(), animateWhenPaused, alwaysActive: false);
        _helper.OnStateFinished += OnAnimationComplete;
    }

    void OnAnimationComplete(AnimatorHelper sender, string state)
    {
        // Other animations end here too. Only the destroy animation of a token already marked by
        // DissipateAndDestroy may remove the node.
        if (!destroyAndDissipate || state != GetDestroyAnimation())
            return;
        helper.Destroy();
        Node.Destroy();
    }

    void StepBounce()
    {
        if (!bounceInterpolator.Interpolate(FoundationSimulator.realTime) || _sprite == null)
            return;
        ApplySpriteScale();
        if (tokenHandle.Exists())
            tokenHandle.UpdateScaleAndRot();
    }

    void ApplySpriteScale()
    {
        // With a base of 0.5, a scale of 1.2 and a bounce of 1.5, the result is 0.9. X and Y get
        // the same value and Z is kept.
        float scale = _baseScale * _scale * bounceInterpolator.current;
        sprite.Scale = new Vector3(scale, scale, sprite.Scale.Z);
    }
}
