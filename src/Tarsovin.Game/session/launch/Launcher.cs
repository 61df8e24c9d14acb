namespace vantor.game;

public enum ContentTier
{
    Standard,
    Special,
}

/// <summary>The names of the level scenes.</summary>
public enum LevelScene
{
    Asadabad2d,
    Khost2d,
    Badghis2d,
    Herat2d,
    Nangahar2d,
    FloodPlains2d,
    Asadabad3d,
    Khost3d,
    Badghis3d,
    Herat3d,
    Nangahar3d,
    FloodPlains3d,
    AzureDam2d,
    AzureDam3d,
    Opium2d,
    Opium3d,
    BlackGold2d,
    Eruption2d,
    BlackGold3d,
    Eruption3d,
}

/// <summary>One map, and the player's results on it. The texts are English translation keys.</summary>
public partial class Launcher(
    string ident,
    ContentTier contentTier,
    string playStoreHighScoreIdent,
    string? lip_name = null
)
{
    public readonly string ident = ident;
    public readonly ContentTier contentTier = contentTier;
    public readonly string playStoreHighScoreIdent = playStoreHighScoreIdent;

    /// <summary>The name of the map's large infrastructure project.</summary>
    public readonly string lip_name = lip_name ?? "Large Infrastructure Project";
    public Partner? lastSuggestedPartner;

    Func<Launcher?>? leads_to_fn;
    Func<Launcher?>? leads_to_brutal_fn;
    Func<Partner> requiredPartner = () => Partner.CivilServant;

    /// <summary>The recommended zone for the headquarters. The tutorial's headquarters is there.</summary>
    public string nexus { get; set; } = "Echo";
    public string preview_image { get; init; } = "khost_preview";
    public string preview_image_computer => preview_image;
    public string minimap_texture => preview_image;
    public LevelScene level_scene2d { get; init; } = LevelScene.Khost2d;
    public LevelScene level_scene3d { get; init; } = LevelScene.Khost3d;
    public string LevelToLoad => (FrontEnd.IsTouch ? level_scene2d : level_scene3d).ToString();
    public int zone_count { get; init; }
    public float mapIncomeMod { get; init; }
    public string? unlock_popup_message { get; init; }
    public Unlockable unlockable_ident { get; init; } = Unlockable.Khost;
    public string visual_population { get; init; } = "163k";
    public string region_name { get; init; } = "Smokey Mountain";
    public string description { get; init; } = "A mountain surrounded by dusty clouds.";

    /// <summary>
    /// The description for games without the map's special features, as in campaigns, challenges and matches. It is
    /// empty for the special maps, because theirs are about these features.
    /// </summary>
    public string DescriptionWithoutFeatures => contentTier == ContentTier.Special ? "" : description;

    public string terrain_sheet { get; init; } = "Terrain Values.xlsx$sheet1 ";
    public string actions_sheet { get; init; } = "initiative data.xlsx$zone actions";
    public string tag_properties_sheet { get; init; } = "Terrain Values.xlsx$default";
    public required string[] campaign_left_name { get; init; }
    public required string[] campaign_right_name { get; init; }

    /// <summary>
    /// In the touch front end, the governor with whom the player must win on this map to unlock the next one.
    /// </summary>
    public Partner partner_required => requiredPartner();
    public string partner_required_preview_state
    {
        get => field ?? partner_required.ident.ToLowerInvariant();
        init;
    }

    public Launcher? leads_to => leads_to_fn?.Invoke();
    public Launcher? leads_to_brutal => leads_to_brutal_fn?.Invoke();
    public string HighScoreIdent => playStoreHighScoreIdent;
    public string? SpeedrunHighScoreIdent => null;

    public int gamesStarted
    {
        get => ReadCounter("started", 0);
        set => WriteCounter("started", value);
    }
    public int gamesWon
    {
        get => ReadCounter("won", 0);
        set => WriteCounter("won", value);
    }
    public int gamesLost
    {
        get => ReadCounter("lost", 0);
        set => WriteCounter("lost", value);
    }

    /// <summary>The lowest number of turns in which the player has won on Normal, or -1.</summary>
    public int bestSpeedrun
    {
        get => ReadCounter("speedrun", -1);
        set => WriteCounter("speedrun", value);
    }

    public int highestCompletedDifficulty
    {
        get => ReadCounter("difficulty", Difficulty.NeverWonGame);
        set
        {
            Log.Info("New highest difficulty for '{0}' = {1}", ident, value);
            WriteCounter("difficulty", value);
        }
    }

    public static Launcher Default => FloodPlains;

    public static Launcher? GetByIdent(string ident) => Array.Find(All, map => map.ident == ident);

    public static Launcher? FindByScene(string scene) => Array.Find(Everything, map => map.HasScene(scene));

    /// <summary>
    /// Returns the map whose <see cref="partner_required"/> is this governor, or null. In the touch front end, a win
    /// there can unlock the governor.
    /// </summary>
    public static Launcher? WhoUnlocks(Partner partner) => Array.Find(All, map => map.partner_required == partner);

    /// <summary>Returns the next map on the desktop, where the special maps follow the standard ones.</summary>
    public static Launcher? LeadsToPC(Launcher map) => map.leads_to ?? map.leads_to_brutal;

    public bool HasScene(string scene) =>
        scene.Equals(level_scene2d.ToString(), StringComparison.OrdinalIgnoreCase)
        || scene.Equals(level_scene3d.ToString(), StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Returns a random name for a region on this map. Used for the stages of campaigns and for challenges.
    /// </summary>
    public string RandomRegionName(IRand rand)
    {
        string AnyOf(string[] words) => words[rand.RandomInt(0, words.Length)];
        return $"{AnyOf(campaign_left_name)} {AnyOf(campaign_right_name)}";
    }

    public bool HasNextLevel() => leads_to != null;

    public bool HasUnlockedNextLevel() => leads_to is not { } next || UnlockManager.IsAvailable(next.unlockable_ident);

    /// <summary>
    /// Whether the next map is still locked. In the touch front end, only a win with <see cref="partner_required"/>
    /// unlocks it.
    /// </summary>
    public bool NeedsPrime() => !HasUnlockedNextLevel();

    public bool IsPrime(Partner? partner) => partner == partner_required;

    /// <summary>Also returns true for the same map.</summary>
    public bool IsNewerThan(Launcher other) => Array.IndexOf(All, this) >= Array.IndexOf(All, other);

    public override string ToString() => ident;

    int ReadCounter(string name, int fallback) =>
        App.sharedSettings.cloud.intDict.TryGetValue($"map_{ident}_{name}", out var value) ? value : fallback;

    void WriteCounter(string name, int value) => App.sharedSettings.cloud.intDict[$"map_{ident}_{name}"] = value;
}
