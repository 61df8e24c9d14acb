/*
 * Shows the expert's state on its map token, in the top bar and on the minimap. WhenCreated links
 * the handle's images to the properties, and UpdateVisuals redraws them from has_arrived,
 * fortMode, health, progress and the project list. The pentagon stands for travel and work and the
 * square for fort mode, and ShowShape switches between them. A link that is read before it or its
 * fallback is set throws.
 */
namespace vantor.game;

public partial class Expert
{
    public const string HandleTemplate = "PC/prefabs/handles/ExpertTokenHandle";

    /// <summary>Shows the money that the expert spends.</summary>
    public FlyingText? flyingtext;
    /// <summary>
    /// A placeholder until WhenCreated binds a fader to generalStatus.
    /// </summary>
    public Fader generalStatusFader = new();

    public IFillObject squareFillImage
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public IFillObject pentagonFillImage
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>Shows the health in fort mode, while the expert takes shelter.</summary>
    public IFillObject squareFill
    {
        // Falls back to squareFillImage, which throws if it has not been set either.
        get => field ?? squareFillImage;
        set;
    }

    /// <summary>Shows the travel progress outside fort mode.</summary>
    public IFillObject pentagonFill
    {
        get => field ?? pentagonFillImage;
        set;
    }

    public StateSprite generalStatus
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public VisualProxy squareBackground
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public VisualProxy pentagonBackground
    {
        get => field ?? throw Unset.Link();
        set;
    }

    public override (string icon, string text)? GetTopBarStatus() =>
        fortMode ? ("expert", Locale.Text("Expert - Under Attack!"))
        : !has_arrived ? ("expert", DescribeJourney())
        : ("expert", Locale.Text("Expert - completed {0} project(s).", num_actions_completed));

    public override MinimapToken.TokenType GetMinimapTokenType() =>
        fortMode ? MinimapToken.TokenType.ExpertFort : MinimapToken.TokenType.Expert;

    public override MinimapToken.Status GetMinimapTokenStatus() =>
        actions.Count > 0 ? MinimapToken.Status.Building : base.GetMinimapTokenStatus();

    public void UpdateVisuals()
    {
        ShowShape();
        squareBackground.alpha = pentagonBackground.alpha = has_arrived ? 1 : CustomColors.SoldierMovementAlpha;
        if (!has_arrived)
        {
            pentagonFill.fill = progress;
            ShowActivity("traveling");
        }
        else if (fortMode)
        {
            // Shelter from soldiers alone shows no pulse, since only rebel_rebel counts here.
            if (boundZone.simulation.rebel_rebel > 0)
                PulseStatusSprite();
            else
                statusSprite?.SwitchState("none");
            squareFill.fill = health;
            generalStatusFader.FadeOut();
        }
        else
        {
            pentagonFill.fill = 1;
            statusSprite?.SwitchState("none");
            ShowActivity(actions.Count > 0 ? "building" : "idle");
        }
    }

    protected override void WhenCreated()
    {
        if (SpawnTokenHandle<ExpertTokenHandle>(HandleTemplate) is { } handle)
        {
            squareFill = handle.fillSquare;
            pentagonFill = handle.fillPentagon;
            squareBackground = handle.squareBackground;
            pentagonBackground = handle.pentagonBackground;
            generalStatus = handle.generalStatus;
            statusSprite = handle.fortStatus;
            flyingtext = handle.flyingText;
        }
        base.WhenCreated();
        // Runs even when no handle was spawned. In that case generalStatus must have been set
        // before, or reading it throws.
        generalStatusFader = new Fader(generalStatus);
        statusSprite?.SwitchState("none");
        ShowShape();
    }

    /// <summary>
    /// Changes only the flags and the looks. SetFortMode adds the effects on projects and
    /// neighbours, which loading must not repeat, so Serialize calls this method directly.
    /// </summary>
    void ApplyFortMode(bool asFort)
    {
        fortMode = lockMovement = asFort;
        clickable = !asFort;
        meshToken3d?.Upgrade(asFort);
        ToggleTokenHandleVisibility(world.tokens.ShouldTokenHandleShow());
        ShowShape();
    }

    void ShowShape()
    {
        pentagonFill.SetActive(!fortMode);
        squareFill.SetActive(fortMode);
    }

    /// <summary>
    /// The sprite switches to the idle state too, even though it is fading out.
    /// </summary>
    void ShowActivity(string state)
    {
        if (state == "idle")
            generalStatusFader.FadeOut();
        else
            generalStatusFader.FadeIn();
        generalStatus.SwitchState(state);
    }
}
