using static vantor.game.NetworkReceiver.Reciever;

namespace vantor.game;

// The effects of one player's initiatives on the other: notifications, claims for co-op initiatives, and shared
// reputation.
public partial class MultiplayerInteractor
{
    /// <summary>Larger than any region's reputation.</summary>
    const float MaxReputationChange = 200;

    /// <summary>The claims that have been decided. The value is true if this player gets the initiative.</summary>
    public readonly Dictionary<string, bool> claimedTechs = [];

    /// <summary>This player's claims that the other player has not answered yet.</summary>
    public readonly List<string> pendingTechs = [];

    /// <summary>Whether only the other player has the initiative.</summary>
    public bool IsPartners(string ident) => claimedTechs.TryGetValue(ident, out bool isOwn) && !isOwn;

    public void SendTechPurchaseNotification(Tech tech, bool purchased) =>
        Send(nameof(RecieveTechPurchaseNotification), tech.ident, purchased);

    [NetworkReceiver(METHOD)]
    public void RecieveTechPurchaseNotification(string ident, bool purchased)
    {
        if (purchased)
            OtherRegion.opponentTechsPurchased.Add(ident);
        else
            OtherRegion.opponentTechsPurchased.Remove(ident);
        if (world.techs.Find(ident) is not { } tech)
            return;
        tech.isMultiplayerVisible = true;
        world.techs.ForceReloadTechUI(tech);
    }

    /// <summary>Asks the other player for an initiative. It is bought when they have agreed.</summary>
    public void ClaimExclusiveTech(string ident)
    {
        if (pendingTechs.Contains(ident))
            return;
        Send(nameof(RequestExclusiveTech), ident);
        pendingTechs.Add(ident);
    }

    /// <summary>
    /// Called when the other player claims an initiative. If both claim it at the same time, the host's claim comes
    /// first: the host gets an exclusive initiative, and pays for a shared one.
    /// (<see cref="Tech.coop_player_exclusive"/> tells them apart.)
    /// </summary>
    [NetworkReceiver(METHOD, Only.Coop)]
    public void RequestExclusiveTech(string ident)
    {
        var tech = world.techs.Find(ident);
        bool hasCrossed = pendingTechs.Contains(ident);
        bool comesSecond = hasCrossed && Network.isHosting;
        bool isRefused = tech is { coop_player_exclusive: > 0 } && (comesSecond || claimedTechs.ContainsKey(ident));

        if (tech is { coop_player_exclusive: < 0 } && !comesSecond)
        {
            claimedTechs[ident] = true;
            if (!hasCrossed)
                Grant(tech, isFree: true);
        }
        Send(nameof(RecieveTechClaimResponse), ident, !isRefused);
        if (tech is { coop_player_exclusive: > 0 } && !isRefused)
        {
            claimedTechs[ident] = false;
            Padlock(tech);
        }
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void RecieveTechClaimResponse(string ident, bool allowClaim)
    {
        if (!pendingTechs.Remove(ident) || world.techs.Find(ident) is not { } tech)
            return;
        // Free if both players have claimed it and the other one pays, or if it comes with the player's role.
        bool isFree = !claimedTechs.TryAdd(ident, allowClaim) || Tech.InitiativeOfRole.Values.Contains(ident);
        if (allowClaim)
            Grant(tech, isFree);
        else
            Padlock(tech);
    }

    public void ResetOpponentTechRepDiscount() => Send(nameof(TechRepDiscountReset));

    [NetworkReceiver(METHOD, Only.Coop)]
    public void TechRepDiscountReset()
    {
        global.supportCostDiscount = 0;
        global.supportCostDiscountReduction += 0.02f;
    }

    public void ChargeOpponentForAuthChange(float amount) => Send(nameof(CoopChangeAuthRemote), amount);

    public void ChargeOpponentForRepTech(float amount, float totalCost)
    {
        ChargeOpponentForAuthChange(amount);
        Send(nameof(CoopChangeAuthFromPerkTech), totalCost);
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void CoopChangeAuthRemote(float amount)
    {
        if (MathF.Abs(amount) <= MaxReputationChange)
            global.auth_change_other += amount;
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void CoopChangeAuthFromPerkTech(float totalAmount)
    {
        if (MathF.Abs(totalAmount) <= MaxReputationChange)
            global.auth_change_perk_tech_purchases += totalAmount;
    }

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveCoopRebel(float amount) => SetIfReduced(ref global.coop_rebel_auth_mod, amount);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveCoopRep(float amount) => SetIfReduced(ref global.coop_no_progress_auth_mod, amount);

    [NetworkReceiver(METHOD, Only.Coop)]
    public void ReceiveCoopTrain(float amount) => SetIfReduced(ref global.coop_train_time_mod, amount);

    // Ignores amounts that only a modified game sends.
    static void SetIfReduced(ref float modifier, float amount)
    {
        if (amount == ReducedFactor)
            modifier = amount;
    }

    void Grant(Tech tech, bool isFree)
    {
        if (tech.is_applied)
            return;
        world.techs.Apply(tech, 1, isFree, scaleInflation: true);
        world.techs.ShowPurchase();
    }

    void Padlock(Tech tech)
    {
        tech.padlock = true;
        world.techs.ForceReloadTechUI(tech);
        world.techs.ShowPurchase();
    }
}
