/*
 * Places trainees and moves soldiers by scoring whole positions on a Front, which is built anew
 * for each call. DeployTrainees and OrderSoldiers give BestMarch a party, a start and the open
 * zones, and get back the goal with the best score net of travel. Candidates are tried only on the
 * Front; the game itself changes in Deploy and Send. OrderSoldiers sends at most one unit per
 * call, since a move changes the scores for the rest.
 */
namespace Tarsovin.Playing;

// Rates the positions of all units together. In each turn, the unit moves that improves the total score most.
public sealed partial class CarefulPlayer
{
    const float CostPerTurn = 0.21f;
    const int UsualTurnsForAStep = 5;
    const int RoutesLookedUp = 4;

    protected override void DeployTrainees()
    {
        // An expert falls to the base class, which also copes with a missing trainee or
        // headquarters by doing nothing.
        if (
            World.deployment.GetTraineeForDeployment() is not { isSoldier: true } trainee
            || World.nexus?.zone is not { } home
        )
        {
            base.DeployTrainees();
            return;
        }
        var open = World.zones.Where(zone => Deployment.CanDeployIn(trainee, zone));
        if (BestMarch(new Front(World), trainee.party, home, open) is { } march)
            Deploy(trainee, march.Goal);
    }

    protected override void OrderSoldiers()
    {
        var front = new Front(World);
        float score = front.Score();
        (Soldier Unit, ZoneController Goal, float Gain)? best = null;
        foreach (
            var unit in World.tokens.GetTokens<Soldier>(unit => unit is { has_arrived: true, isWithdrawing: false })
        )
        {
            var here = unit.boundZone;
            var open = World.zones.Where(zone => zone != here && unit.CanMove(Region, World, zone));
            // The unit is lifted off its zone so that ScoreWith counts it only at the goal. It
            // must be put back before the next unit is rated.
            front[here] = null;
            var march = BestMarch(front, unit.party, here, open);
            front[here] = unit.party;
            if (march == null)
                continue;
            // A unit in a battle at progress 0.1 needs a gain above 0.4 + 0.9 + 2 = 3.3, an idle
            // one above 0.4.
            float gain = march.Score - score - ReasonToStay(unit);
            if (gain > (best?.Gain ?? 0))
                best = (unit, march.Goal, gain);
        }
        if (best is (var soldier, var goal, _))
            Send(soldier, goal);
    }

    /// <summary>
    /// Returns null if there are no goals. ScoreWith leaves its goal empty on the front, so the
    /// goals must be empty zones.
    /// </summary>
    Move? BestMarch(Front front, Partisan party, ZoneController from, IEnumerable<ZoneController> goals)
    {
        int TurnsTo(ZoneController goal) => TravelToken.ComputeTravelRoute(null, World, from, goal, party, []).turns;

        // The estimate (3 steps are 15 turns, or 3.15 points) only sorts the goals. The moves keep
        // their full score, so the real route's cost is subtracted once, and only a few routes are
        // computed.
        return goals
            .Select(goal => new Move(goal, front.ScoreWith(party, goal)))
            .OrderByDescending(march => march.Taking(UsualTurnsForAStep * from.StepsTo(march.Goal)).Score)
            .Take(RoutesLookedUp)
            .Select(march => march.Taking(TurnsTo(march.Goal)))
            .MaxBy(march => march.Score);
    }

    // Leaving a battle costs reputation, and leaving a cave, a poppy field or a depot early wastes the work.
    static float ReasonToStay(Soldier unit) =>
        0.4f
        + (unit.boundZone.local is { fight_active: true } battle ? 0.9f + 20 * battle.fight_progress : 0)
        + (unit.isCaveClearing || unit.isOpiumClearing || unit.isGatheringTankDepot ? 2 : 0);

    /// <summary>The insurgents in a zone. Without intel, this is an estimate.</summary>
    static int InsurgentsSeen(ZoneController zone) =>
        zone.local.full_intel || zone.local.fight_active ? zone.local.rebel_rebel
        : IsLost(zone) ? 3
        : 0;

    sealed record Move(ZoneController Goal, float Score)
    {
        public Move Taking(int turns) => this with { Score = Score - CostPerTurn * turns };
    }
}
