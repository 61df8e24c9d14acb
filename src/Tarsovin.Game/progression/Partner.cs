namespace vantor.game;

/// <summary>
/// A governor, and the player's records with them. Setters store the new value, but the caller must save the file.
/// </summary>
public partial class Partner(string ident, Unlockable unlockable_ident, ContentTier contentTier)
{
    /// <summary>The idents of the governors that scenarios can choose.</summary>
    public static readonly Dictionary<Governor.Type, string> identsByType = Enum.GetValues<Governor.Type>()
        .Where(type => type != Governor.Type.Any)
        .ToDictionary(type => type, type => type.ToString().ToUpperInvariant());

    public readonly string ident = ident;
    public readonly Unlockable unlockable_ident = unlockable_ident;
    public readonly ContentTier contentTier = contentTier;

    Func<Partner?>? leads_to_fn;
    Func<Partner?>? leads_to_brutal_fn;

    public static Partner Default => CivilServant;

    public required string title { get; init; }
    public required string description { get; init; }
    public required string animator { get; init; }
    public required string polaroid { get; init; }
    public string unlock_popup_title { get; init; } = "";
    public string unlock_popup_message { get; init; } = "";
    public string sprite => "governor_" + ident.ToLowerInvariant();
    public Partner? leads_to => leads_to_fn?.Invoke();

    /// <summary>The next governor, if it is a special one. On touch screens, only wins on Brutal unlock it.</summary>
    public Partner? leads_to_brutal => leads_to_brutal_fn?.Invoke();

    public int highestCompletedDifficulty
    {
        get => Records.GetInt(MakeKey(this), Difficulty.NeverWonGame);
        set => Records.SetInt(MakeKey(this), value);
    }
    public int gamesWon
    {
        get => Records.GetInt(CounterKey("won"));
        set => Records.SetInt(CounterKey("won"), value);
    }
    public int gamesLost
    {
        get => Records.GetInt(CounterKey("lost"));
        set => Records.SetInt(CounterKey("lost"), value);
    }
    public int gamesStarted
    {
        get => Records.GetInt(CounterKey("started"));
        set => Records.SetInt(CounterKey("started"), value);
    }
    public int campaignGamesStarted
    {
        get => Records.GetInt(CounterKey("campaign_started"));
        set => Records.SetInt(CounterKey("campaign_started"), value);
    }

    static CloudSettings Records => App.sharedSettings.cloud;

    public static Partner GetByIdent(string ident)
    {
        if (Array.Find(All, partner => partner.ident == ident) is { } found)
            return found;
        Log.Warning("Partner ident '{0}' is unknown. Using default instead.", ident);
        return Default;
    }

    /// <summary>Returns null for "any".</summary>
    public static Partner? Find(Governor.Type type) =>
        identsByType.TryGetValue(type, out var ident) ? GetByIdent(ident) : null;

    public static int GetPartnerLeaderboardID(string ident) =>
        Math.Max(0, Array.FindIndex(All, partner => partner.ident == ident));

    /// <summary>
    /// The governor that a win with this one unlocks on the desktop, where special ones are part of the same sequence.
    /// </summary>
    public static Partner? LeadsToPc(Partner partner) => partner.leads_to ?? partner.leads_to_brutal;

    public static List<Partner> OrderedByHighestPlayed(bool isCampaign, Launcher? map = null) =>
        [
            .. All.OrderByDescending(partner =>
                map != null ? partner.GetStartedForLevel(map)
                : isCampaign ? partner.campaignGamesStarted
                : partner.gamesStarted
            ),
        ];

    public static string MakeKey(Partner partner) => $"p_{partner.ident}_diff";

    public static string MakeKey(Partner partner, Launcher map) => $"p_{partner.ident}_l_{map.ident}_diff";

    public static string MakeSpeedrunKey(Partner partner, Launcher map) => $"p_{partner.ident}_l_{map.ident}_speedrun";

    public static string MakeStartedKey(Partner partner, Launcher map) => $"p_{partner.ident}_l_{map.ident}_started";

    public Picture? GetImage() => Resources.Load<Picture>(sprite);

    public int GetHighestForLevel(Launcher map) => Records.GetInt(MakeKey(this, map), Difficulty.NeverWonGame);

    public void SetHighestForLevel(Launcher map, int difficulty) => Records.SetInt(MakeKey(this, map), difficulty);

    /// <summary>
    /// The lowest number of turns in which the player has won on Normal, outside campaigns and matches, or -1.
    /// </summary>
    public int GetBestSpeedrunForLevel(Launcher map) => Records.GetInt(MakeSpeedrunKey(this, map), -1);

    public void SetBestSpeedrunForLevel(Launcher map, int turn) => Records.SetInt(MakeSpeedrunKey(this, map), turn);

    public int GetStartedForLevel(Launcher map) => Records.GetInt(MakeStartedKey(this, map));

    public void IncreaseStartedForLevel(Launcher map) =>
        Records.SetInt(MakeStartedKey(this, map), GetStartedForLevel(map) + 1);

    public override string ToString() => ident;

    string CounterKey(string counter) => $"partner_{ident}_{counter}";
}
