/*
 * Shows one page for either co-op or versus and leads from it into a quick match or a private
 * game. Each time it appears, it reads the mode from the multiplayer controller, starts a
 * leaderboard download and fills in the player's details, then asks for a synchronisation with the
 * hub. RefreshRank later corrects the details and reloads the board if the rank has changed. The
 * leaderboard answers through callbacks, which are detached before a new board is created and when
 * the page hides. Both play buttons initialise the lobby screen before they open it.
 */
using Tarsovin.Hub.Protocol;
using static vantor.game.SteamLobbyData;

namespace vantor.menu;

/// <summary>
/// The page of one mode, with the player's rank, the ten best players or pairs, and the buttons for a quick match and a
/// private game.
/// </summary>
public partial class MPSelectedMode : MenuScreen3d
{
    const int RowsShown = 10;

    /// <summary>
    /// Kept so that DropLeaderboard can detach the callbacks of a request that may still be
    /// running.
    /// </summary>
    SteamLeaderboard? leaderboard;

    DozorMultiplayerController Multiplayer => mainMenu.multiplayer;
    bool IsCoop => Multiplayer.IsCoop;

    public void ConfigureForCoop() => mainMenu.BeginMultiplayerLaunch(isCoop: true);

    public void ConfigureForVersus() => mainMenu.BeginMultiplayerLaunch(isCoop: false);

    public override void OnWillBecomeVisible(MenuScreen? previous, bool forward)
    {
        (coopManualButton.Active, versusManualButton.Active) = (IsCoop, !IsCoop);
        ReinitialiseLeaderboard();
        gamesInProgressBar.UpdateTitle();
        gameModeText.English = IsCoop ? "Co-Op" : "Versus";
        gameModeIcon.SwitchState(IsCoop ? "coop" : "versus");
        modePicture.Picture = LobbyLook.ModePicture(IsCoop);
        FillPlayerDetails();
        // Comes after the known values are on the page, so the player sees those at once and
        // RefreshRank updates them afterwards.
        Platform.SyncWithHub();
    }

    /// <summary>Called after synchronising, because the player may have played on another computer.</summary>
    public void RefreshRank()
    {
        // The displayed text serves as the comparison value, so the board is downloaded again only
        // if the player would see a different rank. In versus, a new tier name counts as well.
        string shown = playerRank.Text;
        FillPlayerDetails();
        if (playerRank.Text != shown)
            ReinitialiseLeaderboard();
    }

    public override void OnWillBecomeHidden(MenuScreen? next, bool forward) => DropLeaderboard();

    public void OnQuickMatchPressed()
    {
        mainMenu.chatManager.ClearAllMessages();
        mainMenu.multiGameSetup.Initialise(isPrivateGame: false);
        // Co-op uses 0, and its search filters by game mode alone, so the rank bounds below do not
        // narrow it.
        int versusRank = IsCoop ? 0 : Multiplayer.versusManager.rank;
        var data = new DovrexLobbyData
        {
            gameMode = IsCoop ? NetworkGameMode.coop : NetworkGameMode.versus,
            versusRank = versusRank,
            maxVersusRank = versusRank + RANK_SEARCH_EXPANSION_VARIANCE,
            minVersusRank = versusRank - RANK_SEARCH_EXPANSION_VARIANCE,
        };
        List<SteamLobbyFilter> filters = [new(GAME_MODE_KEY, $"{data.gameMode}", LobbyComparison.Equal)];
        // The last two filters ask whether this player's rank lies within the bounds of the other
        // lobby. If the variance were 50, a lobby made at rank 1000 would accept 950 to 1050, so a
        // player at 1040 finds it and one at 1060 does not.
        if (!IsCoop)
            filters.AddRange(
                // FindLobbies replaces this Equal with Near, which lists the lobbies with the nearest ranks first.
                new(VERSUS_RANK, Text(versusRank), LobbyComparison.Equal),
                new(MAX_VERSUS_RANK, Text(versusRank), LobbyComparison.EqualToOrGreaterThan),
                new(MIN_VERSUS_RANK, Text(versusRank), LobbyComparison.EqualToOrLessThan)
            );
        Multiplayer.lobby.FindGame(data, filters);
        mainMenu.GoForwardWithSound(mainMenu.multiGameSetup);
    }

