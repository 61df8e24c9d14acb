namespace vantor.game;

/// <summary>
/// Chooses a campaign's perks at random. Each choice makes the perk and its family less likely for the rest of the
/// campaign.
/// </summary>
public class PerkSelector(Campaign campaign)
{
    const float OddsFactorAfterDraw = 0.25f;

    /// <summary>
    /// Chooses perks from <paramref name="selectionGroup"/>, and removes these and all unsuitable ones from it. With
    /// <paramref name="toSelect"/>, the player will keep only one of the result, so the perks may exclude each other.
    /// </summary>
    public Perk[] PickRandomPerks(
        PerkType type,
        List<Perk> existingPool,
        int numPerks,
        List<Perk> selectionGroup,
        bool toSelect = false,
        bool mutuallyExclusiveFamily = true,
        bool useOdds = true
    )
    {
        if (mutuallyExclusiveFamily)
            IsolateFamilyPerks(selectionGroup, type);
        selectionGroup.RemoveAll(perk => perk.disable);
        var candidates = RemoveClashingPerks(RemoveBlockDifficultyPerks(selectionGroup), existingPool);

        List<Perk> drawn = [];
        for (int i = 0; i < numPerks; i++)
        {
            if (PickPerk(candidates, useOdds) is not { } perk)
                continue;
            drawn.Add(perk);
            candidates.Remove(perk);
            if (!toSelect)
                RemoveClashingPerks(candidates, drawn);
        }
        return [.. drawn];
    }

    public Perk[] PickRandomPerks(
        PerkType type,
        List<Perk> existingPool,
        int numPerks,
        bool mutuallyExclusiveFamily = true,
        bool useOdds = true
    ) => PickRandomPerks(type, existingPool, numPerks, AllOf(type), toSelect: false, mutuallyExclusiveFamily, useOdds);

    public Perk? PickRandomPerk(
        PerkType type,
        List<Perk> existingPool,
        List<Perk>? perks = null,
        bool mutuallyExclusiveFamily = true,
        bool useOdds = true
    )
    {
        perks ??= AllOf(type);
        perks.RemoveAll(perk => perk.disable);
        if (mutuallyExclusiveFamily)
            IsolateFamilyPerks(perks, type);
        return PickPerk(RemoveClashingPerks(RemoveBlockDifficultyPerks(perks), existingPool), useOdds);
    }

    public Perk? PickPerk(List<Perk> perks, bool useOdds = true)
    {
        var picker = new RandomPicker<Perk>();
        foreach (var perk in perks)
            picker.Add(perk, useOdds ? OddsOf(perk) : 1);
        var drawn = picker.Pop();
        if (!useOdds)
            return drawn;

        if (perks.Count == 0)
            Log.Error(
                "No perks to be selected from. Something may be wrong in the sheet (e.g. a selected perk blocking all of the other perks)"
            );
        if (drawn == null)
        {
            Log.Warning("Selected a null perk. Ignoring it.");
            return null;
        }
        foreach (var perk in Perk.All.Where(HasOdds))
            if (perk == drawn || (drawn.family != "" && perk.family == drawn.family))
                campaign.perkOdds[perk.ident] *= OddsFactorAfterDraw;
        return drawn;
    }

    /// <summary>Of the perks of this type, keeps only a random one of each family.</summary>
    public static List<Perk> IsolateFamilyPerks(List<Perk> perks, PerkType type)
    {
        foreach (var family in Perk.All.Select(perk => perk.family).Where(name => name != "").Distinct())
        {
            var members = perks.FindAll(perk => perk.family == family && perk.perktype == type);
            if (members.Count == 0)
                continue;
            perks.RemoveAll(members.Contains);
            // The reversed order has no meaning, but must stay: with another one, a seed would yield other tactics.
            perks.Add(new RandomPicker<Perk>(Enumerable.Reverse(members)).Pick());
        }
        return perks;
    }

    public List<Perk> RemoveBlockDifficultyPerks(List<Perk> perks)
    {
        perks.RemoveAll(perk => perk.difficulty_block.Contains(campaign.difficulty));
        return perks;
    }

    /// <summary>Only uses the exclusions of the candidates, not those of <paramref name="compareList"/>.</summary>
    public static List<Perk> RemoveClashingPerks(List<Perk> perks, List<Perk> compareList)
    {
        perks.RemoveAll(perk => compareList.Exists(other => perk.perk_block.Contains(other.ident.ToString())));
        return perks;
    }

    /// <summary>
    /// Called for every perk that is kept. Does nothing, because shared tags do not change the odds in a campaign.
    /// Challenges use <see cref="ChallengePerkSelector"/>.
    /// </summary>
    public void UpdatePerkTags(Perk perk) { }

    static List<Perk> AllOf(PerkType type) => [.. Perk.All.Where(perk => perk.perktype == type)];

    bool HasOdds(Perk perk) => perk.ident >= 0 && perk.ident < campaign.perkOdds.Length;

    float OddsOf(Perk perk)
    {
        if (HasOdds(perk))
            return campaign.perkOdds[perk.ident];
        Log.Warning("Cannot update perk's odds. perkOdds doesn't contain index.");
        return 1;
    }
}
