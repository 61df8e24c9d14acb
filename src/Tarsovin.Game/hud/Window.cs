namespace vantor.engine;

/// <summary>
/// A panel of the HUD scene that fades in and out. Its options say whether it pauses the game, hides the HUD, holds the
/// camera and lowers the sound while it is shown.
/// </summary>
public class Window : Component
{
    const float DuckedMusicVolume = 0.75f;
    const float DuckedEffectsLevel = -20;

    /// <summary>The menu and each game start with it, since the last game may have been left through a window.</summary>
    public const float UsualEffectsLevel = -6;

    public float fadeSpeed = 1;
    public bool autopause = true;
    public bool hideui = true;

    /// <summary>With <see cref="hideui"/>, the low-detail mode does not draw the map behind the window.</summary>
    public bool hideWorld = true;
    public bool disableCameraInteraction = true;

    /// <summary>Also lowers the music and the effects.</summary>
    public bool autoZoomOutOnOpen = true;
    public bool disableCamera;

    /// <summary>A player who has zoomed in closer than this keeps the view.</summary>
    public float autoZoomOutThreshold = 0.8f;
    public int numPauseRetains;

    Fader? madeFader;
    bool isCountedOpen;
    bool isHidingHud;
    bool isLockingCamera;
    bool isLoweringEffects;

    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    /// <summary>What fades; the window's own node unless its layout says otherwise.</summary>
    public Widget canvasGroup
    {
        get => field ?? rect;
        set;
    }

    public Widget rect => Node as Widget ?? throw Unset.Link();

    /// <summary>There from the window's creation on.</summary>
    public Fader fader => madeFader ?? throw Unset.Link();

    public WorldController world => gameView.world;

    string PauseHolderName => "window.cs-" + Node.Name;

    public void SetOptions(
        bool autopause,
        bool hideui,
        bool autoZoomOut,
        bool disableCameraInteraction,
        bool hideWorld,
        bool disableCamera
    )
    {
        this.autopause = autopause;
        this.hideui = hideui;
        autoZoomOutOnOpen = autoZoomOut;
        this.disableCameraInteraction = disableCameraInteraction;
        this.hideWorld = hideWorld;
        this.disableCamera = disableCamera;
    }

    /// <summary>A window that is still fading in is not open.</summary>
    public virtual bool IsOpen() => madeFader?.IsFullyVisible() ?? false;

    public bool IsFading() => madeFader?.IsFading() ?? false;

    public virtual bool CanOpen() => true;

    public virtual void Open()
    {
        if (!CanOpen())
            return;
        if (autoZoomOutOnOpen)
            DuckSound();
        if (world.tutorial.isEnabled)
            gameView.tutorialSettingsCog.Active = false;
        if (!Node.IsLive)
            Node.Active = true;

        if (madeFader != null)
        {
            // Some windows leave the map in use, and have no cover to see to this.
            if (this is not EventPopup)
                Interface.IgnoreTapsBriefly();
            Hold(gameView.openWindows, ref isCountedOpen, shouldHold: true);
            madeFader.FadeIn();
        }
        else
            Log.Warning(
                "Can't open window '{0}', it's fader component isn't initialized. Maybe the window isn't active?",
                Node.Path
            );

        if (autopause)
        {
            numPauseRetains++;
            GlobalState.IsMenuShown.Retain(PauseHolderName);
        }
    }

    public void OpenWithSound()
    {
        if (!CanOpen())
            return;
        SoundController.Click();
        Open();
    }

    /// <summary>Runs first when the window closes.</summary>
    public virtual void CloseActions() { }

    public virtual void Close()
    {
        CloseActions();
        for (; numPauseRetains > 0; numPauseRetains--)
            GlobalState.IsMenuShown.Release(PauseHolderName);
        HideHud(false);
        if (isCountedOpen)
            Interface.IgnoreTapsBriefly();
        if (autoZoomOutOnOpen)
        {
            SoundController.FadeBGM(1, 1, 1);
            RaiseEffects();
        }
        Hold(gameView.openWindows, ref isCountedOpen, shouldHold: false);
        madeFader?.FadeOut();
    }

