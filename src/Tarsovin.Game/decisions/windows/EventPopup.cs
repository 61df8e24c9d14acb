namespace vantor.ui;

/// <summary>The card that tells of an event, perhaps pointing at its place. Further ones wait their turn.</summary>
/// <remarks>Each accepted pop-up stops the clock until it has been dismissed or dropped.</remarks>
public partial class EventPopup : Window, Serializable
{
    public enum Category
    {
        Default,
    }

    const string PauseHolder = "EventPopup";

    /// <summary>Keeps the pointer off the map while a pop-up does not allow interaction.</summary>
    public readonly Widget cloak;
    public readonly Widget popup;
    public readonly Image image;
    public readonly Label title;
    public readonly Label body;
    public readonly LinkedList<Bundle> queue = new();
    public Bundle? currentBundle;

    /// <summary>What the next pop-up leads to, besides being dismissed.</summary>
    public Tech? initiative;

    readonly Counter hideAll = new(0, "EventPopup");
    bool _supressAllDialogs;

    // From the start of the fade-in to the start of the fade-out.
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
        Category category = Category.Default
    ) => Show(title, body, image, zone?.position, zone, allowinteraction, category);

    /// <summary>True only when it opened at once; one that is refused or has to wait gives false.</summary>
    public bool Show(
        string title,
        string body,
        string image,
        Vector2? pointAt,
        ZoneController? zone,
        bool allowinteraction,
        Category category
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

        var bundle = new Bundle(category, title, body, image, pointAt, zone, allowinteraction)
        {
            initiative = initiative,
        };
        Node.Active = true;
        GlobalState.IsDialogShown.Retain(PauseHolder);
        if (LimitsInteraction)
            GlobalState.LimitedInteraction.Retain(PauseHolder);
        queue.AddLast(bundle);
        ShowWaiting();
        return currentBundle == bundle;
    }

    /// <summary>Opens the next pop-up, unless one is up or the player is dragging something.</summary>
    public void ShowWaiting()
    {
        if (queue.Count == 0 || isUp || IsFading() || GlobalState.AreHandsFull)
            return;
        buttonsShownAt = Time.Real;
        ShowNext();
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

    /// <summary>Dismisses the pop-up that is showing, if there is one.</summary>
    public override void Close()
    {
        if (isUp)
            base.Close();
    }

    /// <summary>
    /// Takes the pop-up out of sight, or brings it back, leaving its queue and its holds as they are.
    /// </summary>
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

    /// <summary>No setting affects the pop-up.</summary>
    public void ApplySettings(GameSettings settings) { }

    /// <summary>Pop-ups are not saved.</summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase) { }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Log.Debug("{0}", Node.Path);
        fader.OnWillHide += _ => OnWillHide();
        fader.OnDidHide += _ => OnDidHide();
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

    void Configure(Bundle bundle)
    {
        currentBundle = bundle;
        isUp = true;
        title.Text = bundle.title;
        body.Text = bundle.body;
        showInitiative.Active = bundle.initiative != null;
        showInitiative.Label.English = bundle.initiative?.name ?? "";
        cloak.Active = !bundle.allowinteraction && LimitsInteraction;
        // In a match that key opens the chat.
        okKey.Enabled = !world.launchdata.isMultiplayer;
        PlacePanel();

        image.Picture = Artwork.AsBanner(world.launchdata.LoadPicture(bundle.image));
        image.Active = image.Picture != null;
        if (image.Picture == null)
            Log.Warning("ZonePopup image '{0}' is not found. Popup title: '{1}'.", bundle.image, bundle.title);

        if (bundle.zone is { } zone)
        {
            zone.zonerenderer.ShowScanner();
            world.SetZoneSelected(zone, default, ignoreDeselect: true);
        }
    }

    void ShowInitiative()
    {
        var wanted = currentBundle?.initiative;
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

    void OnDidHide()
    {
        currentBundle = null;
        // A drag that began in between is finished first.
        if (queue.Count > 0 && !GlobalState.AreHandsFull)
            ShowNext();
    }

    void ShowNext()
    {
        var next = queue.First();
        queue.RemoveFirst();
        shownAt = Time.Real;
        Configure(next);
        Open();
    }

    // The clock of a match runs on, and so must the player.
    bool LimitsInteraction => !world.launchdata.isMultiplayer;

    void ReleaseHolds()
    {
        GlobalState.IsDialogShown.Release(PauseHolder);
        if (LimitsInteraction)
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
        bool allowinteraction
    )
    {
        public Tech? initiative;
    }
}
