namespace vantor.game;

/// <summary>
/// The tactics that are due after a stage of a campaign: one is chosen for the insurgents, and the player chooses one
/// of three. Each step is saved immediately, so that leaving the screen does not change the offer.
/// </summary>
public class TacticDraft(Campaign campaign)
{
    public const int OfferSize = 3;
    const float MajorAmongMinorChance = 0.03f;
    const int WeakMajorStars = 2;

    /// <summary>
    /// Whether the current offer is for a major tactic. If both kinds are due, the minor one comes first.
    /// </summary>
    public bool IsMajor => campaign is { needPlayerPerkMajor: true, needPlayerPerkMinor: false };

    PerkSelector Selector => campaign.perkSelector;

    /// <summary>
    /// Chooses the insurgents' new tactic. Returns the same one again until <see cref="FinishReveal"/>, and null if
    /// none is due or none is left.
    /// </summary>
    public Perk? DrawRebelTactic()
    {
        var held = campaign.rebelUnlockedPerks;
        if (!campaign.needRebelPerk)
            return campaign.hasUnseenRebelPerk ? held.LastOrDefault() : null;
        var drawn = Selector.PickRandomPerk(
            PerkType.REBEL,
            held,
            Available(PerkType.REBEL, held, campaign.removedRebelPerks)
        );
        if (drawn != null)
        {
            held.Add(drawn);
            campaign.NewRebelPerkSelected(drawn);
            Selector.UpdatePerkTags(drawn);
        }
        campaign.needRebelPerk = false;
        campaign.hasUnseenRebelPerk = drawn != null;
        campaign.Save();
        return drawn;
    }

    /// <summary>Called when the player leaves the screen with the insurgents' tactic.</summary>
    public void FinishReveal()
    {
        if (!campaign.hasUnseenRebelPerk)
            return;
        campaign.hasUnseenRebelPerk = false;
        campaign.Save();
    }

    /// <summary>
    /// Creates an offer if one is due and there is none yet. If no tactics are left, it is no longer due.
    /// </summary>
    public void DrawOffer()
    {
        while (campaign.IsPlayerTacticDue && campaign.playerPerkPool.Count == 0)
        {
            campaign.playerPerkPool.AddRange(IsMajor ? Draw(PerkType.PLAYER_MAJOR, OfferSize) : DrawMinorOffer());
            if (campaign.playerPerkPool.Count == 0)
                CompleteChoice();
        }
        campaign.Save();
    }

    /// <summary>Chooses a tactic of the offer. Returns the insurgents' tactic that it cancels, if any.</summary>
    public Perk? Take(Perk perk)
    {
        Perk? cancelled = null;
        if (campaign.IsPlayerTacticDue)
        {
            campaign.NewPlayerPerkSelected(perk);
            campaign.playerUnlockedPerks.Add(perk);
            Selector.UpdatePerkTags(perk);
            CompleteChoice();
            if (perk.ident == Perk.CancelsRebelTactic)
                cancelled = CancelLatestRebelTactic();
        }
        else
            Log.Error("The tactic '{0}' was picked, but no choice of a tactic is due.", perk.title);
        campaign.playerPerkPool.Clear();
        campaign.Save();
        return cancelled;
    }

    static List<Perk> Available(PerkType type, List<Perk> held, List<Perk> removed) =>
        [.. Perk.All.Where(perk => perk.perktype == type).Except(held).Except(removed)];

    List<Perk> AvailableToPlayer(PerkType type) =>
        Available(type, campaign.playerUnlockedPerks, campaign.removedPlayerPerks);

    Perk[] Draw(PerkType type, int count) =>
        Selector.PickRandomPerks(type, campaign.playerUnlockedPerks, count, AvailableToPlayer(type), toSelect: true);

    // Rarely, the third tactic is one of the weaker major ones.
    Perk[] DrawMinorOffer()
    {
        if (!Utils.Chance(MajorAmongMinorChance))
            return Draw(PerkType.PLAYER_MINOR, OfferSize);
        var minor = Draw(PerkType.PLAYER_MINOR, OfferSize - 1);
        var weakMajor = Selector.PickRandomPerk(
            PerkType.PLAYER_MAJOR,
            campaign.playerUnlockedPerks,
            AvailableToPlayer(PerkType.PLAYER_MAJOR).FindAll(perk => perk.stars == WeakMajorStars)
        );
        return weakMajor == null ? minor : [.. minor, weakMajor];
    }

    void CompleteChoice()
    {
        if (IsMajor)
            campaign.needPlayerPerkMajor = false;
        else
            campaign.needPlayerPerkMinor = false;
    }

    Perk? CancelLatestRebelTactic()
    {
        if (campaign.rebelUnlockedPerks is not [.., var latest])
        {
            Log.Warning("No recent rebel perk to remove!");
            return null;
        }
        campaign.RemoveRebelUnlockedPerk(latest);
        return latest;
    }
}
