namespace vantor.ui;

/// <summary>
/// The card that reports an event and can point at its place. If one is open, the next ones are queued.
/// </summary>
/// <remarks>Except in a match, each queued or open pop-up stops the clock until it is closed.</remarks>
public partial class EventPopup : Window, Serializable
{
    public enum Category
    {
        Default,
    }

    const string PauseHolder = "EventPopup";

    /// <summary>Blocks the pointer on the map while a pop-up does not allow interaction, except in a match.</summary>
    public readonly Widget cloak;
    public readonly Widget popup;
    public readonly Image image;
    public readonly Label title;
    public readonly Label body;
    public readonly LinkedList<Bundle> queue = new();
    public Bundle? currentBundle;

    readonly Counter hideAll = new(0, "EventPopup");
    bool _supressAllDialogs;

    // True from the start of the fade-in to the start of the fade-out.
    bool isUp;

    public bool PopUpQueueEmpty() => queue.Count == 0;

    public bool Show(
        string title,
        string body,
        string image,
        bool allowinteraction = true,
        Category category = Category.Default
    ) => Show(title, body, image, null, null, allowinteraction, category);

    public bool Show(
        string title,
        string body,
        string image,
        ZoneController? zone,
        bool allowinteraction = true,
        Category category = Category.Default,
        Extras extras = default
    ) => Show(title, body, image, zone?.position, zone, allowinteraction, category, extras);

    /// <summary>Returns true if the pop-up has opened immediately, and false if it is queued or refused.</summary>
    public bool Show(
        string title,
        string body,
        string image,
        Vector2? pointAt,
        ZoneController? zone,
        bool allowinteraction,
        Category category,
        Extras extras = default
    )
    {
        if (world.tutorial.isEnabled)
        {
            Log.Verbose(
                "Attempted to display popup '{0}' whilst tutorial was running module {1}. Popup was not displayed.",
                title,
                world.tutorial.module
            );
            return false;
        }
        if (_supressAllDialogs)
            return false;

        var bundle = new Bundle(category, title, body, image, pointAt, zone, allowinteraction, extras);
        Node.Active = true;
        GlobalState.IsDialogShown.Retain(PauseHolder);
        GlobalState.LimitedInteraction.Retain(PauseHolder);
        queue.AddLast(bundle);
        ShowWaiting();
        return currentBundle == bundle;
    }

    /// <summary>Opens the next pop-up, unless one is open or the player is dragging something.</summary>
    public void ShowWaiting()
    {
        if (queue.First is not { } next || isUp || IsFading() || GlobalState.IsDragging)
            return;
        queue.RemoveFirst();
        Configure(next.Value);
        Open();
    }

    /// <summary>
    /// Whether the player has to close a pop-up before dragging anything. If so, the pop-up pulses. In a match, the
    /// player never has to.
    /// </summary>
    public bool RefusesDrags()
    {
        if (!GlobalState.LimitedInteraction.IsRetained || GlobalState.IsMatch)
            return false;
        pulse = 1;
        return true;
    }

    public void SupressAllDialogs(bool doSupress)
    {
        _supressAllDialogs = doSupress;
        CloseAll();
    }

    public void CloseAll()
    {
        foreach (var _ in queue)
            ReleaseHolds();
        queue.Clear();
        Close();
        currentBundle = null;
    }

    /// <summary>Closes the open pop-up, if there is one.</summary>
    public override void Close()
    {
        if (isUp)
            base.Close();
    }

    /// <summary>Hides the pop-up or shows it again. It stays open, and the clock stays stopped.</summary>
    public void VisuallyHide(bool hide)
    {
        if (hide)
        {
            hideAll.Retain();
            Node.Active = false;
            return;
        }

        hideAll.Release();
        if (hideAll.Available() && currentBundle != null)
            Node.Active = true;
    }

    /// <summary>Does nothing, because no setting affects the pop-up.</summary>
    public void ApplySettings(GameSettings settings) { }

    /// <summary>Does nothing, because pop-ups are not saved.</summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase) { }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Log.Debug("{0}", Node.Path);
        fader.OnWillHide += _ => OnWillHide();
        fader.OnDidHide += _ => currentBundle = null;
        SetOptions(
            autopause: false,
            hideui: false,
            autoZoomOut: false,
            disableCameraInteraction: false,
            hideWorld: true,
            disableCamera: false
        );
        WatchCamera();
    }

    /// <summary>Writes the open pop-up's texts in the current language.</summary>
    public void ReloadTexts()
    {
        if (currentBundle is { } shown)
            (title.Text, body.Text) = shown.extras.Translate?.Invoke() ?? (shown.title, shown.body);
    }

    void Configure(Bundle bundle)
    {
        currentBundle = bundle;
        isUp = true;
        ReloadTexts();
        showInitiative.Active = bundle.extras.Initiative != null;
        showInitiative.Label.English = bundle.extras.Initiative?.name ?? "";
        cloak.Active = !bundle.allowinteraction && !world.launchdata.isMultiplayer;
        ok.RestartDelay();

        image.Picture = Artwork.AsBanner(world.launchdata.LoadPicture(bundle.image));
        image.Active = image.Picture != null;
        if (image.Picture == null)
            Log.Warning("ZonePopup image '{0}' is not found. Popup title: '{1}'.", bundle.image, bundle.title);
        PlaceCard();

        if (bundle.zone is { } zone)
        {
            zone.zonerenderer.ShowScanner();
            world.SetZoneSelected(zone, default, ignoreDeselect: true);
        }
    }

    void ShowInitiative()
    {
        var wanted = currentBundle?.extras.Initiative;
        Close();
        if (wanted != null)
            gameView.commandWindow.OpenAt(wanted);
    }

    void OnWillHide()
    {
        if (!isUp)
            return;
        isUp = false;
        ReleaseHolds();
        currentBundle?.zone?.zonerenderer.HideScanner();
    }

    void ReleaseHolds()
    {
        GlobalState.IsDialogShown.Release(PauseHolder);
        GlobalState.LimitedInteraction.Release(PauseHolder);
    }

    /// <summary>One pop-up.</summary>
    public sealed record Bundle(
        Category category,
        string title,
        string body,
        string image,
        Vector2? pointAt,
        ZoneController? zone,
        bool allowinteraction,
        Extras extras
    );

    /// <summary>What an event adds to its pop-up.</summary>
    /// <param name="Initiative">The initiative that the event recommends. The card gets a button that shows it.</param>
    /// <param name="Translate">Returns the title and the body in the current language.</param>
    public readonly record struct Extras(Tech? Initiative, Func<(string title, string body)>? Translate);
}
