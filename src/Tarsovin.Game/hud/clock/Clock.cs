using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace vantor.ui;

/// <summary>Shows the date, or the number of turns of a speed run. Its buttons set the game's speed.</summary>
public partial class Clock : HudPart, ISimulateQ0, ISimulationSetup, IReloadGui
{
    public readonly Label dayText;
    public Label? debugText;
    public readonly Widget timeCanvasGroup;
    public readonly Widget pauseCanvasGroup;

    /// <summary>Shows how much of the month has passed.</summary>
    public readonly FillImage pizzaSlices;
    public required StateSprite pauseIcon;
    public required StateSprite playIcon;
    public required StateSprite fastIcon;

    // Null if the icon draws its own background.
    public StateSprite? pauseBackground;
    public StateSprite? playBackground;
    public StateSprite? fastBackground;

    public required Animator animator;
    public required Widget rect;
    public readonly Widget timePullOutBox;
    public required Widget timeControlsBox;
    public State state;
    public readonly Timer hideTimer = new(2.5f, TimerType.GameTime, autostart: true);

    /// <summary>Whether the game is paused by something other than the speed buttons.</summary>
    public bool isForcePaused;
    public State stateBeforeForcePause;
    public Button selected = Button.Play;

    /// <summary>
    /// <see cref="Fast"/> stands for two speeds, fast and faster. <see cref="Uber"/> is the developers' top speed.
    /// </summary>
    public enum Button
    {
        Pause,
        Play,
        Fast,
        Uber,
    }

    /// <summary>The state of the speed buttons, which can be hidden.</summary>
    public enum State
    {
        Hidden,
        Visible,
    }

    public AnimatorHelper helper => field ??= new(animator, animateWhenPaused: true);

    public Fader pauseFader
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    protected Simulator simulator => world.simulator;

    string SelectedLook => simulator.IsSpeed(GameSpeed.Faster) ? "fasterfast" : "on";

