namespace vantor.game;

public partial class Campaign
{
    /// <summary>The weight of each perk in this campaign, indexed by ident.</summary>
    public float[] perkOdds = [];

    // The choices that are still due after the latest map
    public bool needPlayerPerkMinor;
    public bool needPlayerPerkMajor;
    public bool needRebelPerk;

    /// <summary>
    /// Whether a new tactic of the insurgents has been chosen, but the player has not left the screen that shows it.
    /// </summary>
    public bool hasUnseenRebelPerk;

    /// <summary>
    /// The current offer. It stays the same until the player chooses a perk, even if the screen is left.
    /// </summary>
    public readonly List<Perk> playerPerkPool = [];
    public readonly List<Perk> playerUnlockedPerks = [];
    public readonly List<Perk> rebelUnlockedPerks = [];

    // Tactics that were used up or cancelled, and are not offered again
    public readonly List<Perk> removedPlayerPerks = [];
    public readonly List<Perk> removedRebelPerks = [];

    public readonly DynBitSet seenPlayerPerks = new();

    // The latest choices. They are not saved, and no screen shows them at present.
    public Perk? recentPlayer;
    public Perk? recentPlayerMajor;
    public Perk? recentRebel;
    public Perk? recentRebelMajor;
    public bool newPlayerPerkFlag;
    public bool newPlayerPerkMajorFlag;
    public bool newRebelPerkFlag;

    public bool IsRevealDue => needRebelPerk || hasUnseenRebelPerk;
    public bool IsPlayerTacticDue => needPlayerPerkMinor || needPlayerPerkMajor;
    public PerkIconProcessor iconProcessor => field ??= new();
    public List<Perk> cumulativeMapPerks => [.. gauntlets.SelectMany(stage => stage.perks)];

    public static void AddDiscoveredPerk(Perk? perk)
    {
        if (perk != null)
            App.sharedSettings.cloud.perks_played.Add(perk);
    }

    public static void AddDiscoveredPerks(List<Perk>? perks) => perks?.ForEach(AddDiscoveredPerk);

    public bool CampaignHasPerks(bool includeGauntlet) =>
        playerUnlockedPerks.Count + rebelUnlockedPerks.Count > 0 || (includeGauntlet && gauntlet?.perks.Count > 0);

    /// <summary>Records the choice. The caller must add it to <see cref="playerUnlockedPerks"/>.</summary>
    public void NewPlayerPerkSelected(Perk perk)
    {
        foreach (var offered in playerPerkPool)
            Analytics.Kibana("perk_selection", [offered.title, perk.title]);
        if (perk.IsMajor())
            (recentPlayerMajor, newPlayerPerkMajorFlag) = (perk, true);
        else
            (recentPlayer, newPlayerPerkFlag) = (perk, true);
    }

    public void NewRebelPerkSelected(Perk perk) => (recentRebel, newRebelPerkFlag) = (perk, true);

    public void RemovePlayerUnlockedPerk(Perk perk) => RemovePerk(perk, playerUnlockedPerks, removedPlayerPerks);

    public void RemoveRebelUnlockedPerk(Perk perk) => RemovePerk(perk, rebelUnlockedPerks, removedRebelPerks);

    public void SyncPlayedPerks()
    {
        if (gauntlet == null)
        {
            Log.Error(
                "The campaign gauntlet is null. Only sync the perks once the map has been selected and the game has been launched."
            );
            return;
        }
        AddDiscoveredPerks([.. playerUnlockedPerks, .. rebelUnlockedPerks, .. gauntlet.perks]);
        App.sharedSettings.Save();
    }

    static void RemovePerk(Perk perk, List<Perk> unlocked, List<Perk> removed)
    {
        if (unlocked.Remove(perk) && !removed.Contains(perk))
            removed.Add(perk);
    }

    void ResetPerkOdds()
    {
        perkOdds = new float[Perk.ComputeMaxIdent() + 1];
        foreach (var perk in Perk.All)
            perkOdds[perk.ident] = perk.odds;
    }
}
