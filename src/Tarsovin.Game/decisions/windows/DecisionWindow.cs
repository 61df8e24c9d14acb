namespace vantor.ui;

/// <summary>
/// Where the player answers a decision. A chosen option fills up before it counts, so a slip can be undone.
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

    /// <summary>The boxes that are showing, from the bottom of the stack.</summary>
    public readonly List<DecisionOutcome> outcomes = [];
    public readonly Interpolator<float> radialFill = new(0, 1, 1.3f);

    /// <summary>The option that is filling up, or has been chosen.</summary>
    public GameDecisionButton? selected;

    readonly Func<DecisionOutcome> decisionOutcomeTemplate = () => new DecisionOutcome();

    // From the start of the fade-in to the start of the fade-out.
    bool isUp;
    BaseGameDecisions.EngagedDecision? displayed;

    public BaseGameDecisions decisions
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>The decision that the window tells of; null while it is closed.</summary>
    public BaseGameDecisions.EngagedDecision? Shown => isUp ? displayed : null;

    bool HasBeenSettledMeanwhile => outcomes.Count == 0 && displayed is { } shown && !decisions.engaged.Contains(shown);

    public void InitWithDecisions(BaseGameDecisions decisions) => this.decisions = decisions;

    /// <param name="autoZoomActive">The camera flew in on an overdue decision, and should pull back.</param>
    public void ShowDecision(
        BaseGameDecisions.EngagedDecision decision,
        bool autoZoomActive = false,
        bool multiChosenDecision = false
    )
    {
        if (!decisions.ProcessEngaged(decision))
        {
            Dismiss();
            Log.Info(
                "Decision '{0}' failed valid_check, not opening decision window. If the window was open already, it's shut now.",
                decision.decision.ident
            );
            return;
        }

        // The monkey may have answered it just now.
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

    public void PickOption(GameDecisionButton button)
    {
        SoundController.Click();
        if (selected != null)
            PickAgain(selected, button);
        else if (button.option is { isLocked: true } locked)
            ExplainLock(locked);
        else
            BeginHold(button);
    }

    /// <summary>A click beside the option that is filling up lets it go.</summary>
    public void PickCloak()
    {
        if (selected != null)
            PickOption(selected);
    }

    public void Focus(GameDecisionButton button)
    {
        cloakAll.Hide();
        cloakSelective.Encase(button.rectTransform, blockClickEvents: false);
        cloakSelective.Show();
    }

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

        // The clock of a multiplayer match runs on under the window, so the option may no longer be open.
        if (!decisions.TryDecide(decision, option))
        {
            ShowDecision(decision);
            return;
        }

        foreach (var result in Enumerable.Reverse(decision.results))
            StackOutcome(result);
        outcomes[^1].ShowRolls(decision.rolls);
        gameView.bottomBar.ReloadGui();
    }

    /// <summary>Takes the top box off the stack, and closes the window after the last.</summary>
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

        selected.ShowHold(radialFill.current);
        if (radialFill.current >= 1)
        {
            Focus();
            MakeDecision(selected);
        }
    }

    // A match runs on while the question is read, and what an answer brings changes with it.
    void FollowTheClock()
    {
        if (HasBeenSettledMeanwhile)
            Dismiss();
        else if (outcomes.Count == 0)
            Array.ForEach(buttons, button => button.Refresh());
    }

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
        // The window can be closed over their heads, by the end of the game for one.
        foreach (var leftover in outcomes)
            leftover.Node.Destroy();
        outcomes.Clear();
    }

    void Display(BaseGameDecisions.EngagedDecision decision)
    {
        displayed = decision;
        title.Text = decision.title;
        description.Text = decision.description;
        deadline.Active = decision.retainedPause || (GlobalState.IsMatch && decision.hasDeadline);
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

    void BeginHold(GameDecisionButton button)
    {
        selected = button;
        button.ShowHold(0);
        Focus(button);
        radialFill.Goto(0);
        radialFill.FadeIn();
    }

    void PickAgain(GameDecisionButton held, GameDecisionButton picked)
    {
        if (picked != held)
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
            held.ShowHold(null);
            cloakSelective.Hide();
        }
    }

    void ExplainLock(BaseGameDecisions.OptionBlock option)
    {
        string heading = option.lockedTitle ?? Locale.Text("Locked Option");
        string reason = option.lockedMessage ?? Locale.Text("This option is locked at the moment.");
        Explain($"{heading}\n\n{reason}");
    }

    /// <summary>Shows a text that is translated already, and leaves the choice as it is.</summary>
    public void Explain(string text) => Confirm.CreateInstance(gameView).Open(text, Locale.Text("Close"), null);

    void StackOutcome(BaseGameDecisions.DecisionResult result)
    {
        Interface.IgnoreTapsBriefly();
        var box = decisionOutcomeTemplate();
        box.Init(result);
        box.rect.At(OutcomeStagger * outcomes.Count, OutcomeStagger * outcomes.Count);
        box.button.Clicked += OutcomeClose;
        // In a match that key opens the chat.
        box.button.Need<EnterKey>().Enabled = !GlobalState.IsMatch;
        Node.Add(box);
        outcomes.Add(box);
    }
}