    public virtual void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase == LoadPhase.SpawningPrimary)
            SelectElements();
        else if (phase is LoadPhase.Secondary or LoadPhase.Finished)
            ReloadGui();
    }

    public void SimulateQ0(WorldSimulation global, WorldController world) => ReloadGui();

    public void ReloadGui()
    {
        if (world.launchdata.isSpeedrun)
        {
            ShowSpeedrun(Simulator.gameturn, BestSpeedrun);
            return;
        }
        pizzaSlices.fill = simulator.monthProgress;
        dayText.Text = Locale.Date(simulator.GetDate());
    }

    /// <summary>Shows or hides the speed buttons, as a click on the clock's face does.</summary>
    public void OnClick()
    {
        if (state == State.Hidden)
        {
            hideTimer.Restart();
            Show();
            SoundController.Click();
        }
        else
        {
            Hide();
            SoundController.Clack();
        }
        stateBeforeForcePause = state;
    }

    public void Show() => Slide(State.Visible, "ShowTimeControls");

    public void Hide() => Slide(State.Hidden, "HideTimeControls");

    public virtual void OnPause() => Choose(GameSpeed.Pause, Button.Pause);

    public virtual void OnPlay() => Choose(GameSpeed.Play, Button.Play);

    /// <summary>Chooses the fast speed, or the faster one if the fast speed is already set.</summary>
    public virtual void OnFastForward() =>
        Choose(simulator.IsSpeed(GameSpeed.Fast) ? GameSpeed.Faster : GameSpeed.Fast, Button.Fast);

    public virtual void OnFasterForward() { }

    public virtual void OnUberFast()
    {
        bool stops = simulator.IsSpeed(GameSpeed.Uber);
        simulator.SetSpeedInterval(stops ? GameSpeed.Pause : GameSpeed.Uber);
        selected = stops ? Button.Pause : Button.Uber;
        if (CanChangeControls())
            ApplyPressedState(selected, "on");
    }

    /// <summary>
    /// Returns whether the buttons can show a new speed now, and plays the matching sound. The speed itself can always
    /// be set.
    /// </summary>
    public virtual bool CanChangeControls()
    {
        if (isForcePaused)
            SoundController.Clack();
        else
            SoundController.Click();
        return !isForcePaused;
    }

    public virtual void ApplyPressedState(Button button, string onState)
    {
        void Apply(Button own, StateSprite icon, StateSprite? background)
        {
            string look = button == own ? onState : "off";
            icon.SwitchState(look);
            background?.SwitchState(look == "fasterfast" ? "on" : look);
        }

        Apply(Button.Pause, pauseIcon, pauseBackground);
        Apply(Button.Play, playIcon, playBackground);
        Apply(Button.Fast, fastIcon, fastBackground);
    }

    /// <summary>A step of the tutorial that ends when the player opens the speed buttons.</summary>
    public void TimePullOutBoxTutorial() =>
        world
            .tutorial.Say(new("") { cloakCutout = true, ignoreClickEvents = true })
            .Encase(timePullOutBox)
            .Until(() => helper.IsPlaying("ShowTimeControls"));

    /// <summary>
    /// Sets the speed. If the game is paused by something else, the buttons do not show the new speed yet.
    /// </summary>
    protected virtual void Choose(GameSpeed speed, Button button)
    {
        if (!simulator.IsSpeed(speed))
            simulator.SetSpeedInterval(speed);
        selected = button;
        if (!CanChangeControls())
            return;
        hideTimer.Restart();
        ApplyPressedState(selected, SelectedLook);
    }

    protected override void WhenCreated()
    {
        helper.Play("DefaultTimeControls");
        ApplyPressedState(selected, "on");
        pauseFader = new Fader(
            0,
            new Fader.FadeCanvasGroup(pauseCanvasGroup),
            new Fader.InverseAdapter(new Fader.FadeCanvasGroup(timeCanvasGroup))
        )
        {
            bounceInDelay = 1,
            bounceOutDelay = 0.5f,
            bounceSpeed = 50,
        };
        warningPulse.Stop(0);
    }

    protected override void EachFrame()
    {
        if (!world.IsBuilt)
            return;
        if (hideTimer.Elapsed())
        {
            Hide();
            hideTimer.Stop();
        }
        if (!world.launchdata.isSpeedrun)
            BlinkWhilePaused();
        UpdateForcedPause();
        debugText?.Text = $"{Simulator.gameturn}.{simulator.quarter * 100:00.}";
        if (world.launchdata.isSpeedrun && warningPulse.Interpolate(Time.Delta))
            scoreTextCanvas.Opacity = warningPulse.current;
    }

    // The pause sign and the date are in the same place, so never show both while they change.
    protected override void LateFrame() => timeCanvasGroup.Opacity = pauseCanvasGroup.Opacity > 0 ? 0 : 1;

    protected override void WhenDestroyed() => pauseFader.Destroy();

    void Slide(State to, string animation)
    {
        if (state == to)
            return;
        helper.Play(animation);
        state = to;
    }

    void BlinkWhilePaused()
    {
        if (GlobalState.ShouldSpeedPause())
            pauseFader.Bounce();
        else if (pauseFader.IsFading() || pauseCanvasGroup.Active)
            pauseFader.FadeOut();
    }

    void UpdateForcedPause()
    {
        if (GlobalState.ShouldSpeedPause(ignoreSpeedPause: true) == isForcePaused)
            return;
        isForcePaused = !isForcePaused;
        if (isForcePaused)
        {
            hideTimer.Pause();
            ApplyPressedState(Button.Pause, "red");
            stateBeforeForcePause = state;
            // There may be no window that explains the pause, so show the red pause button.
            if (GlobalState.ForcedPause.IsRetained)
                Show();
        }
        else
        {
            hideTimer.Resume();
            ApplyPressedState(selected, SelectedLook);
            if (stateBeforeForcePause == State.Hidden)
                Hide();
        }
    }
}
