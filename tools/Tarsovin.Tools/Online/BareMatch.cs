namespace Tarsovin.Tools;

/// <summary>Starts a match without going through the menus.</summary>
public sealed record BareMatch(bool IsCoop)
{
    public Launcher Map { get; init; } = Launcher.FloodPlains;
    public Partner Governor { get; init; } = Partner.Default;
    public int Difficulty { get; init; } = vantor.game.Difficulty.Normal;
    public bool IsPrivate { get; init; }

    /// <summary>
    /// Returns when the map is visible, before the headquarters are placed. Player 0 hosts the match.
    /// </summary>
    public MultiplayerController Start(PlayerProcess process)
    {
        process.Game.Start(JoinLobby(process));
        return process.Game.World.Multiplayer ?? throw Unset.Link();
    }

    /// <summary>Brings both players into one lobby, and returns the launch record.</summary>
    public LaunchData JoinLobby(PlayerProcess process)
    {
        var (game, player) = (process.Game, SteamManager.Hub);
        if (process.Index == 0)
            Host(game, player);
        process.AwaitOtherAt("a listed lobby");
        if (process.Index == 1)
            Join(game, player);
        AwaitBoth(game, player);
        return LaunchIn(player.Lobbies.Current);
    }

    /// <summary>A private match is listed too, so that its guest needs no invitation.</summary>
    public void Host(GameDriver game, HubClient player)
    {
        var lobbies = player.Lobbies;
        lobbies.CreateLobby(isPublic: true);
        AwaitHub(game, player, "a lobby", () => lobbies.Current != 0);
        var data = new DovrexLobbyData
        {
            lobbyID = $"{lobbies.Current}",
            isPrivate = IsPrivate,
            gameMode = IsCoop ? SteamLobbyData.NetworkGameMode.coop : SteamLobbyData.NetworkGameMode.versus,
        };
        foreach (var (key, value) in data.GetLobbyData())
            lobbies.SetLobbyData(lobbies.Current, key, value);
        game.Host.Step(2);
    }

    public static void Join(GameDriver game, HubClient player)
    {
        var lobbies = player.Lobbies;
        lobbies.RequestLobbyList();
        AwaitHub(game, player, "the list", () => lobbies.GetLobbyByIndex(0) != 0);
        lobbies.JoinLobby(lobbies.GetLobbyByIndex(0));
        AwaitHub(game, player, "the lobby", () => lobbies.Current != 0);
    }

    public static void AwaitBoth(GameDriver game, HubClient player) =>
        AwaitHub(game, player, "both members", () => player.Lobbies.GetNumLobbyMembers(player.Lobbies.Current) == 2);

    static void AwaitHub(GameDriver game, HubClient player, string what, Func<bool> condition) =>
        game.Await(
            what,
            () =>
            {
                player.Echo().Wait();
                player.Lobbies.RunCallbacks();
                return condition();
            }
        );

    public LaunchData LaunchIn(ulong lobby)
    {
        const int HighestTier = VersusManager.TiersPerDifficulty - 1;
        var tier = VersusManager.GetTier(Difficulty, HighestTier);
        var handicap = VersusDifficultyTier.CreateDifficultyTier(Difficulty, HighestTier);
        var match = new MultiplayerMetadata
        {
            isCoop = IsCoop,
            tierInfo = tier,
            difficultyTier = handicap,
        };
        return new(Map, null, match)
        {
            lobbyID = lobby,
            partner = Governor,
            difficulty = Difficulty,
            opponentData = new()
            {
                operationName = Constants.DefaultOperationCombined,
                difficulty = Difficulty,
                difficultyTier = handicap,
                tierBundle = tier,
                versusRank = TrackedStats.DEFAULT_VERSUS_RANK,
            },
        };
    }
}
