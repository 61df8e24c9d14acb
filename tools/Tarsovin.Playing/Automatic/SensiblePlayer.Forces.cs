/*
 * Sends each trainee, soldier and expert to the zone that needs it most, judging one unit at a
 * time. NeedForSoldiers and NeedForExperts rate a zone, and the distance is subtracted from that.
 * OrderSoldiers and OrderExperts pass their rating to SendWhereNeeded, which picks a zone and
 * calls Send. A derived player can replace the choices for trainees and soldiers, and still act
 * through Deploy and Send.
 */
namespace Tarsovin.Playing;

public partial class SensiblePlayer
{
    // How much more another zone must be worth than the unit's own before the unit moves there.
    const float MinGainToMove = 1.5f;
    const float CostPerStep = 0.7f;

    protected virtual void DeployTrainees()
    {
        if (World.deployment.GetTraineeForDeployment() is not { } trainee || World.nexus?.zone is not { } home)
            return;
        // The best zone is taken even if its value is negative, since a trainee has no zone to
        // stay in. The result is null only if no zone allows deployment.
        var zone = World
            .zones.Where(zone => Deployment.CanDeployIn(trainee, zone))
            .MaxBy(zone =>
                (trainee.isExpert ? NeedForExperts(zone) : NeedForSoldiers(zone, null))
                - CostPerStep * home.StepsTo(zone)
            );
        if (zone != null)
            Deploy(trainee, zone);
    }

    protected void Deploy(Deployment.Trainee trainee, ZoneController zone)
    {
        if (World.deployment.TryDeploy(trainee, zone) != null)
            Note($"deploys to {zone.ident}");
    }

    protected virtual void OrderSoldiers()
    {
        // Soldiers who are clearing a cave or poppy field are left to finish, and those in battle
        // leave only for the hospital. The copy allows units to move during the loop.
        foreach (var soldier in World.tokens.GetTokens<Soldier>().ToList())
            if (
                soldier is { has_arrived: true, isWithdrawing: false, isCaveClearing: false, isOpiumClearing: false }
                && (!IsInBattle(soldier) || NeedsTheHospital(soldier))
            )
                SendWhereNeeded(soldier, zone => NeedForSoldiers(zone, soldier));
    }

    void OrderExperts()
    {
        foreach (var expert in World.tokens.GetTokens<TravelToken>().ToList())
            if (expert is { party: Partisan.Expert, has_arrived: true })
                SendWhereNeeded(expert, NeedForExperts);
    }

    static bool IsInBattle(Soldier soldier) => soldier.boundZone.simulation is { fight_active: true };

    void SendWhereNeeded(TravelToken unit, Func<ZoneController, float> need)
    {
        var here = unit.boundZone;
        // If the need here is 3, a zone two steps away must need more than 3 + 1.5 + 1.4 = 5.9.
        float Value(ZoneController zone) => need(zone) - CostPerStep * here.StepsTo(zone);
        // CanMove is asked last, from the best zone down, and only until one zone is accepted.
        var best = World
            .zones.Where(zone => zone != here && Value(zone) > need(here) + MinGainToMove)
            .OrderByDescending(Value)
            .FirstOrDefault(zone => unit.CanMove(Region, World, zone));
        if (best != null)
            Send(unit, best);
    }

    protected void Send(TravelToken unit, ZoneController zone)
    {
        // Read before the move, because the note must name the zone that the unit left.
        var here = unit.boundZone;
        unit.OnHoverChange(null, zone);
        if (!unit.MoveTokenToZone(zone))
            return;
        unit.TryPlaceAt(zone.position);
        Note($"sends {unit.GetName()} from {here.ident} to {zone.ident}");
    }

    // Insurgents who cannot flee are destroyed, so the zones round a battle matter nearly as much as the battle.
    float NeedForSoldiers(ZoneController zone, Soldier? candidate)
    {
        var local = zone.simulation;
        float need = ScenarioNeedForSoldiers(zone, candidate);
        // A rebel-held zone with a zone_pop_perc of 0.1 and one lost neighbour adds 6 + 2 - 1 = 7.
        if (InsurgentsShow(zone))
            need += (local.zone_rebel_control ? 6 : 8) + 20 * local.zone_pop_perc - zone.ConnectedZones.Count(IsLost);
        // An undiscovered camp counts only with full intel; otherwise the rating would give away
        // what the player has not seen.
        if (zone.tokens.GetToken<RebelBase>() is { } camp)
            need +=
                camp.discovered ? 9
                : local.full_intel ? 6
                : 0;
        if (zone.tokens.GetToken<CaveToken>() is { discovered: true })
            need += 2.5f;
        if (Region.opium_start && zone.tokens.GetToken<OpiumField>() is { discovered: true })
            need += 4;
        // A neighbour with insurgents adds 6 if another soldier is there, otherwise 1. The
        // candidate itself does not count, since it would leave that zone by coming here.
        foreach (var next in zone.ConnectedZones.Where(InsurgentsShow))
            need += next.tokens.GetToken<Soldier>() is { } fighter && fighter != candidate ? 6 : 1;
        if (!local.full_intel)
            need += 2.6f;
        // Together with the missing intel above, an unscouted zone with a derrick adds 6.6.
        if (HasDerrick(zone) && (!local.full_intel || InsurgentsShow(zone)))
            need += 4;
        if (local.zone_rebel_control && !InsurgentsShow(zone))
            need += 4;
        return need - VeteranPenalty(zone);
    }

    /// <summary>
    /// The -10 also drives experts out: even a zone of need 0 that is 12 steps away is then worth
    /// the move (-8.4 against -8.5). Zones that lack full intel or are already under government
    /// control rate 0. With a stability of 0.5 and one threatened neighbour, the need is 3 + 2 - 2
    /// = 3.
    /// </summary>
    float NeedForExperts(ZoneController zone) =>
        InsurgentsShow(zone) || IsLost(zone) ? -10
        : zone.simulation is { full_intel: true, zone_gov_control: false } local
            ? 3 + 4 * local.stability - 2 * zone.ConnectedZones.Count(InsurgentsShow)
        : 0;

    protected static bool HasDerrick(ZoneController zone) =>
        zone.HasGenericBuilding(GenericBuildingToken.Type.OilDerrick);

    protected static bool IsLost(ZoneController zone) => zone.simulation.zone_rebel_control;

    /// <summary>
    /// Insurgents count only where intel, rebel control or a battle reveals them, so ratings built
    /// on this do not use hidden numbers.
    /// </summary>
    protected static bool InsurgentsShow(ZoneController zone) =>
        zone.simulation is { total_rebels: > 0 } local
        && (local.full_intel || local.zone_rebel_control || local.fight_active);
}
