namespace vantor.ui;

/// <summary>
/// The window where the player answers a decision. The card of a chosen option fills up before the option is carried
/// out, so that the player can still cancel it.
/// </summary>
public partial class DecisionWindow : Window
{
    const string PauseHolder = "DecisionWindow";
    const float OutcomeStagger = 15;

    public readonly Cloak cloakAll;
    public readonly Cloak cloakSelective;
    public readonly GameDecisionButton[] buttons;
    public readonly float disabledAlphaValue = 0.75f;
    public readonly Label title;
    public readonly Label description;
    public readonly Image image;

    /// <summary>The visible result boxes, from the bottom of the stack.</summary>
    public readonly List<DecisionOutcome> outcomes = [];
    public readonly Interpolator<float> radialFill = new(0, 1, 1.3f);

    /// <summary>The option that has been chosen or is filling up.</summary>
    public GameDecisionButton? selected;

    readonly Func<DecisionOutcome> decisionOutcomeTemplate = () => new DecisionOutcome();

    // True from the start of the fade-in to the start of the fade-out.
    bool isUp;
    BaseGameDecisions.EngagedDecision? displayed;

    public BaseGameDecisions decisions
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>The decision in the window; null while the window is closed.</summary>
    public BaseGameDecisions.EngagedDecision? Shown => isUp ? displayed : null;

    bool HasBeenSettledMeanwhile => outcomes.Count == 0 && displayed is { } shown && !decisions.engaged.Contains(shown);

    public void InitWithDecisions(BaseGameDecisions decisions) => this.decisions = decisions;

    /// <param name="autoZoomActive">
    /// Whether the camera has flown to an overdue decision and should zoom out again.
    /// </param>
    /// <param name="multiChosenDecision">Has no effect.</param>
    public void ShowDecision(
        BaseGameDecisions.EngagedDecision decision,
        bool autoZoomActive = false,
        bool multiChosenDecision = false
    )
    {
        // In a match, an overdue decision would otherwise be answered at random as soon as the player opens it.
        decision.askedAt = Time.Real;
        if (!decisions.ProcessEngaged(decision))
        {
            Dismiss();
            Log.Info(
                "Decision '{0}' failed valid_check, not opening decision window. If the window was open already, it's shut now.",
                decision.decision.ident
            );
            return;
        }

        // If the decision was overdue, ProcessEngaged may have answered it at random.
        if (!decisions.engaged.Contains(decision))
            return;

        if (!isUp)
            Open();
        selected = null;
        cloakAll.Hide();
        cloakSelective.Hide();
        radialFill.Goto(0);
        Display(decision);
        if (autoZoomActive)
            AutoZoomOut(true);
    }

    /// <summary>Updates the open decision, because the player may have bought what an option requires.</summary>
    public void Reload()
    {
        if (Shown is { } shown && outcomes.Count == 0)
            ShowDecision(shown);
    }

    public void PickOption(GameDecisionButton button)
    {
        SoundController.Click();
        if (selected != null)
            PickAgain(selected, button);
        else if (button.option is { isLocked: true } locked)
            ExplainLock(locked);
        else
            StartFilling(button);
    }

    /// <summary>Called on a click beside the option that is filling up. Cancels the choice.</summary>
    public void PickCloak()
    {
        if (selected != null)
            PickOption(selected);
    }

    /// <summary>Covers everything but the option that is filling up. A click on the cover cancels the choice.</summary>
    public void Focus(GameDecisionButton button)
    {
        cloakAll.Hide();
        cloakSelective.Encase(button.rectTransform, blockClickEvents: false);
        cloakSelective.Show();
    }

    /// <summary>Covers the whole window behind the result boxes.</summary>
    public void Focus()
    {
        cloakSelective.Hide();
        cloakAll.Fill();
        cloakAll.Show();
    }

    public void MakeDecision(GameDecisionButton button)
    {
        if (button is not { decision: { } decision, option: { } option })
            return;

        // In a match the clock runs while the window is open, so the option may no longer be available.
        if (!decisions.TryDecide(decision, option))
        {
            ShowDecision(decision);
            return;
        }

        foreach (var result in Enumerable.Reverse(decision.results))
            StackOutcome(result);
        gameView.bottomBar.ReloadGui();
    }

