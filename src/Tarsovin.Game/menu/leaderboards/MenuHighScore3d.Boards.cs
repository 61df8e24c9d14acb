/*
 * Chooses which scores to show and fetches them. Changes of tab, filter or page end in
 * DownloadLeaderboards, which either lists the local speed runs at once or starts a
 * SteamLeaderboard and waits for its callbacks. Results go through ShowLines into lines and
 * totalLines, and ReloadGui then draws them. Several downloads can overlap, and the board field
 * decides whose reply counts.
 */
using Tarsovin.Hub.Protocol;
using static vantor.engine.SteamLeaderboard;

namespace vantor.menu;

// Finds the leaderboard for the selected tab and filters, and downloads a page of it. The speed runs are the player's
// own and need no download.
public partial class MenuHighScore3d
{
    public const int scoresPerPage = 25;

    public enum BoardTab
    {
        Main,
        Speedrun,
        Challenge,
        Campaign,
        Multiplayer,
    }

    /// <summary>
    /// One row of the table. The companion is the governor or, in co-op, the other player. Some boards have neither.
    /// </summary>
    public sealed record Line(int Rank, PlayerName Player, string? Companion, float Score, bool IsOwn);

    public int mapIndex;
    public int pageIndex;
    public BoardTab shownTab;
    /// <summary>
    /// Only the rows of the current page, while totalLines counts the whole board.
    /// </summary>
    public List<Line> lines = [];
    public int totalLines;

    // The board that is being downloaded or shown. Replies about any other board are ignored.
    SteamLeaderboard? board;

    Launcher Map => Launcher.All[mapIndex];
    bool IsCoop => shownTab == BoardTab.Multiplayer && multiplayerModeDropdown.Value > 0;
    /// <summary>
    /// With 60 scores, page 1 has a successor because 2 * 25 = 50 is below 60, but page 2 has none
    /// because 75 is not. With exactly 50 scores, page 1 is the last.
    /// </summary>
    bool HasNextPage => (pageIndex + 1) * scoresPerPage < totalLines;

    public void ShowMainTab() => Show(BoardTab.Main);

    public void ShowSpeedrunTab() => Show(BoardTab.Speedrun);

    public void ShowChallengeTab() => Show(BoardTab.Challenge);

    /// <summary>Does nothing: there is no leaderboard for campaigns, so this tab is hidden.</summary>
    public void ShowCampaignTab() { }

    /// <summary>
    /// The mode is set first because Show starts the download, and ChosenBoard reads the dropdown
    /// for it. Setting it without notification avoids an extra download through
    /// OnMultiplayerModeChange.
    /// </summary>
    public void ShowMultiplayerTab(bool coop)
    {
        multiplayerModeDropdown.SetWithoutNotify(coop ? 1 + Difficulty.Normal : 0);
        SwapToLeaderBoards();
        Show(BoardTab.Multiplayer);
    }

    public void InitalizeLeaderboards()
    {
        if (!SteamManager.Initialized)
            Log.Debug("Score boards not loaded as VANTOR_NO_STEAM is defined");
        UpdateMapIndexToBest();
    }

    /// <summary>Selects the region with the player's highest score.</summary>
    public void UpdateMapIndexToBest()
    {
        // A region without a score counts as the lowest possible value, so any real score beats
        // it. On a tie, and so also when there are no scores at all, the first region wins.
        mapIndex = Launcher.All.Index().MaxBy(it => Platform.BestScore(it.Item.HighScoreIdent) ?? long.MinValue).Index;
        mapDropdown.SetWithoutNotify(mapIndex);
    }

    public void OnMapChange(int index)
    {
        mapIndex = index;
        ReIndex();
    }

    public void OnRankingChange(int index) => ReIndex();

    public void OnMultiplayerModeChange(int index) => ReIndex();

    /// <summary>Loads the first page of the selected board.</summary>
    public void ReIndex()
    {
        // Clearing the total as well keeps HasNextPage false until the new board has replied.
        pageIndex = totalLines = 0;
        DownloadLeaderboards();
    }

    public void OnNextPage()
    {
        SoundController.Click();
        if (HasNextPage)
            TurnTo(pageIndex + 1);
    }

    public void OnPreviousPage()
    {
        SoundController.Clack();
        if (pageIndex > 0)
            TurnTo(pageIndex - 1);
    }

