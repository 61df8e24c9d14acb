using Tarsovin.Hub.Protocol;

namespace vantor.game;

/// <summary>The part of the launch data that makes a game a weekly challenge.</summary>
public class Challenge(int seed, int difficulty, bool isCompleted) : ISimulationSetup, Serializable
{
    /// <summary>Whether the player has won the challenge, before this game or in it.</summary>
    public bool isCompleted = isCompleted;
    public int initialPlayerZonesControlled;
    public int initialEnemyZonesControlled;
    public int numTankDepos;
    public int numSpecialistDepos;
    public int numCaves;
    public bool flipMap;
    public int seed = seed;
    public string region_name = "";
    public int difficulty = difficulty;

    public PerkIconProcessor iconProcessor => field ??= new();
    public string leaderboardIdent => difficulty == Difficulty.Brutal ? "CHALLENGE_BRUTAL" : "CHALLENGE_NORMAL";

    /// <summary>Whether the player has already won it, on any of their computers.</summary>
    public bool WasWon => LatestWinHere == seed || App.sharedSettings.cloud.GetInt(leaderboardIdent) == seed;

    /// <summary>
    /// The seed of the latest challenge of this difficulty that was won on this computer. Later weeks have higher
    /// seeds. If its week has not begun yet, the clock was wrong, and the result is -1.
    /// </summary>
    public int LatestWinHere
    {
        get
        {
            var records = App.sharedSettings.challengeSettings;
            int latest =
                difficulty == Difficulty.Brutal
                    ? records.lastCompletedBrutalChallengeSeed
                    : records.lastCompletedNormalChallengeSeed;
            var now = ChallengeManager.serverDateTime ?? Time.UtcNow;
            return latest < ChallengeWeeks.SeedAt(now) + ChallengeWeeks.SeedsPerWeek ? latest : -1;
        }
    }

    /// <summary>Whether the challenge's week has not ended yet. Also true if its end is not known.</summary>
    public bool CanPlay => ChallengeManager.nextRefreshTime is not { } end || Time.UtcNow < end;

    /// <summary>Returns the player's record for this week, or a new one, which is not stored.</summary>
    public ChallengeHighScore GetHighScore()
    {
        var records = App.sharedSettings.challengeSettings;
        var stored =
            difficulty == Difficulty.Normal ? records.normalChallengeHighScore : records.brutalChallengeHighScore;
        return stored?.seed == seed ? stored : new() { seed = seed };
    }

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase != LoadPhase.Primary)
            return;
        global.initial_gov_zones = initialPlayerZonesControlled;
        global.initial_rebel_zones = initialEnemyZonesControlled;
        global.num_caves_start = numCaves;
        global.num_specialist_depos = numSpecialistDepos;
        global.num_tank_depos = numTankDepos;
        global.starting_intel_zones += 1 - global.rand.RandomInt(0, 6);
    }

    public void Serialize(Context context, SerializationVersion version, Phase phase)
    {
        if (version < SerializationVersion.V25)
            return;
        context.Serialize(ref isCompleted);
        context.Serialize(ref initialPlayerZonesControlled);
        context.Serialize(ref initialEnemyZonesControlled);
        context.Serialize(ref numTankDepos);
        context.Serialize(ref numSpecialistDepos);
        context.Serialize(ref numCaves);
        context.Serialize(ref flipMap);
        context.Serialize(ref seed);
        context.Serialize(ref region_name);
        context.Serialize(ref difficulty);
    }
}
