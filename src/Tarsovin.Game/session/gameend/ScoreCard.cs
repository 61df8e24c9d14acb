/*
 * Captures the state of the region at the moment a game is decided and turns it into a score. The
 * constructor copies the values, lets ScoreComponents derive points from them, and then picks a
 * formula: SpeedScore for a challenge, MultiplayerScore, which builds on SpeedScore, for a match,
 * and SumOfComponents otherwise. A loaded card takes its points and score from the save instead of
 * computing them again.
 */
using static com.vantorstudios.foundation.SerializationVersion;

namespace vantor.game;

/// <summary>
/// The result of a game. Setting the world's <c>playerScoreCard</c> ends the game after <see cref="turns_to_wait"/>, or
/// when a countdown that has begun already is over.
/// </summary>
public class ScoreCard : Serializable
{
    public enum CustomReason
    {
        None,
        DamDestroyedDidStart,
        DamDestroyedNotStarted,
        VipDestroyed,
        CampaignForfeit,
        Debug,
        TutorialEnd,
        LipDestroyedDidStart,
        LipDestroyedNotStarted,
        PlayerDisconnect,
        OpponentHQLost,
        Opium,
        VSDefeat,
    }

    /// <summary>
    /// Points above this count only by their square root: a sum of 510,000 becomes 500,000 +
    /// sqrt(10,000) = 500,100.
    /// </summary>
    const float SoftCap = 500000;

    static readonly float[] difficultyMultipliers = [2, 10, 100, 1000];
    static readonly float[] multiplayerMultipliers = [0.25f, 1, 4, 8];

    public CustomReason reason;

    // The points for each of the values below
    public float negotiation_peace_perc_SCORE;
    public float gov_supporter_perc_SCORE;
    public float stability_perc_SCORE;
    public float authority_SCORE;
    public float gameturn_SCORE;
    public float difficulty_SCORE;

    // The state of the region when the card was created. A match may update the reputation when it ends.
    public float negotiation_peace_perc;
    public float gov_supporter_perc;
    public float stability_perc;
    public float authority;
    public float gameturn;
    public int difficulty;
    public int? challengeSeed;
    public float dollar_currency;

    /// <summary>Negative if cheats were used.</summary>
    public float score;
    public bool gameWin;

    /// <summary>The number of turns from setting the card to the end of the game.</summary>
    public int turns_to_wait;
    public bool cheats;
    public bool new_best_speed;
    public int versusOpponentRank;
    public int skillChange;

    public ScoreCard(
        bool gameWin,
        WorldSimulation global,
        WorldController world,
        int turns_to_wait = 0,
        CustomReason reason = CustomReason.None
    )
    {
        this.gameWin = gameWin;
        this.turns_to_wait = turns_to_wait;
        this.reason = reason;
        negotiation_peace_perc = global.negotiation_peace_perc;
        gov_supporter_perc = global.gov_supporter_perc;
        stability_perc = global.stability_perc;
        authority = global.authority;
        gameturn = global.gameturn;
        difficulty = global.difficulty;
        dollar_currency = global.dollar_currency;
        cheats = world.cheats.NumItems > 0;
        challengeSeed = world.launchdata.challenge?.seed;

        // Reads the fields copied above, gameWin among them, so it has to come after them. It also
        // runs for a challenge or a match, whose score does not use these points.
        ScoreComponents();
        score = world.launchdata switch
        {
            { isChallenge: true } => SpeedScore(difficulty > Difficulty.Normal ? 4 : 1, authority),
            { isMultiplayer: true } => MultiplayerScore(global),
            _ => SumOfComponents(),
        };
        // Abs is needed because the sum can already be negative after a very long game, and plain
        // negation would then make it positive.
        if (cheats)
            score = -MathF.Abs(score);

        // A negative best means that there is no time to beat, so a speedrun win sets one.
        // Equalling the best is not a new record.
        int best = world.partner.GetBestSpeedrunForLevel(world.launchdata.meta);
        new_best_speed = gameWin && world.launchdata.isSpeedrun && (best < 0 || gameturn < best);
    }

    public ScoreCard(Context loader) => loader.Serialize(this);

    /// <summary>
    /// Writes a flag ahead of the card so that loading knows whether one follows. If the loaded
    /// flag is false, the card is left as it was.
    /// </summary>
    public static void SerializeOptional(Context context, ref ScoreCard? card)
    {
        bool exists = card != null;
        context.Serialize(ref exists);
        if (exists && context.phase == Phase.Loading)
            card = new ScoreCard(context);
        else if (exists && card != null)
            context.Serialize(card);
    }

