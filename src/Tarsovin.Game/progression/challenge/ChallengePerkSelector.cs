/*
 * Draws perks at random by their odds and adjusts the remaining odds after each choice.
 * SelectPerks fills a picker with the eligible perks and pops one at a time: it drops those that
 * conflict with the staff, puts back those whose required tags are missing, and keeps the rest. A
 * chosen perk goes through UpdateExclusions, which rules out its rivals, and then makes perks with
 * the same tags more likely.
 */
namespace vantor.game;

/// <summary>
/// Chooses perks that suit each other, for a challenge or a co-op game. Exclusions and tags are kept from call to call.
/// </summary>
public class ChallengePerkSelector(List<Staff> staff)
{
    /// <summary>
    /// Perks with unmet requirements go back into the picker, so without a limit the loop could
    /// draw them forever. Rejected draws count too.
    /// </summary>
    const int MaxDraws = 101;

    /// <summary>
    /// Perks without a family are left out, so the lookup for "" is empty and choosing such a perk
    /// does not exclude all others without one.
    /// </summary>
    static readonly ILookup<string, Perk> perksByFamily = IndexBy(perk => perk.family == "" ? [] : [perk.family]);
    protected static readonly ILookup<string, Perk> perksByBlock = IndexBy(perk => perk.perk_block_challenge);
    static readonly ILookup<string, Perk> perksByTag = IndexBy(perk => perk.tag);

    protected readonly HashSet<int> identExclusionList = [];
    readonly CountSet<string> tagCounters = new();

    public void AddTag(string tag) => tagCounters[tag]++;

    /// <summary>
    /// The result can be shorter than requested. The difficulty matters only in co-op, and a perk
    /// must not be in the list twice, because ToDictionary below throws on duplicate keys.
    /// </summary>
    public List<Perk> SelectPerks(List<Perk> perks, int numPerksToSelect, IRand rand, bool isCoop, int difficulty)
    {
        var picker = new RandomPicker<Perk>(rand);
        foreach (var perk in perks.Where(perk => IsEligible(perk, isCoop, difficulty)))
            picker.Add(perk, perk.odds);

        List<Perk> chosen = [];
        // Holds the current odds of each perk, so that one that is put back keeps an increase it
        // got earlier in the call.
        var weights = perks.ToDictionary(perk => perk, perk => perk.odds);
        for (int draws = 0; chosen.Count < numPerksToSelect && draws < MaxDraws && picker.Count > 0; draws++)
        {
            var perk = picker.Pop();
            // The staff does not change, so the perk is not put back.
            if (perk.staff_conflict_idents.Exists(staff.Contains))
                Log.Info("Excluding perk '{0}' because there is a conflicting staff member", perk.title);
            else if (perk.challenge_tag_requirements.Any(tag => tagCounters[tag] == 0))
            {
                // A later choice may still add the missing tag. Every required tag needs a count
                // above 0.
                picker.Add(perk, weights[perk]);
                Log.Info(
                    "Excluding perk '{0}' because requirements '{1}' isn't met yet",
                    perk.title,
                    string.Join(",", perk.challenge_tag_requirements)
                );
            }
            else
            {
                chosen.Add(perk);
                UpdateExclusions(perk, picker);
                // Perks that share a tag with the chosen one become more likely. This restores perks that
                // UpdateExclusions has just set to 0, so their exclusion only holds from the next call.
                foreach (var kin in perk.tag.SelectMany(tag => perksByTag[tag]))
                {
                    // The factor applies to the original odds, so it does not build up: a perk
                    // with odds of 10 gets 10 times the factor after the first shared tag and also
                    // after the third.
                    weights[kin] = Perk.tagAccumulationValue * kin.odds;
                    picker.Update(kin, weights[kin]);
                }
                Array.ForEach(perk.tag, AddTag);
            }
        }

        if (chosen.Count < numPerksToSelect)
            Log.Error(
                "Unable to select enoughs perks. Halting at {0} of {1} perks selected. Likely requirements are causing a dependency or conflict.",
                chosen.Count,
                numPerksToSelect
            );
        return chosen;
    }

    protected virtual void UpdateExclusions(Perk selected, RandomPicker<Perk> source)
    {
        // The list takes effect in later calls through IsEligible, while the weight of 0 below
        // acts on the picker of the current call.
        identExclusionList.Add(selected.ident);
        var rivals = perksByFamily[selected.family]
            .Concat(selected.perk_block_challenge.SelectMany(block => perksByBlock[block]));
        foreach (var rival in rivals)
        {
            identExclusionList.Add(rival.ident);
            source.Update(rival, 0);
        }
    }

    /// <summary>
    /// A perk with several keys is listed under each of them, and one with no keys is in no group.
    /// </summary>
    static ILookup<string, Perk> IndexBy(Func<Perk, string[]> keysOf) =>
        Perk.All.SelectMany(keysOf, (perk, key) => (perk, key)).ToLookup(entry => entry.key, entry => entry.perk);

    bool IsEligible(Perk perk, bool isCoop, int difficulty) =>
        !perk.disable_in_challenge
        && !perk.disable
        && !(isCoop && (perk.coop_blocked || perk.difficulty_block.Contains(difficulty)))
        && !identExclusionList.Contains(perk.ident);
}