    /// <summary>
    /// Needs no search, because Initialise hosts the lobby itself when there is nobody to play with
    /// yet.
    /// </summary>
    public void OnPlayWithFriendPressed()
    {
        mainMenu.chatManager.ClearAllMessages();
        mainMenu.multiGameSetup.Initialise(isPrivateGame: true);
        mainMenu.GoForwardWithSound(mainMenu.multiGameSetup);
    }

    public void OnFullLeaderboardsPressed()
    {
        mainMenu.GoForwardWithSound(mainMenu.highScore);
        mainMenu.highScore.ShowMultiplayerTab(IsCoop);
    }

    void FillPlayerDetails()
    {
        playerName.Text = Lobbies.NameOf(Lobbies.LocalUser);
        steamAvatar.Picture = Avatars.Of(Lobbies.LocalUser, large: true);
        if (IsCoop)
        {
            playerRank.Text = Locale.Text("Rank {0}", Multiplayer.campaignManager.coopRank);
            playerRankEgoBadge.ShowBadge(Multiplayer.campaignManager.coopLevel);
            return;
        }
        var tier = Multiplayer.versusManager.GetLocalTier();
        playerRank.Text = Locale.Text("Skill: {0} ({1})", Multiplayer.versusManager.rank, tier.GetIdent());
        playerRankEgoBadge.ShowBadge(tier.badge);
    }

    /// <summary>
    /// Co-op has one leaderboard for each difficulty. This shows the one for the player's last choice.
    /// </summary>
    void ReinitialiseLeaderboard()
    {
        // The old callbacks go first. Otherwise a late answer for another mode or difficulty could
        // overwrite the new board.
        DropLeaderboard();
        int difficulty = settings.multiplayerDifficulty;
        leaderboardDescription.Text = IsCoop
            ? Locale.Text("The best pairs on {0}", Locale.Text(Difficulty.ByName(difficulty)))
            : Locale.Text("The most skilled players");
        leaderboardScoreTitle.English = IsCoop ? "Score" : "Skill";
        ShowBoardState(leaderboardLoadingSpinner);

        var board = leaderboard = IsCoop
            ? new(Boards.Coop[difficulty], SteamLeaderboard.BoardDataType.MultiplayerCoop)
            : new(Boards.Versus, SteamLeaderboard.BoardDataType.MultiplayerVersus);
        // The callbacks are set before Init, so none is missed. Init leads to the download, the
        // download to ShowScores, and a failure to the message in boardFailed.
        board.OnInitalise = () => board.DownloadScores(1, RowsShown);
        board.OnDownload = () => ShowScores(board.highScoreEntries);
        board.OnFail = () => ShowBoardState(boardFailed);
        board.Init();
    }

    /// <summary>
    /// With no leaderboard yet, the whole assignment is skipped. The board object itself stays;
    /// only its callbacks are cleared.
    /// </summary>
    void DropLeaderboard() => leaderboard?.OnInitalise = leaderboard.OnDownload = leaderboard.OnFail = null;

    void ShowScores(HighScoreEntry[] entries)
    {
        foreach (var (i, row) in rows.Index())
        {
            // With 3 entries, rows 0 to 2 are shown and the remaining ones hidden, so no scores
            // from an earlier board remain visible.
            row.Node.Active = i < entries.Length;
            if (i >= entries.Length)
                continue;
            // The rank comes from the position, which is right because the download starts at rank
            // 1.
            row.rank.Text = Locale.Number(i + 1);
            row.score.Text = Locale.Number(entries[i].score, 0);
            // A pair is written with both names only if the second one is known. If that name is
            // null or empty, the entry's own text stands alone.
            row.playerName.Text =
                IsCoop && Lobbies.NameOf(entries[i].otherPlayerSteamId) is { Length: > 0 } secondName
                    ? Locale.Text("{0} & {1}", entries[i].operation, secondName)
                    : entries[i].operation;
        }
        ShowBoardState(entries.Length > 0 ? boardRows : boardEmpty);
    }

    /// <summary>
    /// The argument must be one of the four widgets listed here, as they are compared by identity;
    /// any other would leave the board area blank.
    /// </summary>
    void ShowBoardState(Widget shown)
    {
        foreach (var state in (Widget[])[leaderboardLoadingSpinner, boardRows, boardEmpty, boardFailed])
            state.Active = state == shown;
    }
}
