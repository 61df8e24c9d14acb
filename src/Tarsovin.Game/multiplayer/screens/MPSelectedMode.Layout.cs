/*
 * Lays out the page of one multiplayer mode, with the mode, the player's standing and the play
 * buttons on one side and the leaderboard on the other. It is built once for both modes: the
 * fields hold the widgets whose text, picture or visibility is set when the page is shown. The
 * four possible states of the board share one place, and the rows are created up front and reused
 * for each download. A small component at the end defines one such row.
 */
namespace vantor.menu;

public partial class MPSelectedMode
{
    /// <summary>
    /// There are as many rows as scores requested. ShowScores fills them and hides those without an
    /// entry.
    /// </summary>
    public readonly MPSelectedLeaderboardEntry[] rows =
    [
        .. Enumerable.Range(0, RowsShown).Select(_ => new MPSelectedLeaderboardEntry()),
    ];
    public readonly Label playerName = Theme.Heading().Typed();
    public readonly Label playerRank = Theme.Paragraph().Muted();

    readonly MultiplayerMenuGamesInProgress gamesInProgressBar = new();
    readonly Label gameModeText = Theme.Title();
    /// <summary>
    /// The state names must match the strings given to SwitchState when the page becomes visible.
    /// </summary>
    readonly StateSprite gameModeIcon = new StateSprite(Theme.Picture().Size(56))
        .State("coop", LobbyLook.ModeGlyph(isCoop: true), Theme.Gold)
        .State("versus", LobbyLook.ModeGlyph(isCoop: false), Theme.Gold);
    readonly Image modePicture = Theme.Picture().Cover().Fill().Set(image => image.Radius = Theme.Corner);
    readonly Image steamAvatar = Theme.Picture().Size(112).Set(image => image.Radius = Theme.Corner);
    readonly StateSprite playerRankEgoBadge = LobbyLook.Badge(112);
    readonly Button coopManualButton;
    readonly Button versusManualButton;

    readonly Label leaderboardDescription = Theme.Text().Muted();
    readonly Label leaderboardScoreTitle = Theme.Overline();
    /// <summary>
    /// The spinner, the two messages and the rows lie in the same stack below, so one of them has
    /// to be activated at a time, which ShowBoardState does.
    /// </summary>
    readonly Widget leaderboardLoadingSpinner = Stack(Theme.Spinner(64).Anchor(Anchor.Center));
    readonly Widget boardEmpty = Theme.EmptyState(
        MaterialIconKind.Podium,
        "Nobody is on this board yet. Be the first."
    );
    readonly Widget boardFailed = Theme.EmptyState(
        MaterialIconKind.CloudOffOutline,
        "The hub did not send its scores."
    );
    readonly Widget boardRows;

    public MPSelectedMode(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        // Empty at this point. FillPlayerDetails supplies the picture, name, rank and badge for
        // the current mode.
        var standing = Theme
            .Card(steamAvatar, Column(playerName, playerRank).Gap(8).AlignMiddle().Width(0).Grow(), playerRankEgoBadge)
            .AsRow()
            .Gap(24)
            .Pad(24);
        // Both manual buttons are built, and OnWillBecomeVisible activates the one for the current
        // mode.
        coopManualButton = Manual("Co-Op Manual", mainMenu.GoCoopManual);
        versusManualButton = Manual("Versus Manual", mainMenu.GoVersusManual);
        var modePanel = Theme.Panel(
            Row(gameModeIcon, gameModeText).Gap(16).AlignMiddle(),
            Stack(modePicture).Grow(),
            standing,
            Theme
                .MainButton("Quick Match", () => SignInPopup.Require(OnQuickMatchPressed), MaterialIconKind.Play)
                .Height(88),
            Theme.MenuButton(
                MaterialIconKind.AccountPlus,
                "Play with a Friend",
                "Invite somebody on this hub",
                () => SignInPopup.Require(OnPlayWithFriendPressed)
            ),
            coopManualButton,
            versusManualButton
        );

        boardRows = Column(rows.Select(row => row.Node)).Gap(8);
        var board = Theme.Panel(
            Row(
                    Column(Theme.Heading("Leaderboard"), leaderboardDescription).Grow(),
                    Theme.QuietButton("Full Leaderboards", OnFullLeaderboardsPressed, MaterialIconKind.Podium)
                )
                .Gap(16)
                .AlignMiddle(),
            Row(Theme.Overline("Rank").Width(80), Theme.Overline("Player").Grow(), leaderboardScoreTitle).Pad(24, 0),
            Stack(leaderboardLoadingSpinner, boardEmpty, boardFailed, boardRows).Grow()
        );
        var content = Row(modePanel.Pad(32).Gap(16).Width(MenuLook.SideWidth + 120), board.Pad(32).Gap(16).Grow());
        Theme.Page(gamesInProgressBar, OnBack, content.Gap(24).Grow()).With(this);

        static Button Manual(string title, Action open) =>
            Theme.MenuButton(MaterialIconKind.BookOpenVariant, title, "How this mode is played", open);
    }
}

/// <summary>One of the ten best players in versus, or pairs in co-op.</summary>
public class MPSelectedLeaderboardEntry : Component
{
    /// <summary>
    /// The width equals that of the "Rank" title above the rows. Change both together, or the
    /// columns no longer line up.
    /// </summary>
    public readonly Label rank = Theme.Figure().Muted().Width(80);
    public readonly Label playerName = Theme.Text().FontSize(Theme.Large).Typed().Width(0).Grow();
    public readonly Label score = Theme.Money();

    /// <summary>
    /// The side padding of 24 is the same as in the row of column titles, for the same alignment.
    /// </summary>
    public MPSelectedLeaderboardEntry() =>
        Theme.Card(rank, playerName, score).AsRow().Gap(0).Pad(24, 0).Height(62).With(this);
}
