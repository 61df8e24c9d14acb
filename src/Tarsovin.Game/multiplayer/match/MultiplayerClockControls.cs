using static vantor.game.NetworkReceiver.Reciever;
using GameSpeed = vantor.game.Simulator.GameSpeed;

namespace vantor.game;

/// <summary>
/// Negotiates the speed of a match, which is the same for both players. Each of them can slow the game down or resume
/// it. Pausing it or speeding it up needs the consent of both.
/// </summary>
public class MultiplayerClockControls : IVantorSubPacketReceiver
{
    public readonly MultiplayerController multiplayer;
    public readonly Simulator simulator;
    public readonly Clock3D clock;
    public readonly Timer unpauseTimer = PausedTimer(5);

    readonly Timer blinkTimer = PausedTimer(1);
    readonly Dictionary<Request, StateSprite> icons;
    bool isBlinkOn;

    /// <summary>Whether the players have agreed to resume the game, and it has not resumed yet.</summary>
    bool isResuming;

    public MultiplayerClockControls(MultiplayerController multiplayer, Simulator simulator, Clock3D clock)
    {
        (this.multiplayer, this.simulator, this.clock) = (multiplayer, simulator, clock);
        icons = new()
        {
            [Request.PAUSE] = clock.pauseIcon,
            [Request.PLAY] = clock.playIcon,
            [Request.FAST] = clock.fastIcon,
            [Request.FASTER] = clock.fasterIcon,
        };
    }

    public enum Request
    {
        NONE,
        PAUSE,
        PLAY,
        FAST,
        FASTER,
    }

    /// <summary>Whose request is granted, from the point of view of the player who replies.</summary>
    public enum Response
    {
        NOCHANGE,
        THEIRS,
        MINE,
    }

    /// <summary>
    /// Set while this class changes the speed itself, so that the clock does not turn the change into a request.
    /// </summary>
    public bool allowChange { get; set; }
    public Request playerRequest { get; private set; }
    public Request opponentRequest { get; private set; }

    public SteamNetworkManager network => multiplayer.network;
    public Request gameSpeed => SpeedToRequest(multiplayer.AgreedSpeed);
    public bool noRequests => playerRequest == Request.NONE && opponentRequest == Request.NONE;

    /// <summary>Whether both players want to speed up. They get the lower of the two speeds.</summary>
    public bool isTwoVotesLowest => IsSpeedingUp(playerRequest) && IsSpeedingUp(opponentRequest);

    /// <summary>Whether the other player wants to resume a paused game. That starts a countdown.</summary>
    public bool isCountDownVote => gameSpeed == Request.PAUSE && opponentRequest == Request.PLAY;

    /// <summary>Whether the other player wants a slower game but no pause, or has cancelled a request.</summary>
    public bool isInstantVote => opponentRequest < gameSpeed && opponentRequest != Request.PAUSE;

    /// <summary>Whether both players want to pause.</summary>
    public bool isMatchVote =>
        gameSpeed != Request.PAUSE && playerRequest == Request.PAUSE && opponentRequest == Request.PAUSE;

    public static Request SpeedToRequest(GameSpeed speed) =>
        speed switch
        {
            GameSpeed.Pause => Request.PAUSE,
            GameSpeed.Play => Request.PLAY,
            GameSpeed.Fast => Request.FAST,
            _ => Request.FASTER,
        };

    /// <summary>Requests a speed. Requesting the same speed again cancels the request.</summary>
    public void ChangeRequestStatus(GameSpeed speed)
    {
        var wanted = SpeedToRequest(speed);
        if (wanted != gameSpeed && !multiplayer.referee.HasResult)
            MakeRequest(wanted == playerRequest ? Request.NONE : wanted);
    }

    [NetworkReceiver(METHOD)]
    public void ReceiveRequest(int request)
    {
        if (!IsRequest(request))
            return;
        // The speed may have become the requested one while the request was on its way.
        opponentRequest = (Request)request == gameSpeed ? Request.NONE : (Request)request;
        isBlinkOn = true;
        blinkTimer.Restart();
        clock.UpdatePendingBox(!noRequests, incoming: opponentRequest != Request.NONE, timer: false);
        UpdateButtonStates();
        CalculateResponse();
    }

    [NetworkReceiver(METHOD)]
    public void ReceiveResponse(int response, int yourRequest, int theirRequest)
    {
        if ((Response)response is Response.MINE or Response.THEIRS && IsRequest(yourRequest) && IsRequest(theirRequest))
            network.SendImmediateMethod(
                VantorPacket.Target.AllPlayers,
                nameof(SyncSpeedTo),
                (Response)response == Response.MINE ? theirRequest : yourRequest
            );
    }

