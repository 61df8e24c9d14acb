using static com.vantorstudios.foundation.MetaVariables.OfficialScenario;

namespace vantor.game;

/// <summary>
/// The launch record: all settings of one game. The menu fills it in, and the world is created from it.
/// </summary>
public partial class LaunchData : Serializable
{
    const string SinglePlayerSheet = "initiative data.xlsx$i4 initiatives";

    public enum GameMode
    {
        STANDARD,
        SPEEDRUN,
        CAMPAIGN,
        CHALLENGE,
        TUTORIAL,
        MULTIPLAYER,
        CUSTOMSCENARIO,
        OFFICIALSCENARIO,
    }

    /// <summary>Passes the launch record from the menu to the level, which resets this to null.</summary>
    public static LaunchData? Setup
    {
        get => ProgramRun.Current.launch;
        set => ProgramRun.Current.launch = value;
    }

    /// <summary>Identifies a game. All its saves have the same id.</summary>
    public Guid game;

    /// <summary>The map.</summary>
    public Launcher meta = Launcher.FloodPlains;
    public string initiatives_sheet = SinglePlayerSheet;

    /// <summary>The open save, which the world has not read yet.</summary>
    public LoadContext? loadContext;
    public int difficulty = Difficulty.Normal;
    public Partner? partner = Partner.CivilServant;
    public string operationName = Constants.DefaultOperationCombined;

    /// <summary>The ordinals of the active cheats.</summary>
    public DynBitSet cheats = new();

    /// <summary>The ordinals of the hired advisers.</summary>
    public DynBitSet staff = new();
    public List<Perk> perks = [];
    public Tutorial.Mode tutorialMode;
    public Gauntlet? gauntlet;
    public Challenge? challenge;
    public bool isSpeedrun;
    public Scenario? scenario;

    /// <summary>Whether all settings have been made, so that the game can start without further screens.</summary>
    public bool isConfigured;
    public ulong lobbyID;
    public PlayerDetails? opponentData;
    public int multiplayerSeed;
    public MultiplayerMetadata? multiplayerMetadata;
    public bool muteChatOnStart;

    public LaunchData(Launcher map, Campaign? campaign = null, MultiplayerMetadata? multiplayerMetadata = null)
    {
        meta = map;
        this.campaign = campaign;
        this.multiplayerMetadata = multiplayerMetadata;
        SetupInitiatives();
    }

    public LaunchData(Scenario scenario)
    {
        (operationName, partner) = (Locale.Text(Constants.DefaultOperationCombined), null);
        if (scenario.meta.officialScenario == AllRebelPerks)
            perks.AddRange(
                Perk.All.Where(perk => perk.perktype == PerkType.REBEL && perk.ident != Perk.LeftOutOfAllRebelPerks)
            );
        SetScenario(scenario);
    }

    /// <summary>
    /// Reads the launch record of a saved game, and keeps the save open for the world.
    /// </summary>
    /// <exception cref="InvalidDataException">The map in the save is unknown.</exception>
    public LaunchData(LoadContext context, Campaign? campaign = null, Scenario? scenario = null)
    {
        this.campaign = campaign;
        this.scenario = scenario;
        context.Serialize(this);
        SetupInitiatives();
        if (scenario != null)
            AddCustomPerks(scenario);
        loadContext = context;
        isFromSave = true;
    }

    public Campaign? campaign { get; set; }

    /// <summary>
    /// Whether the game was loaded. This stays true when the world has read and closed the save, until the launch
    /// record is used for a new game.
    /// </summary>
    public bool isFromSave { get; set; }

    public bool isMultiplayer => lobbyID != 0;
    public bool IsCoop => isMultiplayer && multiplayerMetadata is { isCoop: true };

    [MemberNotNullWhen(true, nameof(multiplayerMetadata))]
    public bool IsVersus => isMultiplayer && multiplayerMetadata is { isVersus: true };

    [MemberNotNullWhen(true, nameof(campaign))]
    public bool isCampaign => campaign != null;

    [MemberNotNullWhen(true, nameof(challenge))]
    public bool isChallenge => challenge != null;

    /// <summary>Whether the game belongs to a campaign or is a challenge.</summary>
    public bool isChallengeCampaign => isCampaign || isChallenge;

