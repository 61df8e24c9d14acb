/*
 * Adds to the shared world what the desktop front end needs: the map's own clouds, the
 * headquarters scene, the two-player match and its notifications. Creation and settings run the
 * base part first and build on it. Loading runs it last, so that clouds and the command window are
 * prepared when the game itself loads.
 */
namespace vantor.game;

/// <summary>The desktop front end's world.</summary>
public partial class WorldController3d : WorldController
{
    public required ScreenGrabCamera screenGrabCamera;
    public required ZoneDroneCameraController zoneDroneCamera;
    public required MultiplayerController multiplayerController;

    public WorldMeta3d? meta3d => meta as WorldMeta3d;

    public MatchHud matchHud => ((GameView3d)gameView).matchHud;

    public override MultiplayerController? Multiplayer => multiplayerController;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Has to follow the base call, which creates tokens; reading them earlier would throw.
        gameCamera.AddChangeListener(tokens.OnCameraChange);
    }

    public override void LoadWithLauncher(LaunchData launch)
    {
        // A map with its own clouds replaces the ones set in the scene; otherwise those stay in
        // use.
        if (meta3d?.clouds is { } sky)
        {
            sky.InitWithCamera(gameCamera);
            clouds = sky;
        }

        // Inactive objects are searched too. If none is found, the error is logged and loading
        // goes on.
        if (Scenes.Find<CommandWorld3d>(includeInactive: true) is { } headquarters)
            ((CommandWindow3d)gameView.commandWindow).ConfigureCommandWorld(headquarters);
        else
            Log.Error("ComnmandWorld3d object could not be located. Please ensure that HQ_Overview scene is loaded!");
        base.LoadWithLauncher(launch);
    }

    public override void ApplyWorldSettings()
    {
        base.ApplyWorldSettings();
        meta3d?.clouds?.Node.Active = App.sharedSettings.video.cloudsEnabled;

        // Only the first call has an effect.
        multiplayerController.Init(this);
    }

    public override void OnDecisionSpawned(BaseGameDecisions.EngagedDecision engaged)
    {
        if (launchdata.isMultiplayer)
            matchHud.notificationPanel.ShowNotification(engaged);
    }

    public override void OnDecisionLeftToChance(BaseGameDecisions.EngagedDecision answered, string outcome) =>
        matchHud.notificationPanel.ShowLateAnswer(answered, outcome);

    /// <summary>
    /// Replaces the base behaviour, so a touch that nothing has claimed does not deselect the zone
    /// here.
    /// </summary>
    public override Outcome TouchBegin(TouchEvent touch) => Outcome.Observed;

    /// <summary>
    /// In a match, the opponent's headquarters must have been placed as well.
    /// </summary>
    public override bool AreAllHQsPlaced() =>
        base.AreAllHQsPlaced()
        && (!launchdata.isMultiplayer || multiplayerController.opponentWorldInfo.multiplayerHQPlaced);

    /// <summary>
    /// False shows the whole map in colour, for taking a picture of it. True restores the look of each zone and water.
    /// </summary>
    public void DeSaturatedWorld(bool saturated)
    {
        foreach (var zone in zones)
        {
            if (saturated)
                zone.zonerenderer.RestoreGrayscale();
            else
                zone.zonerenderer.ForceGrayscale(false);

            foreach (var water in zone.water)
            {
                if (saturated)
                    water.waterrenderer.RestoreGrayscale();
                else
                    water.waterrenderer.ForceGrayscale(false);
            }
        }
    }
}
