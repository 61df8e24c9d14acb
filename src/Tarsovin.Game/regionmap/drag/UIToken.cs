namespace vantor.ui;

/// <summary>
/// The picture that follows the finger while something is dragged onto the map. It finds and marks targets; what the
/// drop does is up to whoever spawned it. The game stands still meanwhile.
/// </summary>
public abstract class UIToken : EventHandler
{
    static float PictureSize => Theme.Sized(64, 112);

    public int notificationHandle;

    /// <summary>The verdict of the last move.</summary>
    public FailReason failReason;

    /// <summary>The spawner sets its picture, and the side's colour on <see cref="plate"/>.</summary>
    public readonly Image image;
    public readonly TokenBadge plate;

    /// <summary>Where on the map the finger was at the last move.</summary>
    public Vector2 worldPosition;
    public TouchEvent? touch;
    public ToolTip? tooltip;
    public bool isClickDrag;
    public ButtonEvents? buttonEvents;

    readonly Widget body;
    bool holdsClock;

    protected UIToken()
    {
        plate = new TokenBadge().Color(Theme.Coalition).Fill();
        image = plate.Glyph;
        body = Stack(plate).Named(GetType().Name).Size(PictureSize).At(0, 0).ClickThrough().With(this);
    }

    public enum FailReason
    {
        None,

        /// <summary>Over the map, but over no zone.</summary>
        Hinterlands,

        /// <summary>Over a target that is refused, or near no token.</summary>
        CantHoverZone,
        UI,
    }

    /// <summary>Raised once, when the finger lifts.</summary>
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

    /// <summary>Makes a token at a point of the screen, in front of the HUD.</summary>
    public static T Spawn<T>(WorldController world, Vector2 screen, Picture? picture = null, Color? side = null)
        where T : UIToken, new()
    {
        var token = new T { world = world };
        token.image.Picture = picture;
        token.plate.Color = side ?? token.plate.Color;
        world.gameView.Node.Add(token.body).MoveToScreen(screen);
        return token;
    }

    /// <summary>Marks which targets would take the drop, or clears every mark.</summary>
    public abstract void UpdateSelection(bool forceHide);

    public override Outcome TouchBegin(TouchEvent touch)
    {
        this.touch = touch;
        HoldClock(true);
        body.MoveToScreen(touch.screen);
        UpdateSelection(false);
        return Outcome.Claim;
    }

    public override Outcome TouchMove(TouchEvent touch)
    {
        this.touch = touch;
        UpdateSelection(false);
        body.MoveToScreen(touch.screen);
        worldPosition = touch.world;
        return Outcome.Claim;
    }

    public override void TouchEnd(TouchEvent touch)
    {
        this.touch = touch;
        HoldClock(false);
        fader.FadeOut();
        world.gameView.infoBox.Hide(ref notificationHandle, force: true);
        EndedImpl(touch, failReason);
        world.OnZoneHover(null, touch, FailReason.None);
        UpdateSelection(true);
        touch.system.SetFirstResponder(null);
    }

    public void EndedImpl(TouchEvent touch, FailReason reason) => Ended?.Invoke(touch, reason);

    /// <summary>No key cancels a drag, so the bindings are not kept.</summary>
    public void SetupButtonEvents(ButtonEvents? buttonEvents) { }

    public bool CancelDeployment(ButtonEvents.Key key) => true;

    public void OnClickToDrag() { }

    public void OnDidHide(Fader fader) => Node.Destroy();

    /// <summary>The token lets the pointer through, so any hit at all is a part of the interface.</summary>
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
        HoldClock(false);
        buttonEvents?.Remove(CancelDeployment);
    }

    void HoldClock(bool hold)
    {
        if (hold == holdsClock)
            return;
        holdsClock = hold;
        if (hold)
            GlobalState.IsActiveAbility.Retain();
        else
            GlobalState.IsActiveAbility.Release();
    }
}

/// <summary>A drag token whose targets are of one type.</summary>
public abstract class UIToken<T> : UIToken
    where T : class
{
    /// <summary>The acceptable target under the finger.</summary>
    public T? current;

    /// <summary>Raised with the current target and the one before.</summary>
    public event Action<T?, T?>? OnHoverChanged;

    /// <summary>Whether a target would take the drop. Without a handler, all do.</summary>
    public event Func<T, bool>? IsApplicable;

    /// <summary>The line for the HUD's info box, about whatever is under the finger, acceptable or not.</summary>
    public event Func<T?, FailReason, (string icon, string text)?>? TopbarStatus;

    public bool IsApplicableImpl(T subject) => IsApplicable?.Invoke(subject) ?? true;

    public void OnHoverChangedImpl(T? current, T? previous) => OnHoverChanged?.Invoke(current, previous);

    public (string icon, string text)? TopbarStatusImpl(T? subject, FailReason reason) =>
        TopbarStatus?.Invoke(subject, reason);

    protected void ShowStatus(T? subject)
    {
        if (TopbarStatusImpl(subject, failReason) is var (icon, text))
            world.gameView.infoBox.Show(ref notificationHandle, icon, text, null);
    }
}