    public void DownloadLeaderboards()
    {
        if (shownTab == BoardTab.Speedrun)
        {
            // Disowns a download that is still running, so that its late reply cannot replace the
            // speed runs.
            board = null;
            var runs = OwnSpeedruns();
            ShowLines(runs, runs.Count);
            return;
        }
        var scope = (Scope)rankingTypeDropdown.Value;
        // The local variable ties the callbacks to this request, while the field may move on to a
        // later one.
        var wanted = board = ChosenBoard();
        int skipped = pageIndex * scoresPerPage;
        // Ranks start at 1 and both ends are included: page 2 skips 50 and asks for 51 to 75. The
        // three callbacks are attached before Init, so that none of its replies can be missed.
        wanted.OnInitalise = IfStillWanted(() => wanted.DownloadScores(skipped + 1, skipped + scoresPerPage, scope));
        wanted.OnDownload = IfStillWanted(() =>
            ShowLines([.. wanted.leaderboardEntries.Zip(wanted.highScoreEntries, ToLine)], wanted.TotalCount)
        );
        wanted.OnFail = IfStillWanted(() => ReloadGui(State.Failed));
        // Emptied before the redraw, so that the old page does not stay visible under the new
        // filters.
        lines = [];
        ReloadGui(State.Downloading);
        wanted.Init(scope);

        Action IfStillWanted(Action step) =>
            () =>
            {
                // Checked when the reply arrives, not when the callback is made. It drops replies
                // to replaced requests and those that come after this screen has been destroyed.
                if (board == wanted && this.Exists())
                    step();
            };
    }

    void Show(BoardTab tab)
    {
        shownTab = tab;
        // Selects the tab without its callback, which would lead back here. That keeps the strip
        // right when code, not a click, chooses the tab.
        boardTabs.Tabs[(int)tab].SetWithoutNotify(true);
        ReIndex();
    }

    void TurnTo(int page)
    {
        pageIndex = page;
        DownloadLeaderboards();
    }

    void ShowLines(List<Line> page, int total)
    {
        (lines, totalLines) = (page, total);
        ReloadGui(page.Count == 0 ? State.Empty : State.Listed);
    }

    /// <summary>
    /// The co-op case must stand before the plain multiplayer case, which would match it too. Co-op
    /// modes start at 1 in the dropdown, so mode 1 uses Boards.Coop[0]. The two challenge
    /// difficulties use neighbouring seeds, the week's seed and that plus 1.
    /// </summary>
    SteamLeaderboard ChosenBoard() =>
        shownTab switch
        {
            BoardTab.Challenge => new(Boards.Challenges[challengeDropdown.Value], BoardDataType.Challenge)
            {
                Seed = mainMenu.challengeManager.WeekSeed + challengeDropdown.Value,
            },
            BoardTab.Multiplayer when IsCoop => new(
                Boards.Coop[multiplayerModeDropdown.Value - 1],
                BoardDataType.MultiplayerCoop
            ),
            BoardTab.Multiplayer => new(Boards.Versus, BoardDataType.MultiplayerVersus),
            _ => new(Map.HighScoreIdent, BoardDataType.MapScore, Map, Map.region_name),
        };

    /// <summary>
    /// Joins the two parallel entries of one score. The row also counts as the player's own when
    /// they were the other player in a co-op game.
    /// </summary>
    Line ToLine(BoardEntry entry, HighScoreEntry score)
    {
        string? companion =
            shownTab == BoardTab.Challenge ? Locale.Text(Partner.All.ElementAtOrDefault(score.govID)?.title ?? "")
            : IsCoop ? SteamManager.NameOf(score.otherPlayerSteamId)
            : null;
        // In a leaderboard's entry, "operation" is the player's name.
        return new(
            entry.Rank,
            new(entry.Player.Id, score.operation),
            companion,
            score.score,
            SteamManager.LocalPlayer.Id is var own && (entry.Player.Id == own || score.otherPlayerSteamId == own)
        );
    }

    /// <summary>
    /// Ranks the governors by turns, fewest first, and leaves out those without a positive result.
    /// Results of 12, 0 and 9 turns become rank 1 with 9 and rank 2 with 12. Equal results still
    /// get different ranks, in the order of Partner.All.
    /// </summary>
    List<Line> OwnSpeedruns() =>
        [
            .. Partner
                .All.Select(governor => (governor, turns: governor.GetBestSpeedrunForLevel(Map)))
                .Where(run => run.turns > 0)
                .OrderBy(run => run.turns)
                .Select(
                    (run, index) =>
                        new Line(
                            index + 1,
                            SteamManager.LocalPlayer,
                            Locale.Text(run.governor.title),
                            run.turns,
                            IsOwn: false // All of them are, so there is nothing to highlight.
                        )
                ),
        ];
}
