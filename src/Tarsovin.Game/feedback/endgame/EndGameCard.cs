/*
 * Chooses the title, message, icon and picture that tell how a game ended. InitWithScoreCard is
 * the entry: it asks GetEndCardInfo for the texts and the icon's state, then switches the sprites
 * and fills the speed-run line. GetEndCardInfo tries the message of a match first, then the
 * ordinary victory or defeat message, and lets a special reason such as a destroyed dam replace
 * the result. In the message methods the first case that fits wins, so the order of the tests
 * decides what the player reads.
 */
using static vantor.game.ScoreCard;

namespace vantor.ui;

/// <summary>The first page after a game: how it ended, and why.</summary>
public partial class EndGameCard : GameOverCard
{
    const int MaxTurnsShown = 9999;

    /// <summary>Consumes the back key, because there is no previous page.</summary>
    public override bool OnBackButton(ButtonEvents.Key key) => true;

    public override void OnWillShow(ICard<GameOverWindow>? previous)
    {
        base.OnWillShow(previous);
        // Reads the window's score card, not the one given to InitWithScoreCard; without one the
        // background shows a defeat.
        window.background.SwitchState(window.scoreCard is { gameWin: true } ? "win" : "lose");
    }

    public void InitWithScoreCard(ScoreCard card)
    {
        (result.Text, resultMessage.Text, string icon) = GetEndCardInfo(card);
        endGameIcon.SwitchState(icon);
        // The scene knows three states, so the icon's other names are reduced to them:
        // "brutal_challenge_win" becomes "win" and "lose VIP" becomes "lose".
        scene.SwitchState(
            icon == "lose dam" ? icon
            : card.gameWin ? "win"
            : "lose"
        );
        ShowGameMode();
        speedrunText.Active = launch.isSpeedrun;
        if (launch.isSpeedrun)
            speedrunText.Text = RecordLine(card);
    }

    /// <summary>Returns the title and the message, both translated, and the state of the icon.</summary>
    public (string title, string message, string icon) GetEndCardInfo(ScoreCard card)
    {
        // A win is tested first, so an undecided match that counts as won still reads "Victory".
        string title =
            card.gameWin ? Locale.Text("Victory")
            : IsUndecided ? Locale.Text("Connection Lost")
            : Locale.Text("Defeat");
        string message = MatchMessage(card) ?? (card.gameWin ? VictoryMessage() : DefeatMessage(card));
        string icon = card.gameWin ? "win" : "lose";
        // The prefix makes names that EndGameArt.Outcome knows, such as "standard_challenge_win";
        // in a campaign the plain "win" or "lose" stays.
        if (!launch.isCampaign && launch.isChallenge)
            icon = (launch.difficulty == Difficulty.Brutal ? "brutal_challenge_" : "standard_challenge_") + icon;

        // A special reason replaces title and message. Its icon replaces the other only for a
        // disaster: CampaignForfeit has its own text, but DisasterIcon gives null and the icon
        // chosen above stays.
        return SpecialLoss(card.reason) is (var specialTitle, var specialMessage)
            ? (Locale.Text(specialTitle), Locale.Text(specialMessage), DisasterIcon(card.reason) ?? icon)
            : (title, message, icon);
    }

    /// <summary>The icon for a defeat by a disaster; null for other defeats.</summary>
    public static string? DisasterIcon(CustomReason reason) =>
        reason switch
        {
            CustomReason.DamDestroyedDidStart
            or CustomReason.DamDestroyedNotStarted
            or CustomReason.LipDestroyedDidStart
            or CustomReason.LipDestroyedNotStarted => "lose dam",
            CustomReason.VipDestroyed => "lose VIP",
            _ => null,
        };

    /// <summary>
    /// Returns English source texts, which GetEndCardInfo translates, unlike the message methods
    /// below, which return translated text. Null means that the reason has no text of its own.
    /// </summary>
    static (string title, string message)? SpecialLoss(CustomReason reason) =>
        reason switch
        {
            CustomReason.DamDestroyedDidStart => (
                "Dam Destroyed",
                "Operation {operation} failed to repair the dam in time. In {year} the dam collapsed and the region was catastrophically flooded."
            ),
            CustomReason.DamDestroyedNotStarted => (
                "Dam Destroyed",
                "Operation {operation} failed to start repairs on the dam. In {year} the dam collapsed and the region was catastrophically flooded."
            ),
            CustomReason.VipDestroyed => (
                "Embassy Destroyed",
                "Operation {operation} failed when the embassy was destroyed by insurgents. The region destabilised too far to be recovered."
            ),
            CustomReason.CampaignForfeit => (
                "Region Lost",
                "Operation {operation} lost the region due to forfeiting the map."
            ),
            CustomReason.LipDestroyedDidStart => (
                "{lip_name} Destroyed",
                "Operation {operation} failed to complete the {lip_name} in time. In {year} the {lip_name} collapsed and the region's economy collapsed."
            ),
            CustomReason.LipDestroyedNotStarted => (
                "{lip_name} Destroyed",
                "Operation {operation} failed to start work on the {lip_name}. In {year} the {lip_name} collapsed and the region's economy collapsed."
            ),
            _ => null,
        };

