/*
 * Builds the widgets of the governor and region selection once, in the constructor, and keeps
 * those that change later in fields. The panels start without content and are configured each time
 * the screen becomes visible. The details of a region are a separate overlay on the main menu,
 * which starts inactive and is opened and closed by the screen's methods.
 */
namespace vantor.menu;

public partial class MPMapSelect
{
    const int MaxPerksPerKind = 5;

    /// <summary>
    /// The position in the array is the pick itself: panel i stands for Partner.All[i] and is
    /// compared with each player's governorIndex. Reordering one without the other would select the
    /// wrong governor.
    /// </summary>
    public readonly MultiplayerSelectPanel[] governorSelectPanels;
    public readonly MultiplayerSelectPanel[] mapSelectPanels;
    public readonly Label countdownText = Theme.Heading().Color(Tone.Accent);

    readonly Label instructionText = Theme.Paragraph().AlignMiddle();
    readonly Button readyButton;
    readonly Button unreadyButton;
    /// <summary>
    /// Index 0 is the local player's pin and index 1 the other player's.
    /// </summary>
    readonly MultiplayerPin[] readyPins;
    readonly Widget countdownRoot;

    readonly Widget mapInfoPanel;
    readonly Label mapName = Theme.Heading();
    readonly Image mapInfoBackground = Theme.Picture().Cover().Height(200).Set(image => image.Radius = Theme.Corner);
    readonly Label rebelPrecontrolText = Theme.Figure();
    readonly Label caveCountText = Theme.Figure();
    readonly ChallengeModePerkPanelParent mapPerkPanel = new(MaxPerksPerKind, () => new ChallengePerkIcon3D());
    readonly ChallengeModePerkPanelParent rebelPerkPanel = new(MaxPerksPerKind, () => new ChallengePerkIcon3D());

    public MPMapSelect(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        governorSelectPanels = Panels(Partner.All.Length);
        // Each of these panels later reads the launch data at its own index, so CreateLaunchData
        // must return at least this many entries.
        mapSelectPanels = Panels(DozorMultiplayerController.RegionsOnOffer);
        readyPins = [new(multiplayer), new(multiplayer)];
        Layout(
            Column(
                    Row(instructionText.Grow(), coopProgress).Gap(16).Pad(8, 0).MinHeight(48),
                    Row(governorSelectPanels.Select(panel => panel.Node)).Gap(16).Height(0).Grow(),
                    Row(mapSelectPanels.Select(panel => panel.Node)).Gap(16).Height(0).Grow(1.15f)
                )
                .Gap(16),
            countdownRoot = Stack(countdownText).Inactive(),
            readyPins[0],
            readyPins[1],
            Theme.QuietButton("Leave Lobby", ReturnToMainMenu).Height(64),
            readyButton = MenuLook.NextButton(OnReadyPressed, "Ready"),
            unreadyButton = Theme.QuietButton("Not Ready", OnUnreadyPressed).MinWidth(280).Height(64)
        );

        mapInfoPanel = Theme.Dialog(
            1280,
            Row(mapName.Grow(), Theme.CloseButton(CloseInfoPanel)).AlignMiddle(),
            Row(
                    mapInfoBackground.Width(0).Grow(),
                    Half(
                            Theme.StatLine("Zones held by Insurgents", rebelPrecontrolText, MaterialIconKind.Rhombus),
                            Theme.StatLine("Insurgent caves", caveCountText, MaterialIconKind.Tunnel)
                        )
                        .AlignMiddle()
                )
                .Gap(32),
            Row(
                    Half([Theme.Overline("Map Features"), .. mapPerkPanel.Nodes]),
                    Half([Theme.Overline("Insurgent Tactics"), .. rebelPerkPanel.Nodes])
                )
                .Gap(32)
        );
        // The overlay belongs to the main menu and not to this screen's layout, so
        // OnWillBecomeHidden has to close it explicitly.
        mainMenu.AddOverlay(mapInfoPanel.Inactive());

        static Widget Half(params IEnumerable<Node> content) => Column(content).Gap(8).Width(0).Grow();
    }

    MultiplayerSelectPanel[] Panels(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => new MultiplayerSelectPanel(this))];
}
