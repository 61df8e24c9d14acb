namespace vantor.game;

/// <summary>Drives a two-player match. In a single-player game it only deals the cards.</summary>
public class MultiplayerController : Component
{
    public static bool isMultiplayer;
    public static bool isCoop = true;

    public readonly RebelCampAbilityCharger rebelCampAbilityCharger = new();
    public readonly RebelAttackMissionAbilityCharger rebelAttackMissionAbilityCharger = new();
    public readonly RebelSpawnAbilityCharger rebelSpawnAbilityCharger = new();

    public bool initialized { get; private set; }
    public GiftCard card
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    public CardEffects giftCardEffects
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    public SteamNetworkManager network
    {
        get => field ?? throw Unset.Link();
        set;
    }
    public OpponentWorldInfo opponentWorldInfo
    {
        get => field ?? throw Unset.Link();
        private set;
    }
    public MultiplayerInteractor interactor
    {
        get => field ?? throw Unset.Link();
        private set;
    }

    public ChatWindowManager chat => throw new NotImplementedException();
    public MultiplayerCheatDetector cheatDetector => throw new NotImplementedException();

    public MultiplayerDebugTools debug => throw new NotImplementedException();
    public int opponentTurn => throw new NotImplementedException();
    public bool detectedRegularHighPing => throw new NotImplementedException();

    public int GetOpponentPing() => throw new NotImplementedException();

    public void DisconnectMe(bool networkLoss) => throw new NotImplementedException();

    public void ForceGameEndRemote(bool local) => throw new NotImplementedException();

    public void Init(WorldController3d world)
    {
        if (initialized)
            return;
        initialized = true;
        isMultiplayer = world.launchdata.isMultiplayer;
        card = new GiftCard(world);
        giftCardEffects = new CardEffects(world);
        if (isMultiplayer)
            throw new NotImplementedException(); // TODO: the handshake, the feed and the match's panels.
    }
}
