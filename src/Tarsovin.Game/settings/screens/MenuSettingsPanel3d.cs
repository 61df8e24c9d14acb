namespace vantor.menu;

/// <summary>
/// The settings cards as tabs, in the menu and in the pause screen. Changes wait in the rows until applied.
/// </summary>
public partial class MenuSettingsPanel3d : Component
{
    public readonly List<Widget> frames = [];
    public int activeFrame;

    /// <summary>What leaving the panel does. Its owner sets it.</summary>
    public Action? onBack;

    /// <summary>The capture of a key, run every frame while there is one.</summary>
    public Action? keyCodeMap;
    public MenuPopup? genericPopup;

    Vector2 windowSize;

    /// <summary>Has every control show its row's pending value.</summary>
    Action onRefreshField = () => { };

    static IEnumerable<FieldBundle> AllRows => SettingsCard.GetAll().SelectMany(card => card.fields);

    SettingsCard ActiveCard => SettingsCard.GetAll()[activeFrame];

    public void WillShowFirstTime()
    {
        foreach (var card in SettingsCard.GetAll())
            frames.Add(scrollRect.Add(SetupCard(card).Inactive()));
        activeFrame = 0;
        ReloadGUI();
    }

    public void OnWillShow()
    {
        StopCapture();
        UpdateFields();
    }

    /// <summary>Drops every pending change, and the preset that was being tried.</summary>
    public void UpdateFields()
    {
        GameSettings.Video.ApplyDetails();
        foreach (var row in AllRows)
            row.Reload();
        onRefreshField();
    }

    public bool IsDirty() => SettingsCard.GetAll().Exists(card => card.IsDirty());

    public void OnTabChange(int index)
    {
        SoundController.Click();
        StopCapture();
        if (index == activeFrame)
            return;
        frames[activeFrame].Active = false;
        activeFrame = index;
        ReloadGUI();
    }

    public void ReloadGUI()
    {
        frames[activeFrame].Active = true;
        scrollRect.Offset = 0;
        applyButton.Active = !ActiveCard.hideApplyButton;
    }

    public void Apply()
    {
        SoundController.Click();
        StopCapture();
        foreach (var row in AllRows)
            row.Remember();
        foreach (var row in AllRows)
            row.Apply();
        App.sharedSettings.Save();

        // Applying one row can move another, as a detail does its preset.
        UpdateFields();
    }

    public void OnDefault()
    {
        SoundController.Click();
        StopCapture();
        if (!genericPopup.Exists())
            Await(
                Ask.Choose(
                    "Warning",
                    "This will revert all your settings, are you sure you want to make these changes?",
                    ("Apply Changes", RestoreDefaults),
                    ("Back", UpdateFields)
                )
            );
    }

    public void OnBack()
    {
        if (VideoRevertPopup.shown != null)
            return;
        SoundController.Clack();
        StopCapture();
        if (!IsDirty())
            Leave();
        else if (!genericPopup.Exists())
            Await(
                Ask.Choose(
                        "Unapplied Changes",
                        "You have made unapplied changes to the settings. Do you wish to apply or discard these changes?",
                        ("Apply Changes", Apply),
                        ("Discard Changes", UpdateFields)
                    )
                    ?.FavourFirst(),
                afterwards: Leave
            );
    }

    // The cards outlive every scene, so only a panel that has come to life, and will hear of its end, may listen.
    protected override void WhenCreated()
    {
        foreach (var card in SettingsCard.GetAll())
            card.onRevertComplete += UpdateFields;
    }

    protected override void WhenDestroyed()
    {
        foreach (var card in SettingsCard.GetAll())
            card.onRevertComplete -= UpdateFields;
    }

    protected override void EachFrame()
    {
        keyCodeMap?.Invoke();
        if (windowSize == Display.Size)
            return;
        // The player may be dragging the window's edge.
        windowSize = Display.Size;
        Array.Find(SettingsCard.video.fields, row => row.ident == SettingsCard.ResolutionRow)?.Reload();
        onRefreshField();
    }

    void RestoreDefaults()
    {
        foreach (var row in AllRows)
            row.ApplyDefault();
        Apply();
    }

    void Await(MenuPopup? popup, Action? afterwards = null)
    {
        genericPopup = popup;
        popup?.ConfigureCloseButton(_ =>
        {
            afterwards?.Invoke();
            genericPopup = null;
        });
    }

    void Leave()
    {
        ButtonEvents.ignoreNextPress = false;
        onBack?.Invoke();
    }
}
