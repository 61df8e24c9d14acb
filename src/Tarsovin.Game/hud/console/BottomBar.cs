namespace vantor.ui;

/// <summary>
/// Shows the money, the bars for reputation and stability, and a console with details about the selection.
/// </summary>
public partial class BottomBar : HudPart, ISimulateQ0, IReloadGui, Serializable
{
    const string ConsoleShow = "CenterConsoleShow";

    public readonly CardLayout<BottomBar> layout;
    public required ProgressIndicator authorityBar;
    public required ProgressIndicator stabilityBar;

    /// <summary>How much of the time until the next budget has passed.</summary>
    public required ProgressIndicator payday;

    /// <summary>The money as a bar.</summary>
    public required ProgressIndicator paydayfill;

    /// <summary>Shows the money.</summary>
    public required Label team_capacity;
    public required FlyingText flyingtext;
    public required FlyingText flyingtextAuthority;
    public required FlyingText flyingtextBubble;
    public readonly StateSprite consoleBackground;
    public readonly Widget centerConsole;
    public readonly Animator centerConsoleAnimator;
    public required Animator authorityBarProgressAnimator;

    // Targets of the tutorials' arrows
    public required Widget hqButton;
    public required Widget regionButton;

    // The console's pages
    public readonly YesIntelConsole yesIntelConsole = new();
    public readonly NoIntelConsole noIntelConsole = new();
    public readonly RegionConsole regionConsole = new();
    public readonly NewsConsole newsConsole = new();

    public AnimatorHelper? helper;
    public HudSelectable? hudSelectable;

    /// <summary>The previous selection. It keeps updating its page until the page has faded out.</summary>
    public HudSelectable? previousHudSelected;
    public CenterConsole? toHide;
    public CenterConsole? toShow;
    public string? toShowName;
    public readonly Interpolator<float> toggle = new(0, 1, 10);

    public AnimatorHelper authBarAnimHelper => field ??= new(authorityBarProgressAnimator, alwaysActive: true);

    public Widget popSupportSection
    {
        get => field ?? gameView.leftText.ParentWidget ?? gameView.leftText;
        set;
    }

    public Widget stabilitySection
    {
        get => field ?? gameView.stabilityBarRect;
        set;
    }

    /// <summary>The training queue.</summary>
    public Widget soldierTrainingProgressFill
    {
        get => field ?? (Widget)world.deployment.Node;
        set;
    }

    /// <summary>Whether the rounded reputation is lower than the value that the bar shows.</summary>
    public static bool ShowsLoss(float shown, float reputation) =>
        Maths.RoundToInt(shown) > Maths.RoundToInt(reputation);

    public void SetHudSelected(HudSelectable? item)
    {
        previousHudSelected = hudSelectable;
        hudSelectable = item ?? FallBackSelection();
        Switch(hudSelectable.SelectBottomBar());
    }

    public bool IsSelected(HudSelectable? item) => ReferenceEquals(hudSelectable, item);

    public void SetZoneSelected(ZoneController? zone) => ReloadGui();

    public virtual void ReloadGui()
    {
        ShowMoney();
        if (hudSelectable == null)
            return;
        if (previousHudSelected == null && hudSelectable.SelectBottomBar() is var page && page != toShowName)
            Switch(page);
        (previousHudSelected ?? hudSelectable).UpdateBottomBar(this);
    }

    /// <summary>Fades from the current page of the console to another. Does nothing if there is no such page.</summary>
    public virtual void Switch(string target)
    {
        if (!layout.ContainsCard(target))
            return;
        // During the lesson about intel, only the page of a zone without full intel can appear.
        if (target != "nointel" && !world.tutorial.CanUse(Tutorial.UIFeature.ZoneDeselect))
            return;

        toHide = layout.current as CenterConsole;
        toShow = layout.Get(target) as CenterConsole;
        RevealConsole();
        if (world.tutorial.IsModule(Tutorial.Module.INTEL_AND_GOV_INITIATIVES))
            StartIntelExplanation(target);
        toShowName = target;
        toggle.FadeOut();
    }

    public void GoCenterConsole()
    {
        if (world.tutorial.CanUse(Tutorial.UIFeature.CenterConsole))
            (layout.current as CenterConsole)?.OnClick();
    }

    public virtual void SimulateQ0(WorldSimulation global, WorldController world)
    {
        ReloadGui();
        ShowReputation(global.authority);
        flyingtext.SetValue((int)global.dollar_currency);
        stabilityBar.SetValue(Figures.Progress(global) * 100);
    }

