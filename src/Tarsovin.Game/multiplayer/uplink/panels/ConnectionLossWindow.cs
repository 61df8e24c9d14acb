namespace vantor.ui;

/// <summary>
/// Shown while there is no connection to the other player. It does not pause the game, and has a button to leave the
/// match.
/// </summary>
public class ConnectionLossWindow : Window
{
    public readonly Label playerDisconnectText = Theme.Heading().Wrapped().AlignCenter();
    public readonly Label waitTime = Theme.Figure().AlignCenter();
    public string opponent = "";

    readonly Label outlook = Theme.Paragraph("The match goes on as soon as contact returns.").Muted().AlignCenter();
    MenuPopup? question;

    public ConnectionLossWindow() =>
        Theme
            .Panel(
                Column(Stack(Theme.Spinner(88), waitTime).Centered().Tooltip("Seconds without contact")).AlignCenter(),
                playerDisconnectText,
                outlook,
                Column(Theme.DangerButton("Quit to Menu", QuitGame)).AlignCenter()
            )
            .Color(Theme.Dark)
            .Pad(32)
            .Gap(24)
            .Width(560)
            .Anchor(Anchor.Center)
            .Named("ConnectionLossWindow")
            .With(this);

    public MultiplayerController controller => ((WorldController3d)world).multiplayerController;

    public override void Open()
    {
        base.Open();
        opponent = controller.network.GetOtherPlayer()?.playerDisplayName ?? Locale.Text("Player");
    }

    public override void Close()
    {
        base.Close();
        if (question.Exists())
            question.Close();
    }

    /// <summary>
    /// Asks first, because leaving means a defeat, which also costs rank in a ranked match. A player who was cut off is
    /// not asked, because the hub has already decided the match. The next sign-in tells them how.
    /// </summary>
    public void QuitGame()
    {
        if (controller.referee.IsCutOff)
            Leave();
        else
            question = world.gameView.settings.AskToGiveUpMatch(() => controller.RankAtStake, Leave);
    }

    // The connection can also be lost while the player reads the question.
    void Leave()
    {
        if (controller.referee.IsCutOff)
            VersusStake.ReportLater(world.launchdata.lobbyID);
        controller.DisconnectMe(networkLoss: false);
        App.LoadMenu();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        SetOptions(
            autopause: false,
            hideui: false,
            autoZoomOut: false,
            disableCameraInteraction: false,
            hideWorld: false,
            disableCamera: false
        );
    }

    protected override void EachFrame()
    {
        bool isCutOff = controller.referee.IsCutOff;
        playerDisconnectText.Text = isCutOff
            ? Locale.Text("You lost the connection to the match.")
            : Locale.Text("{0} out of sync", opponent);
        outlook.Active = !isCutOff;
        waitTime.Text = Locale.Number(controller.network.messageLastReceivedTime, 0);
    }
}
