namespace vantor.engine;

/// <summary>
/// A window of the HUD, which fades in and out. Its options decide whether it pauses the game, hides the HUD, locks the
/// camera and lowers the sound while it is shown.
/// </summary>
public class Window : Component
{
    const float DuckedMusicVolume = 0.75f;
    const float DuckedEffectsLevel = -20;

    /// <summary>The normal level of the sound effects, in decibels. The menu and each game start with it.</summary>
    public const float UsualEffectsLevel = -6;

    public float fadeSpeed = 1;
    public bool autopause = true;
    public bool hideui = true;

    /// <summary>
    /// In low-detail mode, the map is not drawn behind a window that has this and <see cref="hideui"/> set.
    /// </summary>
    public bool hideWorld = true;
    public bool disableCameraInteraction = true;

    /// <summary>
    /// Zooms the map out when the window opens. This option also lowers the music and, except in a match, the sound
    /// effects.
    /// </summary>
    public bool autoZoomOutOnOpen = true;

    /// <summary>Has no effect.</summary>
    public bool disableCamera;

    /// <summary>If the player has zoomed in closer than this, the view does not change.</summary>
    public float autoZoomOutThreshold = 0.8f;
    public int numPauseRetains;

    Fader? madeFader;
    bool isCountedOpen;
    bool isHidingHud;
    bool isEffectsVolumeLowered;

    public GameView gameView
    {
        get => field ??= GameView.Of(this);
        set;
    }

    /// <summary>The widget that fades: the window itself, unless its layout sets another.</summary>
    public Widget canvasGroup
    {
        get => field ?? rect;
        set;
    }

    public Widget rect => Node as Widget ?? throw Unset.Link();

    /// <summary>Available as soon as the window has been created.</summary>
    public Fader fader => madeFader ?? throw Unset.Link();

    public WorldController world => gameView.world;

    public bool IsHidingWorld => isHidingHud && hideWorld && App.sharedSettings.potato;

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

    /// <summary>
    /// Returns false while the window is still fading in. In the frame in which it is closed, still returns true.
    /// </summary>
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
            Interface.IgnoreTapsBriefly();
            RetainOnce(gameView.openWindows, ref isCountedOpen, shouldHold: true);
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

    /// <summary>Called first when the window closes.</summary>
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
            RestoreEffectsVolume();
        }
        RetainOnce(gameView.openWindows, ref isCountedOpen, shouldHold: false);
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

    public void SetCameraInteraction(bool enabled)
    {
        if (!Tutorial.IsActive && disableCameraInteraction && world.nexus.Exists())
            world.gameCamera.LockInteraction(!enabled);
    }

    public void AutoDisableCameraInteraction(Fader fader) => SetCameraInteraction(false);

    public void AutoEnableCameraInteraction(Fader fader) => SetCameraInteraction(true);

    protected override void WhenCreated()
    {
        madeFader = new Fader(canvasGroup, 0);
        madeFader.showSpeed *= fadeSpeed;
        madeFader.hideSpeed *= fadeSpeed;
        madeFader.OnDidShow += OnDidShow;
        madeFader.OnWillShow += AutoDisableCameraInteraction;
        madeFader.OnDidHide += AutoEnableCameraInteraction;
        madeFader.OnDidShow += AutoZoomOut;
        madeFader.OnDidHide += RestoreTutorialCog;
    }

    // If this window is inside another one, it can be hidden without being closed.
    protected override void WhenDisabled()
    {
        if (Node.Active)
            RetainOnce(gameView.openWindows, ref isCountedOpen, shouldHold: false);
    }

    protected override void WhenDestroyed()
    {
        // The sound channel outlives the scene. Restore its level if the player leaves the game from this window.
        if (isEffectsVolumeLowered)
            RestoreEffectsVolume();
        madeFader?.Destroy();
    }

    /// <summary>Retains or releases a counter, but never more than once for this window.</summary>
    static void RetainOnce(Counter counter, ref bool isHeld, bool shouldHold)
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
        isEffectsVolumeLowered = true;
    }

    void RestoreEffectsVolume()
    {
        SoundController.sharedInstance.SFXChannel.SetLevel(UsualEffectsLevel);
        isEffectsVolumeLowered = false;
    }

    void HideHud(bool hide)
    {
        RetainOnce(gameView.hideUI, ref isHidingHud, hide);
        if (hideui && hideWorld && App.sharedSettings.potato && world.meta.root.Exists())
            world.meta.root.Active = !hide;
    }

    // The button that opens the pause window must not cover the close button of another open window.
    void RestoreTutorialCog(Fader fader)
    {
        if (world.tutorial.isEnabled)
            gameView.tutorialSettingsCog.Active = !gameView.openWindows.IsRetained;
    }
}
