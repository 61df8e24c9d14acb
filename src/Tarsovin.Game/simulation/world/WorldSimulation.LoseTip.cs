/*
 * Picks the cause of lost reputation to show the player, with advice and its share of the total
 * loss. GetLoseTip sums the losses through LossTo, asks FindWorstLoss for a cause and a timing,
 * and looks the pair up in Advice. Losses are negative numbers throughout, so the worst one is the
 * minimum. LossCause ties the steps together: its values are positions in the bundle array and are
 * cast both ways.
 */
namespace vantor.game;

public partial class WorldSimulation
{
    /// <summary>The indices of the losses in the region window's reputation bundles.</summary>
    enum LossCause
    {
        /// <summary>
        /// Lies outside the bundle array and has no entry in Advice, so choosing it leads to the
        /// "unclear" result.
        /// </summary>
        Unclear = -1,
        InsurgentActivity = 0,
        Redeployment = 1,
        Corruption = 2,
        LackOfStability = 3,
        GovernmentActions = 4,
        Opium = 7,
        /// <summary>
        /// FindWorstLoss compares with this value to recognise multiplayer causes, so those must
        /// keep the highest numbers.
        /// </summary>
        OtherPlayer = 8,
        MultiplayerInitiatives = 9,
    }

    /// <summary>Which loss the advice is about.</summary>
    enum LossTiming
    {
        /// <summary>The largest loss, if it is also the fastest at the moment or the game is over.</summary>
        Ongoing,

        /// <summary>Another loss, which is the fastest at the moment.</summary>
        Recent,

        /// <summary>The largest loss, if it has slowed down and no other is fast at the moment.</summary>
        Past,
    }

    AuthorityCard.Bundle[] ReputationBundles => world.gameView.region.bundles;

    /// <summary>Returns the main cause of lost reputation.</summary>
    public LoseReason GetLoseTip()
    {
        // Bundles may also hold gains, which offset losses here: a cause at -6 with a total of -4
        // gives a proportion of 1.5.
        float total =
            LossTo(LossCause.InsurgentActivity)
            + LossTo(LossCause.Corruption)
            + LossTo(LossCause.LackOfStability)
            + LossTo(LossCause.Redeployment)
            + LossTo(LossCause.GovernmentActions)
            + LossTo(LossCause.Opium);
        if (world.launchdata.isMultiplayer)
            total = total + LossTo(LossCause.OtherPlayer) + LossTo(LossCause.MultiplayerInitiatives);

        var (cause, timing) = FindWorstLoss();
        // Advice returns null for Unclear and for bundle positions without a named cause. The
        // result then carries -3 instead of a computed share, but still the real total.
        if (Advice(cause, timing) is not var (title, advice))
            return new LoseReason
            {
                lose_reason = Locale.Text("unclear"),
                lose_tip = Locale.Text("Very unclear"),
                proportion_of_loss = -3f,
                total_relevant_auth_loss = total,
            };

        // A loss of -6 in a total of -10 gives a proportion of 0.6. A total of 0 is handled
        // separately to avoid dividing by zero.
        return new LoseReason
        {
            lose_reason = Locale.Text(title),
            lose_tip = Locale.Text(advice),
            past_lose_tip = timing == LossTiming.Past,
            proportion_of_loss = total == 0f ? 0f : LossTo(cause) / total,
            total_relevant_auth_loss = total,
        };
    }

    float LossTo(LossCause cause)
    {
        // ElementAtOrDefault yields null for a position outside the array, including -1, so such a
        // cause counts as 0.
        float booked = ReputationBundles.ElementAtOrDefault((int)cause)?.lastValue ?? 0f;
        // The other player's loss comes from the opponent's world, not from the bundle. Its two
        // amounts are netted and a surplus is cut to 0: 3 and -5 give -2, while 5 and -3 give 0.
        // Insurgent losses stop counting after peace or a control victory.
        return cause switch
        {
            LossCause.InsurgentActivity when peace_or_control_victory => 0f,
            LossCause.OtherPlayer => opponentWorld is { } other
                ? MathF.Min(0f, other.coop_auth_gain_recieve + other.coop_auth_loss_recieve)
                : 0f,
            LossCause.MultiplayerInitiatives => MathF.Min(0f, booked),
            _ => booked,
        };
    }

