using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.engine;

// The launch record is not sent. Each player creates it from the lobby's random seed, the higher of the two
// difficulties and the campaign's record.
public partial class DozorMultiplayerController
{
    /// <summary>
    /// Only on the host: whether it has started the match, so that the regions and governors can no longer change.
    /// </summary>
    bool isStarting;
    bool hasLaunched;

    int MapSeed => (lobby.lobbyMetaData as DovrexLobbyData ?? throw Unset.Link()).mapSeed;

    /// <summary>
    /// Generates the regions to choose from. The result is the same for both players and on every call. In a campaign,
    /// the first call also records a defeat in advance, in case a player leaves. A victory makes up for it.
    /// </summary>
    public List<LaunchData> CreateLaunchData()
    {
        campaignManager.LowerLevelFromMapSelect();
        var generator = new MultiplayerCoopLaunchDataGenerator(
            campaignManager.isCampaign ? campaignManager.winCount : 0
        );
        int difficulty = Math.Max(localPlayerDetails.difficulty, opponentPlayerDetails.difficulty);
        List<Launcher> available = [.. Launcher.All];
        List<LaunchData> candidates = [];
        for (int i = 0; i < RegionsOnOffer; i++)
        {
            candidates.Add(generator.GenerateLaunchData(MapSeed + i, difficulty, [], available));
            candidates[i].multiplayerMetadata?.isCoop = lobby.IsCoopLobby();
        }
        return candidates;
    }

    public void SendStartGame()
    {
        isStarting = true;
        network.SendImmediateMethod(VantorPacket.Target.AllPlayers, nameof(StartGame));
    }

    [NetworkReceiver(METHOD)]
    public void StartGame()
    {
        if (!network.isFromHost || !initialDataSent || !IsFullyLoaded() || network.GetOtherPlayer() is not { } other)
            return;
        network.StopReading();
        hasLaunched = true;

        var launch = mainMenu.launcher = CreateLaunchData()[localPlayerDetails.mapIndex];
        var match = launch.multiplayerMetadata ?? throw Unset.Link();
        TakeChoices(launch, match);
        mainMenu.chatWindow.Node.Active = false;
        match.isCampaign = campaignManager.isCampaign;
        if (match.isCampaign)
        {
            campaignManager.IncrementPlayCount();
            match.campaignStage = Maths.Clamp(campaignManager.winCount + 1, 1, CoopCampaignManager.Stages);
        }
        else
            launch.perks.Clear();
        if (match.isVersus)
        {
            opponentPlayerDetails.versusRank =
                SteamManager.Hub.GetUserStat(other.steamID, TrackedStats.VERSUS_RANK)
                ?? versusManager.opponentVersusRank;
            Log.Multiplayer("Opponent rank set to {0}", opponentPlayerDetails.versusRank);
        }
        // False even in a co-op campaign: only the single-player campaign counts here.
        GameStart.Count(launch, isCampaign: false);
        Settings.Save();
        ReportLaunch(launch, match.isCoop);
        mainMenu.GoForward(mainMenu.preloader);
    }

    void TakeChoices(LaunchData launch, MultiplayerMetadata match)
    {
        var own = localPlayerDetails;
        launch.difficulty = own.difficulty;
        match.difficultyTier = own.difficultyTier;
        match.tierInfo = own.tierBundle ?? match.tierInfo;
        launch.partner = Partner.All[own.governorIndex];
        launch.lobbyID = lobby.currentLobbyID;
        launch.opponentData = opponentPlayerDetails;
        launch.staff = Settings.multiplayerStaff;
        launch.multiplayerSeed = MapSeed;
        launch.SetupInitiatives();
        launch.muteChatOnStart = mainMenu.chatManager.muted;
        launch.operationName = match.isCoop ? CoopOperationName : own.operationName;
    }

    void ReportLaunch(LaunchData launch, bool isCoop)
    {
        if (network.isHosting)
        {
            Analytics.Kibana("multiplayer_mode", [isCoop ? "COOP" : "VS"]);
            Analytics.Kibana(
                isCoop ? "coop_governors" : "versus_governors",
                LowerFirst(player => player.governorIndex, index => Partner.All[index].ident)
            );
            if (isCoop)
            {
                Analytics.Kibana("coop_difficulty", LowerFirst(player => player.difficulty, Difficulty.ByName));
                Analytics.Kibana("coop_campaign_level", [campaignManager.winCount + 1]);
            }
        }
        string governor = Partner.All[localPlayerDetails.governorIndex].ident;
        Analytics.Kibana("multiplayer_maps", [isCoop ? "COOP_Balance_1" : "VS_Balance_2", launch.meta.ident, "Picked"]);
        Analytics.Kibana("multiplayer_governors", [isCoop ? "COOP_Balance_1" : "VS_Balance_1", governor, "Picked"]);
        if (isCoop)
            Analytics.Kibana("coop_ranks", [campaignManager.coopRank]);

        string[] LowerFirst(Func<PlayerDetails, int> choice, Func<int, string> name) =>
            [.. new[] { localPlayerDetails, opponentPlayerDetails }.Select(choice).Order().Select(name)];
    }
}
