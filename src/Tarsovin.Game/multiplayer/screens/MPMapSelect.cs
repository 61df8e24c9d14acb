/*
 * Lets both players pick a governor and a region through the host, then counts down to the match
 * once both are ready. A click goes through Request to the host, and the controller's change
 * events later redraw the panels from Own and Other. Readiness events show the right button and
 * pins, and start or stop the countdown. The countdown lives in countdownStartTime, which
 * UpdateCountdown reads each frame; when it reaches zero, the hosting game sends the start. The
 * controller events are attached when the screen appears and detached when it hides.
 */
namespace vantor.menu;

/// <summary>
/// The last screen before a match. Both players request a governor and a region from the host, and confirm that they
/// are ready.
/// </summary>
public partial class MPMapSelect : PacketReceivingMenuScreen
{
    const int CountdownSeconds = 5;
    /// <summary>
    /// The beep sounds when the display changes to 2, to 1 and to 0.
    /// </summary>
    const int SecondsLeftAtFirstBeep = 2;
    const string RefusalSound = "audio/Solder_cant_move-v2";
    const string BeepSound = "audio/countdown_beep";

    readonly SpriteGenerator mapBackgroundSpriteGenerator = new();
    /// <summary>
    /// Null means that no countdown is running, so setting it to null is enough to stop one.
    /// </summary>
    float? countdownStartTime;
    /// <summary>
    /// The time of the last countdown update, kept so that UpdateCountdown can tell when the
    /// displayed second changes.
    /// </summary>
    float previousCountdownTime;

    /// <summary>
    /// Made anew each time the screen becomes visible and indexed by panel, so the details overlay
    /// describes the same region as the panel that was pressed.
    /// </summary>
    public List<LaunchData> cachedLaunchData { get; private set; } = [];

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        base.OnWillBecomeVisible(previous, forward);
        foreach (var (i, panel) in governorSelectPanels.Index())
            panel.ConfigureWithGovernor(Partner.All[i], i);
        cachedLaunchData = multiplayer.CreateLaunchData();
        foreach (var (i, panel) in mapSelectPanels.Index())
            panel.ConfigureWithLaunchData(
                cachedLaunchData[i],
                i,
                mapBackgroundSpriteGenerator,
                CoopCampaign.isCampaign
            );

        // Removing a handler that is not attached does nothing, so this is harmless on the first
        // visit and prevents double handlers if the screen is shown twice without being hidden.
        Unsubscribe();
        multiplayer.onGovernorSelectionChange += OnGovernorSelectionChanged;
        multiplayer.onMapSelectionChange += OnMapSelectionChanged;
        multiplayer.onReadyStateChange += UpdateReadinessVisualState;
        multiplayer.onCountdownStateChange += OnCountdownStateChange;
        // The handlers are called once by hand, because changes made before they were attached
        // raised no call here.
        OnGovernorSelectionChanged();
        OnMapSelectionChanged();
        UpdateReadinessVisualState();
        OnCountdownStateChange();
        CloseInfoPanel();

