using static com.vantorstudios.foundation.MetaVariables.OfficialScenario;

namespace vantor.game;

/// <summary>The game's constants. The addresses of outside services can be set: see <see cref="Addresses"/>.</summary>
public static class Constants
{
    public const string AppName = "Tarsovin";
    public const string Bundle = "com.vantorstudios.tarsovin";
    public const string DoZorScene = "DoZOR2d";
    public const string DateTimeFormat = "MM/dd/yy HH:mm:ss";
    public const int NotificationWeeklyChallenge = 1234;
    public const int UnitTestSeed = 1987;

    // Files

    /// <summary>The version with which games are saved.</summary>
    public const int DovrexVersion = 39;
    public const string GameSettingsFile = "gamesettings.bin";
    public const string QuickSaveFilename = "quicksave.dovrex.save";
    public const string QuickSaveCampaignFilename = "quicksave_campaign.v2.dovrex.save";
    public const string CampaignFilename = "campaign.v2.dovrex.save";
    public const string QuickSaveCampaignFilename_deprecated = "quicksave_campaign.dovrex.save";
    public const string CampaignFilename_deprecated = "campaign.dovrex.save";
    public const string SaveExtension = ".tarsovinsave";
    public const string SaveGameName = "com.vantorstudios.dovrex.cloud_data";
    public const string RandomNameData = "Operation name generator$export";
    public const string AchievementData = "Achievements.xlsx$Achievements";
    public const string officialScenariosPath = "/Resources/officialscenarios";
    public static readonly (int x, int y) saveGameTexture = (256, 175);

    // Names
    public const int OperationCharacterLimit = 17;
    public const int ChatCharacterLimit = 250;
    public const string DefaultOperationNameLeft = "Hopeful";
    public const string DefaultOperationNameRight = "Dawn";
    public const string DefaultOperationCombined = "Hopeful Dawn";
    public const string NullZoneIdent = "(NULL)";

    // Rules
    // How many turns the game goes on after it has been won or lost
    public const int VictoryTurns = 5;
    public const int LoseTurns = 2;

    /// <summary>Two roads are joined if the end of one is this close to a control point of the other.</summary>
    public const float RoadIntersectRadius = 16;

    // No rule reads these two.
    public const int soldier_deployment_timeout = 22;
    public const float MaxFundsProgress = 100;

    /// <summary>The score that earns five stars, indexed by difficulty.</summary>
    public static readonly float[] maxBounds = [700, 1200, 6000, 20000];

    /// <summary>The fraction of <see cref="maxBounds"/> that earns each star.</summary>
    public static readonly float[] scoreBounds = [0, 0.4f, 0.65f, 0.85f, 1];

    // Display
    public const int fpsHigh = 60;
    public const int fpsLow = 30;
    public const int fpsMenu = 60;

    /// <summary>If the frame rate is at or below this, the game suggests faster settings.</summary>
    public const int potato_mode = 25;
    public const float PixelsPerUnit = 1;
    public const float PPU = PixelsPerUnit;
    public const bool NoMipMaps = false;
    public const bool NoExtrude = false;
    public const float worldMapScale = 1;
    public const string RegionControlLayer = "RegionControl";
    public const string DebugDrawZoneNeighboursKey = "zone-debug-neighbours-key";
    public const string DebugDrawRoadNeighboursKey = "road-debug-neighbours-key";
    public static readonly Color InfluenceBlue = new(0, 0, 1, 0.4f);
    public static readonly Color Transparent = new(1, 1, 1, 0);
    public static readonly string[] SupportedResolutions = ["N/A"];
    public static readonly float[] SupportedAspectRatios = [1];

    public static readonly MetaVariables.OfficialScenario[] officialScenarioOrder =
    [
        CovertOps,
        DesolateFields,
        RedRoute,
        ImmortalFortress,
        AllRebelPerks,
        OnlyExperts,
        DarkTunnels,
        ZadurerOdorudezor,
        FlyingFortress,
        ZivAveDaRez,
        DaduduzodAzuv,
        Omnigovernor,
        SouthernTropics,
    ];

    public static string SaveLocation => Application.DataFolder;
    public static string StorePageURL => Addresses.Setting("STORE_URL");
    public static string RateusURL => StorePageURL;
    public static bool ShowOnAndroid => true;
    public static bool ShowOniOS => false;
    public static float PositionGizmo => 10;
    public static float BorderGizmo => 5;
}
