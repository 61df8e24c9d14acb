/*
 * Runs the uplink window: opening and closing it, its hotkeys, and the values that change while it
 * is up. Open prepares the minimap, the deployment, the bottom bar and the texts for the current
 * mode, and LateFrame then refreshes money, ping, date and the active bar. The mode is read from
 * the launch data on each use, not stored. Cancelling goes through the minimap and the deployment,
 * which own the drags.
 */
namespace vantor.ui;

/// <summary>
/// The uplink window. It shows the other player's region, and what the local player can use on it.
/// </summary>
public partial class MultiplayerOverviewWindow : Window, IVantorPacketReceiver
{
    /// <summary>
    /// The whole amount last shown. It starts at -1 so that even funds of 0 are drawn the first
    /// time.
    /// </summary>
    public float prevMoney = -1;

    public WorldController3d world3d => (WorldController3d)world;

    public MultiplayerController Match => world3d.multiplayerController;

    bool IsCoop => world.launchdata.IsCoop;

    /// <summary>
    /// Code that serves both modes should go through this property, so that it reaches the bar that
    /// Open has made visible.
    /// </summary>
    IMultiplayerOverviewBottomBar ActiveBar => IsCoop ? bottomBarCoop : bottomBarVersus;

    /// <summary>
    /// Lists both bars whatever the mode, including the one that is hidden.
    /// </summary>
    public IVantorSubPacketReceiver[] NonMonoReceivers() => [bottomBarCoop, bottomBarVersus];

    public override void Open()
    {
        base.Open();
        minimap.OnOpen();
        deployment.Refresh();
        (bottomBarCoop.Active, bottomBarVersus.Active) = (IsCoop, !IsCoop);
        ShowMapDetails();
        // Falls back to "-" when the network has no other player.
        otherPlayerNameText.Text = Match.network.GetOtherPlayer() is { } other
            ? Locale.Text("{0}'s Region", other.playerDisplayName)
            : "-";
        // The help never carries over from the last visit, and the insurgent box waits for a
        // hover.
        insurgentVersusBox.Active = help.Active = helpButton.Selected = false;
        ConfigureModeText();
        deployment.RefreshDescription();
    }

    public override void Close()
    {
        base.Close();
        minimap.OnClose();
    }

    /// <summary>
    /// Closes this window before opening the command window. Once the game over window is open,
    /// neither happens.
    /// </summary>
    public void OnCommand()
    {
        if (gameView.gameOverWindow.IsOpen())
            return;
        Close();
        gameView.commandWindow.OpenWithSound();
    }

    /// <summary>
    /// The same key opens and closes the window, and the result tells whether it did either.
    /// Closing is tested first, so the busy checks can block opening but never closing.
    /// </summary>
    public bool OnHotkeyPressed(ButtonEvents.Key key)
    {
        if (!world.launchdata.isMultiplayer || Tutorial.IsActive)
            return false;
        if (IsOpen())
        {
            CloseWithSound();
            return true;
        }

        bool isBusy =
            GlobalState.IsActiveAbility.IsRetained || gameView.gameOverWindow.IsOpen() || gameView.settings.Node.Active;
        // Opening also needs an existing nexus and no other window that is opening.
        if (isBusy || !world.nexus.Exists() || !gameView.AmOnlyOneOpening(this))
            return false;
        gameView.WindowCleanUp();
        OpenWithSound();
        return true;
    }

    /// <summary>Returns true if this has cancelled a drag or closed the help.</summary>
    public bool OnCancelPressed(ButtonEvents.Key key)
    {
        if (!IsOpen())
            return false;
        // The order matters: the deployment is asked only if the minimap had nothing to cancel,
        // and the help stays open if either did. One press therefore undoes one thing.
        if (minimap.CancelAADeployments() || deployment.CancelDeployments())
            return true;
        // Read before it is cleared, or the result would always be false.
        bool hadHelp = help.Active;
        help.Active = helpButton.Selected = false;
        return hadHelp;
    }

    /// <summary>
    /// Unlike OnCancelPressed, this calls both cancels regardless of their results and leaves the
    /// help alone. LateFrame calls it on a right click.
    /// </summary>
    public void CheckMouseCancel()
    {
        if (!IsOpen())
            return;
        minimap.CancelAADeployments();
        deployment.CancelDeployments();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Autopause stays off because the match goes on while this window is open, as the help
        // text tells the player.
        SetOptions(
            autopause: false,
            hideui: true,
            autoZoomOut: true,
            disableCameraInteraction: true,
            hideWorld: true,
            disableCamera: true
        );
    }

