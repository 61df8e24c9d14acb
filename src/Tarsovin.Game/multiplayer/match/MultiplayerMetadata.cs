/*
 * Carries the launch values of a match, and copies two of them into the simulation in the Primary
 * phase of loading.
 */
namespace vantor.game;

/// <summary>The part of the launch record that is only needed for matches.</summary>
public class MultiplayerMetadata
{
    public int num_caves;
    public int rebel_precontrol;
    public int map_seed;
    public bool isCampaign;
    public int campaignStage;
    public bool isCoop;
    public VersusDifficultyTier difficultyTier;
    public VersusManager.TierBundle tierInfo = VersusManager.GetTier(Difficulty.Casual, 0);

    public bool isVersus => !isCoop;

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        // The controller passes on each load phase, but these values are written in just one.
        if (phase != LoadPhase.Primary)
            return;
        global.initial_rebel_zones = rebel_precontrol;
        global.num_caves_start = num_caves;
    }
}