    /// <summary>Removes the top box of the stack. Closes the window after the last one.</summary>
    public void OutcomeClose()
    {
        Interface.IgnoreTapsBriefly();
        SoundController.Click();
        if (outcomes.Count == 0)
        {
            Log.Warning("There are no more outcome boxes to close. This window should've closed already.");
        }
        else
        {
            outcomes[^1].Node.Destroy();
            outcomes.RemoveAt(outcomes.Count - 1);
        }

        if (outcomes.Count == 0)
            Dismiss();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        fader.OnWillShow += _ => OnWillShow();
        fader.OnWillHide += _ => OnWillHide();
        cloakSelective.OnPanelClick += PickCloak;
        cloakAll.Hide();
        cloakSelective.Hide();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (GlobalState.IsMatch)
            FollowTheClock();
        if (!IsOpen() || !radialFill.Interpolate(Time.UnscaledDelta))
            return;
        if (selected == null)
        {
            radialFill.Goto(0);
            return;
        }

        selected.ShowProgress(radialFill.current);
        if (radialFill.current >= 1)
        {
            Focus();
            MakeDecision(selected);
        }
    }

    // In a match the clock runs while the window is open, so the decision and its options can change.
    void FollowTheClock()
    {
        if (HasBeenSettledMeanwhile)
        {
            Dismiss();
        }
        else if (displayed != null && outcomes.Count == 0)
        {
            ShowDeadline(displayed);
            Array.ForEach(buttons, button => button.Refresh());
        }
    }

    void ShowDeadline(BaseGameDecisions.EngagedDecision decision) =>
        deadline.Active =
            decision.retainedPause || (GlobalState.IsMatch && decision.hasDeadline && !decisions.blockDecisions);

    void Dismiss()
    {
        if (isUp)
            Close();
    }

    void OnWillShow()
    {
        if (!isUp)
            GlobalState.IsDialogShown.Retain(PauseHolder);
        isUp = true;
    }

    void OnWillHide()
    {
        GlobalState.IsDialogShown.Release(PauseHolder);
        isUp = false;
        // The window can close while result boxes are still open, for example when the game ends.
        foreach (var leftover in outcomes)
            leftover.Node.Destroy();
        outcomes.Clear();
    }

    void Display(BaseGameDecisions.EngagedDecision decision)
    {
        displayed = decision;
        title.Text = decision.heading;
        description.Text = decision.description;
        ShowDeadline(decision);
        image.Picture = Artwork.AsBanner(world.launchdata.LoadPicture(decision.image));
        if (image.Picture == null)
            Log.Warning(
                "Could not load decison image with path '{0}' for decision '{1}'",
                decision.image,
                decision.decision.ident
            );

        for (int i = 0; i < buttons.Length; i++)
        {
            buttons[i].content.Active = i < decision.options.Count;
            if (i < decision.options.Count)
                buttons[i].ConfigureWithOption(decision, decision.options[i]);
        }
    }

    void StartFilling(GameDecisionButton button)
    {
        selected = button;
        button.ShowProgress(0);
        Focus(button);
        radialFill.Goto(0);
        radialFill.FadeIn();
    }

    void PickAgain(GameDecisionButton filling, GameDecisionButton picked)
    {
        if (picked != filling)
        {
            Log.Info("Can't select option. Another one is already selected.");
        }
        else if (radialFill.current >= 1)
        {
            Log.Info("Can't cancel. Option is already applied.");
        }
        else
        {
            Log.Info("Selected again while filling. Cancelled.");
            selected = null;
            filling.ShowProgress(null);
            cloakSelective.Hide();
        }
    }

    void ExplainLock(BaseGameDecisions.OptionBlock option)
    {
        string heading = option.lockedTitle ?? Locale.Text("Locked Option");
        string reason = option.lockedMessage ?? Locale.Text("This option is locked at the moment.");
        Explain($"{heading}\n\n{reason}");
    }

    /// <summary>Shows a text that is translated already. Does not change the choice.</summary>
    public void Explain(string text) => Confirm.CreateInstance(gameView).Open(text, Locale.Text("Close"), null);

    void StackOutcome(BaseGameDecisions.DecisionResult result)
    {
        AnswerButton.DelayClicks();
        var box = decisionOutcomeTemplate();
        box.Init(result);
        box.rect.At(OutcomeStagger * outcomes.Count, OutcomeStagger * outcomes.Count);
        box.button.Clicked += OutcomeClose;
        Node.Add(box);
        outcomes.Add(box);
    }
}
