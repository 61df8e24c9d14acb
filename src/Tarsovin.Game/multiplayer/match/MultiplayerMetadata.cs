namespace vantor.game;

/// <summary>The multiplayer part of a launch record.</summary>
public class MultiplayerMetadata
{
    public int num_caves;
    public int rebel_precontrol;
    public int map_seed;
    public bool isCampaign;
    public int campaignStage;
    public bool isCoop;
    public VersusDifficultyTier difficultyTier;
    public VersusManager.TierBundle tierInfo;

    public bool isVersus => !isCoop;

    public void Setup(WorldSimulation global, WorldController world, LoadPhase phase)
    {
        if (phase != LoadPhase.Primary)
            return;
        global.initial_rebel_zones = rebel_precontrol;
        global.num_caves_start = num_caves;
    }
}

// TODO: the tiers' tables come with multiplayer.
public struct VersusDifficultyTier
{
    public int tier;

    public readonly float income_modifier => throw new NotImplementedException();
}

/// <summary>What the other player chose before the match.</summary>
// TODO: the rest of the choices come with the pre-game screens.
public class PlayerDetails
{
    public string operationName = "";
    public int versusRank;
    public VersusManager.TierBundle tierBundle;
}

/// <summary>What one player is told about a zone of the other's region.</summary>
// TODO: the rest of the record, and its feed, come with multiplayer.
public class MultiplayerZoneMetadata
{
    public bool zone_gov_control;
    public bool zone_rebel_control;
    public int total_rebels_inc_hidden;
    public int rebel_rebel;
    public bool fight_active;
    public float fight_progress;
    public bool hasHQ;
    public bool hasFort;
    public bool hasCamp;
    public bool hasCave;
    public bool hasMinefield;
    public bool hasTunnel;
}

/// <summary>What one player is told about a token in the other's region.</summary>
public class MultiplayerTokenMetadata
{
    public int zoneIndex;
    public float health;
    public MinimapToken.TokenType type;
    public int cornerStatus;
    public bool showStatus;
}