    (LossCause cause, LossTiming timing) FindWorstLoss()
    {
        var overall = new Extrema<LossCause>();
        var recent = new Extrema<LossCause>();
        // The threshold grows with the reputation missing: at 60 of 100, a bundle must be below -4
        // to count as recent. At the maximum, any loss passes.
        float significant = -0.1f * (max_authority - authority);
        foreach (var (place, bundle) in ReputationBundles.Index())
        {
            if (bundle.indicatesLoss && bundle.lastValue < significant)
                recent.Consider(bundle.RecentChange(), (LossCause)place);
            // The ranking uses lastValue as booked, without the adjustments LossTo makes.
            overall.Consider(bundle.lastValue, (LossCause)place);
        }

        var largest = overall.minimaData.FirstOrDefault();
        bool anyRecent = recent.observations > 0;
        bool isGameOver = world.playerScoreCard != null;
        // The anyRecent test must come first, because minimaData[0] needs at least one entry. Once
        // a score card exists, the largest loss is reported whatever is happening now.
        if ((anyRecent && recent.minimaData[0] == largest) || isGameOver)
            return (largest, LossTiming.Ongoing);
        // Suppose Corruption is the largest loss and Opium the fastest. An Opium change of -0.5 is
        // too slow, so Corruption is reported as Past; a change of -3 goes on to report Opium as
        // Recent.
        if (!anyRecent || recent.minima >= -1f)
            return (largest, LossTiming.Past);

        // Causes that only exist in multiplayer are only reported if they are the largest.
        var latest = recent.minimaData[0];
        if (latest < LossCause.OtherPlayer)
            return (latest, LossTiming.Recent);
        // If OtherPlayer is fastest and Corruption largest, the answer is Unclear; if
        // MultiplayerInitiatives is largest, that is reported instead.
        return (largest >= LossCause.OtherPlayer ? largest : LossCause.Unclear, LossTiming.Recent);
    }

    /// <summary>
    /// Arms are tried from the top, so the specific timings stand before the catch-all for the same
    /// cause. The texts are returned untranslated, and GetLoseTip passes them to Locale.Text.
    /// </summary>
    static (string title, string advice)? Advice(LossCause cause, LossTiming timing) =>
        (cause, timing) switch
        {
            (LossCause.InsurgentActivity, LossTiming.Past) => (
                "Insurgent Activity",
                "Insurgent activity reduced Reputation a lot in the past. Stopping them taking over as many zones would have helped"
            ),
            (LossCause.InsurgentActivity, _) => (
                "Insurgent Activity",
                "You need to stop the Insurgents controlling zones. High population zones are particularly important to keep safe"
            ),
            (LossCause.LackOfStability, LossTiming.Past) => (
                "Lack of Stability",
                "Lack of Stability reduced Reputation a lot in the past. Getting Civilian initiatives sooner would have helped"
            ),
            (LossCause.LackOfStability, _) => (
                "Lack of Stability",
                "You need to quickly stabilise zones. Fund more Civilian initiatives to gain Supporters in zones"
            ),
            (LossCause.Corruption, LossTiming.Past) => (
                "Corruption",
                "Corruption reduced Reputation a lot in the past. Getting Anti-Corruption Initiatives quickly would have helped"
            ),
            (LossCause.Corruption, _) => (
                "Corruption",
                "You need to use Anti-Corruption Initiatives to reduce Corruption"
            ),
            (LossCause.Redeployment, LossTiming.Past) => (
                "Coalition Soldier Redeployment",
                "Coalition soldier redeployment reduced Reputation a lot in the past. Using more national soldiers would have helped"
            ),
            (LossCause.Redeployment, LossTiming.Recent) => (
                "Coalition Soldier Redeployment",
                "You need to be careful when redeploying Coalition soldiers - try to use national soldiers instead"
            ),
            (LossCause.Redeployment, _) => (
                "Coalition Soldier Redeployment",
                "You need to be careful when redeploying Coalition soldiers. Try to use national soldiers instead"
            ),
            (LossCause.Opium, _) => (
                "Opium Production",
                "You need to disrupt the Opium Trade. Use soldiers to destroy Poppy Fields."
            ),
            (LossCause.GovernmentActions, LossTiming.Past) => (
                "Government actions",
                "Your decisions reduced Reputation a lot in the past. Sometimes - the reputation loss isn't worth it"
            ),
            (LossCause.GovernmentActions, _) => (
                "Government actions",
                "You need to be careful when making decisions which might impact reputation"
            ),
            (LossCause.OtherPlayer, _) => (
                "Other Player",
                "The other player is struggling. Use the Uplink screen to send help"
            ),
            (LossCause.MultiplayerInitiatives, _) => (
                "Multiplayer Initiatives",
                "Too much reputation spent on special tactics. Choose carefully (costs fall over time)"
            ),
            _ => null,
        };
}
