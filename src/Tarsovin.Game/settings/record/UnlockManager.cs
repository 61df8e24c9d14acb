namespace vantor.game;

/// <summary>
/// Keeps track of which maps, governors, advisers and cheats are unlocked, and which ones the player's wins unlock.
/// </summary>
public class UnlockManager
{
    public static readonly UnlockManager sharedInstance = new();

    public static readonly Unlockable[] allAdvisors =
    [
        .. Enum.GetValues<Unlockable>().Where(it => it is >= Unlockable.Journalist and <= Unlockable.Tactician),
    ];

    public DynBitSet available => App.sharedSettings.cloud.unlockables;

    /// <summary>The first map and its governor are always available.</summary>
    public static bool IsAvailable(Unlockable unlockable) =>
        unlockable == Launcher.Default.unlockable_ident
        || unlockable == Launcher.Default.partner_required.unlockable_ident
        || sharedInstance.available.Contains((int)unlockable);

    /// <summary>
    /// Unlocks something and saves the settings. Returns true only if it was locked before, so that it can be
    /// announced.
    /// </summary>
    public static bool MakeAvailable(Unlockable unlockable)
    {
        if (sharedInstance.available.Contains(unlockable))
        {
            Log.Info("Unlock {0} is already unlocked.", unlockable);
            return false;
        }
        Log.Info("Unlocked {0} for use.", unlockable);
        sharedInstance.available.Add(unlockable);
        App.sharedSettings.Save();
        return true;
    }

    public void Lock(Unlockable unlockable) => available.Remove(unlockable);

    public void ResetAllUnlocks() => available.Remove(Enumerable.Range(0, (int)Unlockable.BlackGoldMap + 1));

    public static bool HasAdvisor() => allAdvisors.Any(IsAvailable);

    public static bool HasMapUnlock() =>
        Launcher.All.Any(map => map != Launcher.Default && IsAvailable(map.unlockable_ident));

    public static bool HasAllMapsWithDifficulty(ContentTier tier, int difficulty) =>
        Launcher.All.All(map => map.contentTier != tier || map.highestCompletedDifficulty >= difficulty);

    public static bool HasAllPartnersWithDifficulty(ContentTier tier, int difficulty) =>
        Partner.All.All(partner => partner.contentTier != tier || partner.highestCompletedDifficulty >= difficulty);

    public static bool EligibleForWarlord() => HasAllMapsWithDifficulty(ContentTier.Standard, Difficulty.Brutal);

    /// <summary>
    /// Whether every standard map has been won on Brutal with every standard governor and the Warlord.
    /// </summary>
    public static bool EligibleForCheatsUnlock()
    {
        var maps = Launcher.All.Where(map => map.contentTier == ContentTier.Standard);
        var governors = Partner.All.Where(partner =>
            partner.contentTier == ContentTier.Standard || partner == Partner.Warlord
        );
        return EligibleForWarlord()
            && maps.All(map => governors.All(partner => partner.GetHighestForLevel(map) >= Difficulty.Brutal));
    }

    /// <summary>Returns the maps that follow those that have been won.</summary>
    public static List<Launcher> GetStandaloneMapUnlocks() =>
        TakeUntilNull(
            Launcher.All.Where(map => map.highestCompletedDifficulty >= Difficulty.Casual).Select(Launcher.LeadsToPC)
        );

    public static List<Partner> GetStandalonePartnerUnlocks() =>
        TakeUntilNull(
            Partner
                .All.Where(partner => partner.highestCompletedDifficulty >= Difficulty.Casual)
                .Select(Partner.LeadsToPc)
        );

    /// <summary>
    /// Returns the special maps that have been earned, including those that are unlocked already. The first needs a win
    /// on Brutal on every standard map, and each other one a win on Brutal on the special map before it.
    /// </summary>
    public static List<Launcher> GetBrutalMapUnlocks() =>
        HasAllMapsWithDifficulty(ContentTier.Standard, Difficulty.Brutal)
            ?
            [
                .. Launcher
                    .All.TakeWhile(map => map.highestCompletedDifficulty >= Difficulty.Brutal)
                    .Select(map => map.leads_to_brutal)
                    .OfType<Launcher>(),
            ]
            : [];

    public static List<Partner> GetBrutalPartnerUnlocks() =>
        HasAllPartnersWithDifficulty(ContentTier.Standard, Difficulty.Brutal)
            ?
            [
                .. Partner
                    .All.TakeWhile(partner => partner.highestCompletedDifficulty >= Difficulty.Brutal)
                    .Select(partner => partner.leads_to_brutal)
                    .OfType<Partner>(),
            ]
            : [];

    public static float MapProgressUnlock() => FractionAvailable(Launcher.All.Select(map => map.unlockable_ident));

    public static float PartnerProgressUnlock() =>
        FractionAvailable(Partner.All.Select(partner => partner.unlockable_ident));

    public static float StaffProgressUnlock() => FractionAvailable(Staff.All.Select(adviser => adviser.unlockable));

    static float FractionAvailable(IEnumerable<Unlockable> items) => items.Average(item => IsAvailable(item) ? 1f : 0f);

    static List<T> TakeUntilNull<T>(IEnumerable<T?> followers)
        where T : class => [.. followers.TakeWhile(next => next != null).OfType<T>()];
}
