namespace vantor.engine;

/// <summary>
/// The badge over a token. It shows the token's status on hover, and is replaced by the token's model up close.
/// </summary>
public class TokenHandle : ScreenSpaceObject
{
    /// <summary>Wide enough for one line of a unit's status or orders.</summary>
    const float TooltipWidth = 400;

    public bool useTokenEvents = true;
    public Node? applicableIndicator;
    public Node? inapplicableIndicator;
    public readonly Interpolator<float> alphaInterpolator = new(0, 1, 4);

    /// <summary>Whether the token has ever had a model.</summary>
    public bool hasMesh;

    public Token token
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public readonly Widget canvasGroup;
    public readonly ToolTip tooltip;

    /// <summary>Attaches itself to the node of its face, and receives the touches on it.</summary>
    public TokenHandle(HandleFace face)
        : this((Widget)face) => face.SendTouchesTo(this);

    /// <summary>Creates a handle that only shows something, and takes no input.</summary>
    protected TokenHandle(Widget canvasGroup)
    {
        this.canvasGroup = canvasGroup;
        tooltip = canvasGroup.Attach(new ToolTip { fixedWidth = TooltipWidth });
        canvasGroup.With(this);
    }

    bool CameraIsClose => world.tokens.ShouldTokenModelShow();

    bool TokenHasMeshes => token.meshToken3d is { } model && model.HasMeshes();

    public override Outcome TouchBegin(TouchEvent touch) =>
        useTokenEvents ? token.TouchBegin(touch) : base.TouchBegin(touch);

    public override Outcome TouchMove(TouchEvent touch) =>
        useTokenEvents ? token.TouchMove(touch) : base.TouchMove(touch);

    public override void TouchEnd(TouchEvent touch)
    {
        if (useTokenEvents)
            token.TouchEnd(touch);
        else
            base.TouchEnd(touch);
    }

    public override Outcome HoverBegin(TouchEvent touch)
    {
        if (TokenHasMeshes && CameraIsClose)
        {
            hasMesh = true;
            fadeAlphaIn();
        }
        if (!token.discovered)
            return Outcome.Ignored;

        ShowStatus();
        tooltip.OnEnter();
        return Outcome.Claim;
    }

    public override void HoverEnd(TouchEvent touch)
    {
        // The handle of an undiscovered camp shows its question mark, which must stay visible up close.
        if (!token.discovered)
            return;
        if (TokenHasMeshes && CameraIsClose)
        {
            hasMesh = true;
            fadeAlphaOut();
        }
        tooltip.OnExit();
    }

    /// <summary>Up close, shows or hides the handle of a token with a model. From afar, fades it in again.</summary>
    public virtual void ZoomActivate(bool activate)
    {
        hasMesh |= TokenHasMeshes;
        if (!hasMesh)
            return;
        if (CameraIsClose)
        {
            Node.Active = activate;
            return;
        }

        // The node may have been deactivated up close, before its fade-out was over.
        Node.Active |= activate;
        fadeAlphaIn();
    }

    public void fadeAlphaIn() => alphaInterpolator.FadeIn();

    public void fadeAlphaOut() => alphaInterpolator.FadeOut();

    public void ApplicableIndicatorActive(bool active) => applicableIndicator?.Active = active;

    public void InapplicableIndicatorActive(bool active) => inapplicableIndicator?.Active = active;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        fadeAlphaIn();
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        tooltip.parent = world.gameView.tokenTooltips;
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (alphaInterpolator.Interpolate(Time.UnscaledDelta))
            canvasGroup.Opacity = alphaInterpolator.current;
        if (tooltip.onDisplay && token is { zone: not null, destroyAndDissipate: false })
            ShowStatus();
    }

    // Up close, a unit can be dragged by its model. Its tooltip then stays open and says what a drop would do, so keep
    // that text. In a drag by the badge, the tooltip is closed, and the HUD's info box says it.
    void ShowStatus()
    {
        if (!token.isMoving && token.GetTopBarStatus() is (_, var text) && text != tooltip.tooltip_Text)
            tooltip.SetText(text);
    }
}
