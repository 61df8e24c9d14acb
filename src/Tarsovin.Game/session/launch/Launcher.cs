namespace vantor.game;

public enum ContentTier
{
    Standard,
    Special,
}

/// <summary>A level scene is registered under its member's name.</summary>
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

/// <summary>One row of the map table, with the player's record on that map. Its texts are English keys.</summary>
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

    /// <summary>The zone that the tutorial has the headquarters placed in.</summary>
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
    public string terrain_sheet { get; init; } = "Terrain Values.xlsx$sheet1 ";
    public string actions_sheet { get; init; } = "initiative data.xlsx$zone actions";
    public string tag_properties_sheet { get; init; } = "Terrain Values.xlsx$default";
    public required string[] campaign_left_name { get; init; }
    public required string[] campaign_right_name { get; init; }

    /// <summary>The governor whose win here opens the next map.</summary>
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

    /// <summary>The fewest turns of a win on Normal, or -1.</summary>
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

    public static Launcher? WhoUnlocks(Partner partner) => Array.Find(All, map => map.partner_required == partner);

    /// <summary>The map that follows on the desktop, where the special maps continue the one chain.</summary>
    public static Launcher? LeadsToPC(Launcher map) => map.leads_to ?? map.leads_to_brutal;

    public bool HasScene(string scene) =>
        scene.Equals(level_scene2d.ToString(), StringComparison.OrdinalIgnoreCase)
        || scene.Equals(level_scene3d.ToString(), StringComparison.OrdinalIgnoreCase);

    /// <summary>Another name for this kind of place, for a campaign's stage or a challenge.</summary>
    public string InventRegionName(IRand rand)
    {
        string AnyOf(string[] words) => words[rand.RandomInt(0, words.Length)];
        return $"{AnyOf(campaign_left_name)} {AnyOf(campaign_right_name)}";
    }

    public bool HasNextLevel() => leads_to != null;

    public bool HasUnlockedNextLevel() => leads_to is not { } next || UnlockManager.IsAvailable(next.unlockable_ident);

    /// <summary>The next map is still locked, so only a win with <see cref="partner_required"/> counts.</summary>
    public bool NeedsPrime() => !HasUnlockedNextLevel();

    public bool IsPrime(Partner? partner) => partner == partner_required;

    public bool IsNewerThan(Launcher other) => Array.IndexOf(All, this) >= Array.IndexOf(All, other);

    public override string ToString() => ident;

    int ReadCounter(string name, int fallback) =>
        App.sharedSettings.cloud.intDict.TryGetValue($"map_{ident}_{name}", out var value) ? value : fallback;

    void WriteCounter(string name, int value) => App.sharedSettings.cloud.intDict[$"map_{ident}_{name}"] = value;
}
