using GameSpeed = vantor.game.Simulator.GameSpeed;
using Request = vantor.game.MultiplayerClockControls.Request;

namespace vantor.ui;

/// <summary>
/// The desktop's clock. It has a button and a key for each speed, and in a match it shows requests to change the speed.
/// </summary>
public partial class Clock3D : Clock, IVantorPacketReceiver
{
    public readonly StateSprite fasterIcon;

    /// <summary>The speed at which the pause key resumes the game, except in a match.</summary>
    public GameSpeed priorSpeed = GameSpeed.Play;
    public readonly Widget pendingBox;
    public readonly Label pendingText;
    readonly Label withdrawalHint;
    public readonly StateSprite pendingIcon;

    /// <summary>The speed that has been requested.</summary>
    public readonly StateSprite pendingSpeed;
    public Color opponentColour = Theme.PlayerColour(isLocal: false);
    public Color playerColour = Theme.Sand;

    public ButtonEvents buttonEvents => gameView.buttonEvents;

    /// <summary>Negotiates the speed of a match with the other player.</summary>
    public MultiplayerClockControls multiClockHelper =>
        field ??= new(world.Multiplayer ?? throw Unset.Link(), simulator, this);

    // In a match, the game of the player who is ahead waits for the other one. So use the agreed speed and not the
    // current one.
    GameSpeed ChosenSpeed =>
        world.Multiplayer is { IsInMatch: true } match ? match.AgreedSpeed : simulator.GetGameSpeed();

    bool TakesKeys => world.nexus.Exists() && !isForcePaused && !Tutorial.IsActive && !gameView.HasOpenWindows();

    public IVantorSubPacketReceiver[] NonMonoReceivers() => [multiClockHelper];

    public override void OnFastForward() => Choose(GameSpeed.Fast, Button.Fast);

    public override void OnFasterForward() => Choose(GameSpeed.Faster, Button.Fast);

    public override void ApplyPressedState(Button button, string onState)
    {
        base.ApplyPressedState(button, onState);
        fasterIcon.SwitchState(button == Button.Fast ? onState : "off");
    }

    public bool OnPauseButton(ButtonEvents.Key key)
    {
        if (!TakesKeys)
            return false;
        // Without the other player's consent, a match can only be resumed at normal speed.
        if (ChosenSpeed == GameSpeed.Pause)
            return Resume(world.launchdata.isMultiplayer ? GameSpeed.Play : priorSpeed);
        priorSpeed = ChosenSpeed;
        OnPause();
        return true;
    }

    public bool OnPlayButton(ButtonEvents.Key key) => OnSpeedKey(GameSpeed.Play);

    public bool OnFastButton(ButtonEvents.Key key) => OnSpeedKey(GameSpeed.Fast);

    public bool OnFasterButton(ButtonEvents.Key key) => OnSpeedKey(GameSpeed.Faster);

    /// <param name="timer">Shows the countdown until the game resumes, instead of a request.</param>
    public void UpdatePendingBox(bool show, bool incoming, bool timer)
    {
        pendingBox.Active = show;
        withdrawalHint.Active = !incoming && !timer;
        var request = incoming ? multiClockHelper.opponentRequest : multiClockHelper.playerRequest;
        pendingSpeed.Node.Active = !timer && request != Request.NONE;
        if (pendingSpeed.Node.Active)
            pendingSpeed.SwitchState($"{request}");
        if (timer)
        {
            pendingIcon.SwitchState("countdown");
            var countdown = multiClockHelper.unpauseTimer;
            pendingText.Text = Locale.Text(
                "The game will resume in {0}",
                Locale.Number(countdown.time - countdown.elapsedTime, 0)
            );
            return;
        }
        pendingText.Text = incoming
            ? Locale.Text("The other player has requested a speed change.")
            : Locale.Text("You have requested a speed change.");
        pendingIcon.SwitchState(incoming ? "incoming" : "outgoing");
    }

    protected override void Choose(GameSpeed speed, Button button)
    {
        if (world.launchdata.isMultiplayer && !multiClockHelper.allowChange)
            multiClockHelper.ChangeRequestStatus(speed);
        else
            base.Choose(speed, button);
    }

    protected override void WhenCreated()
    {
        buttonEvents.RegisterKeyDown(ButtonEvent.pause_time, OnPauseButton);
        buttonEvents.RegisterKeyDown(ButtonEvent.normal_time, OnPlayButton);
        buttonEvents.RegisterKeyDown(ButtonEvent.fast_time, OnFastButton);
        buttonEvents.RegisterKeyDown(ButtonEvent.fastest_time, OnFasterButton);
        base.WhenCreated();
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        if (world.IsBuilt && world.launchdata.isMultiplayer)
            multiClockHelper.UpdateTimers();
    }

    bool OnSpeedKey(GameSpeed speed)
    {
        if (!TakesKeys || speed == ChosenSpeed)
            return false;
        priorSpeed = speed;
        return Resume(speed);
    }

    bool Resume(GameSpeed speed)
    {
        if (speed is GameSpeed.Pause or GameSpeed.Uber)
            return false;
        Choose(speed, speed == GameSpeed.Play ? Button.Play : Button.Fast);
        return true;
    }
}