    protected override void LateFrame()
    {
        ShowMoney(world.simulation.dollar_currency);
        if (!IsCoop)
            ShowInsurgentStatus(Match.opponentWorldInfo);
        deployment.UpdateTargettedDeployableZones();
        ActiveBar.UpdateBar(world3d);
        // A negative ping is shown as 0, and an exclamation mark follows while regular high ping
        // is detected.
        pingText.Text =
            Locale.Text("{0}ms Delay", Math.Max(0, Match.GetOpponentPing()))
            + (Match.detectedRegularHighPing ? "!" : "");
        dateText.Text = gameView.clock.dayText.Text;
        if (Input.WasPressed(MouseButton.Right))
            CheckMouseCancel();
    }

    void ToggleHelp() => help.Active = helpButton.Selected = !help.Active;

    /// <summary>
    /// The name comes from the opponent's data and is sanitised, while the description comes from
    /// the launcher found by ident. An unknown ident gives "-" for both.
    /// </summary>
    void ShowMapDetails()
    {
        var other = Match.opponentWorldInfo;
        if (Launcher.GetByIdent(other.launcherIdent) is { } map)
            ActiveBar.UpdateMapDetails(
                Locale.Text(DovrexUtils.SanitizeChatMessage(other.mapName)),
                Locale.Text(map.DescriptionWithoutFeatures)
            );
        else
            ActiveBar.UpdateMapDetails("-", "-");
    }

    void ShowMoney(float funds)
    {
        // Skips the update until the whole amount changes: going from 1250.2 to 1250.9 does
        // nothing, and 1251.0 redraws both the label and the bar.
        if (MathF.Floor(funds) == prevMoney)
            return;
        prevMoney = MathF.Floor(funds);
        money.Text = Locale.Money((long)prevMoney);
        moneyProgress.SetValue(funds, 0, CommandWindow.FullFunds);
    }

    // Rounded, because the number of insurgents in training changes by small fractions.
    void ShowInsurgentStatus(OpponentWorldInfo other) =>
        insurgentVersusText.Text = Locale.Text(
            "Insurgent Status\n\nActive: {0}\nReady to Deploy: {1}\nTraining: {2}",
            other.coop_opponent_total_rebels,
            Math.Max(0, other.opponentRebelsNeeded),
            MathF.Max(0, MathF.Round(other.opponent_rebel_graveyard, 1))
        );

    /// <summary>
    /// Runs on each opening. A widget that belongs to one mode must be switched both ways here,
    /// because the same widgets serve both modes.
    /// </summary>
    void ConfigureModeText()
    {
        var texts = IsCoop ? ModeTexts.Coop : ModeTexts.Versus;
        overviewDescription.English = texts.Overview;
        uplinkHeader.English = texts.Header;
        transferHeader.English = transferSubHeader.English = texts.Transfer;
        transferDescription.English = texts.HowToTransfer;
        uplinkDescription.English = texts.About;
        liveIndicator.Color = IsCoop ? Theme.Stable : Theme.Insurgent;
        (statusButton.Active, mirrorNote.Active, selectionKey.Active) = (!IsCoop, !IsCoop, IsCoop);
    }

    /// <summary>
    /// Holds one full set of texts per mode. All five are required strings, so the compiler reports
    /// a missing text but not two that are swapped; keep the arguments in this order.
    /// </summary>
    sealed record ModeTexts(string Overview, string Header, string Transfer, string HowToTransfer, string About)
    {
        public static readonly ModeTexts Coop = new(
            Locale.T("Live view of the other player's region, Units/Aid can be transferred via this screen."),
            Locale.T("Co-op Uplink Live"),
            Locale.T("Operational Transfer"),
            Locale.T("Click and drag items onto the Region Map to transfer them to the other player."),
            Locale.T(
                "The Uplink screen lets you see how the other player is doing and support them by sending Units and Funds. You can also ping zones to request help.\n\nOccasionally, the Insurgents will launch a joint assault on the weaker player. To combat this, you will need to reinforce their region by sending additional Units.\n\nThe game never pauses - even when you are on a different screen. So don't leave Decisions for too long or they will be automatically resolved."
            )
        );

        public static readonly ModeTexts Versus = new(
            Locale.T("Live view of the other player's region, Insurgent actions can be performed via this screen."),
            Locale.T("Versus Uplink Live"),
            Locale.T("Insurgent Reserve"),
            Locale.T("Click and drag Insurgent commands or structures onto the Region Map to use them."),
            Locale.T(
                "The Uplink screen lets you sponsor and control Insurgents in the other player's Region. Capture Zones with Insurgents to slow the other player's Stabilisation efforts and reduce their Reputation.\n\nOnce funded, Insurgent commands and structures are stored in 'Insurgent Reserve' until you are ready to use them. Don't forget to plan ahead; Insurgents must be present in a Zone to build a structure.\n\nThe game never pauses - even when you are on a different screen. So don't leave Decisions for too long or they will be automatically resolved."
            )
        );
    }
}
