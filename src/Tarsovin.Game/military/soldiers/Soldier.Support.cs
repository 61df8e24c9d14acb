/*
 * Lends the unit's help to neighbouring zones and draws the arrows for it. Support starts and
 * stops in SoldierSupportChange, which sets isSupporting and then goes through the neighbours,
 * changing their support counts and, through UpdateSupportLines, the entries in supportees. An
 * entry stays there while the support lasts, and SoldierSupportLines only shows or hides its arrow
 * from turn to turn. A unit in a fight also calls UpdateArrows, which makes the soldiers in and
 * around its zone refresh their own arrows.
 */
namespace vantor.game;

public abstract partial class Soldier
{
    /// <summary>
    /// An arrow for each zone that the unit can support. It is visible while the unit helps in a fight there.
    /// </summary>
    public readonly List<(ZoneController zone, SupportArrow arrow)> supportees = [];

    /// <summary>Whether the unit can support its neighbours now.</summary>
    public bool ShouldSupport()
    {
        // A fight rules out support only while soldiers_support_while_fighting is off, but the
        // other tasks rule it out regardless. HoldZone asks after Fight but before caves, poppies
        // and depots are handled, so those flags still hold last turn's values there.
        bool isBusy =
            (isFighting && !global.soldiers_support_while_fighting)
            || isCaveClearing
            || isOpiumClearing
            || isGatheringTankDepot
            || isGatheringSpecialistDepot;
        // The intel that matters is that of the unit's own zone, not that of the zone it helps.
        return !HasTank && !isBusy && boundZone.simulation.full_intel && has_arrived;
    }

    /// <summary>Whether the unit's support is helping in a fight right now.</summary>
    public bool SoldierSupporting() =>
        isSupporting
        && Array.Exists(
            boundZone.neighbours,
            next => next.IsConnected && next.zone.simulation is { fight_active: true, num_soldiers: >= 1 }
        );

    /// <summary>Adds the unit's support to the neighbours of a zone, or removes it.</summary>
    public void SoldierSupportChange(ZoneController where, int change)
    {
        // This must be set before the loop, because UpdateSupportLines reads it to choose between
        // adding and removing an arrow.
        isSupporting = change > 0;
        foreach (var neighbour in where.neighbours)
        {
            if (!SupportReaches(neighbour))
                continue;
            UpdateSupportLines(neighbour.zone);
            var local = neighbour.zone.simulation;
            if (nat_soldier)
                ChangeCount(ref local.num_nat_support, change, "num_nat_support");
            else
                ChangeCount(ref local.num_int_support, change, "num_int_support");
        }
    }

    public void UpdateSupportLines(ZoneController neighbour)
    {
        if (isSupporting)
        {
            // OnSpawn and SoldierSupportChange can both ask for the same neighbour, so an existing
            // entry is kept and not doubled.
            if (!supportees.Exists(line => line.zone == neighbour))
                supportees.Add((neighbour, CreateArrow()));
            return;
        }
        foreach (var (supported, arrow) in supportees)
            if (supported == neighbour)
                Dissipate(arrow);
        // The entries go after the loop, because removing from a List while foreach runs over it
        // makes the loop throw.
        supportees.RemoveAll(line => line.zone == neighbour);
    }

    /// <summary>Shows or hides each of the unit's support arrows for this turn.</summary>
    public void SoldierSupportLines()
    {
        bool isFree = ShouldSupport();
        foreach (var (supported, arrow) in supportees)
        {
            // A hidden arrow keeps its entry, so it can reappear on a later turn without being
            // created again.
            if (isWithdrawing || IsTiedDownByBase() || !isFree || !IsBackedFight(supported))
                arrow.Hide();
            else
                ShowSupport(arrow, supported);
        }
    }

    /// <summary>
    /// Shows this turn's arrows from everything that supports the unit, and from the depots that it collects.
    /// </summary>
    public void UpdateArrows()
    {
        if (isFighting && !isWithdrawing)
        {
            foreach (var neighbour in boundZone.neighbours)
                if (neighbour.IsConnected)
                    UpdateArrows(neighbour.zone);
            // The unit's own zone counts too, so a headquarters or fort beside the unit also gets
            // an arrow.
            UpdateArrows(boundZone);
        }
        if (isGatheringTankDepot && boundZone.tokens.GetToken<TankDepot>() is { } tanks)
            ShowTurnArrow("support", GetSupportArrowColor(), tanks, this);
        if (isGatheringSpecialistDepot && boundZone.tokens.GetToken<SpecialistDepot>() is { } specialists)
            ShowTurnArrow("support", GetSupportArrowColor(), specialists, this);
    }

    public void UpdateArrows(ZoneController origin)
    {
        // The arrival tested here is that of this unit, the receiver, so a unit still on its way
        // gets no arrows from posts.
        if (HasPost(origin) && has_arrived)
            foreach (var post in origin.tokens.GetTokens<Headquarter, Fort>())
                ShowTurnArrow("support", CustomColors.FortSupportArrow, post, this);
        if (origin.simulation.num_soldiers < 1)
            return;
        foreach (var comrade in origin.tokens.GetTokens<Soldier>())
            comrade.SoldierSupportLines();
    }

