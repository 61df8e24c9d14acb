namespace vantor.menu;

public partial class DoZOR3d
{
    public void HandleLobbyJoin(ulong lobbyId)
    {
        if (multiplayer == null || multiGameSetup == null)
            return;
        var match = new MultiplayerMetadata { isCoop = multiplayer.IsCoopLobby(lobbyId) };
        launcher = new LaunchData(Launcher.FloodPlains, null, match);
        activeCampaign = null;
        if (multiGameSetup.isOpen)
        {
            multiGameSetup.ReinitialiseScreen(true);
            return;
        }
        GoForwardWithSound(multiGameSetup);
        stack.Clear();
        stack.AddLast(home);
        stack.AddLast(multiGameSetup);
    }

    public void ShowVersionMismatchMessage(string own, string other)
    {
        Log.Info("Game versions do not match; self: {0}, other: {1}", own, other);
        Ask.Tell("Warning", "Game versions do not match");
    }

    /// <summary>Starts a new player's rank from what they have won alone.</summary>
    public void InitializePlayerVersusRank()
    {
        var record = App.sharedSettings;
        if (
            record.hasUploadedInitialVersusRank
            || Platform.GetStat(TrackedStats.VERSUS_RANK) != TrackedStats.DEFAULT_VERSUS_RANK
        )
            return;
        int rank = record.progress.highestDifficultyCampaign switch
        {
            Difficulty.MegaBrutal => 2300,
            _ when HasThreeWinsAt(Difficulty.MegaBrutal) => 2200,
            Difficulty.Brutal => 2000,
            _ when HasThreeWinsAt(Difficulty.Brutal) => 1800,
            Difficulty.Normal => 1700,
            _ when HasThreeWinsAt(Difficulty.Normal) => 1500,
            _ when HasThreeWinsAt(Difficulty.Casual) => 1200,
            _ => TrackedStats.DEFAULT_VERSUS_RANK,
        };
        Platform.SetStat(TrackedStats.VERSUS_RANK, rank);
        record.hasUploadedInitialVersusRank = true;
        record.Save();
        multiplayer?.SendRankAnalytics();
        Log.Debug("Initialised player versus rank to {0}", rank);

        static bool HasThreeWinsAt(int difficulty) =>
            Launcher.All.Count(map => map.highestCompletedDifficulty == difficulty) >= 3;
    }

    void ConnectToPlatform()
    {
        multiplayer?.onLobbyJoined += HandleLobbyJoin;
        multiplayer?.onVersionMismatch += ShowVersionMismatchMessage;
        if (!SteamManager.Initialized || SteamManager.GetLaunchHandler<SteamLaunchHandler>() is not { } handler)
            return;
        handler.scenarioLauncher = this;
        if (!handler.hadFirstQuery)
            handler.HandleQuery();
    }
}