        instructionText.Text = multiplayer.IsCoop
            ? Locale.Text(
                "Select your Governor, Advisors and Region. You cannot choose the same Governor and/or Region as the other player."
            )
            : Locale.Text("Select your Governor, Advisors and Region.");
        topPanel.Init(multiplayer.IsCoop);
        gamesInProgressBar.UpdateTitleMapSelect();
        RefreshUI();
        TakeBackKey();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward)
    {
        base.OnWillBecomeHidden(next, forward);
        Unsubscribe();
        CloseInfoPanel();
        countdownStartTime = null;
        // Choosing advisors withdraws readiness, so the player has to confirm again after coming
        // back.
        if (next == mainMenu.staffSelect)
            multiplayer.UnreadyUp();
    }

    public override void RefreshUI()
    {
        ShowCampaignProgress();
        // A countdown cannot go on after the other player has left.
        if (!multiplayer.HasBothPlayers)
            countdownStartTime = null;
    }

    public void OnCampaignUpdate(bool isPaused) => ShowCampaignProgress();

    public void OnGovernorSelectedLocally(int panel) =>
        Request(nameof(multiplayer.RequestGovernor), panel, Own.governorIndex, Other.governorIndex);

    public void OnMapSelectedLocally(int panel) =>
        Request(nameof(multiplayer.RequestMap), panel, Own.mapIndex, Other.mapIndex);

    public void OnMapInfoButtonSelected(int panel)
    {
        var launch = cachedLaunchData[panel];
        var match = launch.multiplayerMetadata ?? throw Unset.Link();
        mapName.Text = Locale.Text(launch.meta.region_name).ToUpper();
        mapInfoBackground.Picture = mapBackgroundSpriteGenerator.GetSprite(launch.meta.preview_image_computer);
        // The cast makes this a fractional division: 6 zones out of 40 give 0.15, not 0.
        rebelPrecontrolText.Text = Locale.Percent((float)match.rebel_precontrol / launch.meta.zone_count, 1);
        caveCountText.Text = Locale.Number(match.num_caves);
        // Outside a campaign both perk panels are still configured, with an empty list.
        var perks = CoopCampaign.isCampaign ? launch.perks : [];
        var icons = new PerkIconProcessor();
        mapPerkPanel.Configure(perks.FindAll(perk => perk.perktype is PerkType.MAP_MINOR or PerkType.MAP_MAJOR), icons);
        rebelPerkPanel.Configure(perks.FindAll(perk => perk.perktype == PerkType.REBEL), icons);
        mapInfoPanel.Active = true;
    }

    public void CloseInfoPanel() => mapInfoPanel.Active = false;

    public void OnReadyPressed() => multiplayer.ReadyUp();

    public void OnUnreadyPressed() => multiplayer.UnreadyUp();

    public void ReturnToMainMenu()
    {
        // Otherwise, the match could start during the question.
        multiplayer.UnreadyUp();
        QuitLobby();
    }

    public override void OnBack() => ReturnToMainMenu();

    /// <summary>
    /// An open details overlay takes the key first. Without one, the key leaves the lobby, unless
    /// the disconnect popup is open; then it is consumed without effect.
    /// </summary>
    public override bool OnBackButtonPressed(ButtonEvents.Key key)
    {
        if (!isOpen)
        {
            Log.Warning(
                "Multiplayer map select is not open but is still trying to process back button events. Ignoring event."
            );
            return false;
        }
        if (mapInfoPanel.Active)
            CloseInfoPanel();
        else if (!mainMenu.disconnectPopup.isOpen)
            ReturnToMainMenu();
        return true;
    }

    /// <summary>
    /// Called each frame, and also directly when the countdown state changes, so that the display
    /// does not wait for the next frame.
    /// </summary>
    public void UpdateCountdown()
    {
        countdownRoot.Active = countdownStartTime != null;
        if (countdownStartTime is not { } start)
            return;
        // With a start at 100, time 102.4 leaves 2.6 seconds, shown as 3, and time 103.1 leaves
        // 1.9, shown as 2. The change from 3 to 2 gives the first beep.
        var (before, now) = (SecondsLeft(previousCountdownTime), SecondsLeft(Time.Real));
        previousCountdownTime = Time.Real;
        countdownText.Text = Locale.Text("Match begins in {0}", $"{now:D2}");
        if (now == before || now > SecondsLeftAtFirstBeep)
            return;
        SoundController.Play(BeepSound, SoundController.Group.ui);
        // Later frames also compute 0 and return above because nothing changed, so the start is
        // sent once per countdown.
        if (now == 0 && network.isHosting)
            multiplayer.SendStartGame();

        // Rounding up means that 0 is reached only after the full five seconds, and the lower
        // limit keeps it at 0 from then on.
        int SecondsLeft(float time) => Math.Max((int)MathF.Ceiling(start - time + CountdownSeconds), 0);
    }

    protected override void WhenCreated()
    {
        CoopCampaign.onCampaignSync += OnCampaignUpdate;
        CoopCampaign.onCampaignPauseChange += OnCampaignUpdate;
        multiplayer.onRankingChange += RefreshStatUI;
    }

    protected override void EachFrame() => UpdateCountdown();

    void Unsubscribe()
    {
        multiplayer.onGovernorSelectionChange -= OnGovernorSelectionChanged;
        multiplayer.onMapSelectionChange -= OnMapSelectionChanged;
        multiplayer.onReadyStateChange -= UpdateReadinessVisualState;
        multiplayer.onCountdownStateChange -= OnCountdownStateChange;
    }

    /// <summary>Sends a request to the host. The choice is only shown when the host has replied.</summary>
    void Request(string method, int panel, int ownPick, int othersPick)
    {
        // Picking one's own choice again is refused in both modes, but the other player's choice
        // is refused only in co-op. In versus both may hold the same one.
        if (panel == ownPick || (multiplayer.IsCoop && panel == othersPick))
        {
            SoundController.Play(RefusalSound);
            return;
        }
        // A new pick withdraws readiness first, so the player does not stay ready for a choice
        // that is about to change.
        multiplayer.UnreadyUp();
        SoundController.Click();
        SendImmediateMethod(VantorPacket.Target.Host, method, Lobbies.LocalUser, panel);
    }

    void OnGovernorSelectionChanged()
    {
        // Both picks are passed to each panel, since in versus one panel can be selected by both
        // players.
        foreach (var (i, panel) in governorSelectPanels.Index())
            panel.SetSelected(Own.governorIndex == i, Other.governorIndex == i, multiplayer.IsCoop);
    }

    void OnMapSelectionChanged()
    {
        foreach (var (i, panel) in mapSelectPanels.Index())
            panel.SetSelected(Own.mapIndex == i, Other.mapIndex == i, multiplayer.IsCoop);
    }

    void UpdateReadinessVisualState()
    {
        (readyButton.Active, unreadyButton.Active) = (!Own.isReady, Own.isReady);
        readyPins[0].ShowIf(Own.isReady, forLocalPlayer: true);
        readyPins[1].ShowIf(Other.isReady, forLocalPlayer: false);
        // Stop the countdown immediately. If this waited for the other player's reply, the host's countdown could end
        // before that.
        if (!multiplayer.AreBothReady)
            countdownStartTime = null;
    }

    /// <summary>
    /// A countdown already running is left alone, so a repeated event does not restart it. Both
    /// times are set to the same moment, so the first update sees 5 before and 5 now and stays
    /// silent.
    /// </summary>
    void OnCountdownStateChange()
    {
        if (!multiplayer.AreBothReady)
            countdownStartTime = null;
        else if (countdownStartTime == null)
            countdownStartTime = previousCountdownTime = Time.Real;
        UpdateCountdown();
    }
}
