namespace vantor.ui;

/// <summary>
/// The picture that follows the pointer while something is dragged onto the map. It finds and highlights possible
/// targets; the code that created it handles the drop. The game is paused meanwhile, except in a match.
/// </summary>
public abstract class UIToken : EventHandler
{
    static float PictureSize => Theme.DesktopOrTouch(64, 112);

    public int notificationHandle;

    /// <summary>Why the last position was not a valid target.</summary>
    public FailReason failReason;

    /// <summary>Whoever creates the token sets this picture, and the colour of <see cref="plate"/>.</summary>
    public readonly Image image;
    public readonly TokenBadge plate;

    /// <summary>The position on the map of the last move.</summary>
    public Vector2 worldPosition;
    public TouchEvent? touch;
    public ToolTip? tooltip;

    /// <summary>Has no effect.</summary>
    public bool isClickDrag;
    public ButtonEvents? buttonEvents;

    readonly Widget body;
    bool isPausingGame;

    protected UIToken()
    {
        plate = new TokenBadge().Color(Theme.Coalition).Fill();
        image = plate.Glyph;
        body = Stack(plate).Named(GetType().Name).Size(PictureSize).At(0, 0).ClickThrough().With(this);
    }

    public enum FailReason
    {
        None,

        /// <summary>On the map, but not in a zone.</summary>
        Hinterlands,

        /// <summary>On a target that does not accept the drop, or not near any token.</summary>
        CantHoverZone,
        UI,
    }

    /// <summary>Raised once, when it is dropped.</summary>
    public event Action<TouchEvent, FailReason>? Ended;

    public Fader fader
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public WorldController world
    {
        get => field ?? throw Unset.Link();
        set;
    }

    /// <summary>Creates a token at a point of the screen, in front of the HUD.</summary>
    public static T Spawn<T>(WorldController world, Vector2 screen, Picture? picture = null, Color? plateColor = null)
        where T : UIToken, new()
    {
        var token = new T { world = world };
        token.image.Picture = picture;
        token.plate.Color = plateColor ?? token.plate.Color;
        world.gameView.Node.Add(token.body).MoveToScreen(screen);
        return token;
    }

    /// <summary>Highlights the targets that accept the drop, or removes all highlights.</summary>
    public abstract void UpdateSelection(bool forceHide);

    public override Outcome TouchBegin(TouchEvent touch)
    {
        this.touch = touch;
        SetGamePaused(true);
        body.MoveToScreen(touch.screen);
        UpdateSelection(forceHide: false);
        return Outcome.Claim;
    }

    public override Outcome TouchMove(TouchEvent touch)
    {
        this.touch = touch;
        UpdateSelection(forceHide: false);
        body.MoveToScreen(touch.screen);
        worldPosition = touch.world;
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        this.touch = touch;
        SetGamePaused(false);
        fader.FadeOut();
        world.gameView.infoBox.Hide(ref notificationHandle, force: true);
        EndedImpl(touch, failReason);
        world.OnZoneHover(null, touch, FailReason.None);
        UpdateSelection(forceHide: true);
        touch.system.SetFirstResponder(null);
    }

    public void EndedImpl(TouchEvent touch, FailReason reason) => Ended?.Invoke(touch, reason);

    /// <summary>Does nothing, because no key cancels a drag.</summary>
    public void SetupButtonEvents(ButtonEvents? buttonEvents) { }

    public bool CancelDeployment(ButtonEvents.Key key) => true;

    public void OnClickToDrag() { }

    public void OnDidHide(Fader fader) => Node.Destroy();

    /// <summary>The dragged token ignores the pointer, so whatever is hit belongs to the interface.</summary>
    protected static bool IsOverInterface(TouchEvent touch) => touch.raycastGuiResults.Count > 0;

    protected override void WhenCreated()
    {
        fader = new Fader(body, 0);
        fader.FadeIn();
        fader.OnDidHide += OnDidHide;
        tooltip?.Enabled = false;
    }

    protected override void WhenDestroyed()
    {
        SetGamePaused(false);
        buttonEvents?.Remove(CancelDeployment);
    }

    void SetGamePaused(bool pause)
    {
        if (pause == isPausingGame)
            return;
        isPausingGame = pause;
        if (pause)
            GlobalState.IsActiveAbility.Retain();
        else
            GlobalState.IsActiveAbility.Release();
    }
}

/// <summary>A dragged token whose targets are of one type.</summary>
public abstract class UIToken<T> : UIToken
    where T : class
{
    /// <summary>The valid target at or near the pointer.</summary>
    public T? current;

    /// <summary>Raised with the new target and the previous one, which can be the same.</summary>
    public event Action<T?, T?>? OnHoverChanged;

    /// <summary>Returns whether a target accepts the drop. Without a handler, every target does.</summary>
    public event Func<T, bool>? IsApplicable;

    /// <summary>Returns the text for the HUD's info box about the target at the pointer, valid or not.</summary>
    public event Func<T?, FailReason, (string icon, string text)?>? TopbarStatus;

    public override void TouchEnd(TouchEvent touch)
    {
        // If the system cancels the touch, nothing is dropped.
        if (touch.phase == TouchPhase.Canceled)
            (current, failReason) = (null, FailReason.UI);
        base.TouchEnd(touch);
    }

    public bool IsApplicableImpl(T subject) => IsApplicable?.Invoke(subject) ?? true;

    public void OnHoverChangedImpl(T? current, T? previous) => OnHoverChanged?.Invoke(current, previous);

    public (string icon, string text)? TopbarStatusImpl(T? subject, FailReason reason) =>
        TopbarStatus?.Invoke(subject, reason);

    protected void ShowStatus(T? subject)
    {
        if (TopbarStatusImpl(subject, failReason) is (var icon, var text))
            world.gameView.infoBox.Show(ref notificationHandle, icon, text, null);
        else
            world.gameView.infoBox.Hide(ref notificationHandle, force: true);
    }
}