    public void CloseWithSound()
    {
        SoundController.Clack();
        Close();
    }

    public void Toggle()
    {
        if (IsOpen())
            Close();
        else
            Open();
    }

    public void ToggleWithSound()
    {
        if (IsOpen())
            CloseWithSound();
        else
            OpenWithSound();
    }

    public void OnDidShow(Fader fader)
    {
        if (hideui)
            HideHud(true);
    }

    public void AutoZoomOut(Fader fader) => AutoZoomOut(ignoreThreshold: false);

    public void AutoZoomOut(bool ignoreThreshold)
    {
        if (!autoZoomOutOnOpen || (!ignoreThreshold && world.gameCamera.GetZoom() < autoZoomOutThreshold))
            return;
        world.gameCamera.Animate(new GameCamera.Waypoint(world.Node.WorldPosition.XY(), zoom: 1, speed: 2));
    }

    /// <summary>The camera is free again once the last window that locked it has let go.</summary>
    public void SetCameraInteraction(bool enabled)
    {
        if (enabled)
            Hold(gameView.cameraLocks, ref isLockingCamera, shouldHold: false);
        if (Tutorial.IsActive || !disableCameraInteraction || !world.nexus.Exists())
            return;
        Hold(gameView.cameraLocks, ref isLockingCamera, !enabled);
        world.gameCamera.LockInteraction(!gameView.cameraLocks.Available());
    }

    public void AutoDisableCameraInteraction(Fader fader) => SetCameraInteraction(false);

    public void AutoEnableCameraInteraction(Fader fader) => SetCameraInteraction(true);

    protected override void WhenCreated()
    {
        madeFader = new Fader(canvasGroup, 0);
        madeFader.showSpeed *= fadeSpeed;
        madeFader.hideSpeed *= fadeSpeed;
        SetOptions(
            autopause: true,
            hideui: true,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: true,
            disableCamera: false
        );
        madeFader.OnDidShow += OnDidShow;
        madeFader.OnWillShow += AutoDisableCameraInteraction;
        madeFader.OnDidHide += AutoEnableCameraInteraction;
        madeFader.OnDidShow += AutoZoomOut;
        madeFader.OnDidHide += RestoreTutorialCog;
    }

    // A window inside another one goes with it, without ever being closed.
    protected override void WhenDisabled()
    {
        if (!Node.Active)
            return;
        if (isCountedOpen)
            Hold(gameView.openWindows, ref isCountedOpen, shouldHold: false);
        if (isLockingCamera)
            SetCameraInteraction(true);
    }

    protected override void WhenDestroyed()
    {
        // Whoever leaves the game from this window takes the channel along, to the menu and the next game.
        if (isLoweringEffects)
            RaiseEffects();
        madeFader?.Destroy();
    }

    /// <summary>Takes or gives back this window's one share of a counter.</summary>
    static void Hold(Counter counter, ref bool isHeld, bool shouldHold)
    {
        if (isHeld == shouldHold)
            return;
        isHeld = shouldHold;
        if (shouldHold)
            counter.Retain();
        else
            counter.Release();
    }

    void DuckSound()
    {
        SoundController.FadeBGM(DuckedMusicVolume, 0, -1);
        if (world.launchdata.isMultiplayer)
            return;
        SoundController.sharedInstance.SFXChannel.SetLevel(DuckedEffectsLevel);
        isLoweringEffects = true;
    }

    void RaiseEffects()
    {
        SoundController.sharedInstance.SFXChannel.SetLevel(UsualEffectsLevel);
        isLoweringEffects = false;
    }

    void HideHud(bool hide)
    {
        Hold(gameView.hideUI, ref isHidingHud, hide);
        if (hideui && hideWorld && App.sharedSettings.potato && world.meta.root.Exists())
            world.meta.root.Active = !hide;
    }

    // The pause window may have been opened over another, whose close button lies where the cog does.
    void RestoreTutorialCog(Fader fader)
    {
        if (world.tutorial.isEnabled)
            gameView.tutorialSettingsCog.Active = gameView.openWindows.Available();
    }
}
