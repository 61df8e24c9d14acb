namespace vantor.ui;

/// <summary>
/// The HUD's button for one ability. The player drags the ability from it onto the map. AbilitySystem controls it.
/// </summary>
public partial class AbilityButton : EventHandler
{
    const string HiddenState = "AAHidden";
    const string ArriveState = "AAArrive";

    public AbilitySystem? abilities;
    public Ability.SubAbility? ability;
    public Fader? fader;
    public AnimatorHelper? helper;
    public bool isVisuallyEnabled;

    /// <summary>Whether the button's first animation has been started.</summary>
    public bool isSpawned;
    public ButtonEvents? buttonEvents;

    public override Outcome TouchBegin(TouchEvent touch) => BeginDraggingIdiom(touch);

    public Outcome BeginDraggingIdiom(TouchEvent touch)
    {
        if (abilities?.gameView.eventPopup.RefusesDrags() == true)
            return Outcome.Ignored;
        if (SpawnToken(touch) is not { } token)
        {
            abilities?.gameView.infoBox.Refuse(Locale.Text("This is not charged yet."));
            return Outcome.Ignored;
        }
        touch.system.SwapHandler(this, token, simulateTouchBegin: true);
        return Outcome.Claim;
    }

    /// <summary>Returns null if the ability cannot be used now.</summary>
    public UITokenZone? SpawnToken(TouchEvent touch)
    {
        var token = abilities?.SpawnToken(this, touch.screen.X, touch.screen.Y);
        token?.SetupButtonEvents(buttonEvents);
        token?.plate.Color = background.active?.color ?? Theme.Coalition;
        return token;
    }

    /// <summary>
    /// Plays the animation with which the button first appears. Returns false if that has been played before.
    /// </summary>
    public bool PlaySpawnAnimation()
    {
        if (isSpawned)
            return false;
        isSpawned = true;
        helper?.Play(ArriveState);
        return true;
    }

    /// <param name="force">Plays an animation even if the button is already enabled.</param>
    public void VisuallyEnable(bool force = false)
    {
        Wake();
        fader?.FadeIn();
        if (!force && isVisuallyEnabled && isSpawned)
            return;
        isVisuallyEnabled = true;
        if (!PlaySpawnAnimation())
            helper?.Play(AbilityFace.CooldownEndState);
    }

    public void VisuallyDisable()
    {
        Wake();
        fader?.FadeOut();
        isVisuallyEnabled = false;
        PlaySpawnAnimation();
    }

    /// <summary>Does nothing, because this button shows no count.</summary>
    public void SetChargeCount(int totalCharges) { }

    protected override void WhenCreated()
    {
        fader = AbilityFace.DimmingFader(new Fader.FadeStateSprite(icon), fill);
        helper = new AnimatorHelper(animator, animateWhenPaused: true, alwaysActive: true);
        helper.Play(isSpawned ? ArriveState : HiddenState);
    }

    // The fader is created when the node is first activated.
    void Wake()
    {
        if (fader == null)
            Node.Active = true;
    }
}