    [MemberNotNullWhen(true, nameof(scenario))]
    public bool isScenario => scenario != null;

    [MemberNotNullWhen(true, nameof(scenario))]
    public bool isCustomScenario => scenario?.meta.officialScenario == None;

    public bool flipMap =>
        (isCampaign && gauntlet is { flip_map: true })
        || challenge is { flipMap: true }
        || scenario?.meta.officialScenario is FlippedMap or FlyingFortress or SouthernTropics;

    public GameMode GetGameMode() =>
        this switch
        {
            { tutorialMode: not Tutorial.Mode.None } => GameMode.TUTORIAL,
            { isSpeedrun: true } => GameMode.SPEEDRUN,
            { isCampaign: true } => GameMode.CAMPAIGN,
            { isChallenge: true } => GameMode.CHALLENGE,
            { isMultiplayer: true } => GameMode.MULTIPLAYER,
            { isCustomScenario: true } => GameMode.CUSTOMSCENARIO,
            { isScenario: true } => GameMode.OFFICIALSCENARIO,
            _ => GameMode.STANDARD,
        };

    /// <summary>
    /// Returns a new random generator with the same numbers for all players in a versus match or a challenge, and
    /// <see cref="Rand.Default"/> in other games.
    /// </summary>
    /// <param name="seedOffset">Gives each caller different numbers.</param>
    public IRand GetRand(int seedOffset)
    {
        if (IsVersus)
            return new Rand(multiplayerMetadata.map_seed + seedOffset);
        return isChallenge ? new Rand(challenge.seed + seedOffset) : Rand.Default;
    }

    /// <summary>
    /// Loads a picture from the scenario's folder, or from the game's resources if it is not found there.
    /// </summary>
    /// <param name="shown">
    /// The current picture. If it is the requested one, it is returned instead of being loaded again.
    /// </param>
    public Picture? LoadPicture(string? name, Picture? shown = null) =>
        ImageLoader.Load(name, scenario?.GetImagesDirectory(), shown);

    public string GetActualRegionName() =>
        Locale.Text(
            campaign?.gauntlet?.gauntletName
                ?? challenge?.region_name
                ?? (scenario?.overview.custom_map_name is { Length: > 0 } customName ? customName : meta.region_name)
        );

    public void SetupInitiatives()
    {
        if (scenario == null)
            initiatives_sheet = multiplayerMetadata switch
            {
                null => SinglePlayerSheet,
                { isVersus: true } => "initiative data.xlsx$VERSUS initiatives",
                _ => "initiative data.xlsx$COOP initiatives",
            };
        else if (scenario.meta.hasInitiativeLab)
            initiatives_sheet =
                scenario.meta.officialScenario == None
                    ? Path.Combine(scenario.path, "techs.csv")
                    : Scenario.GetOfficialScenarioTechsFilepath(scenario.meta.uniqueDir);
    }

    /// <summary>Reads a custom scenario's files again, because they may have changed.</summary>
    public void ReadScenarioAgain()
    {
        if (!isCustomScenario || !ScenarioLoader.Read(scenario.path).TryGet(out var latest))
            return;
        latest.ingamePublishId = scenario.ingamePublishId;
        perks.RemoveAll(perk => perk.isCustom);
        SetScenario(latest);
    }

    // Where the scenario prescribes nothing, the player's choices remain.
    void SetScenario(Scenario source)
    {
        scenario = source;
        var overview = source.overview;
        if (overview.scenario_map_selection != 0)
            meta = Launcher.GetByIdent(overview.scenario_map_selection.ToString()) ?? meta;
        if (!string.IsNullOrEmpty(overview.opname))
            operationName = overview.opname;
        if (overview.difficulty != 0)
            difficulty = (int)overview.difficulty - 1;
        partner = Partner.Find(overview.scenario_governor_selection) ?? partner;
        AddCustomPerks(source);
        initiatives_sheet = SinglePlayerSheet;
        SetupInitiatives();
    }

    // Inserts the scenario's perks before those that initiatives have added, which a save may already contain.
    void AddCustomPerks(Scenario source) =>
        perks.InsertRange(
            perks.TakeWhile(perk => !perk.ComesWithInitiative).Count(),
            source.overview.perks.Select((_, index) => Perk.CreateCustomPerk(source, index))
        );
}
