namespace vantor.menu;

/// <summary>
/// The settings as tabs, for the menu and the pause window. Changes are pending until the player applies them, but the
/// volume changes at once, and a quality preset can be seen at once.
/// </summary>
public partial class MenuSettingsPanel3d : Component
{
    public readonly List<Widget> frames = [];
    public int activeFrame;

    /// <summary>Called when the player leaves the panel. Its owner sets this.</summary>
    public Action? onBack;

    /// <summary>Called in every frame while the player is choosing a key.</summary>
    public Action? keyCodeMap;
    public MenuPopup? genericPopup;

    Vector2 windowSize;

    /// <summary>Makes every control show the pending value of its row.</summary>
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

    /// <summary>Discards all pending changes, including a preset that the player was trying out.</summary>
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

        // Applying one row can change another. For example, changing a detail changes the preset.
        UpdateFields();
    }

    public void OnDefault()
    {
        SoundController.Click();
        StopCapture();
        if (!genericPopup.Exists())
            WaitForAnswer(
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
            WaitForAnswer(
                Ask.Choose(
                        "Unapplied Changes",
                        "You have made unapplied changes to the settings. Do you wish to apply or discard these changes?",
                        ("Apply Changes", Apply),
                        ("Discard Changes", UpdateFields)
                    )
                    ?.HighlightFirst(),
                afterwards: Leave
            );
    }

    // Subscribe here and not in the constructor: a panel that never gets into a scene is not destroyed, so it would not
    // unsubscribe, and the static cards would keep it in memory.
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

    void WaitForAnswer(MenuPopup? popup, Action? afterwards = null)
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
