namespace vantor.game;

/// <summary>
/// The tactics that a campaign owes after a stage: one drawn for the insurgents, and the player's pick of three. Each
/// step is saved at once, so leaving and coming back never draws again.
/// </summary>
public class TacticDraft(Campaign campaign)
{
    public const int OfferSize = 3;
    const float WindfallChance = 0.03f;
    const int WindfallStars = 2;

    /// <summary>With both kinds owed, the minor offer comes first.</summary>
    public bool IsMajor => campaign is { needPlayerPerkMajor: true, needPlayerPerkMinor: false };

    PerkSelector Selector => campaign.perkSelector;

    /// <summary>The one to reveal. Null when none is owed, or none is left to draw.</summary>
    public Perk? DrawRebelTactic()
    {
        var held = campaign.rebelUnlockedPerks;
        if (!campaign.needRebelPerk)
            return campaign.hasUnseenRebelPerk ? held.LastOrDefault() : null;
        var drawn = Selector.PickRandomPerk(
            PerkType.REBEL,
            held,
            Unmet(PerkType.REBEL, held, campaign.removedRebelPerks)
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

    /// <summary>The player goes on from the reveal.</summary>
    public void FinishReveal()
    {
        if (!campaign.hasUnseenRebelPerk)
            return;
        campaign.hasUnseenRebelPerk = false;
        campaign.Save();
    }

    /// <summary>Fills an empty offer while a tactic is owed. A debt that no tactic is left to pay lapses.</summary>
    public void DrawOffer()
    {
        while (campaign.OwesPlayerTactic && campaign.playerPerkPool.Count == 0)
        {
            campaign.playerPerkPool.AddRange(IsMajor ? Draw(PerkType.PLAYER_MAJOR, OfferSize) : DrawMinorOffer());
            if (campaign.playerPerkPool.Count == 0)
                SettleDebt();
        }
        campaign.Save();
    }

    /// <summary>Takes one of the offer. Answers the insurgents' tactic that it did away with, if it did.</summary>
    public Perk? Take(Perk perk)
    {
        Perk? cancelled = null;
        if (campaign.OwesPlayerTactic)
        {
            campaign.NewPlayerPerkSelected(perk);
            campaign.playerUnlockedPerks.Add(perk);
            Selector.UpdatePerkTags(perk);
            SettleDebt();
            if (perk.ident == Perk.CancelsRebelTactic)
                cancelled = CancelLatestRebelTactic();
        }
        else
            Log.Error("The tactic '{0}' was picked, but the campaign owes none.", perk.title);
        campaign.playerPerkPool.Clear();
        campaign.Save();
        return cancelled;
    }

    static List<Perk> Unmet(PerkType type, List<Perk> held, List<Perk> removed) =>
        [.. Perk.All.Where(perk => perk.perktype == type).Except(held).Except(removed)];

    List<Perk> UnmetByPlayer(PerkType type) => Unmet(type, campaign.playerUnlockedPerks, campaign.removedPlayerPerks);

    Perk[] Draw(PerkType type, int count) =>
        Selector.PickRandomPerks(type, campaign.playerUnlockedPerks, count, UnmetByPlayer(type), toSelect: true);

    // Once in a long while the third is one of the lesser major tactics.
    Perk[] DrawMinorOffer()
    {
        if (!Utils.Chance(WindfallChance))
            return Draw(PerkType.PLAYER_MINOR, OfferSize);
        var minor = Draw(PerkType.PLAYER_MINOR, OfferSize - 1);
        var windfall = Selector.PickRandomPerk(
            PerkType.PLAYER_MAJOR,
            campaign.playerUnlockedPerks,
            UnmetByPlayer(PerkType.PLAYER_MAJOR).FindAll(perk => perk.stars == WindfallStars)
        );
        return windfall == null ? minor : [.. minor, windfall];
    }

    void SettleDebt()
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