    public Color GetSupportArrowColor() =>
        party == Partisan.International ? CustomColors.IntSoldierSupportArrow : CustomColors.NatSoldierSupportArrow;

    /// <summary>
    /// This is the live list and not a copy, so a caller that changes it changes the unit's own
    /// arrows.
    /// </summary>
    public List<(ZoneController zone, SupportArrow arrow)> GetSupportees() => supportees;

    /// <summary>The indices of the zones with a visible arrow for the unit's support.</summary>
    public List<int> GetZonesSupporting()
    {
        List<int> indexes = [];
        // The zones are found by repeating the tests of SoldierSupportLines and ShowSupport, not
        // by asking the arrows. A new condition there is needed here as well, or the two will
        // disagree.
        if (!ShouldSupport() || isWithdrawing)
            return indexes;
        foreach (var (supported, _) in supportees)
            if (
                !IsTiedDownByBase()
                && IsBackedFight(supported)
                && SoldiersAtBothEnds(supported) is (not null, not null)
            )
                indexes.Add(supported.index);
        return indexes;
    }

    /// <summary>The indices of the neighbours whose garrison or headquarters supports the unit's fight.</summary>
    public List<int> GetSupportingFortZoneIndexes() =>
        has_arrived && isFighting
            ?
            [
                .. boundZone
                    .neighbours.Where(next => next.IsConnected && HasPost(next.zone))
                    .Select(next => next.zone.index),
            ]
            : [];

    static bool HasPost(ZoneController zone) => zone.simulation.num_forts > 0 || zone.simulation.has_militairy_hq;

    static bool IsBackedFight(ZoneController zone) => zone.simulation is { fight_active: true, num_support: >= 1 };

    static Vector2? PivotOf(Token token) => token.tokenHandle.Exists() ? token.tokenHandle.TryGetPivotOffset() : null;

    static void Dissipate(SupportArrow arrow)
    {
        if (arrow.Exists())
            arrow.DissipateAndDestroy();
    }

    static void HideUnanchored(
        SupportArrow arrow,
        ZoneController from,
        ZoneController to,
        bool hasFirst,
        bool hasSecond
    )
    {
        Log.Warning(
            "Tried to show SupportArrow between {0} and {1} but there are no two soldiers i.e., {2} and {3}, respectively, either has no soldier.",
            from,
            to,
            hasFirst ? "soldier" : "null",
            hasSecond ? "soldier" : "null"
        );
        // Without this, an arrow shown on an earlier turn would stay visible between its old ends.
        arrow.Hide();
    }

    bool SupportReaches(Neighbour neighbour) => neighbour.IsConnected || global.soldiers_support_over_water;

    /// <summary>
    /// A base whose token is not found ties the unit down as well. Only a token that is present and
    /// still undiscovered leaves it free.
    /// </summary>
    bool IsTiedDownByBase() =>
        boundZone.simulation.has_rebel_base && boundZone.tokens.GetToken<RebelBase>() is not { discovered: false };

    (Soldier? giver, Soldier? taker) SoldiersAtBothEnds(ZoneController supported) =>
        (boundZone.tokens.GetToken<Soldier>(), supported.tokens.GetToken<Soldier>());

    SupportArrow CreateArrow() =>
        Templates.Require<SupportArrow>(Utils.GetResourcePath("prefabs/SupportArrow"), world.arrows.Node);

    void ShowSupport(SupportArrow arrow, ZoneController supported)
    {
        var (giver, taker) = SoldiersAtBothEnds(supported);
        if (giver == null || taker == null)
        {
            HideUnanchored(arrow, boundZone, supported, giver != null, taker != null);
            return;
        }

        // The pulse is gold only if International Soldiers help National ones and the modifier
        // exceeds 1. At 1.5 such a pair pulses gold, at exactly 1 it pulses white.
        bool isMentoring =
            global.int_soldier_support_nat_mod > 1
            && giver.party == Partisan.International
            && taker.party == Partisan.National;
        var pulse = isMentoring ? Colors.Gold : Colors.White;
        arrow.Show(
            GetSupportArrowColor(),
            pulse,
            giver.Node.WorldPosition,
            taker.Node.WorldPosition,
            PivotOf(giver),
            PivotOf(taker)
        );
        arrow.UpdatePosition();
    }

    void ShowTurnArrow(string hash, Color color, Token from, Token to) =>
        world.arrows.ShowArrow(hash, color, from.Node.WorldPosition, to.Node.WorldPosition, PivotOf(from), PivotOf(to));

    void RefreshLines(ZoneController zone)
    {
        SoldierSupportLines();
        foreach (var neighbour in zone.neighbours)
            UpdateInsurgentSupportLines(neighbour.zone);
        InsurgentSupportLines();
    }

    /// <summary>
    /// Only the arrows go here. The neighbours' counts are given back by SoldierNumChange with a
    /// negative change, which has to happen separately.
    /// </summary>
    void ClearSupportLines()
    {
        foreach (var (_, arrow) in supportees)
            Dissipate(arrow);
        supportees.Clear();
    }
}
