namespace vantor.game;

public partial class Campaign
{
    /// <summary>The campaign's own weight for each perk, by ident.</summary>
    public float[] perkOdds = [];

    // The choices owed after the last map
    public bool needPlayerPerkMinor;
    public bool needPlayerPerkMajor;
    public bool needRebelPerk;

    /// <summary>The latest of the insurgents' tactics is drawn, but the player has yet to go on from its reveal.</summary>
    public bool hasUnseenRebelPerk;

    /// <summary>What is on offer. It is kept until one is taken, so leaving the screen does not draw again.</summary>
    public readonly List<Perk> playerPerkPool = [];
    public readonly List<Perk> playerUnlockedPerks = [];
    public readonly List<Perk> rebelUnlockedPerks = [];
    public readonly List<Perk> removedPlayerPerks = [];
    public readonly List<Perk> removedRebelPerks = [];
    public readonly DynBitSet seenPlayerPerks = new();

    // The latest picks, for the screens to point out; not saved
    public Perk? recentPlayer;
    public Perk? recentPlayerMajor;
    public Perk? recentRebel;
    public Perk? recentRebelMajor;
    public bool newPlayerPerkFlag;
    public bool newPlayerPerkMajorFlag;
    public bool newRebelPerkFlag;

    public bool OwesReveal => needRebelPerk || hasUnseenRebelPerk;
    public bool OwesPlayerTactic => needPlayerPerkMinor || needPlayerPerkMajor;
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

    /// <summary>Notes the pick. The caller adds it to <see cref="playerUnlockedPerks"/>.</summary>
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

    public void RemovePlayerUnlockedPerk(Perk perk) => TakeAway(perk, playerUnlockedPerks, removedPlayerPerks);

    public void RemoveRebelUnlockedPerk(Perk perk) => TakeAway(perk, rebelUnlockedPerks, removedRebelPerks);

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

    static void TakeAway(Perk perk, List<Perk> unlocked, List<Perk> removed)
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
