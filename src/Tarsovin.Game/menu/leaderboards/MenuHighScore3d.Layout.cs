/*
 * Builds the widgets of the records screen and keeps those that other code changes later. The
 * constructor makes the filters, the table and the notices, and stacks the three panels on top of
 * each other, of which one is shown at a time. Tabs, dropdowns and buttons are wired here to
 * methods that load scores or swap panels. Several lists are matched by position with enums or
 * other arrays, so their order matters.
 */
namespace vantor.menu;

public partial class MenuHighScore3d
{
    const float FilterWidth = 480;

    public readonly MenuHighScoreStats3d stats = new();
    public readonly AchievementPanel achievements = new();
    public readonly TabStrip headerTabGroup;
    public readonly TabStrip boardTabs;
    public readonly Widget leaderboardsParent;
    public readonly Widget statsParent;
    public readonly Widget achievementsParent;

    public readonly Dropdown mapDropdown;
    /// <summary>
    /// Its value is cast straight to Scope for the download, so the order of its options must match
    /// that enum.
    /// </summary>
    public readonly Dropdown rankingTypeDropdown;
    public readonly Dropdown challengeDropdown;

    /// <summary>0 is versus. For co-op, the value is the difficulty plus 1.</summary>
    public readonly Dropdown multiplayerModeDropdown;
    /// <summary>
    /// Holds the caption together with the dropdown, so that hiding it removes both. The other
    /// filter roots work the same way.
    /// </summary>
    public readonly Widget mapDropFilterParent;
    public readonly Widget multiplayerModeDropdownRoot;

    public readonly RecyclingList list = Theme.List().Gap(4);
    /// <summary>
    /// Creates a row when the list needs a new one. ReloadGui passes it to the list along with
    /// Fill.
    /// </summary>
    public readonly Func<ListHighScoreItem3d> listItem = () => new();
    public readonly Label governorHeader = Theme.Overline("Governor");
    public readonly Label scoreColumnHeader = Theme.Overline("Score");
    public readonly Label results = Theme.Text().Muted();
    public readonly SpinningWheel downloadingWheel = new(64);
    public readonly Button previousButton;
    public readonly Button nextButton;

    readonly Widget challengeDropdownRoot;
    readonly Widget rankingDropdownRoot;
    readonly Image mapPicture = Theme.Picture().Cover().Fill().Set(image => image.Radius = Theme.Corner);
    readonly Image emblem = Theme.Icon(MaterialIconKind.Trophy, 112).Color(Tone.Accent).Anchor(Anchor.Center);
    readonly Label about = Theme.Paragraph().Muted();
    readonly Label hubHint = Theme
        .Caption("These are your own scores. Sign in to a hub to see other players.")
        .Wrapped();
    /// <summary>
    /// Stays empty until ReloadGui puts the hub's explanation of a failed download here.
    /// </summary>
    readonly Label failure = Theme.Paragraph().Muted().AlignCenter();
    readonly Widget emptyNotice = Theme.EmptyState(MaterialIconKind.Podium, "No scores yet. Yours could be the first.");
    readonly Widget failedNotice;

