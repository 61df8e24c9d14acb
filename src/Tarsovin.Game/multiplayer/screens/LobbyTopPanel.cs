/*
 * Fills the lobby's top panel from the multiplayer controller and opens the staff and statistics
 * views. Init sets what depends on the mode and then calls Refresh, which rereads the names,
 * pictures, advisers, ranks and badges. After creation, four events of the controller and its
 * lobby call Refresh as well, so a change needs no details passed along. The popups read their
 * numbers when a button is pressed and keep nothing in the panel.
 */
namespace vantor.ui;

/// <summary>
/// The panel at the top of the lobby's screens, with the ranks and advisers of both players and the name of the
/// operation.
/// </summary>
public partial class LobbyTopPanel : Component
{
    readonly DoZOR3d dozor;

    DozorMultiplayerController Multiplayer => dozor.multiplayer;
    SteamPlayerData? OtherPlayer => Multiplayer.network.GetOtherPlayer();

    /// <summary>
    /// The rank is converted to a tier, which supplies both the league's name and the icon. Show
    /// may return null, in which case there are no buttons to hide.
    /// </summary>
    public static void ShowStatsPopup(string playerName, int winCount, int highestRank) =>
        MenuPopup
            .Show(
                MenuPopup.FindRoot(),
                playerName,
                Locale.Text(
                    "<b>Total Multiplayer VS Wins</b>\n{0}\n\n<b>Highest Difficulty League Achieved</b>\n{1}",
                    winCount,
                    VersusManager.GetTierForRank(highestRank).GetIdent()
                ),
                icon: Insignia.OfTier(VersusManager.GetTierForRank(highestRank).Index),
                template: MenuPopup.VersusStatsTemplate
            )
            ?.HideAllButtons();

    /// <summary>
    /// Must be called again when the mode changes: Refresh does not switch the glyph or the name's
    /// layout, nor does it reload the local advisers.
    /// </summary>
    public void Init(bool isCoop)
    {
        local.ShowStaff(App.sharedSettings.multiplayerStaff);
        modeSprite.SwitchState(isCoop ? "coop" : "vs");
        (coopOperationParent.Active, versusOperationParent.Active) = (isCoop, !isCoop);
        Refresh();
    }

    public void Refresh()
    {
        bool isPair = Multiplayer.HasBothPlayers;
        local.animal.Picture = Animal.Own.LoadSprite();
        opponent.animal.Picture = (Multiplayer.opponentAnimal ?? Animal.defaultAnimal).LoadSprite();
        local.playerName.Text = Lobbies.NameOf(Lobbies.LocalUser);
        // OtherPlayer is null until somebody has joined, and the search message takes the name's
        // place.
        opponent.playerName.Text = OtherPlayer?.playerDisplayName ?? Locale.Text("Searching for player...");

        operationHeader.Text = Multiplayer.CoopOperationName;
        // Puts each word on its own line: "Red Dawn" becomes "Red" above "Dawn".
        versusLocalOperationName.Text = Multiplayer.localPlayerDetails.operationName.Replace(' ', '\n');
        versusOpponentOperationName.Text = Multiplayer.opponentPlayerDetails.operationName.Replace(' ', '\n');
        // Opacity hides the names without deactivating them, so the active state that Init chose
        // for their parents is left alone.
        foreach (var name in (Widget[])[operationHeader, versusLocalOperationName, versusOpponentOperationName])
            name.Opacity = isPair ? 1 : 0;
        opponent.ShowPresent(isPair);
        // An empty set clears the icons of an opponent who has left.
        opponent.ShowStaff(isPair ? Multiplayer.opponentStaff : new());
        UpdateRank();
        UpdateLevel();

        // Statistics are offered in ranked versus matches, that is, neither in co-op nor in a
        // lobby for friends. The opponent's button also needs an opponent.
        bool isRanked = !Multiplayer.IsCoop && !Multiplayer.lobby.isFriendsOnly;
        (local.statsButton.Active, opponent.statsButton.Active) = (isRanked, isRanked && isPair);
    }

    public void UpdateRank()
    {
        var (coop, versus) = (Multiplayer.campaignManager, Multiplayer.versusManager);
        (local.rank.Text, opponent.rank.Text) = Multiplayer.IsCoop
            ? (Locale.Text("Rank {0}", coop.coopRank), Locale.Text("Rank {0}", coop.coopOpponentRank))
            : (Locale.Text("Skill {0}", versus.rank), Locale.Text("Skill {0}", versus.opponentVersusRank));
    }

    public void UpdateLevel()
    {
        var (coop, versus) = (Multiplayer.campaignManager, Multiplayer.versusManager);
        local.levelBadge.ShowBadge(Multiplayer.IsCoop ? coop.coopLevel : versus.GetLocalBadgeLevel());
        opponent.levelBadge.ShowBadge(Multiplayer.IsCoop ? coop.coopOpponentLevel : versus.GetOpponentTier().badge);
    }

    public void GoStaff() => dozor.GoForward(dozor.staffSelect);

    public void GoStatsLocal() => ShowStats(local.playerName.Text, Platform.GetStat);

    public void GoStatsOpponent()
    {
        // Does nothing without another player. A statistic that the hub does not return counts as
        // 0.
        if (OtherPlayer is { } other)
            ShowStats(other.playerDisplayName, name => SteamManager.Hub.GetUserStat(other.steamID, name) ?? 0);
    }

    protected override void WhenCreated()
    {
        Multiplayer.animalChange += Refresh;
        Multiplayer.onOperationNameChange += Refresh;
        Multiplayer.onStaffChange += Refresh;
        Multiplayer.lobby.onLobbyUIUpdate += Refresh;
    }

    /// <summary>
    /// The reader is passed in so that the same popup serves the local player's statistics and
    /// those fetched by the opponent's ID.
    /// </summary>
    static void ShowStats(string playerName, Func<string, int> read) =>
        ShowStatsPopup(
            playerName,
            read(TrackedStats.VERSUS_WIN_COUNT),
            // The best rank is only stored after a match.
            Math.Max(read(TrackedStats.VERSUS_BEST_RANK), read(TrackedStats.VERSUS_RANK))
        );
}
