namespace Tarsovin.Tools;

/// <summary>Starts a match without going through the menus.</summary>
public sealed record BareMatch(bool IsCoop)
{
    public Launcher Map { get; init; } = Launcher.FloodPlains;
    public Partner Governor { get; init; } = Partner.Default;
    public int Difficulty { get; init; } = vantor.game.Difficulty.Normal;
    public bool IsPrivate { get; init; }

    /// <summary>Player 0 hosts. It returns when the map is on show, and leaves the headquarters to the caller.</summary>
    public MultiplayerController Start(Seat seat)
    {
        seat.Game.Start(Enter(seat));
        return seat.Game.World.Multiplayer ?? throw Unset.Link();
    }

    /// <summary>Brings both players into one lobby, and returns the launch record.</summary>
    public LaunchData Enter(Seat seat)
    {
        var (game, player) = (seat.Game, SteamManager.Hub);
        if (seat.Index == 0)
            Host(game, player);
        seat.Await("a listed lobby");
        if (seat.Index == 1)
            Join(game, player);
        AwaitBoth(game, player);
        return LaunchIn(player.Lobbies.Current);
    }

    /// <summary>A private match is listed too, so that its guest needs no invitation.</summary>
    public void Host(GameDriver game, HubClient player)
    {
        var lobbies = player.Lobbies;
        lobbies.CreateLobby(isPublic: true);
        AwaitNews(game, player, "a lobby", () => lobbies.Current != 0);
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
        AwaitNews(game, player, "the list", () => lobbies.GetLobbyByIndex(0) != 0);
        lobbies.JoinLobby(lobbies.GetLobbyByIndex(0));
        AwaitNews(game, player, "the lobby", () => lobbies.Current != 0);
    }

    public static void AwaitBoth(GameDriver game, HubClient player) =>
        AwaitNews(game, player, "both members", () => player.Lobbies.GetNumLobbyMembers(player.Lobbies.Current) == 2);

    static void AwaitNews(GameDriver game, HubClient player, string what, Func<bool> condition) =>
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
        const int TopTier = 4;
        var tier = VersusManager.GetTier(Difficulty, TopTier);
        var handicap = VersusDifficultyTier.CreateDifficultyTier(Difficulty, TopTier);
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