    public MenuHighScore3d(DoZOR3d mainMenu)
        : base(mainMenu)
    {
        // The strip passes a tab's position, so these actions and the captions below must follow
        // the order of BoardTab. The last action calls Show directly and so keeps the chosen mode,
        // whereas ShowMultiplayerTab would reset it.
        Action[] tabs =
        [
            ShowMainTab,
            ShowSpeedrunTab,
            ShowChallengeTab,
            ShowCampaignTab,
            () => Show(BoardTab.Multiplayer),
        ];
        boardTabs = Theme.Tabs(tab => tabs[tab](), "Main", "Speed Run", "Challenge", "Campaign", "Multiplayer");
        // Hidden but not left out, because removing it would shift Multiplayer from position 4 to
        // 3 and break the lookups by BoardTab.
        campaignTab.Active = false; // There is no leaderboard for campaigns.

        // The picture's box has a ratio of 16 to 9, so a width of 480 gives a height of 270. The
        // regions are listed in the order of Launcher.All, which lets the chosen position serve as
        // mapIndex. The challenge's position picks both its board and its seed. Closing the
        // sign-in calls ReIndex, so the scores are then loaded again.
        var filters = Column(
            Stack(Theme.Well().Fill(), mapPicture, emblem).Height(FilterWidth * 9 / 16),
            about,
            mapDropFilterParent = Filter(
                "Region",
                mapDropdown = Theme.Dropdown(Launcher.All.Select(map => map.region_name), 0, OnMapChange)
            ),
            challengeDropdownRoot = Filter(
                "Difficulty",
                challengeDropdown = Theme.Dropdown(["Normal", "Brutal"], 0, _ => ReIndex())
            ),
            multiplayerModeDropdownRoot = Filter(
                "Mode",
                multiplayerModeDropdown = Theme.Dropdown(
                    ["Versus", "Co-Op: Casual", "Co-Op: Normal", "Co-Op: Brutal", "Co-Op: Mega Brutal"],
                    0,
                    OnMultiplayerModeChange
                )
            ),
            rankingDropdownRoot = Filter(
                "Ranking",
                rankingTypeDropdown = Theme.Dropdown(["Global", "Friends"], 0, OnRankingChange)
            ),
            Spacer(),
            hubHint,
            new SignInButton(onClosed: ReIndex).button
        );
        // The retry calls DownloadLeaderboards, not ReIndex, and so asks for the same page again.
        failedNotice = Column(
                Theme.Icon(MaterialIconKind.CloudOffOutline, 64).Color(Theme.Warning),
                Theme.Subheading("The scores could not be downloaded"),
                failure.Width(560),
                Theme.QuietButton("Try again", DownloadLeaderboards, MaterialIconKind.Refresh)
            )
            .Gap(16)
            .Centered();
        // The header's right padding of 32 equals the list's 16 plus the 16 inside each row, which
        // keeps the columns aligned. The wheel's column lies on top of the list and the notices,
        // and ReloadGui switches off only the wheel inside it. It must therefore let clicks
        // through, or the list and the retry button would be blocked.
        var table = Theme.Well(
            ListHighScoreItem3d
                .Columns(Theme.Overline("Rank"), Theme.Overline("Player"), governorHeader, scoreColumnHeader)
                .Pad(16, 0, 32, 0),
            Stack(
                    list.Pad(0, 0, 16, 0),
                    emptyNotice,
                    failedNotice,
                    Column(downloadingWheel.Node).Centered().ClickThrough()
                )
                .Grow(),
            Row(
                    results.Grow(),
                    previousButton = Theme.IconButton(
                        MaterialIconKind.ChevronLeft,
                        "Previous page",
                        OnPreviousPage,
                        filled: true
                    ),
                    nextButton = Theme.IconButton(MaterialIconKind.ChevronRight, "Next page", OnNextPage, filled: true)
                )
                .Gap(8)
                .Pad(16, 0)
                .AlignMiddle()
        );
        // OnPreviousPage and OnNextPage play their own sounds, as they also serve the keys.
        // Without this, a click on a button would sound twice.
        previousButton.Silent = nextButton.Silent = true;

        // Matched by position with Mode, like the captions of the segments.
        Action[] panels = [SwapToLeaderBoards, SwapToStats, SwapToAchievements];
        headerTabGroup = Theme.Segments(panel => panels[panel](), "Leaderboards", "Statistics", "Achievements");
        leaderboardsParent = Column(
                boardTabs,
                Row(filters.Gap(16).Width(FilterWidth), table.Pad(16, 16, 0, 16).Grow()).Gap(32).Grow()
            )
            .Gap(16);
        // These two start hidden to agree with currentPanel, which starts as Leaderboards, since
        // the constructor does not call RefreshPanel.
        statsParent = Stack(stats).Inactive();
        achievementsParent = Stack(achievements).Inactive();
        Theme
            .Page(
                Row(Theme.Title("Records").Grow(), headerTabGroup.Width(720)).AlignMiddle(),
                OnBack,
                Theme.Panel(Stack(leaderboardsParent, statsParent, achievementsParent).Grow()).Pad(32).Grow()
            )
            .With(this);
    }

    /// <summary>
    /// Enum values serve as positions in the two strips, so these lookups hold only while the
    /// captions keep the order of Mode and BoardTab.
    /// </summary>
    public Toggle leaderboardTab => headerTabGroup.Tabs[(int)Mode.Leaderboards];
    public Toggle statTab => headerTabGroup.Tabs[(int)Mode.Stats];
    public Toggle achievementTab => headerTabGroup.Tabs[(int)Mode.Achievements];
    public Toggle mainTab => boardTabs.Tabs[(int)BoardTab.Main];
    public Toggle speedrunTab => boardTabs.Tabs[(int)BoardTab.Speedrun];
    public Toggle campaignTab => boardTabs.Tabs[(int)BoardTab.Campaign];
    public Toggle multiplayerTab => boardTabs.Tabs[(int)BoardTab.Multiplayer];

    static Widget Filter(string english, Dropdown choice) => Column(Theme.Overline(english), choice).Gap(8);
}
