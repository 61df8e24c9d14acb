/*
 * Runs one insurgent attack as a chain of phases that the constructor queues: prepare, pick a
 * target, march, arrive, complete. The group's size is drawn at construction and adapted by
 * StrengthAgainst once a target is known. PickTarget filters the candidates with
 * IsWorthConsidering, weighs the rest with RollWeight and RollAppeal, and stores its choice in
 * destination for the later phases.
 */
using static com.vantorstudios.foundation.MetaVariables;

namespace vantor.game;

public partial class RebelAttackMission
{
    public class LocalRebelAttackMission : LocalMission
    {
        readonly ZoneSteps.Mode mode;

        /// <summary>
        /// How many insurgents to send, before <see cref="StrengthAgainst"/> adapts the number to the target.
        /// </summary>
        readonly int needed;

        public LocalRebelAttackMission(
            MissionController controller,
            Mission mission,
            ZoneController zone,
            bool wasForced
        )
            : base(controller, mission, zone)
        {
            bool crossesWater = world.simulation.rebels_can_attack_across_water;
            mode = crossesWater ? ZoneSteps.Mode.water : ZoneSteps.Mode.standard;
            // Drawn now, from the state of the origin before the preparation; later changes in the
            // zone do not alter it.
            needed = DrawStrength(zone.simulation);

            Prepare(wasForced ? 0 : 8);
            // Has to be queued before the march, which needs the destination that this phase sets.
            AddPhase("PickTarget", PickTarget);
            MoveToDestination(StrengthAgainst, Journey.Intent.Advance, crossesWater);
            AwaitArrival();
            MissionCompleted();
        }

        /// <summary>
        /// In this scenario, the insurgents move one by one. Each goes to the adjacent zone in which the government has
        /// the most reach, but never into the wilderness.
        /// </summary>
        bool IsManhunt => world.simulation.IsScenario(OfficialScenario.DaduduzodAzuv);

        /// <summary>
        /// Each rule that applies replaces the earlier draw, so the last one wins. An origin with
        /// soldiers and a fight_progress of 0.05 ends up with a draw from 1 to 2, however many
        /// insurgents it or its neighbours hold.
        /// </summary>
        static int DrawStrength(ZoneSimulate origin)
        {
            int strength = Rand1.Int(1, origin.neighbours_with_rebels + 3);
            // The upper limit is at least 1, because a forced attack can start in an empty zone.
            if (origin.soldier_neighbours_perc >= 1)
                strength = Rand1.Int(1, Math.Max(1, origin.rebel_rebel));
            if (origin.num_soldiers > 0 && origin.fight_progress < 0.1f)
                strength = Rand1.Int(1, 2);
            return strength;
        }

        /// <summary>
        /// Example: needed is 2, the origin holds 10 insurgents and forts are the focus. A target
        /// with a fort gives max(9, 2) = 9, and a fights_won of 1 raises that to 10. A manhunt
        /// skips all of this.
        /// </summary>
        int StrengthAgainst(ZoneController target)
        {
            if (IsManhunt)
                return 1;
            int strength = needed;
            if (world.simulation.rebel_forts_attack_focus && target.simulation.has_fort)
                strength = Math.Max(Maths.RoundToInt(0.9f * zone.simulation.rebel_rebel), strength);
            return strength + target.simulation.fights_won;
        }

        Outcome PickTarget()
        {
            SortedPicker<ZoneController> targets = new();
            foreach (var candidate in TargetCandidates())
                if (IsWorthConsidering(candidate))
                    targets.Add(candidate, RollWeight(candidate));
            if (targets.Count == 0)
            {
                // Without a candidate the mission is given up here, and destination is left unset
                // by this phase.
                GiveUp(AbortReason.FailedToStart);
                return Outcome.Next;
            }

            var target = destination = targets.Pick();
            PostEither(
                NewsEntry.Priority.High,
                Locale.News("Insurgent offensive in {0}", zone.DisplayName),
                Locale.News("Insurgency rumoured in {0}", target.DisplayName)
            );
            if (world.simulation.rebels_can_attack_across_water && LiesAcrossWater(target))
                world.gameEvents.Trigger("first_taliban_river_attack", target);
            return Outcome.Next;
        }

        /// <summary>
        /// Hard exclusions, checked before any weight is rolled. RollWeight can still return 0 for
        /// a zone that passes.
        /// </summary>
        bool IsWorthConsidering(ZoneController candidate) =>
            !candidate.simulation.IsErupting
            && candidate.simulation.recent_flee_count <= 0
            && !candidate.simulation.zone_rebel_control
            && candidate != zone;

        /// <summary>
        /// Weights fall with distance and with the insurgents already in the target. With an appeal
        /// of 1, one insurgent there and 2 steps, the usual formula gives 3 / (1 + 4) = 0.6, while
        /// the kill_player formula gives 4 / (1 + 2) = 1.33, because it does not square the steps.
        /// </summary>
        float RollWeight(ZoneController candidate)
        {
            var target = candidate.simulation;
            bool byTunnel = HasTunnelTo(candidate);
            int steps = byTunnel ? 1 : zone.steps[mode, candidate.index];
            // Rolled before the early exits, so targets that end up with 0 can use up random rolls
            // too.
            float appeal = RollAppeal(target, byTunnel);

            // While a neighbour of the origin is erupting, only targets one step away, or reached
            // by tunnel, keep a weight.
            if (steps >= 2 && zone.neighbours.Any(next => next.zone.simulation.IsErupting))
                return 0;
            // The small constant keeps an adjacent zone without any government reach above 0, so
            // it can still be told apart from the excluded ones.
            if (IsManhunt)
                return steps < 2 && !IsWilderness(candidate) ? target.gov_reach + 0.0001f : 0;
            // A target with no insurgents in it and no insurgent territory beside it can only be
            // attacked through a tunnel.
            if (target.rebel_rebel < 1 && target.neighbour_max_rebel_territory < 1 && !byTunnel)
                return 0;
            return world.simulation.kill_player && !world.simulation.IsScenario(OfficialScenario.DesolateFields)
                ? (1 + 3 * appeal) / (target.rebel_rebel + steps)
                : (1 + 2 * appeal) / (target.rebel_rebel + steps * steps);
        }

        /// <summary>
        /// Multiplies independent factors, some of them random, so the same target can score
        /// differently each time. Example: a priority and modifier of 1 by tunnel give 10; two
        /// soldiers usually cut that to 2; a total_flee_count of 3 then leaves 2 / 4 = 0.5 with
        /// smarter spawning, or 2 / 2.5 = 0.8 without.
        /// </summary>
        float RollAppeal(ZoneSimulate target, bool byTunnel)
        {
            var global = world.simulation;
            float appeal = target.attack_priority * global.rebel_attack_target_intelligence_mod;
            if (target.neighbour_has_fort)
                appeal *= 0.5f;
            if (byTunnel)
                appeal *= 10;
            if (target.num_soldiers >= 2 && Utils.Chance(0.8f))
                appeal *= 0.2f;
            if (!global.rebel_forts_attack_focus && target.has_fort && Utils.Chance(0.7f))
                appeal *= 0.5f;
            // Halves the appeal even at a production of 0; a production of 1 leaves a quarter.
            if (target.has_opium)
                appeal *= 0.5f / (target.opium_production + 1);
            appeal /= global.smarter_rebel_spawning ? target.total_flee_count + 1 : 1 + 0.5f * target.total_flee_count;
            return target.has_tank ? appeal * 0.1f : appeal;
        }
    }
}