    /// <summary>
    /// The order of these calls is the save format, so they must not be rearranged, and a new field
    /// needs its own version check. Fields that an older save lacks keep their defaults, such as 0
    /// for turns_to_wait before V4.
    /// </summary>
    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        context.Serialize(ref gameWin);
        context.Serialize(ref negotiation_peace_perc_SCORE);
        context.Serialize(ref gov_supporter_perc_SCORE);
        context.Serialize(ref stability_perc_SCORE);
        context.Serialize(ref authority_SCORE);
        context.Serialize(ref gameturn_SCORE);
        context.Serialize(ref difficulty_SCORE);
        context.Serialize(ref negotiation_peace_perc);
        context.Serialize(ref gov_supporter_perc);
        context.Serialize(ref stability_perc);
        context.Serialize(ref authority);
        context.Serialize(ref gameturn);
        context.Serialize(ref difficulty);
        context.Serialize(ref cheats);
        context.Serialize(ref score);
        if (version >= V4)
        {
            context.Serialize(ref turns_to_wait);
            context.SerializeEnum(ref reason, ignoreCase: true);
        }
        if (version >= V14)
            context.Serialize(ref dollar_currency);
        if (version >= V18)
            context.Serialize(ref new_best_speed);
    }

    void ScoreComponents()
    {
        negotiation_peace_perc_SCORE = negotiation_peace_perc * 100;
        gov_supporter_perc_SCORE = gov_supporter_perc * 1000;
        stability_perc_SCORE = stability_perc * 100;
        authority_SCORE = authority * 5;
        // A win loses one point per 5 turns: 180 points at turn 100, none at turn 1000, negative
        // beyond. A defeat gains one per 10 turns, up to 150 at turn 1500.
        gameturn_SCORE = gameWin ? 200 - gameturn / 5 : MathF.Min(150, gameturn / 10);
        if (!gameWin)
            return;
        if (difficulty >= difficultyMultipliers.Length)
            Log.Warning("The difficulty index is > than the number of modifiers, capping to the max mod");
        // Reached only after a win, so a defeat keeps 0 points here. Authority 50 at difficulty 2
        // gives 50 * 100 = 5000.
        difficulty_SCORE = authority * difficultyMultipliers[Math.Min(difficulty, difficultyMultipliers.Length - 1)];
    }

    float SumOfComponents()
    {
        float sum = MathF.Ceiling(
            negotiation_peace_perc_SCORE
                + gov_supporter_perc_SCORE
                + stability_perc_SCORE
                + authority_SCORE
                + gameturn_SCORE
                + difficulty_SCORE
        );
        return sum > SoftCap ? SoftCap + MathF.Sqrt(sum - SoftCap) : sum;
    }

    /// <summary>
    /// The score of a challenge or a match, for speed and, after a victory, reputation. A defeat counts as if it had
    /// taken 5,000 more turns.
    /// </summary>
    float SpeedScore(float factor, float reputation)
    {
        // The other player gave up before the clock had started.
        if (gameWin && gameturn < 1)
            return 0;
        // A win at turn 1000 gives about 300000 / 100 = 3000, and reputation 32 doubles that,
        // because 32 to the power of 0.2 is 2. The clamp keeps this last factor between 1 and
        // about 2.5.
        float speed = 300000 / MathF.Pow((gameWin ? 0 : 5000) + gameturn, 0.6666667f);
        return MathF.Ceiling(factor * speed * MathF.Pow(gameWin ? Maths.Clamp(reputation, 1, 100) : 1, 0.2f));
    }

    float MultiplayerScore(WorldSimulation global)
    {
        var otherId = Scenes.Find<SteamNetworkManager>()?.GetOtherPlayer()?.steamID;
        var pair = App.sharedSettings.coopPairProgress.Find(record => record.id == otherId);
        float streak = pair is { isPaused: false } ? 1 + 0.1f * pair.winCount : 1;
        int otherDifficulty = global.opponentWorld?.coop_opponent_difficulty ?? Difficulty.Casual;
        // Difficulties 1 and 2 give a factor of 1 + 4 = 5. The streak, 1.3 after three wins with
        // this partner, applies after SpeedScore has rounded, so the result can have a fraction.
        return streak
            * SpeedScore(
                multiplayerMultipliers[difficulty] + multiplayerMultipliers[otherDifficulty],
                authority * 0.5f
            );
    }
}
