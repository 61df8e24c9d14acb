/*
 * Switches the card to its versus layout and fills both columns. ShowVersus sets the names and the
 * verdict, then calls ToggleVersusUI, which swaps the nodes and chooses the opponent's figures.
 * Those come from PopulateVersusStats if it has already run, and otherwise from
 * ShowLastKnownOpponent. The flag versusStatsPopulated links the two, so final figures may arrive
 * before or after the layout is shown without being overwritten by older ones.
 */
namespace vantor.ui;

// In a versus match, the player's figures are to the left of the titles, and the usual column shows the opponent's.
public partial class EndStatsCard3d
{
    /// <summary>
    /// Whether the opponent has sent their final figures. Until then, the last ones from the match are shown.
    /// </summary>
    public bool versusStatsPopulated;

    /// <summary>
    /// Gives an empty text when the opponent's data or tier is missing.
    /// </summary>
    string OpponentTier => launch.opponentData?.tierBundle?.GetIdent() ?? "";

    /// <summary>
    /// Fills the left column only. Turns and score come from the score card, the other figures from
    /// the local simulation as it stands at the time of the call.
    /// </summary>
    public override void PopulateVersusLocalStats(ScoreCard card)
    {
        var global = world.simulation;
        versusTurnsText.Text = Locale.Number(card.gameturn, 0);
        versusSupportText.Text = Locale.Percent(global.gov_supporter_perc);
        versusStabilityText.Text = Figures.Stability(Figures.Progress(global));
        versusDifficultyText.Text = launch.multiplayerMetadata?.tierInfo.GetIdent() ?? "";
        versusReputationText.Text = Locale.Number(global.authority, 0);
        versusLocalPointsText.Text = Locale.Number(card.score, 0);
    }

    public override void ToggleVersusUI(bool isVersus)
    {
        // A new part for versus matches must be listed here as well as built, or it keeps the
        // state the constructor gave it.
        Node[] versusOnly =
        [
            versusTurnsText,
            versusSupportText,
            versusStabilityText,
            versusDifficultyText,
            versusReputationText,
            localAnimal,
            opponentAnimal,
            versusParent,
            versusBackground,
            versusBackgroundGrad,
            versusDivider,
            versusPointsParent,
            operationNamesParent,
        ];
        Node[] soloOnly =
        [
            peaceParent,
            scoreTotalParent,
            governorParent,
            starContainer,
            nonVersusOperationTitle,
            leftIcon,
            rightIcon,
        ];
        foreach (var part in versusOnly)
            part.Active = isVersus;
        foreach (var part in soloOnly)
            part.Active = !isVersus;
        // A title stands between two figures in a versus match, so it is centred. With a single
        // figure it goes back to the left.
        foreach (var title in new[] { difficultyTitle, stabilityTitle, reputationTitle, supportTitle, turnsTitle })
            title.Alignment = isVersus ? Anchor.Center : Anchor.Left;
        if (!isVersus)
            return;

        stabilityTitle.English = "Stability";
        // ShowOutcome leaves the stripes alone in a versus match, so they are set here, for the
        // five rows that remain.
        foreach (var bar in versusBlackBarsLight)
            bar.SwitchState("none");
        foreach (var bar in versusBlackBarsDark)
            bar.SwitchState("normal");
        // The final figures are already in their labels. Only the tier is written again, because
        // PopulateVersusStats skips it when the card has no parent yet.
        if (versusStatsPopulated)
            difficulty.Text = OpponentTier;
        else
            ShowLastKnownOpponent();
    }

    public override void PopulateVersusStats(
        string turns,
        string support,
        string stability,
        string difficulty,
        string reputation,
        string score,
        int rank
    )
    {
        // From here on ToggleVersusUI no longer falls back to the last known figures, which would
        // replace the ones set below.
        versusStatsPopulated = true;
        this.turns.Text = turns;
        govSupporterPerc.Text = support;
        stabilityPerc.Text = stability;
        // OpponentTier reads launch, which goes through window and throws without a parent. When
        // the figures come that early, ToggleVersusUI fills in the tier later.
        if (parent != null)
            this.difficulty.Text = OpponentTier;
        authority.Text = reputation;
        versusOpponentPointsText.Text = score;
    }

    public void ContextMenuShowVSUI() => ToggleVersusUI(true);

    public void ContextMenuHideVSUI() => ToggleVersusUI(false);

    void ShowVersus(ScoreCard card)
    {
        leftOperationName.Text = launch.operationName;
        rightOperationName.Text = launch.opponentData?.operationName ?? "";
        // An interrupted match has no verdict, so the card's gameWin is not shown as one. The
        // large title carries the result, and the smaller victoryText is hidden.
        operation.Text = IsUndecided
            ? Locale.Text("Connection Lost").ToUpperInvariant()
            : Locale.Text(card.gameWin ? "VICTORY" : "DEFEAT");
        operation.Height(72).FontSize(56).Centered();
        victoryText.Active = false;
        ToggleVersusUI(true);
    }

    void ShowLastKnownOpponent()
    {
        // Without a copy of the opponent's world there is nothing to show, and the labels keep
        // what they had.
        if (world.simulation.opponentWorld is not { } other)
            return;
        // The opponent's points are known only from the final figures, so a placeholder stands
        // here until PopulateVersusStats replaces it.
        versusOpponentPointsText.Text = Locale.Text("NA");
        turns.Text = Locale.Number(other.opponentGameTurn);
        govSupporterPerc.Text = Locale.Percent(other.coop_opponent_gov_supporter_perc);
        stabilityPerc.Text = Figures.Stability(other.versus_average_zone_stability_progress);
        authority.Text = Locale.Number(other.coopOpponentReputation, 0);
        // The tier is worked out from the opponent's rank only in a lobby that is not limited to
        // friends. If there is no match or no opponent data, the pattern fails and OpponentTier is
        // used.
        difficulty.Text =
            Match is { network.lobbyManager.isFriendsOnly: false } && launch.opponentData is { } opponent
                ? VersusManager.GetTierForRank(opponent.versusRank).GetIdent()
                : OpponentTier;
    }
}