    /// <summary>
    /// Shows the starting values without animating them as a gain. Called at the start, because a tutorial may delay
    /// the first turn.
    /// </summary>
    public void ShowStart(WorldSimulation global)
    {
        authorityBar.SetValue(global.authority);
        flyingtextAuthority.SetLastValue(Maths.RoundToInt(global.authority));
        flyingtext.SetLastValue((int)global.dollar_currency);
    }

    public virtual void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        bool showsReputation = authorityBar.Node.Active;
        bool showsStability = stabilityBar.Node.Active;
        context.Serialize(ref showsReputation);
        context.Serialize(ref showsStability);
        if (phase != Phase.Loading)
            return;

        authorityBar.Node.Active = showsReputation;
        stabilityBar.Node.Active = showsStability;

        // A loaded game has no selection, and the console would not show the news until the player selects something.
        RevealConsole();
        ReloadGui();
    }

    /// <summary>
    /// Saves or loads the values that the bars and the flying texts have shown last, and once more which bars are
    /// visible. In both front ends, this is the last part of the HUD's saved data.
    /// </summary>
    public void SerializeDisplayedValues(Context context, SerializationVersion version, Phase phase)
    {
        var peaceBar = gameView.peaceButton;
        bool showsReputation = authorityBar.Node.Active;
        bool showsStability = stabilityBar.Node.Active;
        bool showsPeace = peaceBar.IsOpen() || peaceBar.IsFading();
        context.Serialize(ref showsReputation);
        context.Serialize(ref showsStability);
        context.Serialize(ref showsPeace);
        Serializable[] parts =
        [
            flyingtext,
            flyingtextBubble,
            flyingtextAuthority,
            authorityBar,
            stabilityBar,
            peaceBar,
            payday,
            paydayfill,
        ];
        foreach (var part in parts)
            part.Serialize(context, version, phase);
        if (phase != Phase.Loading)
            return;

        authorityBar.Node.Active = showsReputation;
        stabilityBar.Node.Active = showsStability;
        if (showsPeace)
            peaceBar.Open();
    }

    protected override void WhenCreated()
    {
        layout.Add("yesintel", yesIntelConsole);
        layout.Add("nointel", noIntelConsole);

        // While the whole region is selected, the console shows the news. Nothing selects the RegionConsole.
        layout.Add("region", newsConsole);
        layout.Add("news", regionConsole);
        layout.Switch("region");
        Switch("region");

        stabilityBar.Need<Widget>().Tooltip(() => Reasons.Stability(world));
        authorityBar.Need<Widget>().Tooltip(() => Reasons.Reputation(gameView));
        helper = new AnimatorHelper(centerConsoleAnimator, animateWhenPaused: true);
        stabilityBar.Node.Active = authorityBar.Node.Active = false;
        foreach (var page in layout.cards.Values.OfType<CenterConsole>())
            page.canvasGroup.Opacity = 0;
    }

    protected override void WhenStarted() => (hudSelectable, previousHudSelected) = (world, null);

    protected override void EachFrame()
    {
        if (!world.IsBuilt)
            return;
        if (GlobalState.ShouldSpeedPause())
            ShowMoney();
        if (!toggle.Interpolate(Time.Delta))
            return;
        var fading = toggle.dir > 0 ? toShow : toHide;
        fading?.canvasGroup.Opacity = toggle.current;
        if (toggle.dir > 0 || toggle.current > 0)
            return;

        toggle.FadeIn();
        previousHudSelected = null;
        layout.Switch(toShowName);
        hudSelectable?.UpdateBottomBar(this);
    }

    void ShowMoney() => team_capacity.Text = Locale.Money((int)world.simulation.dollar_currency);

    void ShowReputation(float reputation)
    {
        if (ShowsLoss(authorityBar.fillValue, reputation))
            authBarAnimHelper.Play("AuthorityLoss");
        authorityBar.SetValue(reputation);
        flyingtextAuthority.SetValue(Maths.RoundToInt(reputation));
    }

    HudSelectable FallBackSelection()
    {
        if (world.selected is { } zone)
        {
            Log.Warning("Object of interest to be shown in HUD was null. Using selected zone instead.");
            return zone.simulation;
        }
        Log.Warning("Object of interest to be shown in HUD was null. Using world instead.");
        return world.simulation;
    }

    void RevealConsole()
    {
        if (helper == null || helper.IsPlaying(ConsoleShow))
            return;
        helper.Play(ConsoleShow);
        // Outside the military tutorial, a lesson or an event shows these bars later.
        if (Tutorial.IsActive && world.tutorial.IsMode(Tutorial.Mode.Military) && !authorityBar.Node.Active)
            authorityBar.Node.Active = stabilityBar.Node.Active = true;
    }
}
