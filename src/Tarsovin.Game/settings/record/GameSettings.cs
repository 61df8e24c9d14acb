namespace vantor.game;

/// <summary>
/// All the player's settings and progress. The settings file contains the fields by name, so do not rename them. Even
/// those that nothing reads must stay.
/// </summary>
public partial class GameSettings : BaseGameSettings
{
    const int DifficultiesPerScenario = 4;
    const string CampaignKey = "campaign_difficulty";

    /// <summary>Written to every file, but not read yet.</summary>
    public int version = 1;
    public Audio audio = new();
    public GameProgress progress = new();

    /// <summary>The last news that was downloaded.</summary>
    public VantorServerMessage? serverMessages;
    public List<string> displayOnceMessages = [];
    public List<string> displayOnceOfflinePopups = [];
    public List<string> linkedScenarioFolders = [];
    public CloudSettings cloud = new();
    public string selectedLanguageIdentifier = "";

    /// <summary>Pauses the game while a window is open.</summary>
    public bool pauseInMenus = true;
    public string leftOperationWord = "Hopeful";
    public string rightOperationWord = "Dawn";
    public string customOperationWord = "";

    /// <summary>The old version of <see cref="tipTier"/>.</summary>
    public bool showTips = true;

    /// <summary>Which tips can appear more than once: 0 for all, 1 for the advanced ones, 2 for none.</summary>
    public int tipTier;

    /// <summary>
    /// Low-detail mode: no hexes that show how stable and secure the zones are, no map behind full-screen windows and,
    /// in the touch front end, no clouds. Only that front end can switch it, but it also affects the desktop.
    /// </summary>
    public bool potato;

    /// <summary>Whether the player has been warned that the game runs slowly. This happens only once.</summary>
    public bool performanceWarning;

    /// <summary>Whether the touch front end's home screen has ever been shown. There is no pop-up.</summary>
    public bool firstTimePopupShown;

    /// <summary>Whether the player has confirmed the introduction to campaigns.</summary>
    public bool firstTimeCampaign;
    public bool campaignUnlocked;

    /// <summary>Whether the player knows that campaigns are not translated into a right-to-left language.</summary>
    public bool campaignShownR2LPopup;
    public bool speedrunNotEnglish;
    public bool askedToPlayTutorial;
    public bool askedToPlayTutorialAfterLoss;
    public bool dismissedNewPlayerChallengeWarning;
    public bool askedForToken;
    public bool highFPS = true;
    public bool androidInsets;

    /// <summary>The number of games won on this device.</summary>
    public int numberWins;
    public bool hasRatedApp;
    public string pushTokenJson = "";
    public string pushToken = "";

    /// <summary>The advisers that were hired for the last single-player game outside a campaign.</summary>
    public DynBitSet previousStaff = new();
    public List<string> eventTipFiredOnce = [];
    public bool requestedSocialPlatformLogin;
    public Video video = new();
    public Video macOSVideo = new();

    /// <summary>1 if scrolling is inverted, otherwise -1.</summary>
    public int invertScrolling = -1;
    public bool megaBrutalAchievements;
    public List<ButtonEvent> allKeys = [];
    public ChallengeSettings challengeSettings = new();
    public DynBitSet multiplayerStaff = new();
    public int multiplayerAnimal;
    public int multiplayerDifficulty = 1;
    public string multiplayerNameLeft = "";
    public string multiplayerNameRight = "";
    public List<CoopProgress> coopPairProgress = [];
    public int versusDifficulty;
    public int versusRankedTier;
    public string versusOpNameLeft = "";
    public string versusOpNameRight = "";
    public DynBitSet upVotedOfficialScenarios = new();
    public DynBitSet downVotedOfficialScenarios = new();

    /// <summary>
    /// The scenarios whose last vote was up. A scenario stays in both sets above if the player has changed their vote.
    /// </summary>
    public DynBitSet voteStateOfficialScenarios = new();
    public DynBitSet hasPlayedOfficialScenario = new();
    public bool hasUploadedInitialVersusRank;
    public bool hasSeenOfficialScenariosIntro;

    /// <summary>Four bits for each official scenario, one for each difficulty on which it has been won.</summary>
    public DynBitSet scenarioProgress = new();

    /// <summary>Messages of past games that the player has not closed yet.</summary>
    public List<ExitData> untoldNews = [];

    public GameSettings(FileStrategy file, CryptFile cipher)
        : base(file, cipher) => FinishLoading();

    public GameSettings(FileStrategy file)
        : base(file) => FinishLoading();

    /// <summary>Reads a file in the data folder as it is, without migrating it.</summary>
    public GameSettings(string fileName)
        : base(DovrexUtils.GetSaveLocationFileStrategy(fileName)) => NativeCloud.CloudSync();

    public Video videoSettings => video;

    public void MigrateData()
    {
        if (showTips)
            return;
        Log.Info("Migrated showTips == false to tipTier = 1");
        showTips = true;
        tipTier = 1;
        Save();
    }

    public void ChangeTipTier(int tier)
    {
        tipTier = Maths.Clamp(tier, 0, 2);
        Save();
    }

    public void UpdateScenarioProgress(MetaVariables.OfficialScenario scenario, int difficultyCompleted) =>
        scenarioProgress.Add((int)scenario * DifficultiesPerScenario + difficultyCompleted);

    public int CalculateHighestDifficultyForScenario(MetaVariables.OfficialScenario scenario) =>
        Enumerable
            .Range(0, DifficultiesPerScenario)
            .LastOrDefault(
                difficulty => scenarioProgress.Contains((int)scenario * DifficultiesPerScenario + difficulty),
                Difficulty.NeverWonGame
            );

    /// <summary>
    /// The sets that are combined if the player uses several computers. The keys are their names in the cloud.
    /// </summary>
    public Dictionary<string, DynBitSet> sharedSets =>
        new()
        {
            [nameof(cloud.unlockables)] = cloud.unlockables,
            [nameof(cloud.perks_played)] = cloud.perks_played,
            [nameof(progress.completedAchievements)] = progress.completedAchievements,
        };

    public override void PreSave()
    {
        foreach (var (name, set) in sharedSets)
            NativeCloud.SetCloudStringValue(name, set.StringForSerialization());
        // Another computer may have raised the value in the cloud.
        progress.highestDifficultyCampaign = Math.Max(
            progress.highestDifficultyCampaign,
            cloud.GetInt(CampaignKey, Difficulty.NeverWonGame)
        );
        cloud.SetInt(CampaignKey, progress.highestDifficultyCampaign);
        cloud.SaveToCloud();
    }

    void FinishLoading()
    {
        NativeCloud.CloudSync();
        MigrateData();
    }

    [Serializable]
    public class Audio : AudioSettings
    {
        /// <summary>
        /// Sets the two switches of the touch front end. It has no sliders, so what is switched on gets a volume if it
        /// has none.
        /// </summary>
        public void Switch(bool music, bool effects)
        {
            if (music && !MusicVol)
                MakeAudible(ref MusicVolume);
            if (effects && !SFXVol)
                MakeAudible(ref SFXVolume);
            (MasterVol, MusicVol, SFXVol, UIVol) = (true, music, effects, effects);
        }

        void MakeAudible(ref float volume)
        {
            if (volume == 0)
                volume = 1;
            if (MasterVolume == 0)
                MasterVolume = 1;
        }
    }
}