    [NetworkReceiver(METHOD)]
    public void SyncSpeedTo(int speed)
    {
        if (!IsRequest(speed))
            return;
        var granted = (Request)speed;
        ForgetRequestsFor(granted);
        if (granted == Request.PLAY && gameSpeed == Request.PAUSE)
        {
            isResuming = true;
            unpauseTimer.Restart();
        }
        else if (granted != Request.NONE)
        {
            StopCountDown();
            SetClock(granted);
        }
        if (noRequests)
            clock.UpdatePendingBox(show: false, incoming: false, timer: false);
        UpdateButtonStates();
    }

    [NetworkReceiver(METHOD, Only.FromHost)]
    public void SyncResume()
    {
        // Ignore the message if there is no countdown any more: the players may have agreed on another speed while it
        // was on its way.
        if (!isResuming)
            return;
        ForgetRequestsFor(Request.PLAY);
        clock.UpdatePendingBox(!noRequests, incoming: opponentRequest != Request.NONE, timer: false);
        StopCountDown();
        SetClock(Request.PLAY);
        UpdateButtonStates();
    }

    /// <summary>
    /// Called when the match has been decided. It then continues at a fixed speed, so all requests and the countdown
    /// are cancelled.
    /// </summary>
    public void Close()
    {
        (playerRequest, opponentRequest) = (Request.NONE, Request.NONE);
        StopCountDown();
        clock.UpdatePendingBox(show: false, incoming: false, timer: false);
        UpdateButtonStates();
    }

    public void UpdateTimers()
    {
        if (!unpauseTimer.paused)
            CountDown();
        if (noRequests || !blinkTimer.Elapsed())
            return;
        blinkTimer.Restart();
        isBlinkOn = !isBlinkOn;
        UpdateButtonStates();
    }

    static Timer PausedTimer(float seconds)
    {
        var timer = new Timer(seconds, TimerType.GUI, autostart: true);
        timer.Pause();
        return timer;
    }

    static bool IsRequest(int number) => Enum.IsDefined((Request)number);

    bool IsSpeedingUp(Request request) => request > Request.PLAY && request > gameSpeed;

    void MakeRequest(Request request)
    {
        playerRequest = request;
        network.SendImmediateMethod(VantorPacket.Target.Player, nameof(ReceiveRequest), (int)request);
        // If this player has cancelled their request, the box can only show the other player's.
        clock.UpdatePendingBox(!noRequests, incoming: request == Request.NONE, timer: false);
        UpdateButtonStates();
    }

    void CalculateResponse()
    {
        var response =
            isTwoVotesLowest ? (playerRequest < opponentRequest ? Response.MINE : Response.THEIRS)
            : isCountDownVote || isInstantVote || isMatchVote ? Response.THEIRS
            : Response.NOCHANGE;
        network.SendImmediateMethod(
            VantorPacket.Target.Player,
            nameof(ReceiveResponse),
            (int)response,
            (int)opponentRequest,
            (int)playerRequest
        );
        if (response == Response.NOCHANGE)
            multiplayer.hud.notificationPanel.ShowTimeNotification(opponentRequest);
    }

    void StopCountDown()
    {
        isResuming = false;
        unpauseTimer.Restart();
        unpauseTimer.Pause();
    }

    void ForgetRequestsFor(Request speed)
    {
        if (opponentRequest == speed)
            opponentRequest = Request.NONE;
        if (playerRequest == speed)
            playerRequest = Request.NONE;
    }

    void SetClock(Request speed)
    {
        Action? press = speed switch
        {
            Request.PAUSE => clock.OnPause,
            Request.PLAY => clock.OnPlay,
            Request.FAST => clock.OnFastForward,
            Request.FASTER => clock.OnFasterForward,
            _ => null,
        };
        if (press == null || multiplayer.referee.HasResult)
            return;
        allowChange = true;
        press();
        allowChange = false;
        multiplayer.UpdateCachedSpeed(simulator.GetGameSpeed());
    }

    void CountDown()
    {
        bool isOver = unpauseTimer.Elapsed();
        // The guest's countdown may end just before the host's message arrives. Show 0 until then.
        if (isOver)
            unpauseTimer.elapsedTime = unpauseTimer.time;
        clock.UpdatePendingBox(show: true, incoming: false, timer: true);
        if (!isOver || !network.isHosting)
            return;
        unpauseTimer.Pause();
        network.SendImmediateMethod(VantorPacket.Target.AllPlayers, nameof(SyncResume));
    }

    void UpdateButtonStates()
    {
        foreach (var (speed, icon) in icons)
        {
            bool isBlinking = isBlinkOn && (speed == opponentRequest || speed == playerRequest);
            icon.SwitchState(
                speed != gameSpeed && !isBlinking ? "off"
                : speed == Request.FASTER ? "fasterfast"
                : "on"
            );
            icon.color =
                !isBlinking ? Color.White
                : speed == opponentRequest ? clock.opponentColour
                : clock.playerColour;
        }
        if (noRequests)
            blinkTimer.Pause();
        else
            blinkTimer.Resume();
    }
}