    string VictoryMessage()
    {
        // With 5 gauntlets, 4 completed still points to the next region, and the fifth brings the
        // closing message.
        if (launch.campaign is { } campaign)
            return campaign.GetNumCompleted() < campaign.gauntlets.Count
                ? Locale.Text("Operation {operation} has successfully stabilised this region. Now onto the next!")
                : Locale.Text(
                    "Operation {operation} successfully stabilised the whole region in {year} and defeated insurgents across all the regions."
                );
        if (launch.isChallenge)
            return Locale.Text("Congratulations! You have successfully completed this week's {challenge_type}!");
        return world.simulation.peace_complete
            ? Locale.Text(
                "Operation {operation} successfully stabilised the whole region in {year} by signing a peace deal with the Insurgents. People have hope for the future."
            )
            : Locale.Text(
                "Operation {operation} successfully stabilised the whole region in {year} and defeated the Insurgents. People have hope for the future."
            );
    }

    string DefeatMessage(ScoreCard card)
    {
        if (launch.isCampaign)
            return world.simulation.campaign_extra_life
                ? Locale.Text("You have lost this region! But your campaign is not over...")
                : Locale.Text("You have lost the region! Your campaign is now over.");
        if (launch.isChallenge)
            return Locale.Text(
                "Commiserations! You have failed this week's {challenge_type}. Better luck next time..."
            );
        // The pattern also matches when nexus is null, so a missing headquarters counts as
        // destroyed.
        if (world.nexus is not { health: > 0 })
            return Locale.Text(
                "Insurgents destroyed {operation} headquarters in {year}. The region collapses into chaos."
            );
        // With Reputation left, the text below about running out of it would be wrong, so this one
        // names no cause.
        if (card.authority > 0)
            return Locale.Text("You have unfortunately lost the region.");
        var cause = world.simulation.GetLoseTip();
        return Locale.Text(
            "Operation {operation} ran out of Reputation in {year}, primarily due to {0}. {1}.",
            cause.lose_reason,
            cause.TipWithoutStop
        );
    }

    /// <summary>
    /// Returns a translated message for an end that the other player or the connection explains, or
    /// null to leave it to VictoryMessage or DefeatMessage.
    /// </summary>
    string? MatchMessage(ScoreCard card)
    {
        if (Match is not { } match)
            return null;
        var other = match.opponentWorldInfo;
        // Comes before the other tests, so a mismatch hides any message about disconnecting or
        // giving up.
        if (match.network.hasDetectedModifiedPacket || match.cheatDetector.AnyCheatDetected || other.opponentCheated)
            return Locale.Text("Game versions do not match");
        if (card.reason == CustomReason.PlayerDisconnect)
            return DisconnectionMessage(match, card.gameWin);
        if (match.referee.IsConcededByOther)
            return Locale.Text("{other_player} has given up the match.");
        if (match.referee.IsConceded && !card.gameWin)
            return Locale.Text("You gave up the match.");
        // Outside versus, only the other player's lost headquarters still needs a message; the
        // tests below compare two rival regions.
        if (!IsVersus)
            return card.reason == CustomReason.OpponentHQLost
                ? Locale.Text("{other_player} has lost {other_region}, and the operation cannot go on alone.")
                : null;
        // If this world meets a losing condition itself, DefeatMessage explains it; otherwise the
        // defeat is put down to the other player's success.
        if (!card.gameWin)
            return world.CheckLose(includeScoreCard: false)
                ? null
                : Locale.Text("{other_player} stabilised their region first.");
        // The player won by their own stability, so VictoryMessage fits. Past this line the win is
        // put down to the other player's defeat, and their Reputation tells which kind: 0 or less
        // means it ran out, otherwise the headquarters fell.
        if (world.simulation.stability >= world.simulation.stability_target)
            return null;
        return other.coopOpponentReputation <= 0
            ? Locale.Text("{other_player} lost all their Reputation and has been defeated.")
            : Locale.Text("{other_player} lost their HQ and has been defeated.");
    }

    static string DisconnectionMessage(MultiplayerController match, bool hasWon)
    {
        string message =
            match is { referee.IsUndecided: true, RankAtStake: > 0 }
                ? Locale.Text(
                    "You lost the connection to the match. Your rank is restored when you next sign in, unless the other player was still in the match."
                )
            : match.referee.IsCutOff && hasWon
                ? Locale.Text("{other_player} had already lost when your connection failed.")
            : match.network.hasLostHub && !hasWon ? Locale.Text("You lost the connection to the match.")
            : Locale.Text("The other player has disconnected.");
        // Co-op only: a next stage adds a second line, and null from NextStageWith leaves the
        // message as it is.
        return match.isCoop && CoopCampaignManager.NextStageWith(match.cachedOpponentID) is { } stage
            ? message + "\n" + Locale.Text("Your campaign together goes on from Stage {0}.", stage)
            : message;
    }

    void ShowGameMode()
    {
        gamemodeHolder.Active = launch.isSpeedrun || launch.isScenario;
        // A scenario played as a speed run shows the speed-run icon. The icon keeps its old state
        // while the holder is hidden.
        if (gamemodeHolder.Active)
            gamemodeIcon.SwitchState(launch.isSpeedrun ? "speedrun" : "scenario");
    }

    string RecordLine(ScoreCard card)
    {
        if (card.new_best_speed)
            return Locale.Text("New Record - {0} turns", Locale.Number(card.gameturn, 0));
        int record = world.partner.GetBestSpeedrunForLevel(launch.meta);
        // A record of 0 or less shows as "-", and one of 12000 shows as 9999.
        string turns = record > 0 ? Locale.Number(Math.Min(record, MaxTurnsShown)) : Locale.Text("-");
        return Locale.Text("You failed to beat your record of {0} turns", turns);
    }
}
